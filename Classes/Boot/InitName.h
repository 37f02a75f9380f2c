#pragma once

#include "PopupScreen.h"

#include <optional>

class ZREditBox;

/// Asks a new player for a name, and proposes one. It stays until the server has accepted the name.
class CInitName : public PopupScreen {
public:
    static CInitName* create() { return engine::makeWithInit<CInitName>(); }
    bool init() override;

    /// The id of the text that says what is wrong with a name; nothing for one that may be sent.
    static std::optional<uint16_t> objectionTo(std::string_view name);

private:
    void onShow(unsigned) override;
    void onHide() override;
    void OnRandNameBtnClick();
    void OnSureBtnClick();

    ZREditBox* m_Name = nullptr;
};
