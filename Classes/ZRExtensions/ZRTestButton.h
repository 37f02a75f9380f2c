#pragma once

#include "ZREffectButton.h"

/// A help in laying out: a picture that can be dragged, and that logs its size and how far it has been moved.
class CZRTestButton : public engine::Node {
public:
    static CZRTestButton* create(std::string_view normal, std::string_view selected = {},
                                 std::string_view disabled = {});

    /// How far the picture has been dragged.
    engine::Vec2 offset() const { return m_Button->position(); }

private:
    void OnTestBtnDown();
    void OnTestBtnMoved();
    void OnTestBtnUp();

    CZREffectButton* m_Button = nullptr;
};
