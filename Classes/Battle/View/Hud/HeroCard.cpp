/*
 * Shows a hero's level, stats and two skills on a card that grows out of the hero's icon. `open`
 * fills the card anew, remembers the icon's place and starts the growth; `close` shrinks the card
 * back to that place. The contents are children built on each opening, so the card keeps no
 * reference to the hero.
 */
#include "HeroCard.h"

#include "Descriptions.h"
#include "Hero.h"
#include "Player.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr Color kPale{215, 205, 255};

// One skill's place and pictures. The other offsets are taken from `y`, so a row moves as a whole.
struct SkillRow {
    float y;
    std::string_view panel;
    std::string_view heading;
    uint16_t captionId; ///< what its number means
};

constexpr SkillRow kFriendSkillRow{136, "new_02/FreSklInfoBg.png", "new_02/FreSkillTextIcon.png", 40018};
constexpr SkillRow kUniqueSkillRow{53, "new_02/ActiveSklInfoBg.png", "ActSklillTextIcon.png", 40035};

// Without a skill the panel and its heading still appear, but no texts, and `number` is ignored.
void addSkill(const Page& card, const SkillRow& row, const T_SkillInfo* skill, int number)
{
    card.picture({395, row.y}, row.panel);
    card.picture({192, row.y + 24}, row.heading).anchor({0, 0.5f}).scale(1.2f);
    if (!skill)
        return;

    card.text({445, row.y + 24}, 39, textOf(skill->NameID), {320, 35}, Align::Left).fit(320);
    card.text({595, row.y}, 37, textOf(skill->ResumeID), {800, 35}, Align::Left).color(kPale).fit(410);
    card.text({255, row.y - 23}, 37, textOf(row.captionId), {120, 35}, Align::Left).color(kPale).fit(84);
    card.text({345, row.y - 23}, 39, std::to_string(number), {120, 35}, Align::Left).color(kGold);
}

void addStat(const Page& card, float x, std::string_view icon, const std::string& value)
{
    card.picture({x, 197}, icon);
    card.text({x + 142, 197}, 41, value, {250, 35}, Align::Left).fit(70);
}

} // namespace

bool HeroCard::init()
{
    setPictureOrStandIn("new_02/BattlePetInfoBg.png");
    setVisible(false);
    return true;
}

void HeroCard::open(const Hero& hero, Vec2 icon)
{
    _setPetInfo(hero);
    m_Icon = icon;

    stopAllActions();
    // The anchor follows the icon across the screen: at a quarter of the design width, a quarter
    // of the card lies left of the icon. A card no wider than the design thus stays within its
    // sides. The 0 keeps the card's lower edge at the moving point.
    setAnchorPoint({icon.x / kDesignSize.width, 0});
    setPosition(icon);
    setScale(0);
    setVisible(true);
    run(together(scaleTo(0.2f, 1), moveTo(0.2f, icon + Vec2{0, 100})));
}

void HeroCard::close()
{
    // An opening cut short shrinks from the size and place it has reached. `open` stops actions
    // too, or the `hide` queued here would take away a card just reopened.
    stopAllActions();
    run(sequence(together(scaleTo(0.3f, 0), moveTo(0.3f, m_Icon)), hide()));
}

void HeroCard::_setPetInfo(const Hero& hero)
{
    const CStaticDB& db = *CStaticDB::Instance();
    const CPlayer& player = *CPlayer::Instance();
    const T_HeroInfo& info = *hero.GetInfo();
    const T_Fetter_DB bonus = player.getFetterUpgradeValue(hero.GetID(), player.getCurHeroFormation());
    const uint8_t level = hero.GetLvl();
    const uint16_t advance = hero.GetAdvanceLvl();

    // Clears the previous hero's pictures and texts, which would otherwise lie under the new ones.
    removeAllChildren();
    const Page card(this);
    card.icon({96, 120}, Icon::HeroCircle, info.ID);
    card.icon({96, 120}, Icon::HeroBubble, info.ID);
    card.icon({36, 40}, Icon::AttributeBall, info.ID);
    card.text({183, 40}, 39, textOf(info.NameID), {250, 35}, Align::Left).fit(115);
    card.picture({40, 198}, "new_03/LvIcon.png").scale(0.75f);
    card.text({12, 197}, 39, fmt::format("{}/{}", level, db.getHeroMaxLvl(info.Star)), {250, 35}, Align::Right);
    card.text({220, 197}, 37, GetPassiveTypeResume(info.PassiveType)).color(kMint).fit(135);

    addStat(card, 313, "new_03/AttributeIcon_1.png",
            std::to_string(db.getHeroHp(info.ID, level, advance, hero.GetFosterHp(), bonus.HpAdd)));
    addStat(card, 423, "new_03/AttributeIcon_2.png",
            std::to_string(db.getHeroAttack(info.ID, level, advance, hero.GetFosterAttack(), bonus.AttackAdd)));
    addStat(card, 525, "new_03/AttributeIcon_3.png",
            fmt::format("{:.2f}", db.getHeroSpeed(info.ID, level, advance, hero.GetFosterSpeed(), bonus.SpeedAdd)));

    const T_SkillInfo* unique = hero.GetUniqueSkill();
    addSkill(card, kFriendSkillRow, hero.GetFreSkill(), db.getHeroFreSklAttack(info.ID, level, bonus.FreSklAtkAdd));
    // The number differs by row: an attack value for the friend skill, the skill's `Round` for the
    // unique one. The 0 merely stands in for a missing skill and is not shown.
    addSkill(card, kUniqueSkillRow, unique, unique ? unique->Round : 0);
}
