/*
 * Opens two pop-ups and inspects the labels in their node trees: the gap between two texts in one,
 * the colours of the actions in the other. Both tests rest on the same recursive search for
 * labels.
 */
#include "ChangeHeroInfo.h"
#include "CommonTexts.h"
#include "FriendFunction.h"
#include "HeroRecords.h"
#include "Player.h"
#include "Texts.h"
#include "ZRLabelFont.h"

#include "ShellTest.h"

namespace {

// Walks the tree depth first in child order, so a label comes before those beneath it, and front()
// is the first one met. The node itself is not included.
std::vector<CZRLabelFont*> labelsIn(const engine::Node* node)
{
    std::vector<CZRLabelFont*> labels;
    for (const auto& child : node->children()) {
        if (auto* label = dynamic_cast<CZRLabelFont*>(child.get()))
            labels.push_back(label);
        std::ranges::copy(labelsIn(child), std::back_inserter(labels));
    }
    return labels;
}

struct PopupTexts : ShellTest {
    PopupTexts() { load(); }
};

TEST_F(PopupTexts, ALongSkillLeavesRoomBeforeItsRounds)
{
    constexpr uint16_t kLongestSkill = 47;
    CPlayer::Instance()->addHeroInfo({.id = 1, .level = 1, .baseId = kLongestSkill});
    auto* comparison = popups()->getChangeHeroInfo();
    comparison->setChangeID(1);
    comparison->setShow(true);

    const auto all = labelsIn(comparison);
    const auto found = std::ranges::find(all, textOf(kTextRounds), &CZRLabelFont::getText);
    ASSERT_NE(found, all.end());
    const CZRLabelFont* rounds = *found;
    // The two labels share a parent, so their positions can be compared.
    const CZRLabelFont* skill = labelsIn(rounds->parent()).front();
    // The rounds end at their position and the skill begins at its own, so the gap runs from the
    // skill's x plus its width to the rounds' x minus theirs.
    const float room = rounds->position().x - rounds->textSize().width - skill->position().x - skill->textSize().width;
    EXPECT_GT(room, 20) << skill->getText();
}

TEST_F(PopupTexts, WhatCanBeDoneWithAFriendIsOrangeButForTheGift)
{
    auto* actions = popups()->getFriendFunction();
    actions->setShow(true);
    int orange = 0;
    // The comparison adds 1 for a match and 0 otherwise.
    for (const CZRLabelFont* label : labelsIn(actions))
        orange += label->inner()->color() == engine::Color{255, 134, 1};
    EXPECT_EQ(orange, 4);
}

} // namespace
