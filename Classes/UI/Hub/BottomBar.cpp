/*
 * Builds the five main buttons from a table and shows which one is selected. A tap is reported
 * through MainMenuEvents and doesn't move the mark here; CMainMenu::actionMainBtn() switches the
 * screen and then calls select(). The number of a button serves as its tag, as its index in m_Keys
 * and in the names of its pictures, so these must agree.
 */
#include "BottomBar.h"

#include "AudioManager.h"
#include "Toolkit.h"

#include <algorithm>

namespace {

constexpr int kButtonPriority = -15;

struct KeyLook {
    MainMenuEvents::Button button;
    Vec2 at;
    float nameY;
    float range;
};

constexpr KeyLook kKeys[] = {
    {MainMenuEvents::kHome, {54, 48}, -28, 1.2f},      {MainMenuEvents::kHeroes, {175, 48}, -30, 2},
    {MainMenuEvents::kDungeons, {320, 70}, -40, 1.4f}, {MainMenuEvents::kShop, {465, 48}, -30, 2},
    {MainMenuEvents::kFriends, {586, 48}, -30, 1.2f},
};

} // namespace

bool BottomBar::init()
{
    const Page page = Page(this).area(kKeepBottom);
    page.picture({320, 49}, "new_ui/MainBtnBg.png");

    for (const KeyLook& look : kKeys) {
        const bool large = look.button == MainMenuEvents::kDungeons;
        const int number = look.button;
        page.picture(look.at, large ? "new_ui/MainBtn_maxBG.png" : "new_ui/MainBtn_minBG.png");
        page.picture(look.at, large ? "new_ui/transparentBtn_maxBg.png" : "new_ui/transparentBtn_minBg.png").z(1);

        const auto button =
            page.button(look.at, fmt::format("new_ui/MainBtn_{}.png", number), &BottomBar::OnMainBtnClicked);
        Key& key = m_Keys[number];
        key.button = button.z(2).tag(number).priority(kButtonPriority).range(look.range);
        key.highlight = button.picture({}, "new_ui/transparent_high.png").z(-1).scale(large ? 0.85f : 0.57f).hidden();
        button.picture({0, look.nameY}, fmt::format("new_ui/Main_BtnName_{}.png", number));
        key.dot = button.picture({22, 30}, "new_03/NumTipBg.png").scale(0.7f).hidden();
    }
    mark(m_Selected, true, 1.1f);
    return true;
}

void BottomBar::select(Button button)
{
    if (button == m_Selected)
        return;
    mark(m_Selected, false, 1);
    // The old button has to be unmarked before this, because m_Selected is overwritten within the
    // call.
    mark(m_Selected = button, true, 1.2f);
}

void BottomBar::mark(Button button, bool marked, float scale)
{
    // The result is used unchecked, so the button must have a row in kKeys. For home at scale 1.2
    // the button moves to 48 + 28 * 0.2 = 53.6; its name, now 28 * 1.2 = 33.6 below, stays at
    // height 20, where it was at scale 1.
    const KeyLook& look = *std::ranges::find(kKeys, button, &KeyLook::button);
    // It grows upwards from its name, which would else leave the window.
    m_Keys[button].button->setPositionY(look.at.y - look.nameY * (scale - 1));
    m_Keys[button].button->setScale(scale);
    m_Keys[button].highlight->setVisible(marked);
}

void BottomBar::OnMainBtnClicked(const Node* sender)
{
    AudioManager::Instance()->PlayAudioEffect(kSoundRipple);
    MainMenuEvents::get().actionMainBtn(static_cast<Button>(sender->tag()));
}
