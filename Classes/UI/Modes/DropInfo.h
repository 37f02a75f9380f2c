#pragma once

#include "PopupScreen.h"

class CZRLabelFont;

/// Shows what the monsters of a stage can drop.
class CDropInfo : public PopupScreen {
public:
    static CDropInfo* create() { return engine::makeWithInit<CDropInfo>(); }
    bool init() override;

    /// Fills the pop-up; showing it doesn't.
    void setDungeonId(uint16_t dungeon);

private:
    uint16_t m_Stage = 0;
    CZRLabelFont* m_Title = nullptr;
    engine::Node* m_Slots = nullptr;
};
