/*
 * Draws one prop on the battlefield and plays its reactions. `init` copies what it needs from the
 * prop, then `_start` chooses a builder by type, which hangs pictures or particles under `m_Look`,
 * the node that is dimmed and flown in as a whole. Damage enters through `setHp`, which shakes the
 * picture and then either has the manager remove the view or flashes the health bar and updates
 * the damage pictures. `m_Sprite` stays null where a builder adds just particles or lines, so code
 * that uses it has to test it or depend on the type.
 */
#include "BTPropUI.h"

#include "BattleRows.h"
#include "BattleRules.h"
#include "BattleUI.h"
#include "Descriptions.h"
#include "EffectQueue.h"
#include "HealthBar.h"
#include "Hero.h"
#include "Prop.h"
#include "TextFormat.h"
#include "Toolkit.h"
#include "WallTrapLines.h"

namespace {

// The styles that have a look or a reaction of their own.
enum FloorTrapStyle : uint8_t { kFloorFlames, kFloorSpikes, kFloorAnimated };
enum BrakeStyle : uint8_t { kBrakeWhirl, kBrakeMist, kBrakeAnimated };
constexpr uint8_t kObstacleRock = 0;

// `pulse` gets absolute scales, so the caller passes the picture's own: 0.8 gives 0.88 and 0.8.
Action pulseRound(float scale)
{
    return pulse(0.5f, scale * 1.1f, scale);
}

} // namespace

bool BTPropUI::init(const Prop& prop, Vec2 origin)
{
    m_Info = prop.GetInfo();
    m_PropID = prop.GetID();
    m_PropPos = toVec(prop.GetPosition());
    m_OriginPos = origin;
    // `_maxHp` reads `m_Info`, which must be set by now.
    m_PropHp = _maxHp();

    const Page page(this);
    m_Look = page.group();
    m_Look->setCascadeOpacity(true);
    // The builders need `m_Look` and both positions, so this comes after them.
    _start();

    // Without hit points there is no bar, and `setHp` takes the missing bar as the sign to ignore
    // damage. The bar hangs on the view, not on `m_Look`, so it is neither dimmed nor flown in.
    if (m_PropHp > 0) {
        const Vec2 foot = m_PropPos - Vec2{0, m_Info->OjRadius};
        m_HealthBar = page.add(foot, HealthBar::create("MonstersHp_Prg.png")).scale(0.6f).hidden();
    }
    return true;
}

int BTPropUI::_maxHp() const
{
    return SaturateToInt(m_Info->Hp);
}

float BTPropUI::_pictureScale() const
{
    return m_Info->Scale / 100.f;
}

Vec2 BTPropUI::_target() const
{
    return {m_Info->Param1, m_Info->Param2};
}

// What it looks like

void BTPropUI::_start()
{
    switch (m_Info->Type) {
    case kPropWallTrap: addWallTrapLines(*m_Look, *m_Info, m_PropPos, m_OriginPos); break;
    case kPropFloorTrap: _buildFloorTrap(); break;
    case kPropObstacle: _buildObstacle(); break;
    case kPropBrake: _buildBrake(); break;
    case kPropHeal: _addSprite(formatString("SceneProp_6_%d.png", m_Info->Style)); break;
    case kPropTeleport: _buildTeleport(); break;
    case kPropBuff: _buildBuffPad(); break;
    case kPropRedirect: _buildRedirect(); break;
    case kPropBomb: _addSprite(formatString("SceneProp_10_%d_0.png", m_Info->Style)); break;
    default: break;
    }
}

void BTPropUI::_buildFloorTrap()
{
    switch (m_Info->Style) {
    case kFloorFlames: _addParticles("Particle/ScenePropPu_2_0_0.plist", 1); break;
    case kFloorSpikes: _addSprite("SceneProp_2_1.png"); break;
    case kFloorAnimated: _addAnimation("SceneProp_2_2_", 3); break;
    }
}

void BTPropUI::_buildObstacle()
{
    _addSprite(formatString("SceneProp_3_%d_1.png", m_Info->Style));
    if (m_Info->Style == kObstacleRock) {
        const Vec2 foot = m_PropPos - Vec2{0, m_Info->OjRadius};
        // The shade lies behind the rock and stays still while the rock bobs. Being set for rocks
        // alone, `m_Shade` also tells `_showDamage` that there are cracks to show.
        m_Shade = Page(m_Look).picture(foot, "ScenePropShade_3_0_1.png").scale(_pictureScale()).z(-1);
        m_Sprite->run(bob(0.3f));
    }
    _flyIn();
}

void BTPropUI::_buildBrake()
{
    switch (m_Info->Style) {
    case kBrakeWhirl:
        _addParticles("Particle/ScenePropPu_4_0_0.plist", 1);
        _addParticles("Particle/ScenePropPu_4_0_1.plist", 0.9f);
        _addParticles("Particle/ScenePropPu_4_0_2.plist", 0.9f);
        break;
    case kBrakeMist: _addParticles("Particle/ScenePropPu_4_1_0.plist", 1); break;
    case kBrakeAnimated: _addAnimation("SceneProp_4_2_", 12); break;
    }
}

void BTPropUI::_buildTeleport()
{
    const Action whirl = forever(rotateBy(1, -360));
    Page(m_Look).picture(_target(), "SceneProp_7_0_0.png").scale(_pictureScale()).run(whirl);
    _addSprite("SceneProp_7_0_1.png")->run(whirl);
}

void BTPropUI::_buildBuffPad()
{
    // Both pads for the attack share a picture; an arrow tells them apart.
    const bool isAboutAttack = m_Info->Spe == kBuffAttackUp || m_Info->Spe == kBuffAttackDown;
    // The unary plus promotes both branches to plain integers, as `%d` needs.
    _addSprite(formatString("SceneProp_8_%d_%d.png", m_Info->Style, isAboutAttack ? +kBuffAttackUp : +m_Info->Spe));
    if (isAboutAttack) {
        // The box already includes the picture's scale. With a radius of 50 the arrow sits 35
        // points right and 35 down, about 49.5 from the middle.
        const Vec2 half = m_Sprite->boundingBox().size.middle() * 0.7f; // on the rim of the round pad
        Page(m_Look)
            .picture(m_PropPos + Vec2{half.x, -half.y}, m_Info->Spe == kBuffAttackUp ? "UpBuff.png" : "DwonBuff.png")
            .scale(_pictureScale() * 0.8f);
    }
    _flyIn();
}

void BTPropUI::_buildRedirect()
{
    _addSprite(formatString("SceneProp_9_%d_0.png", m_Info->Style));
    // This second call makes the arrow the main picture, so the arrow is what shakes and pulses
    // later, not the base.
    Sprite* arrow = _addSprite(formatString("SceneProp_9_%d_1.png", m_Info->Style));
    // Angles count counter-clockwise but rotation runs clockwise, hence the minus. A target
    // straight to the right leaves the arrow unturned.
    arrow->setRotation(-GetVectorAngle(toPoint(_target() - m_PropPos)));
    arrow->run(pulseRound(_pictureScale()));
}

Sprite* BTPropUI::_addSprite(std::string_view picture)
{
    m_Sprite = Page(m_Look).picture(m_PropPos, picture).scale(_pictureScale());
    return m_Sprite;
}

void BTPropUI::_addAnimation(std::string_view prefix, int frames)
{
    _addSprite(formatString("%s1.png", prefix))->run(forever(animate(numberedPictures(prefix, 1, frames), 0.1f)));
}

void BTPropUI::_addParticles(std::string_view file, float scale)
{
    Page(m_Look).particles(m_PropPos, file).scale(_pictureScale() * scale);
}

void BTPropUI::_flyIn()
{
    if (!m_Info->IsSkillCreate())
        return;
    // The pictures stand at `m_PropPos` inside `m_Look`, so this offset puts them at the origin.
    // For a prop at (300, 500) made from (100, 200) it is (-200, -300), and the move then brings
    // it to zero.
    m_Look->setPosition(m_OriginPos - m_PropPos);
    m_Look->run(moveTo(1, {}));
}

// What happens to it

void BTPropUI::setHp(int value, E_Prop_Hp_Mode mode, T_Point hitPos)
{
    if (!m_HealthBar)
        return;

    byHitAction();
    if (m_Info->Type != kPropWallTrap)
        battleUI().effects().playPropByHitEffect(m_Info->Type, _getByHitPos(hitPos));

    // In set mode the value replaces the hit points; otherwise it is subtracted and stops at 0, so
    // 30 less 50 gives 0. The old value is kept for `_showDamage`.
    const int oldHp = std::exchange(m_PropHp, mode == kPropHpSet ? value : std::max(m_PropHp - value, 0));
    // The manager calls `remove`, which detaches this view, so nothing may touch the members
    // afterwards.
    if (m_PropHp == 0)
        return battleUI().getPropUIMg()->removePropUI(m_PropID);

    // The float factor comes first to avoid integer division: 30 of 120 gives 25.
    m_HealthBar->flash(100.f * m_PropHp / _maxHp(), 0.5f);
    _showDamage(oldHp);
}

void BTPropUI::byHitAction()
{
    if (!m_Sprite)
        return;
    // This ends bobbing and looping animations too. They, or an earlier shake, may have left the
    // picture off its place, so it is put back before the new shake.
    m_Sprite->stopAllActions();
    m_Sprite->setPosition(m_PropPos);
    CallShakeAction(kShakeAround, m_Sprite);
}

/// A rock cracks in two stages, and a bomb shows that it is about to go off.
void BTPropUI::_showDamage(int oldHp)
{
    if (m_Info->Type == kPropBomb && m_PropHp == 1)
        m_Sprite->setPicture(formatString("SceneProp_10_%d_1.png", m_Info->Style));
    if (!m_Shade)
        return;

    // True just for the hit that crosses the mark. With 90 at most the marks are 60 and 30: going
    // from 65 to 60 crosses the first, while 60 to 50 crosses none and keeps the pictures.
    const auto hasSunkTo = [&](float thirds) {
        const float mark = thirds * _maxHp() / 3;
        return oldHp > mark && m_PropHp <= mark;
    };
    if (!hasSunkTo(2) && !hasSunkTo(1))
        return;
    const int stage = hasSunkTo(2) ? 2 : 3;
    m_Sprite->setPicture(formatString("SceneProp_3_0_%d.png", stage));
    m_Shade->setPicture(formatString("ScenePropShade_3_0_%d.png", stage));
}

Vec2 BTPropUI::_getByHitPos(T_Point hitPos) const
{
    return toVec(GetCollisionPositionTar(hitPos, toPoint(m_PropPos), m_Info->OjRadius));
}

void BTPropUI::makeEffect(const Hero& hero)
{
    const uint8_t kind = m_Info->Type;
    if (kind == kPropFloorTrap && m_Info->Style == kFloorFlames) {
        battleUI().getHeroUI(hero.GetIdx())->flashGreen();
    } else if (kind == kPropFloorTrap && m_Info->Style == kFloorSpikes) {
        _showStabs(_getByHitPos(hero.GetPosition()));
    } else if (kind == kPropBrake) {
        PlayBattleAudioEffect(kSoundBrake);
        // The view lies over the whole field, so the hero's position serves as a child position
        // unchanged.
        EffectQueue::playParticle("BattleSkill/PropByHitPu_4.plist", this, toVec(hero.GetPosition()), kZHit);
    } else if (kind == kPropRedirect) {
        // The old pulse must stop first, or two actions would set the scale at once.
        m_Sprite->stopAllActions();
        m_Sprite->setScale(_pictureScale() * 1.3f);
        m_Sprite->run(pulseRound(_pictureScale()));
    }
}

void BTPropUI::_showStabs(Vec2 at)
{
    // The three pictures start at 0, 0.05 and 0.1 seconds at the same point, and each removes
    // itself after its 0.2 seconds.
    const Action flare = sequence(together(blink(0.2f, 1), scaleTo(0.2f, 2)), removeSelf());
    for (int i = 0; i < 3; ++i)
        Page(this).picture(at, formatString("PropByHit_Damage_%d.png", i)).run(sequence(delay(0.05f * i), flare));
}

void BTPropUI::SetPropOpacity(uint8_t kind, uint8_t opacity)
{
    if (kind == m_Info->Type && kind != kPropBomb)
        m_Look->setOpacity(opacity);
}

// Meant to be reached through the manager, which drops its pointer first; called directly, it
// would leave that pointer in the map. Detaching comes last because the lines before it still read
// members.
void BTPropUI::remove()
{
    battleUI().drops().noticeDeath(m_PropID);
    battleUI().effects().playPropRemoveEft(m_Info->Type, m_PropPos, _pictureScale());
    removeFromParent();
}
