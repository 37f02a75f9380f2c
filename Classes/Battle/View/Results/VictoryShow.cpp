/*
 * Plays a victory as a chain of timed actions on one node: the board falls in, the sums appear,
 * stars drop, experience counts up, a gained level is celebrated, and last come the winnings and
 * the button. `m_Wait` says what a touch does at each stage. The natural end of the count and a
 * skip both lead through `_stopArrowAction`, so the two ways finish with the same panels.
 */
#include "VictoryShow.h"

#include "CommonTexts.h"
#include "Descriptions.h"
#include "Player.h"
#include "TextFormat.h"
#include "Toolkit.h"
#include "WinningsList.h"
#include "result_screen.h"

namespace {

constexpr uint16_t kTextExtraStamina = 40481;

constexpr Vec2 kTitlePlace{320, 462};
constexpr float kSecondsPerStar = 0.5f;
constexpr float kStarScale = 1.8f;

void addSum(const Page& page, float y, std::string_view board, const std::string& caption, int sum)
{
    page.picture({320, y}, board);
    page.text({245, y}, 39, caption, {200, 40}, Align::Left).fit(200);
    page.text({450, y}, 59, std::to_string(sum));
}

} // namespace

VictoryShow* VictoryShow::create(VictoryReport report, Handlers handlers)
{
    auto* show = make<VictoryShow>();
    show->m_Report = std::move(report);
    show->m_Handlers = std::move(handlers);
    show->setTouchEnabled(true);
    show->_callBattleResultAct();
    return show;
}

bool VictoryShow::onTouchBegan(const Touch&)
{
    if (m_Wait == Wait::None)
        return false;

    if (m_Wait == Wait::Skip) {
        // The pending actions must go first: they include the delayed end of the count, which
        // would otherwise call `_stopArrowAction` a second time and build the closing panels
        // twice.
        stopAllActions();
        _stopArrowAction();
    } else {
        // Both pointers are set in this state, because `_creatLevelUpAct` makes the animation and
        // the panel before another touch can arrive.
        std::exchange(m_LevelUpLayer, nullptr)->removeFromParent();
        m_LvUpAni->setVisible(false);
        _createGet();
    }
    return true;
}

void VictoryShow::_callBattleResultAct()
{
    m_InfoBG = Page(this).picture({320, 2000}, "new_ui/PlayerInfoBG.png").run(moveTo(0.5f, {320, 480}));
    // The first delay matches the half second of the board's fall, so the name and the sums appear
    // once it has landed.
    run(sequence(delay(0.5f), call(this, &VictoryShow::_callVectorIconAct), delay(1.8f),
                 call(this, &VictoryShow::_callStarAct)));
}

void VictoryShow::_callVectorIconAct()
{
    const Page page(this);
    page.animation({320, 590}, "Js_Vector2", "Js_Vector1");
    page.picture({320, 772}, "new_ui/RibandBG.png");
    page.text({320, 780}, 43, m_Report.name).fit(400);
    addSum(page, 635, "new_ui/BattleResult_GoldNumBG.png", word("获 得 金 币"), m_Report.winnings.gold);
    addSum(page, 570, "new_ui/BattleResult_ExpNumBG.png", word("获 得 经 验"), m_Report.exp);
    m_Experience = page.add({0, 515}, ExperienceBar::create(m_Report.before));

    const Action jolt = callWithNode([](Node& board) { CallShakeAction(kShakeAround, &board); });
    m_InfoBG->run(repeat(sequence(delay(0.15f), jolt), 4));
}

void VictoryShow::_callStarAct()
{
    std::vector<Action> steps;
    // Three stars drop at 0, 0.5 and 1 second, and the count starts right after the last. Without
    // stars it starts at once.
    for (int star = 0; star < m_Report.stars.value_or(0); ++star) {
        steps.push_back(delay(star == 0 ? 0 : kSecondsPerStar));
        steps.push_back(call(this, &VictoryShow::_dropStar, star));
    }
    steps.push_back(call(this, &VictoryShow::_callExpAction));
    run(sequenceOf(std::move(steps)));
}

void VictoryShow::_dropStar(int index)
{
    // The optional is read without a check because this runs only from the loop in `_callStarAct`,
    // which has no rounds when the stars are empty.
    const Vec2 place = GetDistributionPos(index, *m_Report.stars % 2, 80, 320, 710);
    playStarBurst(this, place, kStarScale);
    Page(this).picture(place, "new_ui/icon_star.png").scale(2 * kStarScale).run(scaleTo(0.12f, kStarScale));
}

void VictoryShow::_callExpAction()
{
    // Without stars `m_Wait` stays `None`, so touches are ignored and the count runs to its end.
    if (m_Report.stars)
        m_Wait = Wait::Skip;

    m_Experience->countUp(m_Report.before, Standing::now());
    if (_levelsGained() > 0)
        run(sequence(delay(ExperienceBar::kFillTime), call(this, &VictoryShow::_celebrateLevelUp)));
    // Two levels gained make three fills of one second each; with the pause of one second the
    // count ends after 4 seconds.
    const float counting = ExperienceBar::kFillTime * static_cast<float>(_levelsGained() + 1);
    run(sequence(delay(counting + 1), call(this, &VictoryShow::_stopArrowAction)));
}

void VictoryShow::_celebrateLevelUp()
{
    // Called after the first fill and again when the level-up panel opens, so that an early skip
    // still gets the celebration. The check keeps it to one sound and one animation.
    if (m_LvUpAni)
        return;
    PlayBattleAudioEffect(kSoundLevelUp);
    m_LvUpAni = Page(this).animation({320, 250}, "Js_LvUp2", "Js_LvUp3").z(1);
}

/// The counting is over, or has been skipped.
void VictoryShow::_stopArrowAction()
{
    m_Experience->jumpTo(Standing::now());
    if (_levelsGained() > 0)
        _creatLevelUpAct();
    else
        _createGet();
}

void VictoryShow::_creatLevelUpAct()
{
    _celebrateLevelUp();
    m_Wait = Wait::CloseLevelUp;

    // The live stamina less what would be left without a new level. With 44 left and 74 now, the
    // panel shows +30; a negative difference shows as +0.
    const int stamina = std::max(CPlayer::Instance()->getManual() - m_Report.staminaLeft, 0);
    const auto panel = Page(this).group();
    m_LevelUpLayer = panel;
    panel.picture({320, 430}, "new_03/LevelUpIcon.png").scale(2.2f).run(scaleTo(0.15f, 1.4f));
    panel.picture({320, 345}, "new_03/CommonBg_3.png").scale(2, 1);
    panel.text({310, 345}, 43, textOf(kTextExtraStamina), {300, 50}, Align::Left).fit(195);
    panel.picture({385, 345}, "new_03/StrengthIcon.png").scale(0.5f);
    panel.text({565, 345}, 43, fmt::format("+{}", stamina), {300, 50}, Align::Left);
    panel.text({320, 150}, 41, textOf(kTextTapToGoOn)).color(kGold).run(pulse(0.6f, 1.1f, 1));
}

void VictoryShow::_createGet()
{
    // From here the show claims no more touches, and the list and the button take over.
    m_Wait = Wait::None;

    const Page page(this);
    const WinningsList* list = page.add({}, WinningsList::create(m_Report.winnings, m_Handlers.onHero));
    page.picture(kTitlePlace, "new_ui/GetTrophyFont.png").shown(!list->isEmpty());
    // Stays hidden until the last entry of the list is due; with an empty list the delay is zero.
    page.button({320, 150}, "new_ui/btn_6.png", m_Handlers.onSure)
        .caption(textOf(kTextOk), 43, {0, 2})
        .hidden()
        .run(sequence(delay(list->fillTime()), show()));
}
