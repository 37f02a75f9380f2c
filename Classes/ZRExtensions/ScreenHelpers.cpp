/*
 * Gathers the small steps that button handlers share: click sounds, tips, screen switches,
 * tutorial checks, and gates on funds or level. `canAfford` and `hasReachedLevel` only answer,
 * while `checkFunds` and `checkLevel` build on them and open a tip on a no. The fund checks both
 * read `fundsOf`, which keeps a currency's amount and tip together.
 */
#include "ScreenHelpers.h"

#include "AudioManager.h"
#include "Player.h"
#include "Store.h"
#include "Texts.h"
#include "Utilities.h"
#include "hub_events.h"
#include "story_events.h"

using namespace engine;

namespace {

/// How much the player has of a currency, and the tip for too little of it.
struct Funds {
    int32_t amount;
    uint16_t textId;
    E_Tip_Type tip;
};

Funds fundsOf(Currency currency)
{
    const CPlayer& player = *CPlayer::Instance();
    switch (currency) {
    case Currency::Gold: return {player.getGold(), 40351, kTipGetGold};
    case Currency::Diamonds: return {player.getCredit(), 40196, kTipGoRecharge};
    case Currency::Friendship: return {player.getFriendShip(), 40083, kTipInfo};
    default: return {player.getGodJade(), 40737, kTipInfo};
    }
}

} // namespace

void playClick()
{
    AudioManager::Instance()->PlayAudioEffect(kSoundButton);
}

void floatNotOpenTip()
{
    constexpr uint16_t kTextNotOpen = 40408;
    playClick();
    floatTip(kTextNotOpen);
}

void turnTo(E_MainMenuLayer screen)
{
    MainMenuEvents::get().setLayerState(screen);
}

bool isGuideShown()
{
    return ShellLink::get().isPopupShown(kPopupGuide);
}

bool isGuideShown(int guide)
{
    // The guide's progress counts only while the overlay is up.
    return isGuideShown() && GuideEvents::get().getCurGuidePrg() == guide;
}

void playGuidedClick()
{
    ShellLink::get().noticeGuideContinue();
    playClick();
}

bool canAfford(Currency currency, int64_t price)
{
    // The amount widens to 64 bits here, so a price beyond the 32-bit range compares correctly.
    return fundsOf(currency).amount >= price;
}

bool checkFunds(Currency currency, int64_t price)
{
    if (canAfford(currency, price))
        return true;
    const Funds funds = fundsOf(currency);
    openTip(funds.textId, funds.tip);
    return false;
}

bool hasReachedLevel(int level)
{
    return CPlayer::Instance()->getLvl() >= level || Store::getInt("OpenLv") != 0;
}

bool checkLevel(int level)
{
    if (hasReachedLevel(level))
        return true;
    openTip(formatText(40732, level));
    return false;
}

std::string ageText(int64_t moment)
{
    // Each division drops the remainder: 90000 seconds are 1500 minutes, then 25 hours, and read
    // as 1 day.
    const int64_t minutes = (GetCurTime(kTimeEpoch) - moment) / 60;
    const int64_t hours = minutes / 60;
    if (hours >= 24)
        return std::to_string(hours / 24) + textOf(40202);
    if (hours >= 1)
        return std::to_string(hours) + textOf(40200);
    // Ten minutes or less gets text 40203, and so does a moment that lies in the future.
    return minutes > 10 ? std::to_string(minutes) + textOf(40201) : textOf(40203);
}
