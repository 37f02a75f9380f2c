/*
 * Keeps the ticks as a sorted set of pairs of question and option. choose changes the set, and
 * request turns it into a string of letters for each question.
 */
#include "AnswerSheet.h"

#include "StoryRows.h"
#include "TaskRecords.h"

void AnswerSheet::choose(const T_PlayerQuestionInfo& question, size_t option)
{
    // With the question's old choice gone, the erase below finds nothing and the option is
    // inserted. Tapping the chosen option again therefore keeps it.
    if (!question.MultiSel)
        std::erase_if(m_Chosen, [&](const auto& chosen) { return chosen.first == question.ID; });
    if (!m_Chosen.erase({question.ID, option}))
        m_Chosen.insert({question.ID, option});
}

bool AnswerSheet::answersAll(std::span<const T_PlayerQuestionInfo> questions) const
{
    return std::ranges::none_of(questions, [this](const auto& question) { return lettersOf(question.ID).empty(); });
}

MSG_REQUEST_UPLOAD_QUESTIONNAIRE AnswerSheet::request(std::span<const T_PlayerQuestionInfo> questions) const
{
    MSG_REQUEST_UPLOAD_QUESTIONNAIRE request{.questionCount = static_cast<uint8_t>(questions.size())};
    for (const T_PlayerQuestionInfo& question : questions) {
        // Question 1 goes to place 0. An ID of 0 wraps round to a huge number and is left out by
        // the test below.
        const size_t place = question.ID - 1u;
        if (place >= request.answers.size())
            continue;
        request.answers[place] = lettersOf(question.ID);
        request.optionCounts[place] = static_cast<uint8_t>(request.answers[place].view().size());
    }
    return request;
}

std::string AnswerSheet::lettersOf(uint16_t question) const
{
    std::string letters;
    // The set is sorted, so options 2 and 0 give "AC" in whatever order they were ticked.
    for (const auto& [id, option] : m_Chosen)
        if (id == question)
            letters += static_cast<char>('A' + option);
    return letters;
}
