#pragma once

// The seams of the screens on which heroes grow.

#include "Seam.h"

#include <cstdint>

class HeroIntensifyEvents : public Seam<HeroIntensifyEvents> {
public:
    virtual void refresh() {}
    virtual void refreshIntensifyAfterInfo() {}
    virtual void setTargetID(uint32_t /*hero*/) {}
    virtual void refreshIntensifytargetInfo() {}
    virtual uint32_t getTargetID() const { return 0; }
    /// The hero list's `selectedHeroes` are other ones now.
    virtual void refreshIntensifyOfferingsInfo() {}
    virtual bool isAutoAdd() const { return false; }
};

class HeroEvolutionEvents : public Seam<HeroEvolutionEvents> {
public:
    virtual void refreshEvolutionInfo() {}
    virtual uint32_t getTargetID() const { return 0; }
};

class HeroRefingEvents : public Seam<HeroRefingEvents> {
public:
    /// From where the screen was opened, and so where its back button leads.
    static constexpr uint8_t kFromHeroList = 0;
    static constexpr uint8_t kFromMysteryShop = 3;

    virtual void SetEnterState(uint8_t) {}
    virtual void refresh() {}
    /// The hero list's `selectedHeroes` are other ones now.
    virtual void refreshSecIcons() {}
};

class HeroAtlasEvents : public Seam<HeroAtlasEvents> {
public:
    virtual void refreshPetInfo(uint16_t /*baseId*/) {}
};

class HeroAdvanceEvents : public Seam<HeroAdvanceEvents> {
public:
    virtual uint32_t getTargetID() const { return 0; }
    virtual void setTatgetID(uint32_t /*hero*/) {}
    virtual uint32_t getOfferingsId() const { return 0; }
    virtual void setOfferingsInfo(uint32_t /*hero*/) {}
    virtual void respAdvanceInfo() {}
    virtual void refreshDemandInfo() {}
};

class HeroFosterEvents : public Seam<HeroFosterEvents> {
public:
    /// Turns to this hero, and shows the result that is held for it, if any.
    virtual void initInfo(uint32_t /*hero*/) {}
    virtual void AddChangeInfo(uint32_t /*hero*/, int16_t /*hp*/, int16_t /*attack*/, int16_t /*speed*/) {}
    virtual void DeleteChangeInfo(uint32_t /*hero*/) {}
    virtual void sentGiveUpMsg() {}
    /// After a new login.
    virtual void resetConnect() {}
};
