/*
 * One dialog serves many questions, told apart by their kind. setCommonTip stores the kind, fills
 * in the texts and arranges the buttons for it; a press then hands the same kind to tip_actions,
 * which does the work. Buttons are created once and only moved, relabelled, shown or hidden. A new
 * kind therefore needs a look at both the button layout and the actions.
 */
#include "CommonTip.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "GameManager.h"
#include "TipActions.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextNotice = 40110;
constexpr uint16_t kTextBuySlots = 40229;
constexpr uint16_t kTextMysteryShop = 40561;

constexpr int kTipPriority = kPopupPriority - 1;
constexpr float kButtonsY = 370;

void showAt(Node* button, Vec2 position)
{
    button->setPosition(position);
    button->setVisible(true);
}

} // namespace

bool CCommonTip::init()
{
    if (!PopupScreen::init())
        return false;

    PopupFrame frame(this, kTipPriority);
    const auto board = frame.picture({320, 500}, "new_ui/PromptFrame_BG.png");
    m_Frame = board;
    frame.panel({320, 500}, "new_ui/CommonRewardBg_3.png", {530, 172});
    m_Title = addPopupTitle(board);
    m_Body = frame.text({320, 500}, 41, "", {500, 160}, Align::MiddleCenter);
    m_Sure = frame.button({445, kButtonsY}, "new_ui/btn_6.png", textOf(kTextOk), &CCommonTip::OnSureBtnClick);
    m_Cancel = frame.button({200, kButtonsY}, "new_ui/btn_5.png", textOf(kTextCancel), &CCommonTip::OnCancelBtnClick);
    // The tag is the button's place in the array, 0 to 2, and is what OnAddBtnClick passes on.
    for (int tag = 0; CZRButton * &choice : m_Choices)
        choice = frame.button({440, 420}, "new_ui/btn_6.png", "", &CCommonTip::OnAddBtnClick).tag(tag++);
    setTouchEnabled(true);
    return true;
}

void CCommonTip::setCommonTip(const std::string& text, const std::string& title, E_Tip_Type kind)
{
    noteChange(); // it may be open already, with another question
    m_Kind = kind;
    m_Title->setString(title.empty() ? textOf(kTextNotice) : title);
    setContentStr(text);
    // Needs m_Kind to be set already, as the layout is chosen by it.
    layOutButtons();
    if (kind == kTipNetLost)
        CGameManager::Instance()->noteConnectionLost();
}

void CCommonTip::setContentStr(const std::string& text)
{
    m_Body->setString(text);
}

void CCommonTip::layOutButtons()
{
    // All buttons are hidden first, since the dialog may still carry those of the previous
    // question.
    m_Sure->setVisible(false);
    m_Cancel->setVisible(false);
    for (CZRButton* choice : m_Choices)
        choice->setVisible(false);
    // These kinds put their choices at y 462, inside the pane, so the text moves up by 42 to make
    // room.
    const bool choicesInPane = m_Kind == kTipItemLack || m_Kind == kTipGoDungeons;
    m_Body->setPositionY(choicesInPane ? 542 : 500);

    switch (m_Kind) {
    // These two kinds have no buttons at all, so the code that opened them must also close them.
    case kTipNotice:
    case kTipSilent: return;
    case kTipNetLost:
    case kTipRename:
    case kTipInfo:
    case kTipNoAction:
    case kTipEnterDungeon:
    case kTipMidServerRetry:
    case kTipPracticeOver:
    case kTipSweepInfo: return showAt(m_Sure, {320, kButtonsY});
    case kTipHeroBagFull: return showChoices({kTextLevelUp, kTextSell, kTextBuySlots}, kButtonsY, 160);
    case kTipItemLack:
        showChoices({kTextEvents, kTextFuse, kTextMysteryShop}, 462, 160);
        return showAt(m_Cancel, {320, kButtonsY});
    case kTipGoDungeons: showChoices({kTextStory, kTextEvents}, 462, 200); return showAt(m_Cancel, {320, kButtonsY});
    // A kind not listed above gets both OK and Cancel.
    default: showAt(m_Sure, {445, kButtonsY}); return showAt(m_Cancel, {200, kButtonsY});
    }
}

/// In a row about the middle.
void CCommonTip::showChoices(std::initializer_list<uint16_t> texts, float y, float spacing)
{
    // Three texts 160 apart land at x 160, 320 and 480; two texts 200 apart at 220 and 420. There
    // are only three choice buttons, so a longer list would run past the array.
    float x = 320 - spacing * static_cast<float>(texts.size() - 1) / 2;
    for (auto choice = m_Choices.begin(); uint16_t text : texts) {
        (*choice)->caption()->setString(textOf(text));
        showAt(*choice++, {x, y});
        x += spacing;
    }
}

bool CCommonTip::isOnlyWayOn(E_Tip_Type kind)
{
    constexpr E_Tip_Type kinds[] = {kTipNetLost,       kTipRename,         kTipNotice,      kTipResUpdate,
                                    kTipResUpdateSkip, kTipMidServerRetry, kTipPracticeOver};
    return std::ranges::count(kinds, kind) > 0;
}

/// The tip about the full hero bag has no Cancel: a touch beside it is the way out.
bool CCommonTip::onTouchBegan(const Touch& touch)
{
    // The bounding box is measured in the parent's space, so the touch is converted to that space
    // before the test.
    if (m_Kind != kTipHeroBagFull || m_Frame->boundingBox().contains(m_Frame->parent()->toNodeSpace(touch.location)))
        return false;
    setShow(false);
    return true;
}

// The dialog closes before it acts, because an action may open it again with another question or a refusal.

void CCommonTip::OnSureBtnClick()
{
    playClick();
    if (!tip_actions::staysOpenWhenConfirmed(m_Kind))
        setShow(false);
    tip_actions::confirm(m_Kind);
}

void CCommonTip::OnCancelBtnClick()
{
    close();
    tip_actions::cancel(m_Kind);
}

void CCommonTip::OnAddBtnClick(CZRButton* choice)
{
    setShow(false);
    // A tag has meaning only together with the kind: 0 is levelling up for a full hero bag, events
    // for a lacking item and story for the dungeons.
    tip_actions::choose(m_Kind, choice->tag());
}
