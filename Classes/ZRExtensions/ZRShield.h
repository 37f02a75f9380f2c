#pragma once

#include "Layer.h"

class CZRLabelTTF;

/// How a shield looks.
enum E_LAYER_TYPE {
    kLayerTypeTouchOnly = 0,
    kLayerTypeDim = 1,
    kLayerTypeBlack = 2,
    kLayerTypeClear = 3,
    kLayerTypeLoading = 4, ///< dim, with a word that asks for patience
};

/// The touch priority of an ordinary pop-up.
constexpr int kPopupPriority = -25;
constexpr uint8_t kPopupDimming = 200;

/// The backdrop of a pop-up, which swallows the touches meant for what lies below. It belongs at z -1. While it is
/// open, its parent and everything in there are asked for touches with the shield's priority, and before it.
class CZRShield : public engine::Layer {
public:
    /// It is closed at first.
    static CZRShield* create(E_LAYER_TYPE kind, int priority, uint8_t alpha);

    void openShield(bool open);
    /// For a shield that is to block its own parent's other children too: it then keeps its priority to itself.
    void standAlone();
    void setText(std::string_view text);

    bool onTouchBegan(const engine::Touch& touch) override;

private:
    engine::Node* m_Backdrop = nullptr;
    CZRLabelTTF* m_Text = nullptr;
    bool m_StandsAlone = false;
};
