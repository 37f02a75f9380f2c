/*
 * Builds the texts and pictures around the ring once, then refills them for whichever hero is in
 * front. create lays out the upper area with the team's power and the lower panel with the hero's
 * values, and keeps pointers to the parts that change. setHero takes its values from
 * ownedHeroValues and passes them on to _refreshFetterName for the bonds. The moving parts sit in
 * groups of their own, so that they can slide in while the backgrounds stay.
 */
#include "TeamInfo.h"

#include "CommonTexts.h"
#include "FetterPage.h"
#include "HeroValues.h"
#include "Player.h"
#include "StarRow.h"
#include "StaticDB.h"
#include "TeamPower.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextBonds = 40624;
constexpr uint16_t kTextFriend = 40631;

constexpr Color kMissedBond{170, 162, 200};
constexpr int kAttributesInTriangle = 3;
constexpr size_t kBondsInColumn = 3;

// Stopping the former slide first lets a quick change of heroes start over from fromX, without two
// moves pulling at the same group.
void slideIn(Node* group, float fromX)
{
    group->stopAllActions();
    group->setPosition({fromX, 0});
    group->run(moveTo(0.32f, {}));
}

} // namespace

TeamInfo* TeamInfo::create(const std::function<void()>& onBonds, const std::function<void()>& onHero)
{
    auto* info = makeWithInit<TeamInfo>();
    info->_createFightInfo(Page(info).area(kKeepTop));
    const Page bottom = Page(info).area(kKeepBottom);
    bottom.picture({320, 180}, "new_ui/HeroSquad_InfoBG.png");
    info->_createCurHeroInfo(bottom.add({}, shearView({8, 0}, {632, 340})), onBonds, onHero);
    return info;
}

void TeamInfo::_createFightInfo(const Page& top)
{
    top.picture({320, 796}, "new_ui/TotalFightBG.png").scale(0.85f, 1);
    top.picture({275, 796}, "new_ui/TotalFightingIcon.png");
    m_TotalFightLabel = top.text({362, 797}, 58).leftEnd().fit(118);
    m_Stars = top.add({320, 748}, StarRow::create(44, 1));

    const Page three = top.group({572, 748});
    three.picture({0, 34}, "new_ui/AttributeIconBall_1.png");
    three.picture({-32, -22}, "new_ui/AttributeIconBall_3.png");
    three.picture({32, -22}, "new_ui/AttributeIconBall_2.png");
    three.picture({-18, 7}, "new_ui/AttControlArrow_0.png");
    three.picture({0, -24}, "new_ui/AttControlArrow_1.png");
    three.picture({18, 7}, "new_ui/AttControlArrow_2.png");

    const Page two = top.group({588, 752});
    two.picture({0, 30}, "new_ui/AttributeIconBall_4.png");
    two.picture({0, -30}, "new_ui/AttributeIconBall_5.png");
    two.picture({-10, 0}, "new_ui/AttControlArrow_3.png");
    two.picture({10, 0}, "new_ui/AttControlArrow_3.png").flipY();
    // Both charts stand at nearly the same place, so setHero must show no more than one of them at
    // a time.
    m_AttrChart = {three.node(), two.node()};
}

void TeamInfo::_createCurHeroInfo(const Page& panel, const std::function<void()>& onBonds,
                                  const std::function<void()>& onHero)
{
    m_CurHeroLayer = panel.node();
    panel.picture({185, 302}, "new_ui/CommonName_BG.png");
    // The icon and the name get their own group because setHero slides them in together; the level
    // label is added to the panel itself and stays put.
    const Page heading = panel.group();
    m_Heading = heading.node();
    m_AttributeIcon = heading.picture({50, 302});
    m_NameLabel = heading.text({80, 302}, 74).leftEnd().fit(300);
    m_LvLabel = panel.text({612, 302}, 39).rightEnd();

    const Page bonds = panel.button({166, 210}, "new_ui/HeroSquad_NumBG.png", onBonds);
    bonds.picture({0, 43}, "new_ui/SquadTitle_BG.png");
    bonds.text({0, 43}, 37, textOf(kTextBonds)).color(kGold);
    // An empty group under the title, which _refreshFetterName can clear without losing the title
    // or the button.
    m_FetterNames = bonds.group();

    const Page fight = panel.button({474, 210}, "new_ui/HeroSquad_NumBG.png", onHero);
    fight.picture({0, 43}, "new_ui/SquadFight_BG.png");
    fight.picture({-118, 43}, "new_ui/FriendsIcons_Fight.png");
    fight.picture({118, 43}, "new_ui/MagnifierIcon.png");
    // The group is made before the pictures of the loop below, and its z of 1 keeps the numbers in
    // front of them.
    const Page numbers = fight.group().z(1);
    m_Numbers = numbers.node();
    m_FightLabel = numbers.text({0, 43}, 58).fit(180).color(kGold);

    constexpr uint16_t kCaptions[] = {kTextHp, kTextAttack, kTextSpeed, kTextFriend};
    // Fills two columns row by row: i = 0 stands at (-71, -3), 1 at (71, -3), 2 at (-71, -39) and
    // 3 at (71, -39). The order of kCaptions must match the indexes that setHero writes to.
    for (size_t i = 0; i < m_AttrLabel.size(); ++i) {
        const Vec2 at(i % 2 ? 71 : -71, i / 2 ? -39 : -3);
        fight.picture(at, "new_ui/btn_17.png");
        fight.picture(at - Vec2(36, 0), "new_ui/change_AttibuteBG.png").scale(0.8f, 1);
        fight.text(at - Vec2(36, 0), 34, textOf(kCaptions[i])).fit(56);
        m_AttrLabel[i] = numbers.text(at + Vec2(32, 0), 53).fit(64);
    }
}

void TeamInfo::setHero(uint32_t id)
{
    // The team's power comes before the check for a hero, so it is also brought up to date when
    // the slot in front is empty.
    m_TotalFightLabel->setNumber(powerOfTeam());
    const std::optional<HeroValues> hero = ownedHeroValues(id);
    m_CurHeroLayer->setVisible(hero.has_value());
    m_Stars->setHero(hero ? hero->kind->ID : 0);
    // Attributes up to 3 belong to the first chart and higher ones to the second. Without a hero
    // both conditions are false and both charts disappear.
    m_AttrChart[0]->setVisible(hero && hero->kind->Attribute <= kAttributesInTriangle);
    m_AttrChart[1]->setVisible(hero && hero->kind->Attribute > kAttributesInTriangle);
    if (!hero)
        return;

    SetAttributeIcon(m_AttributeIcon, hero->kind->ID);
    SetHeroNameWithAdvance(m_NameLabel, textOf(hero->kind->NameID), hero->advance);
    m_LvLabel->setString(fmt::format("Lv {}/{}", hero->level, hero->lastLevel));
    m_FightLabel->setNumber(hero->power);
    m_AttrLabel[0]->setNumber(hero->hp);
    m_AttrLabel[1]->setNumber(hero->attack);
    m_AttrLabel[2]->setString(speedText(hero->speed));
    // Takes the player's figure for the friend skill and not hero->skillPower, which leaves out
    // the bonds.
    m_AttrLabel[3]->setNumber(CPlayer::Instance()->getHeroFreSklAtk(id));
    _refreshFetterName(*hero);

    slideIn(m_Heading, -450);
    slideIn(m_Numbers, 400);
}

void TeamInfo::_refreshFetterName(const HeroValues& hero)
{
    m_FetterNames->removeAllChildren();
    const std::vector<Bond> bonds = bondsOf(*hero.kind);
    // Up to three bonds share one centred column with room for 270 points; more are split into two
    // columns of 134. With five, bonds 0 to 2 stand at x = -70 and bonds 3 and 4 at x = 70, with y
    // running 9, -17, -43 from the top in both.
    const bool twoColumns = bonds.size() > kBondsInColumn;
    for (size_t i = 0; i < bonds.size(); ++i) {
        const float x = !twoColumns ? 0 : i < kBondsInColumn ? -70 : 70;
        Page(this, m_FetterNames)
            .text({x, 9 - 26 * static_cast<float>(i % kBondsInColumn)}, 35, bonds[i].name)
            .fit(twoColumns ? 134 : 270)
            .color(bonds[i].complete ? kCompleteBond : kMissedBond);
    }
}
