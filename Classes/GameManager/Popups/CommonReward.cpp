/*
 * Shows a list of rewards in a fixed set of slots that are built once and refilled on each
 * showing. Callers fill the list while the popup is closed; onShow then sizes the frame by the
 * number of rewards and fills the slots, and onHide empties the list. The source of the rewards
 * decides how icons are looked up and what the button does.
 */
#include "CommonReward.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "TaskRecords.h"
#include "Toolkit.h"
#include "hub_events.h"

namespace {

constexpr size_t kSlotsPerRow = 4;
constexpr float kRowHeight = 140;
constexpr float kMiddle = 295;

/// Rows are filled from the top, and a few rewards stand further apart.
Vec2 slotPosition(size_t index, size_t count)
{
    // Three rewards stand 170 apart at x 125, 295 and 465. Six use four columns 126 apart, from x
    // 106 to 484: the first four at y 348, the other two at y 208 under the left columns, since a
    // last row isn't centred by itself.
    const auto columns = static_cast<float>(std::min(count, kSlotsPerRow));
    const float spacing = count < kSlotsPerRow ? 170 : 126;
    const float column = static_cast<float>(index % kSlotsPerRow) - (columns - 1) / 2;
    const bool isRaised = count > kSlotsPerRow && index < kSlotsPerRow;
    return {kMiddle + column * spacing, isRaised ? 208 + kRowHeight : 208};
}

} // namespace

bool CCommonReward::init()
{
    if (!PopupScreen::init())
        return false;

    const auto frame = PopupFrame(this).panel({320, 500}, "new_ui/PromptFrame_BG.png", {590, 390});
    m_Frame = frame;
    m_Pane = frame.panel({kMiddle, 104}, "new_ui/CommonRewardBg_3.png", {530, 172}).anchor({0.5f, 0});
    m_Title = addPopupTitle(frame);
    for (Slot& slot : m_Slots) {
        const auto background = frame.picture({}, "new_ui/ActiveAwardItemBG.png").scale(1.1f);
        slot.background = background;
        slot.icon = addRewardIcon(background, {50, 52});
        slot.count = background.text({50, 18}, 37).fit(90);
        slot.name = background.text({50, -12}, 35).fit(108);
    }
    m_Sure = frame.button({kMiddle, 55}, "new_ui/btn_6.png", textOf(kTextOk), &CCommonReward::OnSureBtnClick);
    return true;
}

void CCommonReward::setRewardType(E_Reward_Type source)
{
    m_Source = source;
    m_Rewards.clear();
}

void CCommonReward::setTitle(const std::string& title, const std::string& caption, bool claims)
{
    m_Title->setString(title);
    m_Sure->caption()->setString(caption);
    m_Claims = claims;
}

void CCommonReward::onShow(unsigned)
{
    _setShowBg();
    _setRewardInfo();
    m_Frame->setScale(0);
    m_Frame->run(scaleTo(0.3f, 1));
}

void CCommonReward::onHide()
{
    m_Rewards.clear();
    // Hiding may come while the frame is still growing, so the action is stopped here.
    m_Frame->stopAllActions();
}

/// The frame grows for a second row.
void CCommonReward::_setShowBg()
{
    const float growth = m_Rewards.size() > kSlotsPerRow ? kRowHeight : 0;
    m_Frame->setContentSize({590, 390 + growth});
    m_Pane->setContentSize({530, 172 + growth});
    // Comes after the resizing, because the title's place is worked out from the frame.
    m_Title->setPosition(popupTitlePlace(m_Frame));
}

void CCommonReward::_setRewardInfo()
{
    // Runs over the slots rather than the rewards, so that slots left from a longer list are
    // hidden. Rewards after the eighth are not shown.
    for (size_t index = 0; index < m_Slots.size(); ++index) {
        const Slot& slot = m_Slots[index];
        slot.background->setVisible(index < m_Rewards.size());
        if (index >= m_Rewards.size())
            continue;

        const T_RewardInfos& reward = m_Rewards[index];
        slot.background->setPosition(slotPosition(index, m_Rewards.size()));
        // A reward that the game doesn't know must not pass for the one that stood here before.
        slot.icon->setPicture(kIconGloss);
        slot.name->setString({});
        SetRewardIconInfo(m_Source, slot.icon, slot.name, reward.kind, reward.id);
        slot.count->setNumber(reward.count);
    }
}

void CCommonReward::OnSureBtnClick()
{
    if (m_Source == kRewardOnline && m_Claims) {
        sendAndWait(MSG_REQUEST_OBTAIN_ONLINE_REWARD{}); // the reply closes the list
        return;
    }
    // onHide drops the rewards but not the source, so leadsOn still answers for this list
    // afterwards.
    setShow(false);
    if (leadsOn())
        TeamDisplayEvents::get().checkSign();
}
