#pragma once

#include "Director.h"

/// The game as the engine and the host see it: it is launched, leaves the foreground, comes back, and ends.
class AppDelegate : public engine::Application {
public:
    /// On the first start it writes the developer's settings down, so that they can be found and changed.
    AppDelegate();
    /// Leaves nothing behind that a new start in the same process could notice.
    ~AppDelegate() override;

    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};
