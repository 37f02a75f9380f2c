/*
 * Shows the gifts of the player's VIP level and claims them. openSelf asks the server if the
 * stored level isn't the player's; respVipRewardInfo stores the answer and calls openSelf again,
 * which now finds the levels equal and turns to the page. Level, gifts and the taken mark belong
 * together and are replaced together.
 */
#include "VipReward.h"

#include "Claims.h"
#include "CommonTexts.h"
#include "RewardTile.h"
#include "ShopRecords.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextRewardTitle = 40727;
constexpr uint16_t kTextNeedsLevel = 41602;

} // namespace

bool CVipReward::init()
{
    const Page poster = addPoster();
    poster.picture({320, 695}, "new_ui/TextIcon_20.png");
    poster.picture({320, 635}, "new_ui/TextIcon_21.png");

    const Page tray = addTray("new_ui/TextIcon_4.png");
    for (size_t i = 0; i < m_Tiles.size(); ++i)
        m_Tiles[i] = tray.add({96 + 112 * static_cast<float>(i), 266}, RewardTile::create(RewardTile::kNamed));
    m_NeedsLevel = tray.text({320, 140}, 37, textOf(kTextNeedsLevel));
    return true;
}

void CVipReward::openSelf()
{
    // An empty m_Level equals no level, not even 0, so the first opening and the one after
    // forget() ask the server.
    if (m_Level == playersVipLevel().level)
        ActivitiesMainEvents::get().setActivitiesBtn(ActivitiesMainEvents::kVipReward);
    else
        sendAndWait(MSG_REQUEST_VIP_REWARD_INFO{});
}

void CVipReward::respVipRewardInfo(const MSG_RESP_VIP_REWARD_INFO& reply, std::span<const T_OnlineReward> gifts)
{
    if (reply.result == 0 || gifts.empty())
        return floatTip(kTextRefused);

    m_Level = playersVipLevel().level;
    m_Taken = reply.taken != 0;
    m_Gifts.clear();
    // With 3 gifts tiles 0 to 2 are filled and the other two hidden; gifts beyond the fifth are
    // dropped. m_Gifts keeps just those shown, for the reward pop-up.
    for (size_t i = 0; i < m_Tiles.size(); ++i) {
        m_Tiles[i]->setVisible(i < gifts.size());
        if (i < gifts.size())
            m_Tiles[i]->setReward(kRewardVip,
                                  m_Gifts.emplace_back(T_RewardInfos{gifts[i].kind, gifts[i].count, gifts[i].id}));
    }
    _checkVipLv();
    openSelf();
}

void CVipReward::_checkVipLv()
{
    m_NeedsLevel->setVisible(m_Level == 0);
    if (m_Level == 0)
        showClaim(Claim::NotEntitled);
    else
        showClaim(m_Taken ? Claim::Taken : Claim::Open);
}

void CVipReward::OnReceiveBtnClicked()
{
    playClick();
    sendAndWait(MSG_REQUEST_OBTAIN_VIP_REWARD{});
}

void CVipReward::respObtainVipReward(bool granted)
{
    if (!granted)
        return floatTip(kTextRefused);
    // Kept with the level, so a later opening at the same level shows the claim as taken without a
    // new request.
    m_Taken = true;
    _checkVipLv();
    ShellLink::get().openRewards(kRewardVip, textOf(kTextRewardTitle), textOf(kTextOk), m_Gifts);
}
