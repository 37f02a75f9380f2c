/*
 * Turns table rows and the player's records into plain values that a screen can show as they are.
 * freshHeroValues reads the tables alone, and ownedHeroValues starts from its result and writes
 * the player's own figures over it. Abilities and bonds are looked up from the T_HeroInfo row that
 * these values carry in kind. A missing hero gives an empty optional, a missing ability empty
 * texts and a missing family of bonds an empty list.
 */
#include "HeroValues.h"

#include "Descriptions.h"
#include "Numbers.h"
#include "Shorthands.h"
#include "Texts.h"

namespace {

constexpr uint16_t kTextNoTalent = 40623;

template <class Row>
Ability abilityIn(const Row* row)
{
    return row ? Ability{textOf(row->NameID), textOf(row->ResumeID)} : Ability{};
}

} // namespace

std::optional<HeroValues> freshHeroValues(uint16_t baseId)
{
    const T_HeroInfo* kind = tables().getHeroInfo(baseId);
    if (!kind)
        return {};
    // The table holds speed in hundredths, so a Speed of 125 becomes 1.25. Level and advance keep
    // their defaults of 1 and 0, which match the arguments of getHeroFighter.
    return HeroValues{.kind = kind,
                      .lastLevel = tables().getHeroMaxLvl(kind->Star, kind->Race),
                      .hp = kind->Hp,
                      .attack = kind->Attack,
                      .speed = kind->Speed / 100.0f,
                      .power = tables().getHeroFighter(baseId, 1, 0, 0, 0, 0, 0, 0, 0),
                      .skillPower = kind->PassiveSklAtk};
}

std::optional<HeroValues> ownedHeroValues(uint32_t hero)
{
    const CPlayer& player = *CPlayer::Instance();
    const MSG_HERO_DB* record = player.getHeroInfo(hero);
    std::optional<HeroValues> values = record ? freshHeroValues(record->baseId) : std::nullopt;
    if (!values)
        return {};

    // kind and lastLevel stay as freshHeroValues has set them.
    values->level = record->level;
    values->advance = record->advance;
    values->hp = player.getHeroHp(hero);
    values->attack = player.getHeroAttack(hero);
    values->speed = player.getHeroSpeed(hero);
    values->power = player.getHeroFighter(hero);
    values->skillPower = tables().getHeroFreSklAttack(record->baseId, record->level, 0);
    return values;
}

std::string speedText(float speed)
{
    return fmt::format("{:.2f}", speed);
}

HeroAbilities abilitiesOf(const T_HeroInfo& kind)
{
    const T_SkillInfo* unique = tables().getSkillInfo(kind.ActiveSklID);
    // Only the first talent counts. An empty list gives the text for no talent, while an ID
    // without a row gives an empty Ability.
    return {.unique = abilityIn(unique),
            .friendSkill = abilityIn(tables().getSkillInfo(kind.PassiveSklID)),
            .talent = kind.TalentIDs.empty() ? Ability{"", textOf(kTextNoTalent)}
                                             : abilityIn(tables().getTalentInfo(kind.TalentIDs.front())),
            .rounds = unique ? unique->Round : uint8_t{0}};
}

std::vector<Bond> bondsOf(const T_HeroInfo& kind)
{
    const T_Fetters_Info* family = tables().getFettersInfo(static_cast<uint8_t>(kind.FetterID));
    if (!family)
        return {};

    std::vector<Bond> bonds;
    for (const T_Fetters& bond : family->Fetters)
        bonds.push_back({textOf(static_cast<uint16_t>(engine::leadingInteger(bond.NameID))), GetFetterResume(bond)});
    // FetterIdxs are places in bonds, so the loop above must add one entry per bond, in the
    // table's order.
    const T_Fetter_DB bonus = tables().getFetterUpgradeValue(kind.ID, player().getCurHeroFormation());
    for (const uint16_t index : bonus.FetterIdxs)
        bonds[index].complete = true;
    return bonds;
}
