/*
 * Shows the questionnaire as one list in which each question is followed by a row for each of its
 * answers. A tap only changes m_Sheet, and showMarks then makes the pictures agree with it. Each
 * showing of the pop-up starts with an empty sheet and new rows. The answers are sent together,
 * once no question is left open.
 */
#include "GameQuestion.h"

#include "Fittings.h"
#include "Player.h"
#include "StaticDB.h"
#include "TaskRecords.h"
#include "Toolkit.h"

namespace {

// Ties the questionnaire to its achievement: the player's value under this mark tells whether it
// has been answered, and the record at step 1 names the prize.
constexpr uint16_t kQuestionnaireMark = 19;
constexpr uint8_t kRewardIsGold = 1;
constexpr uint16_t kTextQuestions = 40734;
constexpr uint16_t kTextAnswerAll = 40735;
constexpr uint16_t kTextReward = 40742;

std::span<const T_PlayerQuestionInfo> questions()
{
    return CStaticDB::Instance()->GetPlayerQuestionInfos();
}

} // namespace

bool GameQuestion::isAnswered()
{
    return CPlayer::Instance()->getAchieveValue(kQuestionnaireMark) != 0;
}

bool GameQuestion::init()
{
    const PopupFrame frame(this);
    const Page board = frame.picture({320, 490}, "new_ui/PlayerInfoBG.png");
    addPopupTitle(board, textOf(kTextQuestions));
    addCloseButton(board, &GameQuestion::close);

    // Without such a record the line with the prize is left out.
    if (const T_AchievementInfo* prize = CStaticDB::Instance()->getAchievementInfoByMark(kQuestionnaireMark, 1)) {
        frame.text({305, 741}, 40, textOf(kTextReward)).rightEnd().color(kGold);
        // Any type other than gold is shown as diamonds.
        frame.amount({395, 741}, prize->RewardType == kRewardIsGold ? Reward::Gold : Reward::Diamonds)
            ->setNumber(prize->RewardValue);
    }

    frame.panel({320, 452}, "new_ui/PlayerInfoLvBG.png", {574, 518});
    m_List = frame.list({45, 203}, {550, 498}, {550, 58});
    frame.button({320, 150}, "new_ui/btn_6.png", textOf(40738), &GameQuestion::OnSubmitBtnClick);
    return true;
}

void GameQuestion::onShow(unsigned)
{
    // The sheet is emptied before the rows are made, and showMarks comes last because it needs
    // both: it hides the marks that the new rows bring with them.
    m_Sheet = {};
    _CreateInfoView();
    showMarks();
}

void GameQuestion::_CreateInfoView()
{
    // The marks point to pictures inside the list, so they are dropped before those rows go.
    m_Marks.clear();
    m_List->clear();
    for (const T_PlayerQuestionInfo& question : questions()) {
        const Page row = Page(this).newCell(m_List);
        row.picture({26, 26}, "new_ui/TitleIcon.png");
        row.text({52, 26}, 39, question.Question).leftEnd().fit(485).color(kGold);
        for (size_t option = 0; option < question.Answers.size(); ++option)
            _CreateOption(question, option);
    }
}

/// The whole row takes the tap, not only its little box.
void GameQuestion::_CreateOption(const T_PlayerQuestionInfo& question, size_t option)
{
    // The handler keeps its own copy of the question, so it does not depend on the reference after
    // this call.
    const Page row = Page(this).newCell(m_List).rowButton(
        {278, 29}, "new_ui/change_describeBG.png", [this, question, option] { OnOptionBtnClick(question, option); });
    row.picture({-220, 0}, question.MultiSel ? "new_ui/btn_27.png" : "new_ui/btn_26.png");
    row.text({-188, 0}, 37, question.Answers[option]).leftEnd().fit(440);
    const auto mark = row.picture({-220, 0}, question.MultiSel ? "new_ui/Tick_Icon.png" : "new_ui/PointIcon.png");
    // Remembers which picture belongs to which answer, so that showMarks can look each of them up
    // in the sheet.
    m_Marks.push_back({question.ID, option, mark});
}

void GameQuestion::showMarks()
{
    // Goes through all marks, because choosing a single answer also takes the mark from the former
    // one.
    for (const Mark& mark : m_Marks)
        mark.picture->setVisible(m_Sheet.isChosen(mark.question, mark.option));
}

void GameQuestion::OnOptionBtnClick(const T_PlayerQuestionInfo& question, size_t option)
{
    m_Sheet.choose(question, option);
    showMarks();
}

void GameQuestion::OnSubmitBtnClick()
{
    // One question without an answer is enough to hold back the request; the player gets a tip and
    // the ticks stay.
    if (m_Sheet.answersAll(questions()))
        sendAndWait(m_Sheet.request(questions()));
    else
        floatTip(kTextAnswerAll);
}
