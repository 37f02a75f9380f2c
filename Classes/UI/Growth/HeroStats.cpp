/*
 * Gathers the five growing numbers of a hero into one array, turns them into text and shows them
 * on lines. Speed is kept as whole hundredths all the way: statsOf multiplies by 100, statText
 * divides again, and the rolls of StatLine pick the hundredths kinds for it. Rolls are registered
 * with the state center under their label, so setValue and clearGain end a roll before they write.
 */
#include "HeroStats.h"

#include "CommonTexts.h"
#include "Player.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr float kRollDelay = 0.1f;
constexpr float kRollSeconds = 2;

struct StatLook {
    const char* icon;
    uint16_t name;
};

// Indexed by Stat, so the order must follow the enum. The friend skill has no text number, and
// statName handles it apart.
constexpr StatLook kLooks[kStatCount] = {{"new_03/AttributeIcon_1.png", kTextHp},
                                         {"new_03/AttributeIcon_2.png", kTextAttack},
                                         {"new_03/AttributeIcon_3.png", kTextSpeed},
                                         {"new_03/AttributeIcon_4.png", 0},
                                         {"new_ui/FriendsIcons_Fight.png", kTextPower}};

HeroStats statsOf(uint32_t hp, uint32_t attack, double speed, int32_t friendSkill, uint32_t power)
{
    // Rounded, not cut off: 1.15 * 100 is slightly below 115 in floating point and would become
    // 114.
    return {int(hp), int(attack), int(std::lround(speed * 100)), friendSkill, int(power)};
}

} // namespace

HeroStats ownedStats(uint32_t hero, uint8_t level)
{
    const CPlayer& player = *CPlayer::Instance();
    return statsOf(player.getHeroHpByLv(hero, level), player.getHeroAttackByLv(hero, level),
                   player.getHeroSpeedByLv(hero, level), player.getHeroFreSklAtkByLv(hero, level),
                   player.getHeroFighterByLv(hero, level));
}

HeroStats bareStats(uint16_t baseId, uint8_t level, uint16_t advance)
{
    // The advance counts for four of the values; the friend skill is looked up without it.
    const CStaticDB& tables = *CStaticDB::Instance();
    return statsOf(tables.getHeroHp(baseId, level, advance, 0, 0), tables.getHeroAttack(baseId, level, advance, 0, 0),
                   tables.getHeroSpeed(baseId, level, advance, 0, 0), tables.getHeroFreSklAttack(baseId, level, 0),
                   tables.getHeroFighter(baseId, level, advance, 0, 0, 0, 0, 0, 0));
}

HeroStats difference(const HeroStats& before, HeroStats after)
{
    // Subtracts before from after, in the copy that is returned: 100 and then 130 gives 30, and a
    // loss comes out negative.
    std::ranges::transform(after, before, after.begin(), std::minus());
    return after;
}

std::string statName(Stat stat)
{
    return std::string(stat == kStatFriendSkill ? word("友情") : textOf(kLooks[stat].name));
}

std::string statText(Stat stat, int value)
{
    // Dividing by 100.0 keeps the fraction, so 125 becomes "1.25".
    return stat == kStatSpeed ? fmt::format("{:.2f}", value / 100.0) : std::to_string(value);
}

std::string changeText(Stat stat, int change)
{
    // A negative number brings its own minus, and zero reads "+0". A speed change of -5 becomes
    // "-0.05".
    return (change < 0 ? "" : "+") + statText(stat, change);
}

void rollNumber(CZRLabelFont* label, int from, int to, E_NumJump_Type kind)
{
    // The earlier roll goes first, so that two never write into the same label.
    stopRolling(label);
    stateCenter()->registerNumJumpEft(kind, from, to, label, kRollDelay, kRollSeconds);
}

void stopRolling(const CZRLabelFont* label)
{
    stateCenter()->unregisterNumJumpEft(label);
}

StatLine* StatLine::create(Stat stat, float width, float gainWidth)
{
    constexpr float kValueWidth = 66;
    // The node's origin is its middle. A width of 300 runs from -150, and its texts end at 138.
    const float left = -width / 2;
    const float right = width / 2 - 12;

    auto* line = make<StatLine>();
    line->m_Stat = stat;
    const Page page(line);
    page.panel({}, "new_ui/FightIconBG.png", {width, 32}).opacity(200);
    page.picture({left + 19, 0}, kLooks[stat].icon).scale(0.8f);
    // The name gets what the other columns leave: with width 300 and gainWidth 60 that is 300 - 60
    // - 66 - 50 = 124.
    page.text({left + 38, 0}, 35, statName(stat)).leftEnd().fit(width - gainWidth - kValueWidth - 50);
    line->m_Value = page.text({right - gainWidth, 0}, 37).rightEnd().color(kGold).fit(kValueWidth);
    line->m_Gain = page.text({right, 0}, 35).rightEnd().color(kMint).fit(gainWidth - 6);
    return line;
}

void StatLine::setValue(int value)
{
    stopRolling(m_Value);
    m_Value->setString(statText(m_Stat, value));
}

void StatLine::setBonus(int bonus)
{
    m_Value->setString(changeText(m_Stat, bonus));
    // The label stays mint afterwards, as setValue changes the text alone.
    m_Value->setColor(kMint);
}

void StatLine::rollValue(int from, int to)
{
    // Ends a running roll and shows the starting number until the new one sets in.
    setValue(from);
    rollNumber(m_Value, from, to, m_Stat == kStatSpeed ? kNumJumpHundredths : kNumJumpPlain);
}

void StatLine::rollGain(int gain)
{
    rollNumber(m_Gain, 0, gain, m_Stat == kStatSpeed ? kNumJumpGainHundredths : kNumJumpGain);
}

void StatLine::clearGain()
{
    // A roll still running would write over the emptied label.
    stopRolling(m_Gain);
    m_Gain->setString({});
}
