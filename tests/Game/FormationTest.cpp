/*
 * Checks two pieces of screen logic that need no running game: where a card stands on a turning
 * ring, and how ticks become a questionnaire request. The ring is asked for one position at a
 * time. The answer sheet is filled through choose(), then asked whether it is complete and for the
 * record to be sent.
 */
#include "AnswerSheet.h"
#include "HeroRing.h"
#include "StoryRows.h"
#include "TaskRecords.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

TEST(HeroRing, ACardThatPassesASideGoesOnInTheOtherHalf)
{
    // Positions repeat after 880 units. In the front half x is 320 + way, so -190 gives 130; past
    // a side it runs back, so 250 gives 320 + (440 - 250) = 510.
    constexpr float kFront = 0, kRight = 220, kBack = 440, kLeft = -220;
    const struct {
        float way, x;
        bool inFrontHalf;
    } cases[] = {
        {kFront, 320, true},      {kBack, 320, false},      {kLeft + 30, 130, true},        {kRight + 30, 510, false},
        {kLeft - 30, 130, false}, {kRight - 30, 510, true}, {kFront + 880 + 10, 330, true}, {kBack - 1760, 320, false},
    };
    for (const auto& [way, x, inFrontHalf] : cases) {
        const HeroRing::Place place = HeroRing::placeAt(way);
        EXPECT_FLOAT_EQ(place.position.x, x) << way;
        EXPECT_EQ(place.inFrontHalf, inFrontHalf) << way;
        EXPECT_EQ(place.scale > 0.56f, inFrontHalf) << way;
        EXPECT_EQ(place.light > 100, inFrontHalf) << way;
    }
}

T_PlayerQuestionInfo question(uint16_t id, bool several)
{
    return {.ID = id, .Answers = std::vector<std::string>(20), .MultiSel = several};
}

TEST(AnswerSheet, EachQuestionKeepsItsLettersInOrder)
{
    const T_PlayerQuestionInfo questions[] = {question(1, false), question(2, true), question(3, false)};
    AnswerSheet sheet;
    // A single choice replaces the one before and survives a repeat, giving B and A; in a multiple
    // choice the repeat unticks it.
    for (const auto& [asked, option] : {std::pair{0, 0}, {0, 1}, {2, 0}, {2, 0}, {1, 1}, {1, 1}})
        sheet.choose(questions[asked], option);
    EXPECT_FALSE(sheet.answersAll(questions)) << "the only tick of the second was taken back";

    sheet.choose(questions[1], 2);
    sheet.choose(questions[1], 0);
    ASSERT_TRUE(sheet.answersAll(questions));
    const auto request = sheet.request(questions);
    EXPECT_EQ(request.questionCount, 3);
    EXPECT_THAT(std::span(request.optionCounts).first(4), ElementsAre(1, 2, 1, 0));
    EXPECT_THAT((std::array{request.answers[0].str(), request.answers[1].str(), request.answers[2].str()}),
                ElementsAre("B", "AC", "A"));
}

TEST(AnswerSheet, WhatTheRecordHasNoRoomForIsLeftOut)
{
    const T_PlayerQuestionInfo questions[] = {question(0, true), question(20, true), question(21, true)};
    AnswerSheet sheet;
    for (const T_PlayerQuestionInfo& asked : questions)
        for (size_t option = 0; option < asked.Answers.size(); ++option)
            sheet.choose(asked, option);

    // ID 20 lands at index 19, while IDs 0 and 21 find no place yet still count as questions.
    // Fifteen of the 20 letters fit.
    MSG_REQUEST_UPLOAD_QUESTIONNAIRE expected{.questionCount = 3};
    expected.optionCounts[19] = 15;
    expected.answers[19] = "ABCDEFGHIJKLMNO";
    const auto request = sheet.request(questions);
    EXPECT_EQ(std::memcmp(&request, &expected, sizeof request), 0);
}

} // namespace
