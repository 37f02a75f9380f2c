/*
 * Changes heroes' health, reports each change through RecordHpAlter and updates the display. A
 * heal for one hero can raise it from the fallen, while a heal for all reaches only the living.
 */
#include "HeroHealth.h"

#include "PveBattle.h"
#include "battle_view.h"

namespace fight {
namespace {

// With a full health of 1000, a share of 0.25 and an amount of 50 this gives 300.
int healingFor(const Hero& hero, float share, int amount)
{
    return TruncateToInt(static_cast<float>(hero.GetMaxHp()) * share + static_cast<float>(amount));
}

} // namespace

void alterHp(int change, Hero& hero, Creature& source)
{
    source.RecordHpAlter(hero, hero.AlterHp(change));
    hero.GetBattle().GetStarConditions().check(kStarHpThroughout);
}

void restoreHeroHp(Hero& hero, float share, int amount)
{
    if (hero.IsWithdrawn())
        return;

    const int healing = healingFor(hero, share, amount);
    alterHp(healing, hero, hero);
    // Checked after the healing, because a heal of 0 leaves the hero dead. An empty slot never has
    // the fallen mark and is not raised.
    if (hero.HasFallen() && !hero.IsDead())
        hero.Rise();

    BattleView& view = BattleView::get();
    view.updateHeroHpUI(hero.GetIdx());
    view.setHeroRestoreHpTip(hero.GetIdx(), healing);
    view.playHealEffect(hero.GetPosition());
}

void restoreAllHp(PveBattle& battle, float share, int amount)
{
    BattleView& view = BattleView::get();
    for (Hero* hero : battle.GetLivingHeroes()) {
        const int healing = healingFor(*hero, share, amount);
        view.setHeroRestoreHpTip(hero->GetIdx(), healing);
        // Each hero is the source of its own healing, as in restoreHeroHp.
        hero->RecordHpAlter(*hero, hero->AlterHp(healing));
    }

    view.updateAllHeroHpUI();
    for (const Hero* hero : battle.GetHeroes()) {
        if (hero->GetInfo() && !hero->IsWithdrawn())
            view.playHealEffect(hero->GetPosition());
    }
}

} // namespace fight
