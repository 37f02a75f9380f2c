/*
 * Builds an account from lines of text, each a word with its arguments, or applies such lines to
 * an account that has been played. The lines work on a copy inside Preparation, in their order,
 * and the first that fails ends it all. The caller then gets nothing, or keeps the old account
 * unchanged, so a step may leave its work half done when it fails. Words that aren't known here
 * are offered to the topics.
 */
#include "PreparedAccount.h"

#include "Economy.h"
#include "Log.h"
#include "Numbers.h"
#include "SignIn.h"
#include "TaskRecords.h"
#include "Topic.h"

#include <sstream>

namespace server {

namespace {

constexpr int kGuidesOfTheFirstEvening = 8;

using Numbers = std::vector<int32_t>;

/// Applies the lines one by one.
class Preparation {
public:
    explicit Preparation(const CStaticDB& tables) : m_Tables(tables), m_Account(makeNewAccount(tables)) {}
    // The heroes of a played account count as its own, so a hero line adds to them and doesn't
    // clear them.
    Preparation(const CStaticDB& tables, const Account& played) : m_Tables(tables), m_Account(played), m_OwnHeroes(true)
    {
    }

    bool applyAll(std::string lines);
    const Account& account() const { return m_Account; }
    Account finish();

private:
    bool apply(const std::string& line);
    bool applyNumbers(const std::string& word, const Numbers& numbers);
    bool setLevel(int32_t level);
    bool setVipLevel(size_t level);
    bool addPreparedHero(const Numbers& numbers);
    bool clearStages(const Numbers& numbers);
    bool finishGuides(int first, int last);
    bool reopenGuide(int guide);
    bool skipTutorial();

    const CStaticDB& m_Tables;
    Account m_Account;
    // While this is false the heroes are those of a new account, and the first hero line replaces
    // them.
    bool m_OwnHeroes = false;
    // Set by a stamina line, so that finish doesn't fill the stamina up over it.
    bool m_OwnStamina = false;
};

bool isBetween(int32_t number, int32_t lowest, int32_t highest)
{
    return number >= lowest && number <= highest;
}

bool Preparation::applyAll(std::string lines)
{
    // A semicolon does the same as a line break, so level 20; gold 500 is two lines. As this comes
    // before comments are cut off, a comment ends at a semicolon too.
    std::ranges::replace(lines, ';', '\n');
    std::istringstream stream(lines);
    for (std::string line; std::getline(stream, line);) {
        if (!apply(line)) {
            engine::logProblem("server: this line of the prepared account makes no sense: {}", line);
            return false;
        }
    }
    return true;
}

bool Preparation::apply(const std::string& line)
{
    // Without a # the search gives npos, and the whole line is kept.
    std::istringstream words(line.substr(0, line.find('#')));
    std::string word;
    // Empty lines and those with just a comment are fine.
    if (!(words >> word))
        return true;
    // The name is a single word, and must be shorter than its field on the wire.
    if (word == "name")
        return words >> m_Account.name && m_Account.name.size() < sizeof(PlayerName);

    Numbers numbers;
    for (std::string argument; words >> argument;) {
        if (word == "guides" && argument == "all")
            return finishGuides(1, kLastGuide);
        if (word == "tutorial" && argument == "done")
            return skipTutorial();
        // What isn't a number becomes -1 and fails like a negative one. The steps that follow can
        // rely on numbers from 0 up.
        numbers.push_back(engine::parseInt(argument).value_or(-1));
        if (numbers.back() < 0)
            return false;
    }
    // At least one number is needed; addPreparedHero reads the first without asking.
    return !numbers.empty() && applyNumbers(word, numbers);
}

bool Preparation::applyNumbers(const std::string& word, const Numbers& numbers)
{
    static const std::map<std::string, int32_t Account::*> kAmounts = {
        {"exp", &Account::exp},         {"gold", &Account::gold},
        {"diamonds", &Account::credit}, {"friendship", &Account::friendship},
        {"soul", &Account::soul},       {"stamina", &Account::stamina},
        {"jade", &Account::jade}};

    if (kAmounts.contains(word) && numbers.size() == 1) {
        m_Account.*kAmounts.at(word) = numbers[0];
        m_OwnStamina |= word == "stamina";
        return true;
    }
    // The size is tested before the cast, or 65537 would pass for item 1.
    if (word == "item" && numbers.size() == 2 && numbers[0] <= UINT16_MAX &&
        m_Tables.getItemInfo(uint16_t(numbers[0]))) {
        addItem(m_Account, uint16_t(numbers[0]), std::min(numbers[1], UINT16_MAX));
        return true;
    }
    if (word == "level")
        return numbers.size() == 1 && setLevel(numbers[0]);
    if (word == "vip")
        return numbers.size() == 1 && setVipLevel(numbers[0]);
    if (word == "hero")
        return addPreparedHero(numbers);
    if (word == "stages")
        return clearStages(numbers);
    if (word == "guides")
        return std::ranges::all_of(numbers, [this](int guide) { return finishGuides(guide, guide); });
    if (word == "unguided")
        return std::ranges::all_of(numbers, [this](int guide) { return reopenGuide(guide); });
    // Stops at the first topic that accepts the word. If none does, the line fails.
    return std::ranges::any_of(topics(), [&](const Topic& topic) {
        return topic.prepare && topic.prepare(m_Account, m_Tables, word, numbers);
    });
}

bool Preparation::setLevel(int32_t level)
{
    // Set before it is tested, which does no harm: a failure throws the whole account away.
    m_Account.level = level;
    return level <= UINT8_MAX && m_Tables.getPlayerInfo(uint8_t(level));
}

bool Preparation::setVipLevel(size_t level)
{
    if (level >= vipLevels().size())
        return false;
    // The level isn't set itself; the account gets the charge that goes with it.
    m_Account.chargedCredit = vipLevels()[level].chargeCredit;
    return true;
}

bool Preparation::addPreparedHero(const Numbers& numbers)
{
    const T_HeroInfo* kind = numbers[0] <= UINT16_MAX ? m_Tables.getHeroInfo(uint16_t(numbers[0])) : nullptr;
    // Level and count may be left out and are 1 then: hero 27 5 2 asks for two heroes of kind 27
    // at level 5.
    const int32_t level = numbers.size() > 1 ? numbers[1] : 1;
    const int32_t count = numbers.size() > 2 ? numbers[2] : 1;
    if (!kind || numbers.size() > 3 || !isBetween(level, 1, m_Tables.getHeroMaxLvl(kind->Star)) ||
        !isBetween(count, 1, UINT8_MAX))
        return false;

    // This waits until the line has proved good, and happens once. The last id goes back to 0
    // along with the heroes, as finish expects ids that run from 1.
    if (!std::exchange(m_OwnHeroes, true)) {
        m_Account.heroes.clear();
        m_Account.atlas.clear();
        m_Account.lastHeroId = 0;
    }
    for (int i = 0; i < count; ++i)
        addHero(m_Account, kind->ID, uint8_t(level));
    return true;
}

bool Preparation::clearStages(const Numbers& numbers)
{
    if (numbers.size() != 3 || !isBetween(numbers[2], 1, 3))
        return false;

    bool any = false;
    // Both ends of the range belong to it, and ids without a stage are passed over. A range that
    // meets no stage at all fails. Stars that a stage has already are overwritten, even by fewer.
    for (const T_DungeonInfo& stage : m_Tables.getDungeonInfos()) {
        if (isBetween(stage.ID, numbers[0], numbers[1])) {
            m_Account.stars[stage.ID] = uint8_t(numbers[2]);
            any = true;
        }
    }
    return any;
}

bool Preparation::finishGuides(int first, int last)
{
    if (first < 1 || last > kLastGuide)
        return false;
    // Guide 1 is the lowest bit, so guides 1 to 8 set the value 255.
    for (int guide = first; guide <= last; ++guide)
        m_Account.guides |= 1u << (guide - 1);
    return true;
}

bool Preparation::reopenGuide(int guide)
{
    if (!isBetween(guide, 1, kLastGuide))
        return false;
    m_Account.guides &= ~(1u << (guide - 1));
    return true;
}

bool Preparation::skipTutorial()
{
    // A name from an earlier line stays, and a later name line still replaces this one.
    if (m_Account.name.empty())
        m_Account.name = "Wanderer";
    m_Account.tasks.done.insert(kStarterHeroTask);
    signToday(m_Account);
    return finishGuides(1, kGuidesOfTheFirstEvening) &&
           clearStages({kFirstTutorialDungeon, kLastTutorialDungeon, kStarsPerStage});
}

Account Preparation::finish()
{
    // Filled only after the last line, so that the limit goes by the finished account.
    if (!m_OwnStamina)
        m_Account.stamina = staminaLimit(m_Account, m_Tables);

    // The client of a player who has never played arranges the heroes itself.
    if (m_Account.guides != 0)
        for (uint32_t slot = 0; slot < kTeamSize && slot < m_Account.lastHeroId; ++slot)
            m_Account.formations[0][slot] = slot + 1;
    return m_Account;
}

} // namespace

std::optional<Account> prepareAccount(const std::string& text, const CStaticDB& tables)
{
    Preparation preparation(tables);
    return preparation.applyAll(text) ? std::optional(preparation.finish()) : std::nullopt;
}

bool amendAccount(Account& account, const std::string& text, const CStaticDB& tables)
{
    Preparation preparation(tables, account);
    if (!preparation.applyAll(text))
        return false;
    // Takes the account without finish, which would fill the stamina and rearrange the first
    // formation of somebody who has played.
    account = preparation.account();
    return true;
}

} // namespace server
