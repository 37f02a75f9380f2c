/*
 * Plays the running program frame by frame, offscreen and by the frame clock. Waiting, tapping and
 * sliding all come down to playFrames, which steps the director, calls the watcher and throws when
 * the log has brought a problem that wasn't allowed. The log listener collects lines and problems
 * while the frames run, in variables that this whole file shares. prepareStage has to come before
 * the rest, as it sets up the display, the clock, the folders and that listener.
 */
#include "Stage.h"

#include "BuildSettings.h"
#include "Clock.h"
#include "Director.h"
#include "Display.h"
#include "Files.h"
#include "Log.h"
#include "Script.h"

#include <algorithm>

using namespace engine;

namespace rehearsal {

namespace {

std::string pictureFolder;
std::vector<std::string> logLines;
std::vector<std::string> allowedProblems;
std::string unexpectedProblems;
std::function<void()> frameWatcher;

int framesIn(float seconds)
{
    return static_cast<int>(std::lround(seconds / kFrameSeconds));
}

// Keeps lines of every level for wasLogged. A problem is judged at the moment it is logged, so
// allowProblem must be called before it.
void hearLog(LogLevel level, std::string_view line)
{
    logLines.emplace_back(line);
    const auto allows = [line](const std::string& part) { return line.find(part) != line.npos; };
    if (level == LogLevel::Problem && std::ranges::none_of(allowedProblems, allows))
        unexpectedProblems.append("\n    ").append(line);
}

std::string emptyFolder(std::string_view kind, const std::string& name)
{
    const std::string folder = fmt::format("{}{}/{}/", BuildSettings::buildFolder(), kind, name);
    Files::remove(folder);
    Files::makeFolder(folder);
    return folder;
}

} // namespace

void playFrames(int count)
{
    // Stops after the first frame with a problem. Once the director has ended, frames still count
    // down and reach the watcher, so that waits come to an end.
    for (; count > 0 && unexpectedProblems.empty(); --count) {
        if (!director().hasEnded())
            director().step();
        if (frameWatcher)
            frameWatcher();
    }
    // The exchange empties the text, so a caller that catches the failure can go on without
    // meeting it again.
    if (!unexpectedProblems.empty())
        throw Failure("the log reports:" + std::exchange(unexpectedProblems, {}));
}

void afterEachFrame(std::function<void()> watcher)
{
    frameWatcher = std::move(watcher);
}

void playSeconds(float seconds)
{
    playFrames(framesIn(seconds));
}

bool playUntil(const std::function<bool()>& done, float seconds)
{
    // `done` is asked before the first frame and after the last: for 3 frames up to four times.
    // Only an exact 0 ends the wait, so the time must not be negative.
    for (int left = framesIn(seconds); !done(); --left) {
        if (left == 0)
            return false;
        playFrames();
    }
    return true;
}

void tap(Vec2 point)
{
    drag(point, point, 0);
}

void slideTo(Vec2 goal, float seconds)
{
    const Vec2 from = director().touches().touch().location;
    // Even a tap, with 0 seconds, gets one frame here between touching and letting go.
    const int moves = std::max(framesIn(seconds), 1);
    for (int move = 1; move <= moves; ++move) {
        // A finger held in place sends no moves. Otherwise each point is reckoned from the start,
        // so the last one is the goal itself.
        if (from != goal)
            director().touches().move(mix(from, goal, static_cast<float>(move) / moves));
        playFrames();
    }
}

void drag(Vec2 from, Vec2 to, float seconds)
{
    director().touches().begin(from);
    playFrames();
    slideTo(to, seconds);
    director().touches().end(to);
    playFrames();
}

std::string savePicture(const std::string& name)
{
    const std::string path = pictureFolder + name + ".png";
    if (!director().takePicture().savePng(path))
        throw Failure(path + " can't be written");
    return path;
}

void prepareStage(const std::string& name, bool showLog)
{
    Display::goOffscreen();
    Clock::useFrameTime();
    pictureFolder = emptyFolder("shots", name);
    Files::setWritableFolder(emptyFolder("rehearsals", name));
    setLogListener([showLog](LogLevel level, std::string_view line) {
        if (showLog)
            fmt::print("  log: {}\n", line);
        hearLog(level, line);
    });
}

void allowProblem(const std::string& part)
{
    allowedProblems.push_back(part);
}

bool wasLogged(const std::string& part)
{
    return std::ranges::any_of(logLines, [&](const std::string& line) { return line.find(part) != line.npos; });
}

} // namespace rehearsal
