// What the rooms below ask of the state centre and the pop-up centre.

#include "GameManager.h"

#include "CommonReward.h"
#include "CommonTip.h"
#include "GameNotice.h"
#include "StateCenter.h"
#include "Texts.h"
#include "TipLayerCenter.h"

// With no pop-up centre the request is dropped and not kept for later, as in the other forwards
// here that return nothing.
void CGameManager::openCommonTip(const std::string& text, const std::string& title, E_Tip_Type kind)
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->openCommonTip(text, title, kind);
}

void CGameManager::closeCommonTip()
{
    // Hides the tip through the same setShow that screens and pop-ups use; the tip object itself
    // stays.
    if (m_TipLayerCenter)
        m_TipLayerCenter->getCommonTip()->setShow(false);
}

void CGameManager::setScreenTip(const std::string& text, TipColor color)
{
    if (m_StateCenter)
        m_StateCenter->setScreenTip(text, color);
}

void CGameManager::setScreenTipById(int textId)
{
    // The cast keeps the low 16 bits, so 65537 would look up text 1. The colour is left to the
    // default of setScreenTip.
    setScreenTip(textOf(static_cast<uint16_t>(textId)));
}

void CGameManager::openNotice(const std::string& text, E_Notice_Mode mode)
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->getGameNotice()->openNotice(text, mode);
}

void CGameManager::openRewards(E_Reward_Type source, const std::string& title, const std::string& caption,
                               std::span<const T_RewardInfos> rewards)
{
    // One null check covers both a missing centre and a centre that has no reward list to give.
    CCommonReward* list = m_TipLayerCenter ? m_TipLayerCenter->getCommonReward() : nullptr;
    if (!list)
        return;

    list->setShow(false); // one that is open lays itself out anew
    // The source, the titles and the rewards are all set while the list is hidden, because showing
    // it is what lays it out.
    list->setRewardType(source);
    list->setTitle(title, caption, false);
    for (const T_RewardInfos& reward : rewards)
        list->AddRewardInfo(reward.kind, reward.count, reward.id);
    // Comes last, so that the layout finds every reward, in the order of the span.
    list->setShow(true);
}

void CGameManager::setPopupShow(E_Popup id, bool show)
{
    // createUILayer makes the pop-ups one at a time, so an id may have none yet; the request is
    // then ignored.
    if (CZRUpdateLayer* popup = m_TipLayerCenter ? m_TipLayerCenter->getPopup(id) : nullptr)
        popup->setShow(show);
}

bool CGameManager::isPopupShown(E_Popup id) const
{
    // Without a centre nothing can be open, so the answer is false.
    return m_TipLayerCenter && m_TipLayerCenter->isShown(id);
}

void CGameManager::openCartoon(uint8_t number)
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->openCartoon(number);
}

void CGameManager::openItemBubble(uint16_t item, float x, float y)
{
    // The bubble is asked for with the item kind, which fixes how the number is read.
    if (m_TipLayerCenter)
        m_TipLayerCenter->openItemResume(kResumeItem, item, {x, y});
}

void CGameManager::closeItemBubble()
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->closeItemResum();
}

void CGameManager::openGuide(int guide)
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->openGuide(guide);
}

void CGameManager::finishGuide(int guide)
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->finishGuide(guide);
}

void CGameManager::noticeGuideContinue()
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->noticeGuideContinue();
}

void CGameManager::abandonGuide()
{
    if (m_TipLayerCenter)
        m_TipLayerCenter->abandonGuide();
}

void CGameManager::registerWaitControl(E_Wait_Holder holder)
{
    // The holder names who is waiting, so the same one has to be passed when the wait is taken
    // back.
    if (m_StateCenter)
        m_StateCenter->registerWaitControl(holder);
}

void CGameManager::unregisterWaitControl(E_Wait_Holder holder)
{
    if (m_StateCenter)
        m_StateCenter->unregisterWaitControl(holder);
}

void CGameManager::setConnectStart(bool started)
{
    if (m_StateCenter)
        m_StateCenter->setConnectStart(started);
}

bool CGameManager::getConnectStart() const
{
    // Reads as not started while there is no state centre.
    return m_StateCenter && m_StateCenter->getConnectStart();
}
