/*
 * Shows a stage's summary until a tap or the reading time ends it, and then releases a fight that
 * waits for it. Both ways go through end() to onHide(), which undoes what onShow() changed on the
 * busy overlay.
 */
#include "StoryResume.h"

#include "CommonTexts.h"
#include "Player.h"
#include "PveBattle.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

/// At any speed of the fight.
constexpr std::chrono::seconds kReadingTime{5};

} // namespace

bool CStoryResume::init()
{
    const PopupFrame frame(this, kPopupPriority, kDesignSize.middle(), kLayerTypeBlack);
    frame.picture({320, 480}, "new_ui/StoryNight.png");
    frame.text({320, 110}, 39, textOf(kTextTapToGoOn)).color(kGold);
    m_Text = frame.text({320, 480}, 41, {}, {540, 450}, Align::MiddleLeft);
    setTouchEnabled(true);
    return true;
}

void CStoryResume::setResume(uint16_t dungeon)
{
    const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(dungeon);
    // Nothing is shown for an unknown stage, one without a summary, or one that already has a
    // score.
    if (!stage || stage->ResumeID == 0 || CPlayer::Instance()->getDungeonScore(dungeon) != 0)
        return;
    m_Text->setString(textOf(stage->ResumeID));
    setShow(true);
}

bool CStoryResume::onTouchBegan(const Touch&)
{
    end();
    return true;
}

/// The busy overlay makes way for the text.
void CStoryResume::onShow(unsigned)
{
    m_Open = true;
    stateCenter()->setWaitColorLyVis(false);
    stateCenter()->setWaitPos({320, 200});
    m_OpenedAt = director().playedTime();
    scheduleUpdate();
}

void CStoryResume::update(float)
{
    // Measured from the opening time rather than by adding up the frame times that update() is
    // given.
    if (director().playedTime() - m_OpenedAt >= kReadingTime)
        end();
}

void CStoryResume::onHide()
{
    // A hide while nothing is open must not touch the overlay or the fight.
    if (!std::exchange(m_Open, false))
        return;
    stateCenter()->setWaitColorLyVis(true);
    stateCenter()->setWaitPos(kDesignSize.middle());
    unscheduleUpdate();

    // Cleared as it is read, so the fight is started once, and a later summary that nobody waits
    // for leaves it alone.
    if (std::exchange(m_Awaited, false))
        gameManager()->getPveBattle()->SetState(kPveStateBatchUpdate);
}
