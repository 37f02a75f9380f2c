#pragma once

// What commands do to the running program. Each of these plays whole frames.

#include "Geometry.h"

#include <functional>
#include <string>

namespace rehearsal {

/// Fails when the log has reported a problem that wasn't allowed.
void playFrames(int count = 1);
void afterEachFrame(std::function<void()> watcher);
void playSeconds(float seconds);
/// Plays until `done` answers true; false when it hasn't after that long.
bool playUntil(const std::function<bool()>& done, float seconds);

void tap(engine::Vec2 point);
/// Moves the finger that is down, a piece of the way in every frame.
void slideTo(engine::Vec2 goal, float seconds);
void drag(engine::Vec2 from, engine::Vec2 to, float seconds);

/// Answers where the picture lies.
std::string savePicture(const std::string& name);

/// Gives the rehearsal of this name empty folders for its files and its pictures, the frame clock, and the log.
void prepareStage(const std::string& name, bool showLog);
/// From now on a problem in the log that contains `part` is no failure.
void allowProblem(const std::string& part);
/// Whether a line of the log so far contains `part`.
bool wasLogged(const std::string& part);

} // namespace rehearsal
