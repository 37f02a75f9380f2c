/*
 * Carries a login from the choice of a server to the arrival of the player's data. The middle
 * server's reply stores the names and addresses, then either moves on with a single server or
 * shows the list. A later reply yields the device id to log in with. The answer to that closes the
 * connection, opens one to the address it names and sends the enter request with the admission's
 * stamp and token. The data flag closes that request and asks for what the hub needs, the cash
 * shop last.
 */
#include "AddressTable.h"
#include "CommonTexts.h"
#include "Log.h"
#include "Numbers.h"
#include "PlatformManager.h"
#include "ReplyHelpers.h"
#include "VipManager.h"
#include "boot_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextAccountInUse = 40618;
constexpr uint16_t kTextAccountLocked = 40619;
constexpr uint16_t kTextValleyIsFull = 40620;

/// Each text followed by a hash sign.
template <class Texts>
std::string hashList(const Texts& texts)
{
    // The texts "a" and "b" give "a#b#": the last one is closed by a sign too, and no texts give
    // an empty string.
    std::string list;
    for (const auto& text : texts)
        list += text.str() + '#';
    return list;
}

// The caller has dealt with 0 before, so this sees refusals only. A code outside 1 to 3 falls back
// to the general text, so the tip is never without one.
uint16_t refusalText(uint8_t result)
{
    switch (result) {
    case 1: return kTextAccountInUse;
    case 2: return kTextAccountLocked;
    case 3: return kTextValleyIsFull;
    default: return kTextUnreachable;
    }
}

/// The tip's button asks a middle server again.
void offerAnotherLogin()
{
    openTip(kTextUnreachable, kTipMidServerRetry);
}

// The first four values hand the admission back, so that the game server can match this connection
// to it. The rest describes the device. Designated initializers must follow the order in which the
// record declares its fields.
MSG_REQUEST_ENTER_GAME enterRequest(const MSG_RESP_DEVICE_LOGIN& admission)
{
    const PlatformManager& platform = *PlatformManager::Instance();
    return {
        .userId = admission.userId,
        .stamp = admission.stamp,
        .dbServerId = admission.dbServerId,
        .token = admission.token,
        .deviceModel = platform.GetDeviceModel(),
        .osName = platform.GetOSName(),
        .osVersion = platform.GetOSVersion(),
        .mac = platform.GetMac(),
        .udid = platform.GetUdid(),
        .advertiserId = platform.GetAdvertiserID(),
        .uid = platform.GetUID(),
        .userName = platform.getUserName(),
        .aid = std::to_string(platform.GetAID()),
        .channel = platform.getChannel(),
        .appChannel = platform.getAppChannel(),
        .version = g_strVer,
        .accountId = platform.GetAccountId(),
        .oldAccountId = platform.GetOldAccountId(),
        .isp = platform.GetISP(),
        .networkType = platform.GetNetworkType(),
        .screenWidth = platform.GetDeviceWidth(),
        .screenHeight = platform.GetDeviceHeight(),
    };
}

/// A new player's first four heroes become the team.
void proposeFirstFormation()
{
    std::array<uint32_t, kTeamSize> team{};
    // Slot 0 is kept for the tutorial's leader, wherever that hero turns up in the list. With
    // heroes 11, 12, 13 and 14, of whom 12 is the leader, the team becomes 12, 11, 13, 14. A slot
    // that nobody fills stays 0.
    size_t nextSlot = 1;
    size_t seen = 0;
    for (const auto& [id, hero] : player().getHeroInfos()) {
        // The count is compared before it grows, so with a team of four the loop ends on the fifth
        // hero, after four have been placed.
        if (seen++ == kTeamSize)
            break;
        if (hero.baseId == kTutorialLeader)
            team[0] = id;
        else if (nextSlot < kTeamSize)
            team[nextSlot++] = id;
    }
    proposeFormation(player().getCurHeroFormation(), team);
}

} // namespace

void NetWorker::_msg_Function_Resp_Mid_Login_HV(const WithRows<MSG_RESP_MID_LOGIN_HV>& reply)
{
    if (reply.code != kLoginAccepted) {
        engine::logInfo("HVlogin is Fail!");
        // The link is closed and the start flag cleared before the tip opens, so its button begins
        // from a state without a connection.
        DisConnect();
        shell().setConnectStart(false);
        offerAnotherLogin();
        return;
    }

    MidAddressEvents::get().SetRespMidServer(true);
    const std::string userName = reply.userName.str();
    const size_t atSign = userName.find('@');
    PlatformManager& platform = *PlatformManager::Instance();
    platform.SetAID(int(engine::leadingInteger(reply.accountId.view())));
    platform.SetUserName(userName);
    // The uid is the part before the first at sign: "1234@abc" gives "1234". A name without the
    // sign gives an empty uid, not the whole name.
    platform.SetUID(atSign == std::string::npos ? "" : userName.substr(0, atSign));

    // The rows that arrived decide how many names and addresses count, which keeps the three lists
    // in step.
    const size_t servers = reply.rows.size();
    const std::string names = hashList(firstOf(reply.names, servers));
    const std::string addresses = hashList(firstOf(reply.addresses, servers));
    engine::logInfo("strURL:{}", addresses);
    engine::logInfo("strName:{}", names);
    shell().setAddressInfo(kAddressServerConfig, addresses);
    shell().setAddressInfo(kAddressSecondList, hashList(reply.rows));
    ModeSelEvents::get().SetEnterBtnVisible(false);

    // A single server leaves nothing to choose, so the flow goes straight on and this branch keeps
    // the connection. With several, or none, it is closed while the list is on the screen.
    if (servers == 1) {
        shell().setUrlid(1);
        shell().runScene(kSceneStateDownXML);
    } else {
        DisConnect();
        shell().setConnectStart(false);
        ModeSelEvents::get().addSrvList(names);
    }
    if (servers == 0) // an empty list offers nothing to press
        offerAnotherLogin();
    shell().linkPlayerLoginInfo(formatString("PlatformManager%d,pMsg->Code:%d, pMsg->SrvLen:%d,strName:%s",
                                             int(MidAddressEvents::get().getCompleteInit()), reply.code, servers,
                                             names));
}

void NetWorker::_msg_Function_Resp_Login_HV(const MSG_RESP_LOGIN_HV& reply)
{
    engine::logInfo("---------------Code:{},SubCode:{}", reply.code.get(), reply.subCode.get());
    if (reply.code != kLoginAccepted) {
        openTip(kTextConnectionTrouble);
        return;
    }

    // The id is all that a login needs, so it stays out of the log.
    const auto sum = uint32_t(engine::leadingInteger(reply.number.view())) + 1'000'000'000u;
    // The sum is made unsigned, so a large number wraps around instead of overflowing, and it is
    // then written as a signed value. The number 5 gives "1000000005", and 2000000000 gives
    // 3000000000, which is written as "-1294967296".
    const std::string loginId = std::to_string(int32_t(sum));
    shell().setDeviceID(loginId);
    SendMsg(MSG_REQUEST_DEVICE_LOGIN{.deviceId = loginId});
}

void NetWorker::_msg_Function_RespDeviceLogin(const MSG_RESP_DEVICE_LOGIN& reply)
{
    // Both outcomes leave this server, so the link goes down before the result is looked at. The
    // game server's address comes from the reply, and the new connection takes the place of the
    // old one.
    DisConnect();
    if (reply.result != 0) {
        shell().setConnectStart(false);
        openTip(refusalText(reply.result), kTipNetLost, kTextConnectionTrouble);
        return;
    }

    player().setUserID(reply.userId);
    player().setDBSrvID(reply.dbServerId);
    const auto port = uint16_t(reply.port);
    engine::logInfo("Link The Game IP:{} Port:{}", reply.address.view(), port);
    if (!Connect(reply.address.str(), port)) {
        showConnectionLost();
        return;
    }

    engine::logInfo("==================Start Link The Game====================");
    shell().SetEnterGame(true);
    player().forgetLoginData();
    // Leaderboard rows that still wait belong to the session before. Once they are gone, a late
    // answer about one of those players finds no row to fill.
    m_LeaderBoardRows.clear();
    m_DamageRankRows.clear();
    // Goes out last, when the data of an earlier login has been dropped, because its answer starts
    // to fill the player anew.
    SendMsg(enterRequest(reply));
}

void NetWorker::_msg_Function_RespEnterGameError(const MSG_RESP_ENTER_GAME_ERROR& reply)
{
    engine::logInfo("the game server refused the player with code {}", reply.code);
    DisConnect();
}

void NetWorker::_msg_Function_RespPlayerDataFlag(const MSG_RESP_PLAYER_DATA_FLAG& reply)
{
    // The flag is tested first, so a reply with another flag leaves the enter request open. Taking
    // the request also makes a repeated flag end here, and it marks the end of the login for the
    // handler of the player's base data.
    if (reply.flag != 1 || !takeOpenRequest(MSG_REQUEST_ENTER_GAME::kType))
        return;

    // Only a player without guide progress and without a leader gets a team proposed. Anyone else
    // keeps the formation that the server has sent.
    if (player().getGuidePrg() == 0 && player().getHeroFormation(player().getCurHeroFormation(), 0) == 0)
        proposeFirstFormation();
    SendMsg(MSG_REQUEST_MONTHSIGNING_INFO{});
    CVipManager::Instance()->RequestVipInfoAll();
    // The reply to this one starts the loading scene, so the other two requests go ahead of it.
    SendMsg(MSG_REQUEST_CASHSHOP_INFO{});
    hub().refreshAfterLogin();
}
