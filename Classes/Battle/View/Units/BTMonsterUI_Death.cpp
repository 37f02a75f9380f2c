// How a monster leaves the field when it is beaten.

#include "AttackCounters.h"
#include "BTMonsterUI.h"
#include "BattleUI.h"
#include "BuffIcons.h"
#include "Descriptions.h"
#include "HealthBar.h"
#include "OfflineLoot.h"
#include "PveBattle.h"
#include "Shell.h"
#include "Toolkit.h"
#include "WeakPointMarker.h"

namespace {

constexpr uint16_t kTextBossGotAway = 40128;
constexpr uint16_t kTextBossIsBeaten = 40129;

constexpr int kGridCells = 16;

} // namespace

// Does what all the exits share, then chooses one by quality. A boss blows up in the last wave and
// shoots off in an earlier one.
void BTMonsterUI::_deadAction()
{
    PlayBattleAudioEffect(kSoundMonsterGone);
    _stopMoving();
    battleUI().drops().noticeDeath(m_pMonster->GetID());
    _shade().setVisible(false);
    _callAdditionalFadeOut();

    if (m_pMonster->GetQuality() == kMonsterCommon)
        _burst();
    else if (m_pMonster->GetQuality() == kMonsterElite)
        _shakeApart();
    else if (battle().IsLastBatch())
        _blowUp();
    else
        _shootOff();
}

// A fleeing monster uses this too. The parts are hidden or emptied but kept, as `_initDecorations`
// sets them up again for the next monster.
void BTMonsterUI::_callAdditionalFadeOut()
{
    m_HealthBar->setVisible(false);
    m_Counters->setVisible(false);
    m_WeakPoint->setVisible(false);
    m_BuffIcons->stop();
    m_BossAura->removeAllChildren();
}

/// A common monster.
void BTMonsterUI::_burst()
{
    // The factors multiply: the picture ends 0.3 * 5 = 1.5 times as wide and 2 * 0.3 = 0.6 times
    // as high as it began.
    run(sequence(scaleBy(0.2f, 0.3f, 2), scaleBy(0.2f, 5, 0.3f), hide(), call(this, &BTMonsterUI::_callMonsterFall)));
    for (const char* file : {"BattleSkill/MonsterDiePu_0.plist", "BattleSkill/MonsterDiePu_1.plist"})
        EffectQueue::playParticle(file, &battleUI(), _home(), kZMonster + 1);
}

/// An elite.
void BTMonsterUI::_shakeApart()
{
    run(sequence(shakyGrid(1.5f, kGridCells, 8), hide(), call(this, &BTMonsterUI::_callMonsterFall)));
}

/// A boss that gets away to a later wave.
void BTMonsterUI::_shootOff()
{
    // The place is captured now, though the smoke comes only after 2.5 seconds of shaking.
    const Action smoke = call([home = _home()] {
        battleUI().effects().playAppearEffect(home, 0.3f, 10);
        battleUI().effects().playSmogEffect(home, 0.8f);
    });
    const Action crouch = together(scaleBy(0.1f, 3, 0.2f), moveBy(0.1f, {0, -20}));
    // There is no `_callMonsterFall` at the end, so a boss that gets away drops nothing here.
    run(sequence(shakyGrid(2.5f, kGridCells, 10), smoke, crouch, scaleBy(0.5f, 0.3f, 5.5f),
                 moveTo(1, {position().x, 2000})));

    floatTip(kTextBossGotAway);
    battleUI().getBattleMenu()->callBossDieHpAction(false);
}

/// The boss of the last wave.
void BTMonsterUI::_blowUp()
{
    const Action blast = call([home = _home()] {
        battleUI().effects().CallBossDieEft(home);
        battleUI().getMapMg()->CallMapShakeAction();
    });
    run(sequence(shakyGrid(1.5f, kGridCells, 10), scaleTo(0.1f, 0.2f), blast, scaleTo(0.2f, 1.5f),
                 call(this, &BTMonsterUI::_callMonsterFall)));
    // The fade starts as the shaking ends and finishes at 1.8 seconds, together with the last
    // swelling (1.5 + 0.1 + 0.2).
    m_pBodySprite->run(sequence(delay(1.5f), fadeOut(0.3f)));

    floatTip(kTextBossIsBeaten);
    battleUI().getBattleMenu()->callBossDieHpAction(true);
}

void BTMonsterUI::_callMonsterFall()
{
    // Only a battle test drops its loot from here.
    if (!gameManager()->isBattleTest())
        return;

    if (m_pMonster->IsBoss())
        run(offlineBossFall(*m_pMonster, position()));
    else
        dropOfflineLoot(*m_pMonster, position());
}
