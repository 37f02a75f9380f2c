/*
 * Compares a hero of the team with the one that would replace it, and saves the exchange once it
 * is confirmed. `init` builds two lasting cards, and each showing refills their contents: the
 * upper from the place chosen in the hero menu, the lower from `m_ChangeID`, which has to be set
 * before the pop-up is shown. The formation is untouched until `OnChangeBtnClicked` calls
 * `saveFormation`.
 */
#include "ChangeHeroInfo.h"

#include "CommonTexts.h"
#include "HeroMenu.h"
#include "HeroPortrait.h"
#include "HeroValues.h"
#include "MainMenu.h"
#include "OwnedHeroes.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

/// Answers the node that holds what is told of the hero.
Node* _createHeroInfo(const Page& frame, float y, std::string_view title)
{
    const Page card = frame.picture({320, y}, "new_ui/changeHero_BG.png");
    card.picture({480, 272}, title);
    // A group of its own, so that `_refreshHeroInfo` can empty it without removing the card's
    // background and title.
    return card.group();
}

void addStat(const Page& card, float y, uint16_t caption, const std::string& value)
{
    card.picture({520, y}, "new_ui/change_NumberBG.png");
    card.picture({422, y}, "new_ui/change_AttibuteBG.png");
    card.text({422, y}, 35, textOf(caption)).fit(70);
    card.text({578, y}, 55, value).rightEnd().fit(105);
}

// Answers the row so that the caller can add what only its kind of ability has, such as rounds or
// power. `width` leaves room for that: the text starts at 142, so 316 ends it at 458, before the
// caption of the rounds, while the talent has nothing beside it and may take 450.
Page addAbility(const Page& card, float y, std::string_view title, const Ability& ability, float width)
{
    const Page row = card.group({0, y});
    row.picture({330, 0}, "new_ui/change_describeBG.png");
    row.picture({75, 0}, "new_ui/heroInfo_SkillBG.png");
    row.picture({75, 0}, title);
    row.text({142, 0}, 34, ability.resume).leftEnd().fit(width);
    return row;
}

void _refreshHeroInfo(Node* node, uint32_t id)
{
    // Without this, each showing would lay another set of pictures and texts over the last.
    node->removeAllChildren();
    const Page card(node);
    const std::optional<HeroValues> hero = ownedHeroValues(id);
    // For an id without values the portrait is still made, with 0 as its hero.
    const uint16_t baseId = hero ? hero->kind->ID : 0;
    card.add({75, 222}, HeroPortrait::create(baseId, {.attribute = true, .friendSkill = true}));
    // Everything below dereferences `hero`, so a card without one ends at the portrait.
    if (!hero)
        return;

    SetHeroNameWithAdvance(card.text({142, 268}, 41).leftEnd().fit(225), textOf(hero->kind->NameID), hero->advance);
    card.picture({162, 226}, "new_ui/icon_Lv.png");
    card.text({188, 226}, 57, std::to_string(hero->level)).leftEnd().color(kGold);
    card.icon({335, 226}, Icon::AttackType, baseId).scale(0.85f);
    card.picture({255, 180}, "new_ui/FightIconBG.png");
    card.picture({165, 180}, "new_ui/FriendsIcons_Fight.png");
    card.text({355, 180}, 58, std::to_string(hero->power)).rightEnd().fit(160).color(kGold);
    addStat(card, 236, kTextHp, std::to_string(hero->hp));
    addStat(card, 204, kTextAttack, std::to_string(hero->attack));
    addStat(card, 172, kTextSpeed, speedText(hero->speed));

    const HeroAbilities abilities = abilitiesOf(*hero->kind);
    const Page unique = addAbility(card, 122, "new_ui/skillname_1.png", abilities.unique, 316);
    // The caption ends at 542 and the number starts at 548, so the two keep their gap whatever
    // their lengths.
    unique.text({542, 0}, 34, textOf(kTextRounds)).rightEnd().color(kGold).fit(62);
    unique.text({548, 0}, 53, std::to_string(abilities.rounds)).leftEnd();
    const Page friendly = addAbility(card, 80, "new_ui/skillname_2.png", abilities.friendSkill, 310);
    friendly.icon({470, 0}, Icon::FriendSkill, baseId).scale(0.45f);
    friendly.picture({516, 0}, "new_ui/heroInfo_power.png");
    friendly.text({548, 0}, 53, std::to_string(hero->skillPower)).leftEnd().fit(48);
    addAbility(card, 38, "new_ui/skillname_3.png", abilities.talent, 450);
}

} // namespace

bool CChangeHeroInfo::init()
{
    const PopupFrame frame(this);
    m_TargetCard = _createHeroInfo(frame, 695, "new_ui/change_TitleFont_1.png");
    m_ChangeCard = _createHeroInfo(frame, 365, "new_ui/change_TitleFont_2.png");
    // 530 is halfway between the cards at 695 and 365, so the arrows have to move along if a card
    // does.
    frame.picture({290, 530}, "new_ui/ArrowIcon.png").rotation(90);
    frame.picture({350, 530}, "new_ui/ArrowIcon.png").rotation(90);
    frame.button({200, 165}, "new_ui/btn_5.png", textOf(kTextCancel), &CChangeHeroInfo::OnCancleBtnClicked);
    frame.button({440, 165}, "new_ui/btn_6.png", textOf(40314), &CChangeHeroInfo::OnChangeBtnClicked);
    return true;
}

void CChangeHeroInfo::onShow(unsigned)
{
    // Read anew on each showing, since the chosen place, the candidate and the values of both
    // heroes may have changed since the last one.
    _refreshHeroInfo(m_TargetCard, teamHero(HeroMenuEvents::get().getDisPetIdx()));
    _refreshHeroInfo(m_ChangeCard, m_ChangeID);
}

void CChangeHeroInfo::OnChangeBtnClicked()
{
    setShow(false);
    // Passes only the new hero, not the place that it takes.
    mainMenu()->getHeroMenu()->saveFormation(m_ChangeID);
    popups()->noticeGuideContinue();
}
