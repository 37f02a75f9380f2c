#pragma once

#include "PopupScreen.h"
#include "shell_types.h"

#include <array>
#include <string>

class CZRButton;
class CZRLabelFont;

/// The one dialog in which all screens ask and tell. Its kind decides the buttons; TipActions.cpp says what they do.
class CCommonTip : public PopupScreen {
public:
    static CCommonTip* create() { return engine::makeWithInit<CCommonTip>(); }
    bool init() override;

    /// Lays the dialog out without showing it. An empty title stands for the usual one.
    void setCommonTip(const std::string& text, const std::string& title, E_Tip_Type kind);
    /// Replaces the text and nothing else.
    void setContentStr(const std::string& text);
    E_Tip_Type getTipType() const { return m_Kind; }
    bool asks(E_Tip_Type kind) const { return isVisible() && m_Kind == kind; }
    /// Whether the player would stand before a dead screen if this were closed for them.
    static bool isOnlyWayOn(E_Tip_Type kind);

    bool onTouchBegan(const engine::Touch& touch) override;

private:
    void layOutButtons();
    void showChoices(std::initializer_list<uint16_t> texts, float y, float spacing);

    void OnSureBtnClick();
    void OnCancelBtnClick();
    void OnAddBtnClick(CZRButton* choice);

    E_Tip_Type m_Kind = kTipInfo;
    engine::Node* m_Frame = nullptr;
    CZRLabelFont* m_Title = nullptr;
    CZRLabelFont* m_Body = nullptr;
    CZRButton* m_Sure = nullptr;
    CZRButton* m_Cancel = nullptr;
    std::array<CZRButton*, 3> m_Choices{};
};
