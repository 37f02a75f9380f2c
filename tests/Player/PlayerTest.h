/*
 * Gives each test a new player together with the game's tables, a recorder for tips and wait
 * overlays, and a collector of sent requests. The player is a singleton, so the destructor has to
 * clean up for the next test.
 */
#pragma once

#include "Clock.h"
#include "FriendsManager.h"
#include "Player.h"
#include "RealTables.h"
#include "SentRequests.h"
#include "ShellLink.h"
#include "Texts.h"

#include <gmock/gmock.h>

/// Listens to what the model tells the shell.
class ShellListener : public ShellLink {
public:
    void openCommonTip(const std::string& text, const std::string&, E_Tip_Type) override { tips.push_back(text); }
    void setScreenTip(const std::string& text, TipColor) override { tips.push_back(text); }
    void registerWaitControl(E_Wait_Holder holder) override { waits.insert(holder); }
    void unregisterWaitControl(E_Wait_Holder holder) override { waits.erase(holder); }

    std::vector<std::string> takeTips() { return std::exchange(tips, {}); }

    std::vector<std::string> tips;
    std::set<E_Wait_Holder> waits;
};

/// A fresh player with the game's tables.
class PlayerTest : public testing::Test {
protected:
    // Tests compare stored times with epochSeconds() for equality, so the clock must not run on
    // between the two readings.
    PlayerTest() { engine::Clock::useFrameTime(); }

    ~PlayerTest() override
    {
        // Must come before the removal, because it also empties the friends, VIP and store
        // singletons, which would otherwise carry data into the next test.
        player.forgetLoginData();
        CPlayer::RemoveInstance();
    }

    void own(uint32_t id, uint16_t kind, uint8_t level = 1)
    {
        const MSG_HERO_DB hero{.id = id, .level = level, .baseId = kind};
        player.initAddHeroInfos({&hero, 1});
    }

    RealTables tables;
    ShellListener shell;
    SentRequests sent;
    // Declared last so that the tables and both listeners already exist when Instance() is called.
    CPlayer& player = *CPlayer::Instance();
};
