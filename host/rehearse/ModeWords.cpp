// The tower and the world boss.

#include "MainMenu.h"
#include "Player.h"
#include "Shell.h"
#include "Vocabulary.h"
#include "World_Boss.h"

namespace rehearsal {

namespace {

CPlayer& player()
{
    return *CPlayer::Instance();
}

void openDamageBoard(Words&)
{
    if (!WorldBossEvents::get().getNowWorldBoss())
        throw Failure("no boss is known yet");
    // Calls the handler of the ranking button directly, so the board opens the way a tap would
    // open it.
    mainMenu()->getworldBoss()->OnRankBtnEnterClicked();
}

int countMails(Words& words)
{
    // Read once, before the count: inside the closure every mail would take another word from the
    // line. A part of the title is enough for a match, and upper and lower case differ.
    const std::string title = words.text();
    return static_cast<int>(std::ranges::count_if(player().GetMailDBs(), [&](const auto& mail) {
        return mail.second.title.view().find(title) != std::string::npos;
    }));
}

const Opener damageBoard("damageboard", "the ranking of the boss whose screen has been open", openDamageBoard);

const Value values[] = {
    {"floor", "of the tower, the next to fight", [] { return int{player().getClimbTowerCurrLevel()}; }},
    {"mailed TITLE", "how many mails in the mailbox have that in their title", countMails},
    {"bosstries", "that are left", [] { return player().getWorldBossTimes(); }},
};

} // namespace

} // namespace rehearsal
