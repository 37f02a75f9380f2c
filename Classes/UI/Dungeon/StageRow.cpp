/*
 * Builds one row of a world's stage list and carries out its buttons. The layout is made once in
 * `create`; `setScore` has to follow, as it decides which marks and whether the sweep button are
 * visible, and it can be called again whenever the score changes. The row keeps only the stage's
 * id, which its click handlers pass on.
 */
#include "StageRow.h"

#include "DungeonCheckInfo.h"
#include "Shell.h"
#include "StageEntry.h"
#include "StarRow.h"
#include "StaticDB.h"
#include "StoryProgress.h"
#include "Toolkit.h"

#include <fmt/core.h>

namespace {

constexpr int kSweepLevel = 7;

} // namespace

StageRow* StageRow::create(const T_DungeonInfo& stage, int number)
{
    auto* row = make<StageRow>();
    row->build(stage, number);
    return row;
}

void StageRow::build(const T_DungeonInfo& stage, int number)
{
    m_Stage = stage.ID;
    const Page row = Page(this).rowButton({}, "new_ui/MinCopyCall_BG.png", &StageRow::OnDungeonBtnClicked);
    row.picture({-105, 26}, "new_ui/CommonName_BG.png");
    row.text({-195, 26}, 39, textOf(stage.NameID)).leftEnd().fit(360);
    row.picture({-248, 26}, "new_ui/change_AttibuteBG.png");
    // The label shows the place in the world, not the id: the third stage of world 2 reads "2-3".
    row.text({-248, 26}, 37, fmt::format("{}-{}", stage.WorldID, number));
    m_Stars = row.add({225, 30}, StarRow::create(34, 0.8f));

    row.button({-262, -22}, "new_ui/CopyInfo_Btn.png", &StageRow::OnRatingConditions).range(1.3f);
    row.picture({-190, -23}, "new_ui/Vitality_font.png");
    row.picture({-90, -23}, "new_ui/CallNum_BG.png");
    row.text({-90, -23}, 39, std::to_string(stage.Manual));

    const auto newMark = row.group({225, -20});
    newMark.picture({-36, 2}, "new_ui/icon_customs.png").run(pulse(0.3f, 0.8f, 0.92f));
    newMark.picture({24, 0}, "new_ui/NewStage.png");
    m_NewMark = newMark;
    m_PerfectMark = row.picture({90, -19}, "new_ui/PerfectClear.png").scale(0.85f);
    m_SweepButton = row.button({225, -19}, "new_ui/btn_6.png", textOf(40424), &StageRow::OnSweepBtnClicked).scale(0.9f);
}

void StageRow::setScore(int stars)
{
    const bool perfect = stars >= kStarsPerStage;
    // Passes the stars won and those still missing, 1 and 2 for a score of 1 out of 3. The bounds
    // keep a score above the maximum from giving too many stars or a negative rest.
    m_Stars->setStars(std::min(stars, kStarsPerStage), std::max(kStarsPerStage - stars, 0));
    // The new mark and the sweep button lie in the same spot. They don't collide, since one needs
    // a score of zero and the other a perfect one.
    m_NewMark->setVisible(stars == 0);
    m_PerfectMark->setVisible(perfect);
    m_SweepButton->setVisible(perfect && hasReachedLevel(kSweepLevel));
}

void StageRow::OnDungeonBtnClicked()
{
    playGuidedClick();
    challengeStage(m_Stage, kCopyTypeStory);
}

void StageRow::OnRatingConditions()
{
    playClick();
    // Filled before it opens, or the pop-up would show the stage it was last filled for.
    popups()->getDropCheckInfo()->RefreshDungeon(m_Stage);
    popups()->openPopup(kPopupDungeonCheckInfo);
}

void StageRow::OnSweepBtnClicked()
{
    playClick();
    sweepStage(m_Stage);
}
