// Tasks, achievements and activities.

#include "CountBadge.h"
#include "MainMenu.h"
#include "Player.h"
#include "Shell.h"
#include "TeamDisplay.h"
#include "Vocabulary.h"
#include "ZRLabelFont.h"

namespace rehearsal {

namespace {

const CTeamDisplay& home()
{
    return *mainMenu()->getTeamDisplay();
}

// Collects badges in the order of the tree. Hidden branches are passed over, but a badge itself is
// taken even while hidden, so it keeps its place in the row of numbers.
void findBadges(const engine::Node& node, std::vector<const engine::Node*>& badges)
{
    for (const engine::Node* child : node.children()) {
        if (dynamic_cast<const CountBadge*>(child))
            badges.push_back(child);
        else if (child->isVisible())
            findBadges(*child, badges);
    }
}

std::string badges()
{
    std::vector<const engine::Node*> found;
    findBadges(*mainMenu(), found);
    // Badges have different parents, so they are compared in window coordinates. Only x is
    // compared; those at the same x keep the order of the tree, which is why the sort has to be
    // stable.
    std::ranges::stable_sort(found, {}, [](const engine::Node* badge) { return badge->toWorldSpace({}).x; });

    std::string numbers;
    for (const engine::Node* badge : found)
        for (const engine::Node* part : badge->children())
            if (const auto* number = dynamic_cast<const CZRLabelFont*>(part))
                numbers += (numbers.empty() ? "" : "/") + number->getText();
    return numbers;
}

const Command kCommands[] = {
    {"vipday SLOT LEVEL", "mark a day of the sign-in calendar for VIPs, which the local server never does",
     [](Words& words) {
         // SLOT counts from 1, so SLOT 1 is entry 0. The two words are read in separate
         // statements, which fixes their order. The level is cut to a byte.
         uint8_t& level = CPlayer::Instance()->getMonthSignIngInfo()->vipLevels.at(words.integer() - 1);
         level = uint8_t(words.integer());
     }},
};

const Value kValues[] = {
    {"taskdot", "whether the task board on the home screen has its dot", [] { return home().isTaskTipShow(); }},
    {"trophydot", "likewise the trophies", [] { return home().isAchiTipShow(); }},
    {"claimable", "the numbers on the tabs of the hub's screen, from the left and the top: 0/2", badges},
};

} // namespace

} // namespace rehearsal
