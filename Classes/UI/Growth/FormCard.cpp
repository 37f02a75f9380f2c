/*
 * Lays out a card once and fills it for a given form and level. create builds the fixed frame and
 * keeps the changing parts, and setForm writes to them from the tables and from bareStats, so
 * nothing of the player's own hero enters here.
 */
#include "FormCard.h"

#include "GrowthParts.h"
#include "StarRow.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextUniqueSkill = 40183;

constexpr float kLineWidth = 252;
constexpr Color kSkillBlue{143, 220, 255};

} // namespace

FormCard* FormCard::create()
{
    auto* card = make<FormCard>();
    const Page page(card);
    page.panel({}, "new_03/HeroSelBG.png", {290, 462});
    page.picture({0, 112}, "new_ui/EvoHeroIconBG.png").scale(kLineWidth / 220, 0.92f);
    card->m_Figure = page.picture({0, 122}).scale(kSmallFigure);
    card->m_AttackType = page.picture({-102, 188}).scale(0.8f);
    card->m_FriendSkill = page.picture({102, 188}).scale(0.8f);
    card->m_Stars = page.add({0, 22}, StarRow::create(28, 0.75f));

    card->m_Name = page.text({-122, -14}, 39).leftEnd().fit(134);
    page.picture({38, -14}, "new_ui/FriendsIcons_Lv.png");
    card->m_Level = page.text({124, -14}, 37).rightEnd().fit(66);
    card->m_Power = page.add({0, -50}, StatLine::create(kStatPower, kLineWidth));
    // The stat's value sets both its row and its place in m_Stats: 0 stands at y = -86, 1 at -122.
    // The body stats must therefore be numbered from 0 without gaps.
    for (Stat stat : kBodyStats)
        card->m_Stats[stat] = page.add(Vec2(0, -86 - 36 * stat), StatLine::create(stat, kLineWidth));
    page.text({-122, -196}, 34, textOf(kTextUniqueSkill)).leftEnd().fit(96);
    card->m_Skill = page.text({124, -196}, 35).rightEnd().color(kSkillBlue).fit(142);
    return card;
}

void FormCard::setForm(const T_HeroInfo& kind, uint8_t level)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    const T_SkillInfo* skill = tables.getSkillInfo(kind.ActiveSklID);
    setIcon(m_Figure, Icon::HeroDisplay, kind.ID);
    setIcon(m_AttackType, Icon::AttackType, kind.ID);
    setIcon(m_FriendSkill, Icon::FriendSkill, kind.ID);
    // The second number fills the row up to five: 3 stars give 2, and 5 or more give 0 rather than
    // a negative count.
    m_Stars->setStars(kind.Star, std::max(5 - kind.Star, 0));
    m_Name->setString(textOf(kind.NameID));
    m_Level->setString(fmt::format("{}/{}", level, tables.getHeroMaxLvl(kind.Star)));
    m_Skill->setString(skill ? textOf(skill->NameID) : "");

    const HeroStats stats = bareStats(kind.ID, level);
    m_Power->setValue(stats[kStatPower]);
    for (Stat stat : kBodyStats)
        m_Stats[stat]->setValue(stats[stat]);
}

// setForm writes the level's text but not its colour, so a caller that reuses the card sets the
// colour separately.
void FormCard::setLevelColor(Color color)
{
    m_Level->setColor(color);
}
