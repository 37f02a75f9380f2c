/*
 * Celebrates a gain at one of the hub's counters. The action is placed at the counter when it is
 * created, shows the currency's icon on entering, and then swaps it for a burst of stars while the
 * hub rolls the amount from the old value to the new.
 */
#include "MoneyAction.h"

#include "AudioManager.h"
#include "Random.h"
#include "Toolkit.h"

namespace {

/// 20 to 49 points, in either direction.
int drift()
{
    const int way = 20 + Random::shared().below(30);
    return Random::shared().below(2) == 0 ? way : -way;
}

} // namespace

CMoneyAction* CMoneyAction::create(Counter counter, int from, int to)
{
    auto* action = make<CMoneyAction>(counter, from, to);
    const auto [x, y] = MainMenuEvents::get().getCurrencyPos(counter);
    action->setPosition({x, y});
    return action;
}

void CMoneyAction::onEnter()
{
    const bool gold = m_Counter == MainMenuEvents::kGoldCounter;
    Page(this).picture({}, gold ? "new_ui/Icon_Golds.png" : "new_ui/Icon_Diamonds.png");
    scheduleOnce(&CMoneyAction::burst, 0);
}

void CMoneyAction::burst()
{
    // Takes the icon away before the stars are added.
    removeAllChildren();
    AudioManager::Instance()->PlayAudioEffect(kSoundCoins);
    for (int stars = 6 + Random::shared().below(3); stars > 0; --stars) {
        const auto seconds = static_cast<float>(1 + Random::shared().below(2));
        const Action flight = together(easeOut(moveBy(seconds, {drift(), drift()}), 2), fadeOut(seconds));
        // The closing call is bound to this action and not to the star, so the end of a flight
        // takes the whole layer away.
        Page(this)
            .picture({}, "new_02/SmallStar_2.png")
            .scale(0.9f)
            .run(sequence(flight, call(this, &Node::removeFromParent, true)));
    }

    MainMenuEvents& hub = MainMenuEvents::get();
    if (m_Counter == MainMenuEvents::kGoldCounter)
        hub.refreshGold(m_From, m_To);
    else
        hub.refreshCredit(m_From, m_To);
    hub.currencyAciton(m_Counter);
}
