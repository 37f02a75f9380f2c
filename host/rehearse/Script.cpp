/*
 * Reads script files into a tree of lines and splits single lines into words. `readScript` hands
 * `readInto` a stack of open blocks, which included files share. Each line is split here only to
 * find the words that shape the tree; what is kept is its source and its place, for whoever runs
 * it. Whatever can't be read throws a Failure, so a caller gets a whole tree or none.
 */
#include "Script.h"

#include "Files.h"
#include "Numbers.h"
#include "Texts.h"

#include <sstream>

namespace rehearsal {

namespace {

// The script itself has depth 0, so eight includes may be nested and the ninth fails. This is also
// how a file that includes itself is caught.
constexpr int kDeepestInclude = 8;

// Takes a copy, so the caller's words stay where they are.
bool opensBlock(Words words)
{
    return words.take("repeat") || words.take("while") || words.take("if");
}

/// Appends the lines of a file to the innermost of the open blocks.
void readInto(std::vector<Line>& open, const std::string& path, int depth)
{
    const auto content = engine::Files::read(path);
    if (!content || depth > kDeepestInclude)
        throw Failure(path + (content ? " includes itself" : " can't be read"));

    std::istringstream stream(*content);
    int number = 0;
    for (std::string source; std::getline(stream, source);) {
        // Counted before blank lines are skipped, so the number is the one an editor shows.
        Line line{fmt::format("{}:{}", path, ++number), source};
        Words words(source);
        if (words.empty())
            continue;
        if (words.take("include")) {
            // The path is relative to the folder of the including file, not to that of the first
            // script. The lines land in the block that is open at this point.
            readInto(open, std::string(engine::Files::folderOf(path)) + words.word(), depth + 1);
        } else if (opensBlock(words)) {
            open.push_back(std::move(line));
        } else if (!words.take("end")) {
            open.back().block.push_back(std::move(line));
        } else if (open.size() > 1) {
            // Moved down before the pop, which would destroy it with its block.
            open[open.size() - 2].block.push_back(std::move(open.back()));
            open.pop_back();
        } else {
            throw Failure(line.place + ": this \"end\" ends nothing");
        }
    }
}

} // namespace

Words::Words(std::string_view line)
{
    constexpr std::string_view kBlanks = " \t\r";
    // # starts a comment only where a word would begin: a#b is one word. The line `text "a b" # c`
    // gives two, text and a b.
    for (size_t first = line.find_first_not_of(kBlanks); first < line.size() && line[first] != '#';) {
        const bool quoted = line[first] == '"';
        first += quoted;
        // A quote that isn't closed runs to the end of the line.
        const size_t end = std::min(line.find_first_of(quoted ? "\"" : kBlanks, first), line.size());
        m_Words.push_back({std::string(line.substr(first, end - first)), quoted});
        first = line.find_first_not_of(kBlanks, end + 1);
    }
}

bool Words::nextIsNumber() const
{
    // A number in quotes doesn't count here, so the overloads with a fallback leave it for the
    // next reader.
    return !empty() && !m_Words[m_Next].quoted && engine::parseFloat(m_Words[m_Next].text);
}

bool Words::take(std::string_view word)
{
    // A quoted word never matches, so a script can use a word like "and" as plain text.
    if (empty() || m_Words[m_Next].quoted || m_Words[m_Next].text != word)
        return false;
    ++m_Next;
    return true;
}

std::string Words::word()
{
    if (empty())
        throw Failure("the line ends too early");
    return m_Words[m_Next++].text;
}

std::string Words::text()
{
    const std::string next = word();
    // @ without a whole number after it is ordinary text. A row that is missing or empty is a
    // failure, since an empty text would make a poor thing to look for.
    const auto id = next.starts_with('@') ? engine::parseInt(next.substr(1)) : std::nullopt;
    if (id && textOf(*id).empty())
        throw Failure("the text table has no row " + next);
    return id ? textOf(*id) : next;
}

int Words::integer()
{
    const std::string next = word();
    if (const auto value = engine::parseInt(next))
        return *value;
    throw Failure("\"" + next + "\" is no whole number");
}

float Words::number()
{
    const std::string next = word();
    if (const auto value = engine::parseFloat(next))
        return *value;
    throw Failure("\"" + next + "\" is no number");
}

engine::Vec2 Words::point()
{
    // Braces guarantee that x is read before y; the arguments of a plain call have no fixed order.
    return {number(), number()};
}

std::vector<Line> readScript(const std::string& path)
{
    std::vector<Line> open(1);
    readInto(open, path, 0);
    // An entry above the first is a block without its `end`; the message names the innermost.
    if (open.size() > 1)
        throw Failure(open.back().place + ": the \"end\" of this block is missing");
    return std::move(open.front().block);
}

} // namespace rehearsal
