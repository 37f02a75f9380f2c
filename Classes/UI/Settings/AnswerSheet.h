#pragma once

#include <cstdint>
#include <set>
#include <span>
#include <string>

struct MSG_REQUEST_UPLOAD_QUESTIONNAIRE;
struct T_PlayerQuestionInfo;

/// What the player has ticked in the questionnaire. Options count from 0.
class AnswerSheet {
public:
    /// Where several answers are allowed this switches the option on or off; elsewhere it takes the old one's place.
    void choose(const T_PlayerQuestionInfo& question, size_t option);
    bool isChosen(uint16_t question, size_t option) const { return m_Chosen.contains({question, option}); }
    bool answersAll(std::span<const T_PlayerQuestionInfo> questions) const;
    /// Leaves out what the record has no room for.
    MSG_REQUEST_UPLOAD_QUESTIONNAIRE request(std::span<const T_PlayerQuestionInfo> questions) const;

private:
    std::string lettersOf(uint16_t question) const;

    std::set<std::pair<uint16_t, size_t>> m_Chosen;
};
