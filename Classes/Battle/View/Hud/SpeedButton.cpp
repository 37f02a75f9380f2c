/*
 * Cycles the fight through three speeds, limited by what the player may use. `restore` brings back
 * the stored speed and a press tries the next one; both ask `_fastestAllowed` and end in
 * `_setBattleSpeed`, which keeps the picture, the stored value and the director's time scale
 * together.
 */
#include "SpeedButton.h"

#include "Player.h"
#include "Shell.h"
#include "Toolkit.h"
#include "VipManager.h"

namespace {

constexpr uint16_t kTextFasterNeedsVip = 40673;
constexpr uint16_t kTextFastestNeedsVip = 40674;
constexpr uint16_t kTextFasterNeedsLevel = 40675;

constexpr int kVipLevelForAllSpeeds = 5;
constexpr int kLevelForFaster = 10;
constexpr float kTimeScales[] = {1, 1.5f, 2};

} // namespace

bool SpeedButton::init()
{
    const auto button = Page(this).button({}, "new_ui/battleBtn_BG.png", &SpeedButton::_callChangeSpeed).range(1.5f);
    m_SpeedIcon = button.picture({}, "new_ui/battleBtn_speed1.png");
    return true;
}

SpeedButton::Speed SpeedButton::_fastestAllowed()
{
    const CPlayer* player = CPlayer::Instance();
    const T_VipInfo* vip = CVipManager::Instance()->GetPlayerVipInfo(player);
    if (vip && vip->level >= kVipLevelForAllSpeeds)
        return kFastest;
    return player->getLvl() >= kLevelForFaster ? kFaster : kNormal;
}

void SpeedButton::restore()
{
    // The small margin absorbs rounding in the stored value. With 1.5 stored and all speeds
    // allowed, 2 exceeds 1.505 and is passed over, while 1.5 is kept.
    const float stored = gameManager()->getBattleSpeed() + 0.005f;
    Speed speed = _fastestAllowed();
    while (speed > kNormal && kTimeScales[speed - 1] > stored)
        speed = static_cast<Speed>(speed - 1);
    _setBattleSpeed(speed);
}

void SpeedButton::_callChangeSpeed()
{
    const Speed next = m_Speed == kFastest ? kNormal : static_cast<Speed>(m_Speed + 1);
    if (next <= _fastestAllowed())
        return _setBattleSpeed(next);

    // Falls back to normal, so a player limited to the middle speed can still cycle. When the
    // middle speed itself is refused, the speed stays as it is.
    if (next == kFastest) {
        floatTip(kTextFastestNeedsVip);
        return _setBattleSpeed(kNormal);
    }
    floatTip(kTextFasterNeedsVip);
    floatTip(kTextFasterNeedsLevel);
}

void SpeedButton::_setBattleSpeed(Speed speed)
{
    m_Speed = speed;
    m_SpeedIcon->setPicture(fmt::format("new_ui/battleBtn_speed{}.png", static_cast<int>(speed)));
    gameManager()->setBattleSpeed(kTimeScales[speed - 1]);
    director().setTimeScale(gameManager()->getBattleSpeed());
}
