/*
 * Runs the peach game from one server reply to the next. openSelf asks for the opening hours and
 * today's state, and the reply brings up the page; the start button asks for admission; once
 * admitted, a countdown leads into the timed play, whose cuts are sent off at the end. Timers
 * drive the countdown, the drain and the clock, while touches and update() feed m_Knife, which
 * does the counting. initData puts the page back at rest.
 */
#include "EatPeach.h"

#include "Claims.h"
#include "MotionStreak.h"
#include "TaskRecords.h"
#include "Toolkit.h"

namespace {

constexpr int kCountdownSeconds = 3;
constexpr int kPlaySeconds = 15;
constexpr Vec2 kPeachPlace{320, 320};

constexpr uint16_t kTextPlayed = 40716;
constexpr uint16_t kTextStart = 40728;
constexpr uint16_t kTextClosed = 40729;
constexpr uint16_t kTextHarvest = 40730;
constexpr uint16_t kTextHarvestTitle = 40731;

// Seven tints of 0.05 s make a round of 0.35 s.
Action rainbow()
{
    std::vector<Action> tints;
    for (const Color color :
         {Color{255, 0, 0}, {0, 255, 0}, {0, 0, 255}, {0, 255, 255}, {255, 255, 0}, {255, 0, 255}, kWhite})
        tints.push_back(tintTo(0.05f, color));
    return forever(sequenceOf(std::move(tints)));
}

} // namespace

bool CEatPeach::init()
{
    const Page area = Page(this).area();
    m_Area = area.node();

    const auto hours = area.group({320, 696});
    m_Hours = hours;
    hours.panel({}, "new_ui/ActiviesResumeBg.png", {640, 160});
    hours.panel({}, "new_ui/ActiviesResumeArrow.png", {620, 150});
    hours.picture({0, 30}, "new_ui/TextIcon_16.png");
    m_Windows = {hours.text({-130, -25}, 43).color(kGold), hours.text({130, -25}, 43).color(kGold)};

    area.picture({320, 585}, "new_ui/TextIcon_17.png");
    area.picture({320, 496}, "new_ui/EatPeachPrgBg.png");
    for (int stage = 0; stage < PeachKnife::kStages; ++stage) {
        // The first stage is centred at x 178, the next at 320, and so on in steps of 142.
        const float x = 178 + 142 * static_cast<float>(stage);
        m_Bars[stage] = area.bar({x, 496}, fmt::format("new_ui/EatPeachPrg_{}.png", stage + 1));
        m_StageIcons[stage] = area.picture({x, 534});
    }

    area.picture({320, 215}, "new_ui/PeachButtom.png");
    m_Peach = area.picture(kPeachPlace, "new_ui/Peach.png");
    m_Flash = area.picture(kPeachPlace, "new_ui/EatPeachEffect.png").opacity(0).hidden();
    m_StartButton =
        area.button({320, 200}, "new_ui/btn_15.png", &CEatPeach::OnEatBtnClicked).caption(textOf(kTextStart), 43);
    m_PlayedText = area.text({320, 340}, 41, textOf(kTextPlayed), {560, 0}, Align::Center);
    m_Countdown = area.text({320, 700}, 16).color(kGold).fit(460);
    m_Seconds = area.text({320, 700}, 16);
    // Has to come last, as it touches the labels, bars and icons made above.
    initData();
    return true;
}

// Before a play

void CEatPeach::openSelf()
{
    sendAndWait(MSG_REQUEST_CUT_PEACH_INFO{});
}

void CEatPeach::respCutPeachInfo(const MSG_RESP_CUT_PEACH_INFO& reply)
{
    for (size_t i = 0; i < m_Windows.size(); ++i)
        m_Windows[i]->setString(fmt::format("{:02}:{:02} - {:02}:{:02}", reply.startHours[i], reply.startMinutes[i],
                                            reply.endHours[i], reply.endMinutes[i]));
    m_GoldPerCut = reply.goldPerCut;

    // playedToday only matters while the peach is open. When it is closed, the button stays in
    // view with the closed text and can't be used.
    const bool isOpen = reply.open != 0;
    showPlayed(isOpen && reply.playedToday == 1);
    m_StartButton->caption()->setString(textOf(isOpen ? kTextStart : kTextClosed));
    m_StartButton->setUsable(isOpen);

    // The switch waits for the reply, so the page comes up with its hours and button already set.
    ActivitiesMainEvents::get().setActivitiesBtn(ActivitiesMainEvents::kEatPeach);
    turnTo(kMainLayerActivitiesMain);
}

void CEatPeach::showPlayed(bool played)
{
    m_Peach->setVisible(!played);
    m_StartButton->setVisible(!played);
    m_PlayedText->setVisible(played);
}

void CEatPeach::OnEatBtnClicked()
{
    playClick();
    sendAndWait(MSG_REQUEST_ENTER_CUT_PEACH{});
}

void CEatPeach::respEnterCutPeach(bool admitted)
{
    if (!admitted)
        return floatTip(kTextRefused);

    // Stays up through countdown and play, until _subGameTime takes it down.
    ShellLink::get().setPopupShow(kPopupSpeShield, true);
    m_Hours->setVisible(false);
    m_StartButton->setVisible(false);
    // 3 is shown at once, then the ticks bring 2, 1 and START, so the play begins on the third
    // tick.
    m_SecondsLeft = kCountdownSeconds;
    _actionStartTime(std::to_string(m_SecondsLeft));
    schedule(&CEatPeach::_startTime, 1);
}

void CEatPeach::_startTime()
{
    if (--m_SecondsLeft > 0)
        return _actionStartTime(std::to_string(m_SecondsLeft));

    _actionStartTime(word("START"));
    // The same counter now serves the play, so it must be reset before _subGameTime starts to
    // count it down.
    m_SecondsLeft = kPlaySeconds;
    setTouchEnabled(true);
    director().touches().offerAnew(); // a finger that is down already cuts, too
    // From here update() passes time to the knife.
    scheduleUpdate();
    unschedule(&CEatPeach::_startTime);
    schedule(&CEatPeach::_subPrgEvent, PeachKnife::kDrainInterval);
    schedule(&CEatPeach::_subGameTime, 1);
}

void CEatPeach::_actionStartTime(const std::string& text)
{
    // A scaling still running from the text before would work against the reset to 0.
    m_Countdown->stopAllActions();
    m_Countdown->setVisible(true);
    m_Countdown->setScale(0);
    m_Countdown->setString(text);
    m_Countdown->run(scaleTo(0.2f, 1.1f));
}

// The play

bool CEatPeach::onTouchBegan(const Touch& touch)
{
    // An old trail goes only when the next touch begins, so there is at most one, and it may
    // outlast the finger.
    if (m_Trail)
        m_Trail->removeFromParent();
    auto* trail = MotionStreak::create(0.4f, 3, 6, kWhite, "new_ui/streak.png");
    m_Trail = Page(this, m_Area).add(m_Area->toNodeSpace(touch.location), trail).run(rainbow());
    m_Knife.putDown(touch.location);
    return true;
}

void CEatPeach::onTouchMoved(const Touch& touch)
{
    const Vec2 finger = m_Area->toNodeSpace(touch.location);
    m_Trail->setPosition(finger);

    // Taken before the stroke, so the coin goes by the stage the cut was made in even if move()
    // changes it.
    const int stage = m_Knife.stage();
    // The knife gets the touch's own coordinates, the hit test those of m_Area, in which the
    // peach's box is given.
    const PeachKnife::Stroke stroke = m_Knife.move(touch.location, m_Peach->boundingBox().contains(finger));
    if (stroke == PeachKnife::Stroke::Nothing)
        return;

    // Any stroke but Nothing flashes, yet only a Counted one updates the bars and shows a coin.
    m_Flash->stopAllActions();
    m_Flash->run(sequence(show(), fadeIn(0.2f), fadeOut(0.2f), hide()));
    if (stroke == PeachKnife::Stroke::Counted) {
        _setPrgPer();
        _createGold(stage);
    }
}

void CEatPeach::_createGold(int stage)
{
    const auto coin = Page(this, m_Area).picture(kPeachPlace, "DropGold_1.png").scale(0.7f);
    // With 5 gold per cut, stage 0 shows +5 and stage 1 shows +10. The product is formed in 64
    // bits, so it can't overflow.
    coin.text(coin.middle() + Vec2(35, 0), 47, fmt::format("+{}", int64_t{m_GoldPerCut} * (stage + 1))).leftEnd();
    coin.run(sequence(together(moveBy(0.24f, {0, 150}), animate(numberedPictures("DropGold_", 1, 8), 0.03f, true)),
                      fadeOut(0.05f), removeSelf()));
}

void CEatPeach::_subPrgEvent()
{
    m_Knife.drain();
    _setPrgPer();
}

void CEatPeach::_setPrgPer()
{
    for (int stage = 0; stage < PeachKnife::kStages; ++stage) {
        // Each bar gets the progress beyond the stages before it. Halfway through the second
        // stage, the first bar is handed one and a half stages' worth, the second half a stage's,
        // and any later one a negative number.
        m_Bars[stage]->setPercentage(static_cast<float>(m_Knife.progress() - stage * PeachKnife::kProgressPerStage));
        m_StageIcons[stage]->setPicture(
            fmt::format("new_ui/EatPeachSpeed_{}_{}.png", stage + 1, stage == m_Knife.stage() ? 1 : 2));
    }
}

void CEatPeach::_subGameTime()
{
    // The first tick replaces START with 14; the fifteenth shows 0 and goes on to send the result.
    m_Countdown->setVisible(false);
    m_Seconds->setVisible(true);
    m_Seconds->setNumber(--m_SecondsLeft);
    if (m_SecondsLeft > 0)
        return;

    MSG_REQUEST_UPDATE_CUT_PEACH_RESULT result;
    // The cuts must be copied out before initData, which replaces the knife that holds them.
    std::ranges::transform(m_Knife.cuts(), result.cuts.begin(), [](int cuts) { return static_cast<uint16_t>(cuts); });
    initData();
    ShellLink::get().setPopupShow(kPopupSpeShield, false);
    sendAndWait(result);
}

// After it

void CEatPeach::respUpdateCutPeachResult(const MSG_RESP_UPDATE_CUT_PEACH_RESULT& reply)
{
    // Any result but 1 brings the start button back.
    const bool counts = reply.result == 1;
    showPlayed(counts);
    if (!counts)
        return floatTip(kTextRefused);
    openTip(formatText(kTextHarvest, int32_t{reply.firstValue}, int32_t{reply.secondValue}), kTipInfo,
            kTextHarvestTitle);
}

void CEatPeach::initData()
{
    // Stops the countdown or the play wherever it stands. The start button is left alone: after a
    // play it stays hidden until showPlayed decides.
    unscheduleAll();
    setTouchEnabled(false);
    m_Hours->setVisible(true);
    m_Countdown->setVisible(false);
    m_Seconds->setVisible(false);
    // The new knife comes first, so that the bars are drawn from its progress.
    m_Knife = PeachKnife(m_Settings);
    _setPrgPer();
}
