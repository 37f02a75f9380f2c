#pragma once

#include "HubScreen.h"
#include "growth_events.h"

#include <map>

class CZRButton;
class CZRLabelFont;
class CZRTableView;

namespace engine {
class Sprite;
} // namespace engine

/// The book of all heroes: a question mark for each, until the player has owned one of its kind.
class CHeroAtlas : public HubScreen, public HeroAtlasEvents {
public:
    static CHeroAtlas* create() { return engine::makeWithInit<CHeroAtlas>(); }
    bool init() override;

    void refreshPetInfo(uint16_t baseId) override;

private:
    struct Cell {
        engine::Sprite* frame = nullptr;
        CZRButton* portrait = nullptr;
        engine::Node* cover = nullptr;
    };

    void _createView(CZRTableView* list);
    void onShow(unsigned) override;
    void _refreshHeroGraphProgress();
    static void OnPetBtnPointClicked(uint16_t baseId);

    /// By base id: those that still show their question mark.
    std::map<uint16_t, Cell> m_Covered;
    CZRLabelFont* m_Progress = nullptr;
};
