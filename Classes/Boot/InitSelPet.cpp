/*
 * Lets a new player pick one of the starter heroes and shows the values of the one in the middle.
 * init creates the carousel first, since createPanel already asks it for the selection, then the
 * fields, and last fills them through _setPetInfo. The carousel calls the same method after each
 * turn, so fields and selection stay in step. The selection is an index into kStarterHeroes, and
 * OK sends a task request that doesn't contain it.
 */
#include "InitSelPet.h"

#include "CommonTexts.h"
#include "HeroCarousel.h"
#include "ReplyHelpers.h"
#include "StaticDB.h"
#include "TeamDisplay_Sky.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextChooseFriend = 40467;

// The values at which a bar has the length of its picture.
constexpr float kHpPerBar = 1000;
constexpr float kAttackPerBar = 130;
// Compared with the speed after its division by 100, not with the value in the table.
constexpr float kSpeedPerBar = 60;

std::string describeSkill(uint16_t id)
{
    const T_SkillInfo* skill = CStaticDB::Instance()->getSkillInfo(id);
    // An id that isn't in the table leaves the skill's row blank.
    return skill ? textOf(skill->ResumeID) : std::string();
}

} // namespace

bool CInitSelPet::init()
{
    if (!CZRUpdateLayer::init())
        return false;

    Page(this).add({}, CTeamDisplay_Sky::create())->coverWindow();
    const auto stage = Page(this).area();
    // The callback comes after the carousel has changed its selection, so _setPetInfo reads the
    // new hero. It isn't called during creation, when the fields don't exist yet.
    m_Carousel = stage.add({}, HeroCarousel::create(kStarterHeroes, [this] { _setPetInfo(); }));
    stage.picture({55, 540}, "new_03/ArrowLeft.png").run(pulse(1, 1.5f, 1.2f));
    stage.picture({586, 540}, "new_03/ArrowRight.png").run(pulse(1, 1.5f, 1.2f));

    const Page bottom = Page(this).area(kKeepBottom);
    createStats(bottom);
    createPanel(bottom);
    // The first fill has to wait until both create methods have set the pointers that it uses.
    _setPetInfo();
    return true;
}

void CInitSelPet::createStats(const Page& page)
{
    for (float x = 34; Node * &star : m_Stars) {
        star = page.picture({x, 458}, "new_ui/icon_star.png").scale(0.8f);
        x += 32;
    }
    for (int stat = 0; stat < kStats; ++stat) {
        // The rows go down in steps of 30, from 425 to 395 and so on. The pictures are numbered
        // from 1, so the order of Stat has to match their numbers.
        const float y = 425 - 30 * static_cast<float>(stat);
        // Anchored at its left edge, so that showStat lets it grow to the right only.
        m_Stats[stat].bar = page.picture({89, y}, fmt::format("new_ui/heroInfoPro_{}.png", stat + 1)).anchor({0, 0.5f});
        page.picture({52, y}, "new_ui/heroInfo_AttributeBG.png");
        page.picture({52, y}, fmt::format("new_ui/attributeName_{}.png", stat + 1));
        m_Stats[stat].value = page.text({400, y}, 52, "", {600, 60}, Align::Left);
    }
}

void CInitSelPet::createPanel(const Page& page)
{
    // The icons need a hero when they are created; _setPetInfo sets them again for every
    // selection.
    const uint16_t hero = kStarterHeroes[getSelIdx()];
    page.picture({320, 160}, "new_ui/InitSelPet_BG.png");
    page.panel({320, 105}, "new_ui/PlayerInfoLvBG.png", {614, 185});
    m_Portrait = page.picture({72, 258}).scale(0.66f);

    page.picture({230, 282}, "new_ui/btn_1.png").rotation(180);
    page.picture({150, 282}, "new_ui/icon_Lv.png");
    m_Level = page.text({135, 282}, 37, "", {250, 50}, Align::Right);
    page.picture({295, 234}, "new_03/CommonBg_2.png");
    m_Name = page.text({317, 234}, 39, "", {250, 35}, Align::Left);
    m_Attribute = page.icon({165, 234}, Icon::AttributeBall, hero);
    page.picture({402, 282}, "new_ui/HeroInfo_FigBG.png").scale(0.8f, 1);
    page.picture({317, 282}, "new_ui/FriendsIcons_Fight.png");
    m_Power = page.text({540, 282}, 59, "", {300, 50}, Align::Left).color(kGold);
    m_AttackType = page.icon({575, 258}, Icon::AttackType, hero);

    // Draws the parts of a row that stay the same and returns the label, whose text follows with
    // the hero.
    const auto skillRow = [&page](float y, std::string_view title) {
        page.picture({346, y}, "new_ui/change_describeBG.png");
        page.picture({85, y}, "new_ui/heroInfo_SkillBG.png");
        page.picture({85, y}, title);
        return page.text({490, y}, 37, "", {600, 50}, Align::Left).fit(410);
    };
    m_UniqueSkill = skillRow(165, "new_ui/skillname_1.png");
    m_FriendSkill = skillRow(125, "new_ui/skillname_2.png");
    m_FriendSkillIcon = page.icon({164, 125}, Icon::FriendSkill, hero).scale(0.55f);

    page.text({200, 65}, 43, textOf(kTextChooseFriend)).color(kGold).fit(340);
    page.button({490, 65}, "new_ui/btn_15.png", &CInitSelPet::OnSureBtnClick).caption(textOf(kTextOk), 43, {2, 0});
}

void CInitSelPet::setUpdate(bool show, unsigned)
{
    if (show)
        ShellLink::get().openGuide(kGuideFirstHero);
}

uint8_t CInitSelPet::getSelIdx() const
{
    // The carousel's index runs from 0 to 2, so the narrower type loses nothing.
    return static_cast<uint8_t>(m_Carousel->selection());
}

void CInitSelPet::_setPetInfo()
{
    const CStaticDB* tables = CStaticDB::Instance();
    const uint16_t id = kStarterHeroes[getSelIdx()];
    const T_HeroInfo* hero = tables->getHeroInfo(id);
    // Leaves before any field is touched, so the screen keeps what it showed.
    if (!hero)
        return logProblem("there is no hero {} to offer", id);

    // All stars exist from the start and are only shown or hidden: a hero with three shows the
    // first three.
    for (size_t star = 0; star < m_Stars.size(); ++star)
        m_Stars[star]->setVisible(star < hero->Star);
    // The table holds hundredths: 4500 is shown as 45.00 and gives a bar of 45 / 60 = 0.75.
    const float speed = static_cast<float>(hero->Speed) / 100;
    showStat(kHp, std::to_string(hero->Hp), hero->Hp / kHpPerBar);
    showStat(kAttack, std::to_string(hero->Attack), hero->Attack / kAttackPerBar);
    showStat(kSpeed, fmt::format("{:.2f}", speed), speed / kSpeedPerBar);

    m_Portrait->setPicture(fmt::format("new_03/PetSelIcon_{}.png", id));
    SetAttributeIcon(m_Attribute, id);
    SetAtkTypeIcon(m_AttackType, id);
    SetFreSkillIcon(m_FriendSkillIcon, id);
    m_Name->setString(textOf(hero->NameID));
    m_Level->setString(fmt::format("1/{}", tables->getHeroMaxLvl(hero->Star, hero->Race)));
    m_Power->setNumber(tables->getHeroFighter(id, 1, 0, 0, 0, 0, 0, 0, 0));
    m_UniqueSkill->setString(describeSkill(hero->ActiveSklID));
    m_FriendSkill->setString(describeSkill(hero->PassiveSklID));
}

void CInitSelPet::showStat(Stat stat, const std::string& value, float barLength)
{
    m_Stats[stat].value->setString(value);
    // Runs from the present length to the new one. 1 is the picture's own width, so 1200 HP
    // stretch the bar to 1.2.
    m_Stats[stat].bar->run(scaleTo(0.3f, barLength, 1));
}

/// The reply to this asks the screen for its choice.
void CInitSelPet::OnSureBtnClick()
{
    playClick();
    sendAndWait(MSG_REQUEST_ACCEPT_TASK{.taskId = kStarterHeroTask});
}
