/*
 * Judges a condition in the same pass that reads it. `examine` takes one operand through
 * `examineOne` and, if `and` or `or` follows, calls itself for the rest; words after the condition
 * stay there for the caller. Each operand asks the screen, the log or a named value and gives a
 * Finding, whose text tells what there was instead, for use in a message.
 */
#include "Condition.h"

#include "Numbers.h"
#include "Sight.h"
#include "Stage.h"
#include "Vocabulary.h"

namespace rehearsal {

namespace {

Finding examineSight(Seen kind, const std::string& what)
{
    return {!lookFor(kind, what).empty(), "on the screen:" + describe(look(kind))};
}

Finding examineValue(Words& words)
{
    const std::string name = words.word();
    // The value takes its own arguments first: of `herolevel 32 >= 5` it reads 32 and leaves `>=
    // 5` for the comparison below.
    const std::string value = Value::named(name)(words);
    if (value == "true" || value == "false") {
        // With neither word next, `true` is wanted, so `connected` and `connected true` mean the
        // same. Any other word is left alone, such as a following `and`.
        const bool wanted = words.take("true") || !words.take("false");
        return {(value == "true") == wanted, fmt::format("{} is {}", name, value)};
    }
    // Called only for the four comparisons by size, so a value that is no number can still be
    // compared as text.
    const auto number = [&] {
        if (const auto parsed = engine::parseFloat(value))
            return *parsed;
        throw Failure(fmt::format("{} is \"{}\", which is no number", name, value));
    };
    // `take` compares whole words, so `<` doesn't match `<=`. Without a sign the two texts must be
    // equal: a value of 5 doesn't match 5.0.
    const bool holds = words.take("<")    ? number() < words.number()
                       : words.take("<=") ? number() <= words.number()
                       : words.take(">")  ? number() > words.number()
                       : words.take(">=") ? number() >= words.number()
                                          : value == words.text();
    return {holds, fmt::format("{} is {}", name, value)};
}

Finding examineOne(Words& words)
{
    // The opposite covers one operand only: `no text A and text B` means that A is missing and B
    // is there.
    if (words.take("no") || words.take("not")) {
        const Finding finding = examineOne(words);
        return {!finding.holds, finding.instead};
    }
    if (words.take("text"))
        return examineSight(Seen::Texts, words.text());
    if (words.take("picture"))
        return examineSight(Seen::Pictures, words.word());
    if (words.take("log"))
        return {wasLogged(words.text()), "--log shows the log"};
    return examineValue(words);
}

} // namespace

Finding examine(Words& words)
{
    const Finding first = examineOne(words);
    const bool both = words.take("and");
    if (!both && !words.take("or"))
        return first;
    // The rest is read even if the first part has settled the answer, or its words would be left
    // over. It is taken as a whole, so `A and B or C` means A and (B or C): with A false it fails,
    // whatever C is.
    const Finding rest = examine(words);
    return {both ? first.holds && rest.holds : first.holds || rest.holds, first.instead + "\n  " + rest.instead};
}

const char* const kConditionHelp = R"(  text TEXT               a text on the screen is or contains TEXT
  picture NAME            so does the name of a picture on the screen
  log TEXT                so does a line of the log so far
  VALUE WORD              the value is this; also VALUE < N, with <=, > and >=; "true" may be left out
  no CONDITION            the opposite (or: not); A and B; A or B
)";

} // namespace rehearsal
