/*
 * Builds a row of five boxes: three drop counters, then the wave and the round. The drop calls
 * find their counter by kind, and `init` fills those records, so it has to run first. `rollTo`
 * moves a number, while `sparkle` and `bounce` only play effects on the same box.
 */
#include "CounterStrip.h"

#include "Shell.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextRound = 40531;

} // namespace

bool CounterStrip::init()
{
    const Page page(this);
    page.picture({320, 28}, "new_ui/battle_InfoBG.png");
    const auto addBox = [&](int index) { return page.picture({65 + 128.f * index, 24}, "new_ui/battle_NumBG.png"); };

    for (E_Fall_Type kind : {kFallGold, kFallEgg, kFallItem}) {
        // The kind's distance from `kFallGold` picks both the box and the record, so gold lands at
        // x 65, the next kind at 193 and the third at 321.
        const auto box = addBox(kind - kFallGold);
        DropCounter& counter = _counter(kind);
        counter.iconScale = kind == kFallGold ? 1 : 0.85f;
        counter.sparks = box.particles({100, 20}, "BattleSkill/DropGoldPu_1.plist");
        counter.sparks->stop();
        counter.icon =
            box.picture({100, 20}, fmt::format("new_ui/battleIcon_{}.png", int{kind})).scale(counter.iconScale);
        counter.label = box.text({167, 20}, 57, "0", {300, 50}, Align::Left).fit(64);
    }

    const auto waves = addBox(3);
    m_BatchLabel = waves.text({waves.middle().x, 20}, 57);
    const auto rounds = addBox(4);
    rounds.text({80, 20}, 37, textOf(kTextRound)).fit(60);
    m_RoundNumLabel = rounds.text({28, 20}, 57, "1").fit(34);
    return true;
}

void CounterStrip::setWave(uint8_t wave, uint8_t waves)
{
    m_BatchLabel->setString(fmt::format("{}/{}", wave, waves));
}

void CounterStrip::setRound(uint32_t round)
{
    m_RoundNumLabel->setNumber(round);
}

void CounterStrip::rollTo(int total, E_Fall_Type kind)
{
    DropCounter& counter = _counter(kind);
    // An earlier, longer roll would end last and leave its smaller total standing.
    stateCenter()->unregisterNumJumpEft(counter.label);
    stateCenter()->registerNumJumpEft(kNumJumpBattle, counter.total, total, counter.label, 0.1f, 2);
    // Holds the target at once, not the number on screen: a roll to 25 followed by one to 40
    // starts the second at 25.
    counter.total = total;
}

void CounterStrip::sparkle(E_Fall_Type kind)
{
    _counter(kind).sparks->restart();
}

void CounterStrip::bounce(E_Fall_Type kind)
{
    const DropCounter& counter = _counter(kind);
    // A bounce may cut another short. Both scales are absolute, so an icon of 0.85 goes to 1.25
    // and back to 0.85 without growing over time.
    counter.icon->stopAllActions();
    counter.icon->run(sequence(scaleTo(0.1f, counter.iconScale + 0.4f), scaleTo(0.1f, counter.iconScale)));
}
