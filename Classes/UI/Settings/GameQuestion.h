/*
 * Declares the popup that lists questions with clickable options and holds the chosen answers in a
 * sheet.
 */
#pragma once

#include "AnswerSheet.h"
#include "PopupScreen.h"

#include <vector>

class CZRTableView;

/// The questionnaire, which a player answers once. Closing it discards the answers.
class GameQuestion : public PopupScreen {
public:
    static GameQuestion* create() { return engine::makeWithInit<GameQuestion>(); }
    bool init() override;

    // Static, so that the settings can ask before a questionnaire is created.
    static bool isAnswered();

private:
    // The plain pointer doesn't keep the picture alive.
    struct Mark {
        uint16_t question;
        size_t option;
        engine::Node* picture;
    };

    void _CreateInfoView();
    void _CreateOption(const T_PlayerQuestionInfo& question, size_t option);
    void onShow(unsigned) override;
    void showMarks();
    void OnOptionBtnClick(const T_PlayerQuestionInfo& question, size_t option);
    void OnSubmitBtnClick();

    AnswerSheet m_Sheet;
    CZRTableView* m_List = nullptr;
    std::vector<Mark> m_Marks;
};
