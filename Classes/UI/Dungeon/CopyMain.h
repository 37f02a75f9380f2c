/*
 * Declares the screen that owns the choice among three dungeon maps and passes the count of the
 * events on to a badge.
 */
#pragma once

#include "HubScreen.h"
#include "dungeon_events.h"

#include <array>

class CopyMap_Active;
class CountBadge;
class TabBar;

/// The dungeon screen: three tabs, of which one is shown at a time.
class CCopyMain : public HubScreen, public CopyMainEvents {
public:
    static CCopyMain* create() { return engine::makeWithInit<CCopyMain>(); }
    bool init() override;

    void setCopyType(E_Copy_Type type) override;
    E_Copy_Type getCopyType() const { return m_CopyType; }
    void RefreshActiveNums() override;
    CopyMap_Active* getCopyMapActive() const;

private:
    void onShow(unsigned) override;
    // A type outside the three tabs makes at() throw instead of reading past the array.
    CZRUpdateLayer* tab(E_Copy_Type type) const { return m_Tabs.at(type - kCopyTypeStory); }

    E_Copy_Type m_CopyType = kCopyTypeStory;
    // In the order of E_Copy_Type, counted from kCopyTypeStory.
    std::array<CZRUpdateLayer*, 3> m_Tabs{};
    TabBar* m_TabBar = nullptr;
    CountBadge* m_ActiveNums = nullptr;
};
