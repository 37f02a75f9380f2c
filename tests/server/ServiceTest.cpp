/*
 * Sends questionnaires, well-formed and malformed: a good one is accepted once for an account, and
 * a bad one gets no reply and leaves one problem in the log.
 */
#include "ServerTest.h"

namespace {

using Service = ServerTest;
using Answered = MSG_RESP_UPLOAD_QUESTIONAIRE;

/// The first question takes one of four answers, the second any of five.
MSG_REQUEST_UPLOAD_QUESTIONNAIRE filledIn(std::string_view first = "D", std::string_view second = "AE")
{
    MSG_REQUEST_UPLOAD_QUESTIONNAIRE request{.questionCount = 5};
    for (size_t i = 0; i < request.questionCount; ++i) {
        request.answers[i] = i == 0 ? first : i == 1 ? second : "A";
        request.optionCounts[i] = static_cast<uint8_t>(request.answers[i].view().size());
    }
    return request;
}

TEST_F(Service, TheQuestionnaireCountsOnceAndPaysNothingItself)
{
    RawClient& client = logIn("tutorial done");
    EXPECT_EQ(client.ask<Answered>(filledIn()).result, Answered::kAccepted);
    EXPECT_EQ(client.last<MSG_RESP_ACHIEVEMENT_UPDATE>().mark, 19u);
    EXPECT_EQ(client.pushed(Value::kCredit), -1);
    EXPECT_EQ(logIn().ask<Answered>(filledIn()).result, Answered::kRefused);
}

TEST_F(Service, AnswersThatNoQuestionOffersAreMalformed)
{
    auto miscounted = filledIn();
    // The second answer is "AE", which makes two options.
    miscounted.optionCounts[1] = 1;
    auto tooFew = filledIn();
    tooFew.questionCount = 4;

    RawClient& client = logIn("tutorial done");
    // In turn: no option, one past the four offered, the character before 'A', two where one is
    // allowed, options out of order, one option twice, a wrong option count, and a question too
    // few.
    for (const auto& request : {filledIn(""), filledIn("E"), filledIn("@"), filledIn("AB"), filledIn("A", "BA"),
                                filledIn("A", "BB"), miscounted, tooFew}) {
        client.heard.clear();
        client.send(request);
        EXPECT_TRUE(client.heard.empty());
        EXPECT_EQ(std::exchange(log.problems, {}).size(), 1u);
    }
}

} // namespace
