// Plays the real program without a window, in exact frames, as a script says.

#include "Condition.h"
#include "Director.h"
#include "Program.h"
#include "Stage.h"
#include "Vocabulary.h"

#include <filesystem>

using namespace rehearsal;

namespace {

// A "while" may play its block this many times; if the condition still holds after that, playWhile
// fails the script instead of hanging.
constexpr int kMostRounds = 5000;

template <class Kind>
void printEntries(const char* heading)
{
    fmt::print("\n{}\n", heading);
    for (const auto& [name, entry] : Kind::all())
        fmt::print("  {:<30} {}\n", entry->usage, entry->help);
}

void printHelp()
{
    fmt::print(R"(rehearse [--log] SCRIPT

Plays the game without a window, in exact frames and as fast as the machine allows. Pictures go to shots/NAME/ beside
this program, the game's own files to rehearsals/NAME/; NAME is the script's, and both folders start empty. A line that
fails says what was there instead and leaves the picture "failure". A problem in the log is a failure too.
--log shows the lines as they are played, and the game's log.

A script has one command a line; a word that begins with # starts a comment.
  TEXT is a word, "several words", or @40007 for that row of the text table.
  SPOT is X Y in the scene's points (y up), a TEXT on the screen, or picture NAME; of several the one in front, or the
  next ones with "number 2" and so on behind it.
  include FILE takes in another script. "repeat N", "while CONDITION" and "if CONDITION" hold up to their "end".
)");
    printEntries<Command>("Commands");
    fmt::print("\nConditions\n{}", kConditionHelp);
    printEntries<Value>("Values");
    printEntries<Opener>("To open");
}

class Performance {
public:
    explicit Performance(bool showLines) : m_ShowLines(showLines) {}

    void play(const std::vector<Line>& lines)
    {
        for (const Line& line : lines)
            play(line);
    }

    // Empty until the first line is played, so a failure in reading the script or preparing the
    // stage is printed without a place.
    std::string place() const { return m_Line ? m_Line->place + ": " + m_Line->source + "\n  " : ""; }

private:
    // Each branch must use up exactly the words it understands, because any word left over at the
    // end is a failure. A block is played by recursion, so nested blocks need no stack of their
    // own.
    void play(const Line& line)
    {
        if (m_ShowLines)
            fmt::print("{}\n", line.source);
        m_Line = &line;

        Words words(line.source);
        if (words.take("repeat")) {
            for (int left = words.integer(); left > 0; --left)
                play(line.block);
        } else if (words.take("if")) {
            if (examine(words).holds)
                play(line.block);
        } else if (words.take("while")) {
            playWhile(line, words);
        } else {
            Command::named(words.word())(words);
            playFrames(0);
        }
        if (!words.empty())
            throw Failure("\"" + words.word() + "\" is one word too many");
    }

    void playWhile(const Line& line, Words& words)
    {
        // Examining a condition uses up its words, so every round starts again from this copy. The
        // last, failing examination leaves `words` used up, which the check for surplus words in
        // play() relies on.
        const Words condition = words;
        for (int round = 0; examine(words = condition).holds; ++round) {
            if (round == kMostRounds)
                throw Failure("this goes on for ever");
            play(line.block);
            // The block has moved m_Line to its own lines. Setting it back makes a failure in the
            // next examination point at the "while" line.
            m_Line = &line;
        }
    }

    bool m_ShowLines;
    // Points into the script that rehearse() holds, and owns nothing.
    const Line* m_Line = nullptr;
};

bool rehearse(const std::filesystem::path& path, bool showLog)
{
    // Declared outside the try block because the performance keeps a pointer into these lines, and
    // place() still follows it in the catch block.
    std::vector<Line> script;
    Performance performance(showLog);
    try {
        script = readScript(std::filesystem::absolute(path));
        prepareStage(path.stem(), showLog);
        performance.play(script);
        return true;
    } catch (const Failure& failure) {
        fmt::print("{}{}\n", performance.place(), failure.what());
        // A failure can come before any scene runs, for example from an unreadable script, and
        // then there is nothing to take a picture of.
        if (engine::director().runningScene())
            fmt::print("  {}\n", savePicture("failure"));
        return false;
    }
}

} // namespace

int main(int count, char** values)
{
    // Buffered by the line, so that output sent to a pipe or a file still shows each line as it is
    // played.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    std::vector<std::string> arguments(values + 1, values + count);
    // Taken out before the arguments are counted, so --log may stand before or after the script.
    const bool showLog = std::erase(arguments, "--log");
    if (arguments.size() != 1 || arguments[0] == "--help") {
        printHelp();
        // A lone --help is a success; a missing or surplus argument ends with 2, which sets wrong
        // usage apart from the 1 of a failed script.
        return arguments.size() == 1 ? 0 : 2;
    }

    const bool passed = rehearse(arguments[0], showLog);
    endProgram();
    return passed ? 0 : 1;
}
