#pragma once

#include "AppDelegate.h"
#include "CommonTip.h"
#include "Shell.h"

#include "EngineTest.h"
#include "LogCapture.h"
#include "SentRequests.h"
#include "TemporaryFolder.h"

#include <optional>

/// The real game without host and server, launched and past its logo, with no screen showing. `sent` takes the place
/// of the connection.
class ShellTest : public EngineTest {
protected:
    ShellTest()
    {
        EXPECT_TRUE(application.applicationDidFinishLaunching());
        gameManager()->runScene(kSceneStateNone);
        stateCenter()->setVisible(true);
        sent.emplace();
    }

    /// Does the loading screen's work. Answers how many calls it took.
    static int load()
    {
        int calls = 1;
        for (float progress = 0; !gameManager()->Load(progress);)
            ++calls;
        return calls;
    }

    /// The kind of the common tip; 0 while it is hidden.
    static int shownTip()
    {
        const CCommonTip* tip = popups()->getCommonTip();
        return tip->isVisible() ? tip->getTipType() : 0;
    }

    TemporaryFolder folder;
    LogCapture log;
    AppDelegate application;
    std::optional<SentRequests> sent;
};
