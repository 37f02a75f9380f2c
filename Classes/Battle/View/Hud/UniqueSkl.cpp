/*
 * Plays the cut-in for a unique skill on a dark layer that claims the touches it receives. `start`
 * fills in the hero's pictures and skill name, works out the icon's flight time and hands it to
 * the parts that must keep pace with it. The bursts run on a fixed schedule of their own. Nothing
 * here calls `end` when the show is over; the caller has to.
 */
#include "UniqueSkl.h"

#include "BattleRows.h"
#include "Descriptions.h"
#include "EffectQueue.h"
#include "Hero.h"
#include "Toolkit.h"
#include "battle_screen.h"

namespace {

constexpr int kCutInPriority = -20;
constexpr Vec2 kMiddle{320, 480};
constexpr Vec2 kBurstPlace{320, 500};
constexpr float kIconSpeed = 500;
/// From this id on a hero's picture is a large one.
constexpr uint16_t kFirstLargeFigure = 30000;

} // namespace

bool CUniqueSkl::init()
{
    const Page page(this);
    page.add({}, ColorLayer::create(withOpacity(kBlack, 200)));
    m_BurstEft[0] = page.particles(kBurstPlace, "BattleSkill/UniqueSkillPu_0.plist").scale(3, 6);
    m_BurstEft[1] = page.particles(kBurstPlace, "BattleSkill/UniqueSkillPu_1.plist").scale(1.3f);
    m_BurstEft[2] = page.particles(kBurstPlace, "BattleSkill/UniqueSkillPu_2.plist").scale(2);
    m_UniqueIcon = page.picture({320, 750}, "UniqueIcon.png").z(1);
    m_SklNameLabel = page.text({320, 280}, 33).z(1);
    m_ShieldBreaker = page.picture(kMiddle, "ShieldBreaker.png").scale(0).opacity(0).z(1);
    m_HeroIcon = page.picture({}).z(1);
    m_HeroDisplay = page.picture(kMiddle).z(1);

    setCascadeOpacity(true);
    setTouchPriority(kCutInPriority);
    setTouchEnabled(true);
    // Leaves the new layer hidden and its bursts stopped until the first `start`.
    end();
    return true;
}

void CUniqueSkl::start(const Hero& hero)
{
    PlayBattleAudioEffect(kSoundUniquePortrait);
    const T_SkillInfo* skill = hero.GetUniqueSkill();
    m_SklNameLabel->setString(skill ? textOf(skill->NameID) : "");
    setIcon(m_HeroIcon, Icon::HeroCircle, hero.GetBaseID());
    setIcon(m_HeroDisplay, Icon::HeroDisplay, hero.GetBaseID());

    setVisible(true);
    setOpacity(0);
    run(fadeIn(0.5f));

    // Flight time grows with distance: 250 units from the middle take 0.7 seconds. The constant
    // part keeps a hero already near the middle from arriving at once.
    const float flight = (toVec(hero.GetPosition()) - kMiddle).length() / kIconSpeed + 0.2f;
    _playBursts();
    _playTitles(flight);
    _flyIn(hero, flight);
}

void CUniqueSkl::end()
{
    setVisible(false);
    // Also drops the burst steps still waiting on this layer, which would otherwise restart
    // particles after the end.
    stopAllActions();
    for (ParticleSystem* burst : m_BurstEft)
        burst->stop();
    m_HeroIcon->removeAllChildren();
}

void CUniqueSkl::_playBursts()
{
    const auto flare = [this] {
        m_BurstEft[0]->stop();
        EffectQueue::playParticle("BattleSkill/UniqueSkillPu_3.plist", this, kBurstPlace, 0, 2);
    };
    m_BurstEft[0]->restart();
    // The first burst runs for half a second, the flare replaces it, and the other two start at
    // one second.
    run(sequence(delay(0.5f), call(flare), delay(0.5f), call(m_BurstEft[1], &ParticleSystem::restart),
                 call(m_BurstEft[2], &ParticleSystem::restart)));
}

void CUniqueSkl::_playTitles(float flight)
{
    m_UniqueIcon->setScale(0);
    m_UniqueIcon->setOpacity(0);
    m_UniqueIcon->run(together(fadeIn(flight), scaleTo(flight, 1)));

    m_SklNameLabel->setOpacity(0);
    m_SklNameLabel->setScale(1.8f, 2.3f);
    const float width = m_SklNameLabel->inner()->contentSize().width;
    // Fits the name into 600 units, but never above 1.8: a width of 400 gives 1.5. The lower bound
    // of 1 avoids dividing by zero when the name is empty.
    const float scale = std::min(1.8f, 600 / std::max(width, 1.f));
    m_SklNameLabel->runChildAction(sequence(delay(flight * 4 / 3), together(fadeIn(0.3f), scaleTo(0.3f, scale))));
}

/// The hero's round icon flies to the middle, where it flashes and gives way to the whole figure.
void CUniqueSkl::_flyIn(const Hero& hero, float flight)
{
    m_HeroIcon->setPosition(toVec(hero.GetPosition()));
    m_HeroIcon->setOpacity(255);
    m_HeroIcon->setScale(1);
    m_HeroIcon->run(sequence(together(moveTo(flight, kMiddle), scaleBy(flight, 2.2f)), fadeOut(1)));
    EffectQueue::playParticle(fmt::format("Particle/UniqueSkill_{}.plist", hero.GetAttribute()), m_HeroIcon,
                              m_HeroIcon->contentSize().middle(), -1, 1.5f);

    const Action flash = sequence(together(fadeIn(0.2f), scaleTo(0.2f, 4.4f)), together(fadeOut(1), scaleTo(1, 0)));
    // Waits out the flight, so the flash begins just as the icon arrives and starts to fade.
    m_ShieldBreaker->run(sequence(delay(flight), together(rotateBy(1.5f, 360), flash)));

    m_HeroDisplay->setOpacity(0);
    m_HeroDisplay->setScale(hero.GetBaseID() < kFirstLargeFigure ? 1.40625f : 1.2f);
    // The figure starts fading in after a third of the flight and settles from its larger scale to
    // 1, overlapping the icon's arrival.
    m_HeroDisplay->run(sequence(delay(flight / 3), together(fadeIn(flight), scaleTo(flight, 1))));
}
