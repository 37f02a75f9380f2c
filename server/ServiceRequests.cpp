// The questionnaire, and the token for the customer service's page.

#include "ShopRecords.h"
#include "TaskRecords.h"
#include "Topic.h"

namespace server {

namespace {

using Questionnaire = MSG_REQUEST_UPLOAD_QUESTIONNAIRE;

/// Letters from A on, each an option of the question, in rising order.
bool answers(const Questionnaire& request, const T_PlayerQuestionInfo& question)
{
    const size_t place = question.ID - 1u;
    if (place >= request.answers.size())
        return true; // the record has no room for this question

    const std::string_view letters = request.answers[place].view();
    if (letters.empty() || letters.size() != request.optionCounts[place] || (letters.size() > 1 && !question.MultiSel))
        return false;
    return std::ranges::adjacent_find(letters, std::greater_equal{}) == letters.end() && letters.front() >= 'A' &&
           letters.back() - 'A' < std::ssize(question.Answers);
}

/// The reward is that of the achievement, and is claimed there.
bool takeQuestionnaire(Session& session, const Questionnaire& request)
{
    const auto questions = session.tables.GetPlayerQuestionInfos();
    require(request.questionCount == questions.size(), "these are other questions");
    for (const T_PlayerQuestionInfo& question : questions)
        require(answers(request, question), "this is no answer to the question");

    if (markOf(session.account, Mark::Questionnaire) > 0)
        return false;
    raiseMark(session.account, Mark::Questionnaire, 1);
    session.reply(MSG_RESP_UPLOAD_QUESTIONAIRE{.result = MSG_RESP_UPLOAD_QUESTIONAIRE::kAccepted});
    return true;
}

/// There is no service that would ask for it, so it only has the form that the client expects: five groups.
void giveServiceToken(Session& session, const MSG_REQUEST_CSA_TOKEN&)
{
    const auto group = [&] { return session.realm.random.below(0x10000); };
    const std::string token = fmt::format("local-{:04x}-{:04x}-{:04x}-{:04x}", group(), group(), group(), group());
    session.reply(MSG_RESP_CSA_TOKEN{.result = 1, .token = token});
}

} // namespace

Topic serviceTopic()
{
    Topic topic;
    topic.routes = {
        route(takeQuestionnaire, MSG_RESP_UPLOAD_QUESTIONAIRE{.result = MSG_RESP_UPLOAD_QUESTIONAIRE::kRefused}),
        readOnly(route(giveServiceToken, MSG_RESP_CSA_TOKEN{})),
    };
    return topic;
}

} // namespace server
