/*
 * Builds the aid button and keeps its look in step with its state. create() leaves it absent,
 * setHero() gives it a face and makes it available, and each later change goes through setState(),
 * which sets tint, caption, label and tap together.
 */
#include "AidButton.h"

#include "TextFormat.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextNoHelper = 40583;

constexpr Color kUsedTint{110, 110, 130};

std::string captionOf(AidButton::State state)
{
    switch (state) {
    case AidButton::State::Available: return word("使用援军");
    case AidButton::State::StandingIn: return word("取消援军");
    case AidButton::State::Used: return word("已使用");
    // Absent has no caption, as the label about the missing helper is shown instead.
    default: return {};
    }
}

} // namespace

AidButton* AidButton::create(std::function<void()> onClick)
{
    auto* aid = make<AidButton>();
    const auto button = Page(aid).button({}, "new_ui/battle_reinFrame.png", std::move(onClick));
    aid->m_Button = button;
    aid->m_Head = button.picture({0, -10});
    aid->m_Caption = button.text({0, -45}, 34).fit(104);
    aid->m_NoAidLabel = button.text({}, 40, textOf(kTextNoHelper)).fit(100);
    button.picture({-45, 50}, "new_ui/Friend_Icon.png");
    // Comes after the children are made, because setState() uses them unchecked.
    aid->setState(State::Absent);
    return aid;
}

void AidButton::setHero(uint16_t baseId)
{
    setIcon(m_Head, Icon::HeroHead, baseId);
    setState(State::Available);
}

void AidButton::setState(State state)
{
    m_State = state;
    // A used button still takes taps; it is the menu that gives them no effect.
    m_Button->setStateEnabled(state != State::Absent);
    m_NoAidLabel->setVisible(state == State::Absent);
    m_Head->setColor(state == State::Used ? kUsedTint : kWhite);
    m_Caption->setString(captionOf(state));
}
