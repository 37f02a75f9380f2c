/*
 * Keeps a single bubble that is fitted to each text and moved to its speaker. `chatter` lets a
 * quiet time run out and then has living monsters and props roll for a line. Every line shown
 * starts the quiet time anew, including those requested from outside. Since there is only one
 * frame, a new line replaces one that is still showing.
 */
#include "SpeechBubble.h"

#include "BattleRows.h"
#include "PveBattle.h"
#include "Random.h"
#include "Shell.h"
#include "Toolkit.h"
#include "battle_screen.h"

namespace {

constexpr float kWidestText = 420;
constexpr Size kMargin{56, 50};
constexpr float kAboveSpeaker = 95;
constexpr float kUsualSpeakerRadius = 42;
/// The boss's health stands above.
constexpr float kHighestEdge = 895;
constexpr float kShowSeconds = 3;

bool speaksUp()
{
    // One chance in twenty for each speaker, rolled anew at each call once the quiet time is over.
    return Random::shared().below(20) == 10;
}

} // namespace

SpeechBubble::SpeechBubble(Node& layer)
{
    const auto bubble = Page(&layer).panel({}, "new_ui/FingerDialogFrame.png", kMargin).z(kZSpeech).hidden();
    m_pTalkFrame = bubble.get();
    m_pTalkLabel = bubble.text({}, 41).fit(kWidestText);
}

void SpeechBubble::CallCreatureTalk(Vec2 position, uint16_t textId)
{
    m_QuietTime = kQuietSeconds;
    m_pTalkLabel->setString(textOf(textId));
    const Size text = m_pTalkLabel->textSize();
    const Size size{text.width + kMargin.width, text.height + kMargin.height};
    const Vec2 half = size.middle();
    m_pTalkLabel->setPosition(half);
    m_pTalkFrame->setContentSize(size);
    // Keeps the whole bubble on the screen: one that is 300 wide on a width of 640 has its middle
    // between 150 and 490. Upwards its top edge stops at `kHighestEdge`.
    m_pTalkFrame->setPosition({std::clamp(position.x, half.x, kDesignSize.width - half.x),
                               std::min(position.y + kAboveSpeaker, kHighestEdge - half.y)});
    m_pTalkFrame->setVisible(true);
    // The timer of the previous line may still be running and would hide this one too early.
    m_pTalkFrame->stopAllActions();
    m_pTalkFrame->run(sequence(delay(kShowSeconds), hide()));
}

void SpeechBubble::CallCreatureTalk(const Monster& speaker, uint16_t textId)
{
    // A speaker with a radius of 60 lifts the bubble by 18, and one of the usual 42 not at all.
    CallCreatureTalk(toVec(speaker.GetPosition()) + Vec2(0, speaker.GetOjRadius() - kUsualSpeakerRadius), textId);
}

void SpeechBubble::close()
{
    m_pTalkFrame->setVisible(false);
}

void SpeechBubble::chatter(float seconds)
{
    // The time also runs while talking is not possible, so rolling can begin as soon as the
    // conditions allow it.
    m_QuietTime -= seconds;
    if (m_QuietTime > 0 || battle().GetState() != kPveStateHeroAtkReady || battle().IsAutoBattle() ||
        popups()->isTalking()) // nobody could read it
        return;

    // A successful roll doesn't end the loop. If two speakers succeed in the same call, the later
    // one's line is what remains.
    for (const Monster* monster : battle().GetLivingMonsters()) {
        const std::vector<uint16_t>& lines = monster->GetInfo()->TalkIDs;
        if (!lines.empty() && speaksUp())
            CallCreatureTalk(*monster, lines[Random::shared().next() % lines.size()]);
    }
    for (const Prop& prop : battle().GetProps()) {
        if (prop.IsAffect() && prop.GetInfo()->TalkID != 0 && speaksUp())
            CallCreatureTalk(toVec(prop.GetPosition()), prop.GetInfo()->TalkID);
    }
}
