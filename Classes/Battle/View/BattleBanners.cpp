/*
 * Announces the start of a fight and its waves with pictures that move over the given layer. The
 * start banner's words come first, then a delayed call shows either the first wave's number or the
 * boss warning; later waves choose between the same two. Both ways end by writing the wave into
 * the battle menu, so the menu's number changes as the banner leaves. The wave's picture and label
 * are made once and reused, while the other pictures remove themselves.
 */
#include "BattleBanners.h"

#include "BattleUI.h"
#include "ColorLayer.h"
#include "Descriptions.h"
#include "Toolkit.h"

#include <fmt/core.h>

namespace {

constexpr float kFirstWaveHold = 1;
constexpr float kLaterWaveHold = 3.5f;
constexpr float kWarningSeconds = 4;

void _setBattleTimeNum()
{
    // The rules count waves from zero, so batch 0 with a highest batch of 4 is shown as 1 of 5.
    battleUI().getBattleMenu()->setBattleTimeNum(battle().GetBatch() + 1, battle().GetMaxBatch() + 1);
}

/// A word of the start banner slides to the middle, towards `side`, and then flies out there.
Action slideThrough(float side)
{
    // The motion takes 1.5 seconds and ends with the removal, so the fade, which turns outward
    // after 1.1 seconds, is cut short by it.
    return together(sequence(fadeIn(0.8f), delay(0.3f), fadeOut(1)),
                    sequence(easeExponentialOut(moveBy(1, {70 * side, 0})),
                             easeExponentialIn(moveBy(0.5f, {520 * side, 0})), removeSelf()));
}

} // namespace

BattleBanners::BattleBanners(Node& layer) : m_Layer(layer)
{
    const Page page(&layer);
    m_WavePicture = page.picture({366, 580}, "Area.png").z(kZBanner).anchor({1, 0.5f}).hidden();
    m_WaveLabel = page.text({}, 46).z(kZBanner).anchor({0, 0.5f}).hidden();
}

void BattleBanners::announceStart()
{
    const Page page(&m_Layer);
    page.picture({250, 630}, "GameIcon.png").z(kZStartBanner).scale(0.8f).opacity(0).run(slideThrough(1));
    // The two words meet in the middle: 250 + 70 and 390 - 70 both give 320.
    page.picture({390, 540}, "StartIcon.png").z(kZStartBanner).scale(0.8f).opacity(0).run(slideThrough(-1));
    // The number of the wave stands where these two do, so it waits until they are on their way out.
    m_Layer.run(sequence(delay(_isBossWarningDue() ? 1 : 1.35f), call([this] { _createStartAreaEffect(); })));
}

void BattleBanners::announceNextWave()
{
    if (_isBossWarningDue())
        _progressBossIsComingEffect();
    else
        _createAreaEffect(kLaterWaveHold);
}

bool BattleBanners::_isBossWarningDue() const
{
    // The pending flag falls once the warning has played, so a later boss wave of the same fight
    // gets the plain wave banner.
    return m_BossWarningPending && battle().IsBossBatch();
}

void BattleBanners::_createStartAreaEffect()
{
    if (!_isBossWarningDue())
        return _createAreaEffect(kFirstWaveHold);
    // The warning writes the number itself, but only after 3.7 seconds, so the menu gets it here
    // at once.
    _setBattleTimeNum();
    _progressBossIsComingEffect();
}

void BattleBanners::_createAreaEffect(float hold)
{
    // The last run left the picture transparent and the label small and down at the menu, so both
    // are put back before they appear again.
    m_WavePicture->setScale(1.5f);
    m_WavePicture->setOpacity(0);
    m_WavePicture->run(sequence(show(), together(fadeIn(0.4f), scaleTo(0.4f, 1)), delay(hold), fadeOut(0.4f), hide()));

    m_WaveLabel->setString(fmt::format("{}/{}", battle().GetBatch() + 1, battle().GetMaxBatch() + 1));
    m_WaveLabel->setPosition({380, 580});
    m_WaveLabel->setScale(2);
    m_WaveLabel->setOpacity(0);
    m_WaveLabel->run(sequence(show(), together(fadeIn(0.4f), scaleTo(0.4f, 1)), delay(hold),
                              together(scaleTo(0.4f, 0.6f), moveTo(0.4f, {420, 40})), call(_setBattleTimeNum), hide()));
}

void BattleBanners::_progressBossIsComingEffect()
{
    m_BossWarningPending = false;
    PlayBattleAudioEffect(kSoundBossWarning);

    const Page page(&m_Layer);
    page.add({}, ColorLayer::create({0, 0, 0, 160})).z(kZBanner).run(sequence(delay(kWarningSeconds), removeSelf()));

    const auto band = [&](Vec2 at, float way) {
        const Action scroll = sequence(moveBy(kWarningSeconds, {way, 0}), removeSelf());
        page.picture(at, "WarningIcon.png").z(kZBanner).opacity(100).run(scroll);
    };
    // Two copies stand 800 points apart in each row; the upper row drifts right and the lower one
    // left, by 200 points in four seconds.
    band({-530, 700}, 200);
    band({270, 700}, 200);
    band({270, 400}, -200);
    band({1070, 400}, -200);

    const auto word = page.picture({320, 550}, "BossAppear.png").z(kZBanner).scale(0.5f).opacity(0);
    word.run(sequence(delay(0.8f), together(scaleTo(0.6f, 1.1f), fadeIn(0.6f)), scaleTo(0.6f, 1), scaleTo(0.6f, 1.1f),
                      scaleTo(0.6f, 1), together(scaleTo(0.5f, 1.5f, 0), fadeOut(0.5f)), call(_setBattleTimeNum),
                      removeSelf()));
}
