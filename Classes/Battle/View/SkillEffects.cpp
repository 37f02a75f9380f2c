/*
 * Turns the look of a skill into particles, tracks, bullets and beams on the battle layer. Spread
 * bullets, shock waves and lasers share the node `m_Bullets`, while blasts, muzzle particles and
 * tracks go straight to the layer. The field-wide skills work differently: their animations are
 * made hidden in the constructor and only shown and played on call. Many file names are put
 * together from art level and attribute, so the assets have to follow the same patterns.
 */
#include "SkillEffects.h"

#include "Descriptions.h"
#include "EffectQueue.h"
#include "Laser.h"
#include "SpreadBullet.h"
#include "Toolkit.h"
#include "Track.h"
#include "battle_screen.h"

#include <fmt/core.h>

namespace {

constexpr int kSpreadBullets = 16;
constexpr uint8_t kWater = 2;

// The skeleton is loaded once by the constructor, and the animation is the name played on it at
// each call.
struct FieldSkill {
    const char* skeleton;
    const char* animation;
    Vec2 position;
};

/// By attribute, from 1.
constexpr FieldSkill kFieldSkills[kAttributeCount] = {
    {"Js_skill_quanpin4", "effect_31_att", {320, 600}},     {"effect_5", "effect_5_att", {320, 700}},
    {"Js_skill_quanpin5", "Js_skill_quanpin5", {320, 600}}, {"Js_FriendSkill", "Js_FriendSkill", {320, 600}},
    {"Js_skill_quanpin6", "Js_skill_quanpin6", {320, 600}},
};

struct Muzzle {
    uint8_t attribute;
    const char* file;
    float scale;
};

// Several rows may share an attribute, and `playLaserPu` plays each that matches: attribute 2
// gives two particles at scale 1.5, attribute 1 just one.
constexpr Muzzle kMuzzles[] = {
    {1, "BattleSkill/LasetParticle_1_1_2.plist", 1},    {2, "BattleSkill/LasetParticle_1_2_1.plist", 1.5f},
    {2, "BattleSkill/LasetParticle_1_2_2.plist", 1.5f}, {3, "BattleSkill/LasetParticle_1_3_1.plist", 1.5f},
    {3, "BattleSkill/LasetParticle_1_3_2.plist", 1.5f}, {4, "BattleSkill/LasetParticle_1_4_2.plist", 1},
    {4, "BattleSkill/LasetParticle_1_4_3.plist", 2},    {5, "BattleSkill/LasetParticle_1_5_1.plist", 1},
};

// One angle in degrees for each beam from the centre, so a row is two beams in opposite
// directions. Other skill types give no angles, and `playLaserEffect` then shows only the muzzle
// particles.
std::vector<float> beamAngles(E_Skill_Type pattern)
{
    switch (pattern) {
    case kSkillTypeLaserRow: return {0, 180};
    case kSkillTypeLaserColumn: return {90, 270};
    case kSkillTypeLaserCross: return {0, 90, 180, 270};
    case kSkillTypeLaserDiagonal: return {45, 135, 225, 315};
    default: return {};
    }
}

} // namespace

// The layer is kept by reference and owns the nodes made here, so this object must not be used
// once the layer is gone.
SkillEffects::SkillEffects(Node& layer) : m_Layer(layer)
{
    const Page page(&layer);
    m_Bullets = page.group().z(kZSkill).get();
    for (size_t i = 0; i < m_FriendSklEft.size(); ++i)
        m_FriendSklEft[i] = page.animation(kFieldSkills[i].position, kFieldSkills[i].skeleton).z(kZBurst).hidden();
}

void SkillEffects::playBombEffect(Vec2 position, uint8_t attribute, int zOrder)
{
    // The parts are numbered from 0: water plays `BombPu_2_0` to `BombPu_2_2`, the other
    // attributes only parts 0 and 1.
    const int parts = attribute == kWater ? 3 : 2;
    for (int part = 0; part < parts; ++part) {
        const std::string file = fmt::format("BattleSkill/BombPu_{}_{}.plist", attribute, part);
        EffectQueue::playParticle(file, &m_Layer, position, zOrder);
    }
}

void SkillEffects::playTrackEffect(const SkillLook& look, Vec2 from, Vec2 to)
{
    const std::string name = fmt::format("Track_{}_{}", look.artLevel, look.attribute);
    m_Layer.addChild(CTrack::create(from, to, name, look.speed), kZSkill);
}

void SkillEffects::playSpreadEffect(const SkillLook& look, Vec2 position, float interval)
{
    const std::string picture = fmt::format("EftSpread_{}_{}.png", look.artLevel, look.attribute);
    for (int bullet = 0; bullet < kSpreadBullets; ++bullet) {
        // Multiplying before dividing spreads the rounding around the circle: 0, 22, 45, 67, 90
        // and so on up to 337. A fixed step of 22 would end at 330 and leave a gap of 30 degrees.
        const int angle = 360 * bullet / kSpreadBullets;
        m_Bullets->addChild(CSpreadBullet::create(look, position, angle, picture, interval * bullet), kZSkill);
    }
}

void SkillEffects::playShockWaveEffect(const SkillLook& look, Vec2 position, std::span<const float> angles)
{
    PlayBattleAudioEffect(kSoundRipple);
    const std::string picture = fmt::format("ShockWave_{}_{}.png", look.artLevel, look.attribute);
    // One bullet for each given angle; with no angles only the sound is heard.
    for (float angle : angles)
        m_Bullets->addChild(CSpreadBullet::create(look, position, angle, picture, 0), kZSkill);
}

void SkillEffects::playLaserEffect(const SkillLook& look, Vec2 position, E_Skill_Type pattern, uint16_t length)
{
    playLaserPu(position, look.attribute);
    for (float angle : beamAngles(pattern))
        m_Bullets->addChild(CLaser::create(look, position, angle, look.width, length));
}

void SkillEffects::playRayLaserEffect(const SkillLook& look, Vec2 position, float angle, uint16_t length)
{
    playLaserPu(position, look.attribute);
    m_Bullets->addChild(CLaser::create(look, position, angle, look.width, length));
}

void SkillEffects::callFriendSkillEft(uint8_t attribute)
{
    PlayBattleAudioEffect(kSoundAlly);
    // Attributes count from 1 and the arrays from 0, so anything outside the range must stop here.
    // The sound has been started by then and plays regardless.
    if (attribute < 1 || attribute > kAttributeCount)
        return;
    m_FriendSklEft[attribute - 1]->setVisible(true);
    m_FriendSklEft[attribute - 1]->play(kFieldSkills[attribute - 1].animation);
}

void SkillEffects::playLaserPu(Vec2 position, uint8_t attribute)
{
    for (const Muzzle& muzzle : kMuzzles) {
        if (muzzle.attribute == attribute)
            EffectQueue::playParticle(muzzle.file, &m_Layer, position, kZBurst, muzzle.scale);
    }
}
