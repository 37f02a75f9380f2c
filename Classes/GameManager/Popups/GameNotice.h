#pragma once

#include "PopupScreen.h"
#include "shell_types.h"

#include <string>

class CZRButton;

/// A long text that scrolls: the server's announcement, or why the game cannot start as it is.
class CGameNotice : public PopupScreen {
public:
    static CGameNotice* create() { return engine::makeWithInit<CGameNotice>(); }
    bool init() override;

    void openNotice(const std::string& text, E_Notice_Mode mode);
    /// Whether the player would stand before a dead screen if this were closed for them.
    bool isOnlyWayOn() const { return m_Mode != kNoticeAnnouncement; }

private:
    void showText(const std::string& text);
    void OnSureBtnClick();
    void OnCancelBtnClick();

    engine::Node* m_Frame = nullptr;
    engine::Node* m_TextView = nullptr;
    CZRButton* m_Sure = nullptr;
    CZRButton* m_Cancel = nullptr;
    E_Notice_Mode m_Mode = kNoticeAnnouncement;
};
