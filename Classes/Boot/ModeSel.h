#pragma once

#include "ZRUpdateLayer.h"
#include "boot_events.h"
#include "shell_types.h"

class CZRLabelFont;
class CZRTableView;
class Page;
class ZREditBox;

namespace engine {
class Armature;
}

/// The first screen after the logo: how the player logs in, and on which server. A device whose host has a network
/// address knows only the publisher's account, which a touch anywhere asks for.
class CModeSel : public CZRUpdateLayer, public ModeSelEvents {
public:
    static CModeSel* create() { return engine::makeWithInit<CModeSel>(); }
    bool init() override;
    void setUpdate(bool show, unsigned) override;
    bool onTouchBegan(const engine::Touch&) override;

    void SetEnterBtnVisible(bool visible) override;
    void addSrvList(const std::string& names) override;

private:
    enum class Question { None, Mode, DeviceId, Server };

    void createModeButtons(const Page& page);
    void createDeviceIdForm(const Page& page);
    void _createViewServer(unsigned key, const std::string& name);
    void ask(Question question);

    void OnBgBtnClicked(engine::Node* sender);
    void OnSureBtnClick();
    void OnCancelBtnClick();
    void _OnServerBtnClicked(engine::Node* sender);
    void logInAsDevice(E_Login_Way way, const std::string& id);

    engine::Node* m_Heroes = nullptr;
    engine::Armature* m_Opening = nullptr;
    /// Null where the mode buttons are offered.
    engine::Node* m_EnterIcon = nullptr;

    engine::Node* m_Panel = nullptr;
    CZRLabelFont* m_Title = nullptr;
    engine::Node* m_Modes = nullptr;
    engine::Node* m_DeviceIdForm = nullptr;
    ZREditBox* m_DeviceId = nullptr;
    CZRTableView* m_Servers = nullptr;
};
