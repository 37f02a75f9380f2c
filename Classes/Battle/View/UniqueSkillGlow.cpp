/*
 * Builds the particle effects for a hero's unique skill once; afterwards they are only restarted
 * or stopped together. `create` hands them over stopped, and for a hero without such a skill
 * `start` and `stop` have nothing to do.
 */
#include "UniqueSkillGlow.h"

#include "BattleRows.h"
#include "Hero.h"
#include "Toolkit.h"

#include <fmt/core.h>

UniqueSkillGlow* UniqueSkillGlow::create(const Hero& hero)
{
    auto* glow = make<UniqueSkillGlow>();
    const T_SkillInfo* skill = hero.GetUniqueSkill();
    if (!skill)
        return glow;

    const Page page(glow);
    // A skill that fires in place has its own five effects, whatever the hero's attribute.
    if (skill->UniqueType == kUniqueFireInPlace) {
        for (int part = 0; part < 5; ++part)
            glow->m_Particles.push_back(page.particles({}, fmt::format("BattleSkill/UniqueSkillPu_0_{}.plist", part)));
    } else {
        const std::string file = fmt::format("Particle/UniqueSkill_{}.plist", hero.GetAttribute());
        glow->m_Particles.push_back(page.particles({}, file).scale(1.5f));
    }
    glow->stop();
    return glow;
}

void UniqueSkillGlow::start()
{
    for (ParticleSystem* particles : m_Particles)
        particles->restart();
}

void UniqueSkillGlow::stop()
{
    for (ParticleSystem* particles : m_Particles)
        particles->stop();
}
