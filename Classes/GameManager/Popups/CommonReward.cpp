#include "CommonReward.h"

#include "TaskRecords.h"
#include "Toolkit.h"
#include "screen_events.h"

namespace {

constexpr size_t kSlotsPerRow = 4;

struct Layout {
    const char* frame;
    float frameScale;
    const char* pane;
    Vec2 panePosition;
    Vec2 titlePosition;
};

constexpr Layout kOneRow{"new_ui/PromptFrame_BG.png", 1, "new_ui/CommonRewardBg_3.png", {295, 225}, {295, 340}};
constexpr Layout kTwoRows{"new_ui/announcement_BG.png", 2, "new_ui/CommonRewardBg_4.png", {292, 280}, {292, 460}};

Vec2 slotPosition(size_t index, size_t count)
{
    constexpr float kFewX[][3] = {{290}, {191, 386}, {93, 290, 487}};
    if (count < kSlotsPerRow)
        return {kFewX[count - 1][index], 235};
    const float top = count == kSlotsPerRow ? 235 : 350;
    return {100 + 126 * (index % kSlotsPerRow), top - static_cast<float>(130 * (index / kSlotsPerRow))};
}

} // namespace

bool CCommonReward::init()
{
    if (!PopupScreen::init())
        return false;

    const auto frame = PopupFrame(this).picture({320, 480});
    const auto content = frame.add({}, Node::create());
    m_Frame = frame;
    m_Content = content;
    m_Pane = content.picture({});
    m_Title = content.text({}, 39).fit(480);
    for (Slot& slot : m_Slots) {
        const auto background = content.picture({}, "new_ui/ActiveAwardItemBG.png").scale(1.1f);
        const auto icon = background.picture({53, 55}, "new_ui/Icon_Diamonds.png");
        icon.picture({42, 42}, "new_ui/HeroPatchIcon_2.png").tag(kFragmentMarkTag).hidden();
        slot = {background, icon, background.text({56, 25}, 37), background.text({56, -10}, 37).fit(120)};
    }
    m_Sure = content.button({287, 55}, "new_ui/btn_6.png", &CCommonReward::OnSureBtnClick)
                 .caption(textOf(40007), 37, {2, 1});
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
    const float scale = _setShowBg();
    _setRewardInfo();
    m_Frame->setScale(0);
    m_Frame->run(scaleTo(0.3f, scale));
}

void CCommonReward::onHide()
{
    m_Rewards.clear();
    m_Frame->stopAllActions();
}

/// Answers the scale at which the frame is to be drawn.
float CCommonReward::_setShowBg()
{
    const Layout& layout = m_Rewards.size() <= kSlotsPerRow ? kOneRow : kTwoRows;
    m_Frame->setPicture(layout.frame);
    m_Content->setScale(1 / layout.frameScale);
    m_Pane->setPicture(layout.pane);
    m_Pane->setPosition(layout.panePosition);
    m_Title->setPosition(layout.titlePosition);
    return layout.frameScale;
}

void CCommonReward::_setRewardInfo()
{
    for (size_t index = 0; index < m_Slots.size(); ++index) {
        const Slot& slot = m_Slots[index];
        slot.background->setVisible(index < m_Rewards.size());
        if (index >= m_Rewards.size())
            continue;

        const T_RewardInfos& reward = m_Rewards[index];
        slot.background->setPosition(slotPosition(index, m_Rewards.size()));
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
    setShow(false);
    if (m_Source == kRewardMonthSignIn)
        TeamDisplayEvents::get().checkSign();
}
