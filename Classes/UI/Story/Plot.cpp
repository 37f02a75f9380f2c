/*
 * Finds the dialogue for a moment of a fight, turns its pages on taps, and lets the fight go on
 * when it closes. openPlot() sets m_Plot, onTouchBegan() advances m_Page, and onHide() clears
 * m_Plot and picks how the fight continues.
 */
#include "Plot.h"

#include "AudioManager.h"
#include "BattleUI.h"
#include "PveBattle.h"
#include "Shell.h"
#include "SpeechBox.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

const T_PlotInfo* findPlot(uint16_t dungeon, E_Plot_Moment moment, uint8_t wave)
{
    const CStaticDB* tables = CStaticDB::Instance();
    const T_DungeonInfo* stage = tables->getDungeonInfo(dungeon);
    if (!stage)
        return nullptr;
    // An id of 0 is an empty place in the stage's list. The first dialogue that fits both moment
    // and wave wins.
    for (const uint16_t id : stage->PlotIDs)
        if (const T_PlotInfo* plot = id != 0 ? tables->getPlotInfo(id) : nullptr;
            plot && plot->Slot == moment && plot->SubSlot == wave)
            return plot;
    return nullptr;
}

} // namespace

bool CPlot::init()
{
    m_Speech = PopupFrame(this).add({}, SpeechBox::create());
    setTouchEnabled(true);
    return true;
}

bool CPlot::openPlot(uint16_t dungeon, E_Plot_Moment moment, uint8_t wave)
{
    // These refusals leave the moment unspent, unlike a search that finds nothing.
    if (gameManager()->isBattleTest() || gameManager()->getSceneState() != kSceneStateBattle || m_Spent[moment])
        return false;
    m_Spent.set(moment);
    const T_PlotInfo* plot = findPlot(dungeon, moment, wave);
    if (!plot)
        return false;

    popups()->abandonGuide();
    m_Plot = plot;
    m_Page = 0;
    _setPlotPageInfo();
    setShow(true);
    return true;
}

bool CPlot::onTouchBegan(const Touch&)
{
    // Taps are swallowed while the speaker moves in, so a quick second tap can't skip the page.
    if (!m_Plot || m_Speech->isSpeakerArriving())
        return true;
    // With three pages the first two taps show indices 1 and 2, and the third goes on to close the
    // dialogue.
    if (++m_Page < m_Plot->Pages.size()) {
        _setPlotPageInfo();
        return true;
    }

    // Must come before setShow(false), because onHide() lets go of m_Plot.
    if (m_Plot->Slot == kPlotAtStart && battleUI().getState() == kBTUIStateHeroAtkSelected)
        battle().OfferGuide();
    setShow(false);
    return true;
}

void CPlot::onHide()
{
    // Taking the pointer out first means that one dialogue moves the fight on once, and that
    // hiding without a dialogue does nothing.
    const T_PlotInfo* plot = std::exchange(m_Plot, nullptr);
    if (!plot)
        return;
    if (plot->Slot == kPlotAtEnd)
        battle().ReportEnd();
    else if (battle().IsAutoBattle())
        BattleView::get().StartAutoBattle();
}

void CPlot::_setPlotPageInfo()
{
    const T_PlotPageInfo& page = m_Plot->Pages[m_Page];
    SetHeroDisplayByImageIdx(m_Speech->speaker(), page.ImageID);
    // Both must differ: the same name with another picture is still the same speaker, who stays
    // put. The name has to be compared before the new one is written below.
    if (page.ImageID != m_Speaker && page.Name != m_Speech->name()->getText()) {
        m_Speaker = page.ImageID;
        m_Speech->changeSides();
    }
    m_Speech->name()->setString(page.Name);
    m_Speech->line()->setString(page.Text);
    AudioManager::Instance()->PlayAudioEffect(page.AudioID != 0 ? page.AudioID : uint8_t{kSoundButton});
}
