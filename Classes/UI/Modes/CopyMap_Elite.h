#pragma once

#include "ZRUpdateLayer.h"
#include "dungeon_events.h"

#include <map>

class CZRButton;
class CZRLabelFont;
class CZRTableView;
struct T_DungeonInfo;

/// The second tab of the dungeon screen: the elite stages, each of which a stage of the story opens.
class CopyMap_Elite : public CZRUpdateLayer, public CopyMapEliteEvents {
public:
    static CopyMap_Elite* create() { return engine::makeWithInit<CopyMap_Elite>(); }
    bool init() override;

    void setUpdate(bool show, unsigned) override;
    void refresh() override;
    uint16_t getEliteID() const override { return m_Chosen; }

private:
    CZRButton* _createEliteViewContent(const T_DungeonInfo& stage);
    void _onEliteIconBtnClicked(uint16_t stage);
    static void _onDropBtnClicked(uint16_t stage);

    uint16_t m_Chosen = 0;
    CZRLabelFont* m_PlaysLeft = nullptr;
    CZRTableView* m_List = nullptr;
    /// By stage.
    std::map<unsigned, CZRButton*> m_Rows;
};
