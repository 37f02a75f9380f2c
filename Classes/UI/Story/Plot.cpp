#include "Plot.h"

#include "AudioManager.h"
#include "BattleUI.h"
#include "PveBattle.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

const T_PlotInfo* findPlot(uint16_t dungeon, E_Plot_Moment moment, uint8_t wave)
{
    const CStaticDB* tables = CStaticDB::Instance();
    const T_DungeonInfo* stage = tables->getDungeonInfo(dungeon);
    if (!stage)
        return nullptr;
    for (const uint16_t id : stage->PlotIDs)
        if (const T_PlotInfo* plot = id != 0 ? tables->getPlotInfo(id) : nullptr;
            plot && plot->Slot == moment && plot->SubSlot == wave)
            return plot;
    return nullptr;
}

} // namespace

bool CPlot::init()
{
    const PopupFrame frame(this);
    const auto box = frame.picture({320, 90}, "new_ui/GuideResumeFrame.png");
    m_Name = box.text({}, 41).fit(170);
    m_LeftText = box.text({230, 45}, 41, {}, {430, 180}, Align::TopLeft);
    m_RightText = box.text({405, 45}, 41, {}, {430, 180}, Align::TopRight);
    m_Box = box;
    m_Portrait = frame.picture({}).scale(1.0546875f);
    setTouchEnabled(true);
    return true;
}

bool CPlot::openPlot(uint16_t dungeon, E_Plot_Moment moment, uint8_t wave)
{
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
    if (!m_Plot || m_Portrait->hasActions())
        return true;
    if (++m_Page < m_Plot->Pages.size()) {
        _setPlotPageInfo();
        return true;
    }

    if (m_Plot->Slot == kPlotAtStart && battleUI().getState() == kBTUIStateHeroAtkSelected)
        battle().OfferGuide();
    setShow(false);
    return true;
}

void CPlot::onHide()
{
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
    SetHeroDisplayByImageIdx(m_Portrait, page.ImageID);
    if (page.ImageID != m_Speaker && page.Name != m_Name->getText()) {
        m_Speaker = page.ImageID;
        m_SpeakerOnRight = !m_SpeakerOnRight;
        _actionHero();
        _setPosInfo();
    }
    m_Name->setString(page.Name);
    (m_SpeakerOnRight ? m_LeftText : m_RightText)->setString(page.Text);
    AudioManager::Instance()->PlayAudioEffect(page.AudioID != 0 ? page.AudioID : uint8_t{kSoundButton});
}

void CPlot::_actionHero()
{
    const Vec2 place(m_SpeakerOnRight ? 505 : 135, 135);
    m_Portrait->stopAllActions();
    m_Portrait->setPosition(place + Vec2(m_SpeakerOnRight ? 300 : -300, 0));
    m_Portrait->run(moveTo(0.2f, place));
}

void CPlot::_setPosInfo()
{
    m_Box->setFlippedX(!m_SpeakerOnRight);
    m_Name->setPosition({m_SpeakerOnRight ? 102 : 533, 160});
    m_LeftText->setVisible(m_SpeakerOnRight);
    m_RightText->setVisible(!m_SpeakerOnRight);
}
