/*
 * Builds a card of labels once and fills them from the player's data whenever the card is shown.
 * init lays out the frame and leaves the groups of rows to addStanding and addPossessions, which
 * store the labels that change. onShow then writes the values, so nothing here is current before
 * the first showing. Stamina and its two clocks have refresh methods of their own, which onShow
 * shares with callers that update an open card.
 */
#include "PlayerPanel.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "HeroPortrait.h"
#include "OwnedHeroes.h"
#include "Player.h"
#include "StaticDB.h"
#include "TeamPower.h"
#include "Toolkit.h"
#include "TopBar.h"
#include "Utilities.h"
#include "VipManager.h"

namespace {

constexpr uint16_t kTextPlayer = 40373;
constexpr uint16_t kTextNextPoint = 40379;
constexpr uint16_t kTextFullIn = 40380;

// One box for captions and values, wide enough that the alignment decides where the text stands.
// Around x = 265 it reaches from 115 to 415, so a left-aligned caption starts at 115, beside the
// icon at 84. Around x = 425 a right-aligned amount ends at 575, however many digits it has.
constexpr Size kValueBox{300, 50};

/// Answers the label of the amount.
CZRLabelFont* addAmountRow(const Page& page, float y, std::string_view icon, uint16_t name)
{
    page.picture({320, y}, "new_ui/PlayerGoldInfoBG_2.png");
    page.picture({84, y}, icon).scale(0.8f);
    page.text({265, y}, 35, textOf(name), kValueBox, Align::Left);
    return page.text({425, y}, 56, {}, kValueBox, Align::Right);
}

/// Answers the label of the time.
CZRLabelFont* addClockRow(const Page& page, float y, uint16_t name)
{
    page.text({265, y}, 40, textOf(name), kValueBox, Align::Left).color(kGold);
    page.picture({405, y}, "new_ui/ActivitTimeBG.png");
    return page.text({405, y}, 56);
}

} // namespace

bool PlayerPanel::init()
{
    const PopupFrame frame(this);
    const auto card = frame.picture({320, 500}, "new_ui/PlayerInfoBG.png");
    // Kept for cardContains, which tells points on the card from those beside it.
    m_Card = card;
    addPopupTitle(card, textOf(kTextPlayer));
    frame.picture({95, 760}, "new_ui/icon_vip.png").scale(0.9f);
    m_Vip = frame.text({290, 760}, 64, {}, kValueBox, Align::Left).color(kGold);
    frame.picture({310, 760}, "new_ui/name_Titlebg.png").scale(0.8f);
    m_Name = frame.text({310, 760}, 8).fit(220);
    frame.button({525, 760}, "new_ui/btn_6.png", textOf(40557), &floatNotOpenTip).scale(0.8f);

    addStanding(frame);
    addPossessions(frame);

    frame.button({320, 175}, "new_ui/btn_6.png", textOf(kTextOk), [this] { setShow(false); });
    frame.text({440, 175}, 35, "ID:");
    m_UserId = frame.text({620, 175}, 35, {}, kValueBox, Align::Left).fit(140);
    return true;
}

void PlayerPanel::addStanding(const Page& page)
{
    page.panel({320, 660}, "new_ui/PlayerInfoLvBG.png", {581, 128});
    // Hero 0 holds the place until onShow sets the leader.
    m_Leader = page.add({103, 662}, HeroPortrait::create(0, {}));

    page.picture({248, 689}, "new_ui/HeroLvBG.png");
    page.picture({189, 687}, "new_ui/FriendsIcons_Lv.png");
    m_Level = page.text({160, 689}, 59, {}, kValueBox, Align::Right).color(kGold);
    page.picture({476, 689}, "new_ui/FightIconBG.png");
    page.picture({371, 689}, "new_ui/FriendsIcons_Fight.png");
    m_Power = page.text({430, 689}, 59, {}, kValueBox, Align::Right);

    page.picture({400, 640}, "new_ui/VipProgressIconBG.png");
    m_ExpBar = page.bar({400, 640}, "new_ui/VipProgressIcon.png");
    page.text({196, 640}, 35, "EXP");
    m_Exp = page.text({400, 640}, 56);
}

void PlayerPanel::addPossessions(const Page& page)
{
    page.panel({320, 490}, "new_ui/PlayerInfoLvBG.png", {580, 185});
    // The rows stand 40 apart, from 550 down to 430; a further one needs a taller panel or a
    // closer step.
    m_Gold = addAmountRow(page, 550, "new_ui/Icon_Golds.png", 40318);
    m_Diamonds = addAmountRow(page, 510, "new_ui/Icon_Diamonds.png", 40317);
    m_Friendship = addAmountRow(page, 470, "new_03/FriendShipIcon.png", 40075);
    m_Soul = addAmountRow(page, 430, "new_ui/MonsterSoulStone.png", 40376);

    page.panel({320, 300}, "new_ui/PlayerInfoLvBG.png", {580, 143});
    m_Stamina = addAmountRow(page, 335, "new_ui/Icons_Stamina.png", kTextStamina);
    m_NextPoint = addClockRow(page, 298, kTextNextPoint);
    m_AllPoints = addClockRow(page, 257, kTextFullIn);
}

void PlayerPanel::onShow(unsigned)
{
    const CPlayer& player = *CPlayer::Instance();
    // The leader is the hero in the first place of the team. Both lookups may yield null, and the
    // card then shows hero 0 or VIP level 0.
    const T_HeroInfo* leader = kindOfHero(teamHero(0));
    const T_VipInfo* vip = CVipManager::Instance()->GetPlayerVipInfo(&player);

    m_Leader->setHero(leader ? leader->ID : 0);
    m_Vip->setNumber(vip ? vip->level : 0);
    m_Name->setString(player.getName());
    m_Power->setNumber(powerOfTeam());
    m_Level->setNumber(player.getLvl());
    // Fills the label and the bar together, so that the two agree.
    showPlayerExp(m_Exp, m_ExpBar);
    m_Gold->setNumber(player.getGold());
    m_Diamonds->setNumber(player.getCredit());
    m_Friendship->setNumber(player.getFriendShip());
    m_Soul->setNumber(player.getSoul());
    m_UserId->setNumber(player.getUserID());

    refreshStamina();
    // Must come before refreshClocks, which reads the time until stamina is full.
    CPlayer::Instance()->renewMauRecFullTime();
    refreshClocks();
}

bool PlayerPanel::cardContains(Vec2 point) const
{
    // The bounding box is given in the space of the card's parent, so the scene point has to be
    // brought into that space first. Converting it into the card's own space would compare two
    // different origins.
    return m_Card->boundingBox().contains(m_Card->parent()->toNodeSpace(point));
}

void PlayerPanel::refreshStamina()
{
    // The limit is looked up each time, and the label shows both numbers, such as 12/60 for 12
    // points of 60.
    const int limit = CStaticDB::Instance()->getPlayerAttLimit(kAttLimitStamina);
    m_Stamina->setString(fmt::format("{}/{}", CPlayer::Instance()->getManual(), limit));
}

void PlayerPanel::refreshClocks()
{
    // Both times are only read here, not counted down; the clocks move on when this is called
    // again.
    m_NextPoint->setString(GetDisplayTime_Hour(CPlayer::Instance()->getManualRecoverTime()));
    m_AllPoints->setString(GetDisplayTime_Hour(CPlayer::Instance()->getMauRecFullTime()));
}
