#pragma once

#include "ZRUpdateLayer.h"
#include "dungeon_events.h"

#include <vector>

class Page;
class StarRow;
struct T_WorldInfo;

/// The first tab of the dungeon screen: the worlds of the story as islands, which open one after the other.
class CopyMap_Normal : public CZRUpdateLayer, public CopyMapNormalEvents {
public:
    static CopyMap_Normal* create() { return engine::makeWithInit<CopyMap_Normal>(); }
    bool init() override;

    void setUpdate(bool show, unsigned dungeon) override;
    /// `dungeon` is the stage that has just been won, or 0.
    void refresh(uint16_t dungeon) override;
    bool getIsfirstpass() const override { return m_OpenedNewWorld; }
    void setIsfirstpass(bool opened) override { m_OpenedNewWorld = opened; }

private:
    /// The nodes of a world. They lie on the map itself, so that each keeps its own depth among those of the others.
    struct Island {
        uint16_t world = 0;
        engine::Node* button = nullptr;
        engine::Node* nameButton = nullptr;
        engine::Node* building = nullptr;
        engine::Node* shadow = nullptr; ///< null for the first world, like the path
        engine::Node* path = nullptr;
        engine::Node* lock = nullptr;
        engine::Node* arrow = nullptr;
        StarRow* rating = nullptr;

        void setOpen(bool open) const;
    };

    Island buildIsland(const Page& map, const T_WorldInfo& world, int index);
    void _onCopyMapSelBtnClicked(uint16_t world);

    std::vector<Island> m_Islands;
    int m_OpenWorlds = 0;
    bool m_OpenedNewWorld = false;
};
