#pragma once

// The seams of the dungeon screens. `refresh(dungeon)` stands for `setUpdate(true, dungeon)`.

#include "Seam.h"
#include "shell_types.h"

#include <cstdint>

struct MSG_RESP_DUNGEON_ACTIVE;

class CopyMainEvents : public Seam<CopyMainEvents> {
public:
    virtual void RefreshActiveNums() {}
    virtual void setCopyType(E_Copy_Type) {}
};

class CopyMapNormalEvents : public Seam<CopyMapNormalEvents> {
public:
    virtual void refresh(uint16_t /*dungeon*/) {}
    /// Whether the last refresh has opened a new world.
    virtual bool getIsfirstpass() const { return false; }
    virtual void setIsfirstpass(bool) {}
};

class CopyMapEliteEvents : public Seam<CopyMapEliteEvents> {
public:
    /// The stage that the player has chosen.
    virtual uint16_t getEliteID() const { return 0; }
    virtual void refresh() {}
};

class CopyMapActiveEvents : public Seam<CopyMapActiveEvents> {
public:
    virtual void refresh() {}
    virtual void getCopyActiveinfo(const MSG_RESP_DUNGEON_ACTIVE&) {}
    /// The plays that are left of all events together.
    virtual uint16_t getCopyActiveTimes() const { return 0; }
    virtual uint8_t getDungeonPlayTimes(uint16_t /*dungeon*/) const { return 0; }
    virtual void setDungeonPlayTimes(uint16_t /*dungeon*/, uint8_t /*times*/) {}
    virtual uint8_t getDungeonBuyTimes(uint16_t /*dungeon*/) const { return 0; }
    virtual void setDungeonBuyTimes(uint16_t /*dungeon*/, uint8_t /*times*/) {}
    /// Has the server list the events anew.
    virtual void _sentActiveMsg() {}
};

class DungeonNormalEvents : public Seam<DungeonNormalEvents> {
public:
    /// Is called while the player model still holds the old score.
    virtual void refreshDungeonById(uint16_t /*dungeon*/, uint8_t /*score*/) {}
    virtual void refreshAllStarNum() {}
    /// The stars of the chest that is being claimed.
    virtual uint8_t getTempStarNum() const { return 0; }
    virtual void refreshRewardInfo() {}
    /// Starts the guide to the first chest, if that is due.
    virtual void openRewardGuide() {}
};

class ReinSelEvents : public Seam<ReinSelEvents> {
public:
    virtual void refreshReinforementInfo() {}
};

class ReadyInfoEvents : public Seam<ReadyInfoEvents> {
public:
    /// The fight doesn't take place, so its helper isn't offered as a friend after the next one.
    virtual void entryRefused() {}
};
