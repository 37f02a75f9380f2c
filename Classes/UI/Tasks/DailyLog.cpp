/*
 * Builds a row for each day of login rewards once, and afterwards switches just the claim button
 * and the state text. A click sends the day to the server and changes nothing in the row; that is
 * left to refreshGetState().
 */
#include "DailyLog.h"

#include "Claims.h"
#include "GoalRow.h"
#include "Player.h"
#include "RewardTile.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextNotReached = 40106;

void OnReceiveBtnClick(uint8_t day)
{
    playClick();
    sendAndWait(MSG_REQUEST_LASTSLOGIN_REWARD{.day = day});
}

} // namespace

bool CDailyLog::init()
{
    m_List = HubFrame(this).list(150, 592, 200);
    for (uint8_t day = 1; day <= kLoginRewardDays; ++day)
        _createDailyLog(day);
    return true;
}

void CDailyLog::_createDailyLog(uint8_t day)
{
    const auto row = Page(this).newCell(m_List).panel({305, 100}, "new_ui/PlayerInfoLvBG.png", {604, 192});
    const auto plate = row.picture({302, 164}, "new_ui/FriendsHint_FontBG.png");
    plate.picture({135, 14}, "new_ui/FriendsHint_Font.png");
    plate.text({120, 15}, 39, std::to_string(day));

    if (const T_DailyReward* gift = CStaticDB::Instance()->getDailyInfo(day))
        for (float x = 70; const T_RewardInfos& reward : gift->rewards())
            row.add({std::exchange(x, x + 110), 94}, RewardTile::create(RewardTile::kNamed))
                ->setReward(kRewardDailyLogin, reward);

    const auto claim = row.button({516, 88}, "new_ui/btn_6.png", textOf(kTextClaim), [day] { OnReceiveBtnClick(day); });
    // The text shares the button's place, so no more than one of them may be visible.
    m_Rows.push_back({day, claim, row.text({516, 88}, 39).fit(136)});
}

void CDailyLog::refreshGetState()
{
    const CPlayer& player = *CPlayer::Instance();
    for (const Row& row : m_Rows) {
        const bool waits = player.isLoginRewardWaiting(row.day);
        row.claimButton->setVisible(waits);
        row.state->setVisible(!waits);
        // With a last login day of 3 whose reward still waits, days 1 and 2 read as done if theirs
        // don't wait, day 3 shows its button, and day 4 reads as not reached.
        if (row.day <= player.getLastsLogin()) {
            showGoalState(row.state, GoalState::Done);
        } else {
            row.state->setString(textOf(kTextNotReached));
            row.state->setColor(kCoral);
        }
    }
}

void CDailyLog::setUpdate(bool show, unsigned)
{
    if (!show)
        return;
    refreshGetState();
    m_List->slideRowsIn();
}
