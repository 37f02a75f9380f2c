#pragma once

// What the handlers of all screens do again and again.

#include "SendLink.h"
#include "ShellLink.h"
#include "Tips.h"

#include <string>

/// The sound of an ordinary button.
void playClick();

/// For the few buttons that lead nowhere.
void floatNotOpenTip();

/// Switches the main menu to another child screen.
void turnTo(E_MainMenuLayer screen);

/// Whether the tutorial's overlay is on the screen: with any guide, or with that one.
bool isGuideShown();
bool isGuideShown(int guide);
/// The click of a button that a guide may be pointing at: also moves that guide on.
void playGuidedClick();

/// Sends a request and raises the busy overlay, which the reply lowers. Without a connection neither happens.
template <class Record>
bool sendAndWait(const Record& request, E_Wait_Holder holder = kWaitRequest)
{
    if (!SendLink::get().SendMsg(request))
        return false;
    ShellLink::get().registerWaitControl(holder);
    return true;
}

enum class Currency { Gold, Diamonds, Friendship, Jade };

bool canAfford(Currency currency, int64_t price);
/// As `canAfford`; a no also opens the tip that says so and, for gold and diamonds, leads to more.
bool checkFunds(Currency currency, int64_t price);

/// Whether the player has reached this level, or the setting "OpenLv" lifts all such gates.
bool hasReachedLevel(int level);
/// As `hasReachedLevel`; a no also opens the tip that names the level.
bool checkLevel(int level);

/// How long ago a moment was, in seconds since the epoch: "3 days ago", "just now".
std::string ageText(int64_t moment);
