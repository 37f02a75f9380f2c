#pragma once

#include "HubScreen.h"
#include "dungeon_events.h"

#include <array>

class CZRLabelFont;
class TabBar;

/// The dungeon screen: three tabs, of which one is shown at a time.
class CCopyMain : public HubScreen, public CopyMainEvents {
public:
    static CCopyMain* create() { return engine::makeWithInit<CCopyMain>(); }
    bool init() override;

    void setCopyType(E_Copy_Type type) override;
    E_Copy_Type getCopyType() const { return m_CopyType; }
    void RefreshActiveNums() override;

    // Templates only so that a tab's header isn't needed here.
    // clang-format off
    template <class T = class CopyMap_Normal> T* getCopyMap() const { return static_cast<T*>(tab(kCopyTypeStory)); }
    template <class T = class CopyMap_Elite> T* getCopyMapElite() const { return static_cast<T*>(tab(kCopyTypeElite)); }
    template <class T = class CopyMap_Active> T* getCopyMapActive() const { return static_cast<T*>(tab(kCopyTypeActive)); }
    // clang-format on

private:
    void onShow(unsigned) override;
    CZRUpdateLayer* tab(E_Copy_Type type) const { return m_Tabs.at(type - kCopyTypeStory); }

    E_Copy_Type m_CopyType = kCopyTypeStory;
    std::array<CZRUpdateLayer*, 3> m_Tabs{};
    TabBar* m_TabBar = nullptr;
    CZRLabelFont* m_ActiveNums = nullptr;
};
