/*
 * Plays the particles, short animations and sounds that go with hits, deaths, revivals, teleports
 * and removed props. Most effects are started at a point of the layer through one small helper and
 * then left alone. The halos of fallen heroes and the boss's death animation are different: they
 * are built in the constructor and reused. The teleport also reaches back into the fight, since it
 * hides the hero's views and ends the wait for the hit when it is done.
 */
#include "BattleEffects.h"

#include "BattleUI.h"
#include "Descriptions.h"
#include "Shell.h"
#include "Toolkit.h"

#include <fmt/core.h>

namespace {

constexpr int kQuickestConvey = 6;

void playSkillHitSound(uint8_t skillType)
{
    // Skill types that aren't listed make no sound here.
    switch (skillType) {
    case kSkillTypeBomb:
    case kSkillTypeBombSolo:
    case kSkillTypeAllMonsters: return PlayBattleAudioEffect(kSoundHitBomb);
    case kSkillTypeTrack: return PlayBattleAudioEffect(kSoundHitChase);
    case kSkillTypeSpread:
    case kSkillTypeShockWave: return PlayBattleAudioEffect(kSoundHitSpread);
    case kSkillTypeRayLaser:
    case kSkillTypeLaserRow:
    case kSkillTypeLaserColumn:
    case kSkillTypeLaserCross:
    case kSkillTypeLaserDiagonal: return PlayBattleAudioEffect(kSoundHitRay);
    }
}

} // namespace

BattleEffects::BattleEffects(Node& layer) : m_Layer(layer)
{
    const Page page(&layer);
    m_pBossDieEft = page.animation({}, "Js_BossDie").z(kZBossDeath).hidden();
    // There is one halo for each hero slot, stopped until playHeroDieEft restarts it, so a slot
    // must be below kHeroSlots.
    for (ParticleSystem*& halo : m_HeroDiePu) {
        halo = page.particles({}, "BattleSkill/HeroDiePu_0.plist").z(kZFallen).scale(0.23f, 0.08f);
        halo->stop();
    }
}

void BattleEffects::playByHitEffect(Vec2 position, const T_UnitByHit& hit)
{
    // Passing through, bouncing and weak points have sounds of their own and return here. A plain
    // hit goes on to the sound of its skill, as does a hit type without a case, which shows no
    // sparks.
    switch (hit.hitType) {
    case kHitThrough:
    case kHitThroughSpace: return playThroughByHit(position);
    case kHitRebound:
    case kHitReboundSpace: return playBoundByHit(position);
    case kHitWeakPoint: PlayBattleAudioEffect(kSoundHitWeakPoint); return playHitWeakEffect(position, 0);
    case kHitOther: burst(fmt::format("BattleSkill/AttByHit_{}.plist", hit.attribute), position, kZHit); break;
    }
    playSkillHitSound(hit.skillType);
}

void BattleEffects::playThroughByHit(Vec2 position)
{
    PlayBattleAudioEffect(kSoundHitThrough);
    EffectQueue::playAnimation("ThroughByHit_", 0.1f, 7, 1, &m_Layer, position, kZHit);
    // The animation has seven pictures of 0.1 seconds, so the sparks start during it. The layer
    // runs the delay, so it doesn't depend on the unit that was hit.
    m_Layer.run(sequence(delay(0.5f), call([this, position] { burst("BattleSkill/ThroughByHitPu.plist", position); })));
}

void BattleEffects::playBoundByHit(Vec2 position)
{
    PlayBattleAudioEffect(kSoundHitBounce);
    EffectQueue::playAnimation("BoundByHit_", 0.03f, 5, 1, &m_Layer, position, kZHit);
}

void BattleEffects::playHitWallEffect(Vec2 position)
{
    EffectQueue::playAnimation("EftHitWall_", 0.083f, 2, 1, &m_Layer, position, kZWallHit);
}

void BattleEffects::playHitWeakEffect(Vec2 position, float wait)
{
    // A weak point's effect has two layers of particles, and both get the same wait so that they
    // stay together.
    for (const char* file : {"BattleSkill/WeakByHitPu_0.plist", "BattleSkill/WeakByHitPu_1.plist"})
        stateCenter()->registerPlayParticle(file, &m_Layer, position, kZBurst, 1, ParticleFollow::Free, wait);
}

void BattleEffects::callSpaceEft(Vec2 position)
{
    burst("BattleSkill/SpaceByHitPu.plist", position);
}

void BattleEffects::playBuffReleaseEft(E_Buff_Release kind, Vec2 position)
{
    for (int part = 0; part < 2; ++part)
        burst(fmt::format("BattleSkill/FreSkillReleasePu_{}_{}.plist", int{kind}, part), position);
}

void BattleEffects::playHealEffect(Vec2 position)
{
    burst("BattleSkill/PropByHitPu_6.plist", position);
}

void BattleEffects::playHeroDieEft(uint8_t slot, Vec2 position)
{
    m_HeroDiePu[slot]->setPosition(position);
    m_HeroDiePu[slot]->restart();
}

void BattleEffects::removeHeroDieEft(uint8_t slot)
{
    m_HeroDiePu[slot]->stop();
}

void BattleEffects::playHeroReviveEft(Vec2 position)
{
    for (int part = 0; part < 5; ++part)
        burst(fmt::format("BattleSkill/HeroRevivePu_{}.plist", part), position);
}

void BattleEffects::callHeroHitConveyAct(const Hero& hero, Vec2 from, Vec2 entry, Vec2 exit)
{
    // The first teleport of a turn has a slowness of 5, which gives 0.5 seconds in and 0.375 out.
    // From the sixth on it is 0 and the move is immediate; the cap keeps the times from becoming
    // negative.
    m_ConveyCount = std::min(m_ConveyCount + 1, kQuickestConvey);
    const float slowness = static_cast<float>(kQuickestConvey - m_ConveyCount);
    const float in = 0.1f * slowness;
    const float out = 0.075f * slowness;

    const uint8_t slot = hero.GetIdx();
    // The slot is captured and the hero looked up again when the icon has arrived, so the check
    // for a fallen hero uses its state at that moment. Its shape comes back either way.
    const auto showHero = [slot](bool shown) {
        battleUI().getHeroUI(slot)->setVisible(shown && !battle().GetHero(slot)->HasFallen());
        battleUI().getHeroShapeUI(slot)->setVisible(shown);
    };
    const auto goOn = [showHero] {
        showHero(true);
        // This ends the fight's wait for the hit, so the sequence below must reach its last step.
        battle().SetHitWaitTime(0);
    };
    showHero(false);

    // The icon stands in for the hidden hero and takes its scale, so the change at either end
    // doesn't show.
    const float size = battleUI().getHeroUI(slot)->getUIScale();
    const auto icon = Page(&m_Layer).icon(from, Icon::HeroCircle, hero.GetBaseID()).z(kZConvey).scale(size);
    icon.icon(icon.middle(), Icon::HeroBubble, hero.GetBaseID()).opacity(BTHeroUI::kBubbleOpacity);
    // The icon has shrunk to nothing when it is placed at the exit, so the jump between the two
    // ends isn't seen. The turn back by 720 degrees undoes the first one.
    icon.run(sequence(together(moveTo(in, entry), rotateBy(in, 720), scaleTo(in, 0)), place(exit),
                      together(rotateBy(out, -720), scaleTo(out, size)), removeSelf(), call(goOn)));
}

void BattleEffects::playPropByHitEffect(uint8_t kind, Vec2 position)
{
    burst(kind == kPropObstacle ? "BattleSkill/PropByHitPu_3.plist" : "BattleSkill/PropByHit.plist", position, kZHit);
}

void BattleEffects::playPropRemoveEft(uint8_t kind, Vec2 position, float scale)
{
    // Other kinds of props go without particles.
    if (kind == kPropObstacle)
        burst("Particle/PropRemovePu_3.plist", position, kZFallen, scale);
    else if (kind == kPropBrake)
        burst("Particle/PropRemovePu_4.plist", position, kZFallen, scale);
}

void BattleEffects::CallBossDieEft(Vec2 position)
{
    // One armature serves every call, so it is moved and made visible before it plays.
    m_pBossDieEft->setPosition(position);
    m_pBossDieEft->setVisible(true);
    m_pBossDieEft->play("Js_BossDie");
}

void BattleEffects::playAppearEffect(Vec2 position, float seconds, float scale)
{
    const Action flash = sequence(scaleTo(seconds, scale), removeSelf());
    Page(&m_Layer).picture(position, "AppearShow.png").z(kZFlash).opacity(64).run(flash);
}

void BattleEffects::playSmogEffect(Vec2 position, float scale)
{
    burst("Particle/Smog.plist", position, kZSmog, scale);
}

void BattleEffects::burst(std::string_view file, Vec2 position, int z, float scale)
{
    EffectQueue::playParticle(file, &m_Layer, position, z, scale);
}
