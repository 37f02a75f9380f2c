/*
 * Builds the row for one task or achievement, fills it from the static tables and a `Progress`,
 * and orders a list of such rows. `create` lays out the parts once; `setTask` and `setAchievement`
 * can then refill them through `setGoal`. The state kept there decides which button shows and is
 * what `sortGoalRows` reads, so rows must be filled before they are sorted.
 */
#include "GoalRow.h"

#include "Claims.h"
#include "RewardTile.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextProgress = 40065;
constexpr uint16_t kTextFinishNow = 40258;
constexpr uint16_t kTextOpen = 40363;
constexpr uint16_t kTextReached = 40364;

} // namespace

void showGoalState(CZRLabelFont* label, GoalState state)
{
    // Indexed by the value of `GoalState`, so the entries must stand in the enum's order: Reached
    // is 0, Open 1, Done 2.
    constexpr std::pair<uint16_t, Color> kLooks[] = {{kTextReached, kMint}, {kTextOpen, kWhite}, {kTextClaimed, kGold}};
    const auto& [text, color] = kLooks[static_cast<int>(state)];
    label->setString(textOf(text));
    label->setColor(color);
}

GoalRow* GoalRow::create(Handler onClaim, Handler onFinishNow)
{
    auto* row = make<GoalRow>();
    row->build(std::move(onClaim), std::move(onFinishNow));
    return row;
}

void GoalRow::build(Handler onClaim, Handler onFinishNow)
{
    const Page row(this);
    row.panel({}, "new_ui/PlayerInfoLvBG.png", {604, 164});
    m_Reward = row.add({-232, 16}, RewardTile::create(RewardTile::kUnnamed));
    row.picture({-25, 47}, "new_ui/CommonName_BG.png");
    m_Name = row.text({-168, 47}, 39).color(kGold).leftEnd().fit(300);
    m_Description = row.text({-18, -4}, 35, {}, {300, 58}, Align::TopLeft);

    row.picture({-93, -53}, "new_ui/AchievenmentPro_BG.png");
    m_Bar = row.bar({-93, -53}, "new_ui/AchievenmentPro_Bar.png");
    m_Progress = row.text({-93, -53}, 35).fit(360);
    m_StateText = row.text({214, -53}, 35).fit(140);

    // The id is read at the click, not when the button is built, so a refilled row claims what it
    // shows by then.
    m_ClaimButton = row.button({214, 16}, "new_ui/btn_6.png", textOf(kTextClaim), [this, onClaim] { onClaim(m_Id); });
    // Shares its place with the claim button; `setGoal` shows one for Reached and the other for
    // Open, so a filled row has at most one of them.
    if (onFinishNow)
        m_FinishButton = row.button({214, 16}, "new_ui/btn_5.png", [this, onFinishNow] { onFinishNow(m_Id); })
                             .caption(textOf(kTextFinishNow), 37);
}

void GoalRow::setTask(const T_TaskInfo& task, const Progress& progress)
{
    const std::vector<T_RewardInfos> rewards = task.rewards();
    m_Reward->setReward(task.rewardSource(), rewards.empty() ? T_RewardInfos{} : rewards.front());
    setGoal(task.ID, task.NameID, task.ResumeID, progress);
}

void GoalRow::setAchievement(const T_AchievementInfo& achievement, const Progress& progress)
{
    m_Reward->setReward(kRewardAchievement, achievement.reward());
    setGoal(achievement.ID, achievement.NameID, achievement.ResumeID, progress);
}

void GoalRow::setGoal(uint16_t id, uint16_t nameId, uint16_t descriptionId, const Progress& progress)
{
    m_Id = id;
    m_State = progress.state();
    m_Name->setString(textOf(nameId));
    m_Description->setString(textOf(descriptionId));

    // Any surplus is dropped, and a claimed goal shows as full whatever its value: 7 of 5 reads
    // 5/5 at 100 percent.
    const uint32_t value = m_State == GoalState::Open ? progress.value : progress.target;
    m_Bar->setPercentage(100.f * static_cast<float>(value) / static_cast<float>(progress.target));
    m_Progress->setString(fmt::format("{} {}/{}", textOf(kTextProgress), value, progress.target));
    showGoalState(m_StateText, m_State);
    m_ClaimButton->setVisible(m_State == GoalState::Reached);
    if (m_FinishButton)
        m_FinishButton->setVisible(m_State == GoalState::Open);
}

void sortGoalRows(CZRTableView* list, const std::vector<GoalRow*>& rows)
{
    CZRTableView::Keys order = CZRTableView::countedKeys(rows.size());
    // Stable, so rows in the same state keep the order of their keys: Open, Done, Reached, Open
    // gives 2, 0, 3, 1.
    std::ranges::stable_sort(order, {}, [&](unsigned key) { return rows[key]->state(); });
    list->updateContent(order);
}
