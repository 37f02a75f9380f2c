#pragma once

#include "PopupScreen.h"
#include "story_events.h"

#include <bitset>

class SpeechBox;
struct T_PlotInfo;

/// The dialogues of plot.tsv, in a stage that the player hasn't won yet. A tap turns the page, and each new speaker
/// comes in from the other side. The fight waits meanwhile, and is moved on from here however the dialogue is closed.
class CPlot : public PopupScreen, public PlotEvents {
public:
    static CPlot* create() { return engine::makeWithInit<CPlot>(); }
    bool init() override;
    bool onTouchBegan(const engine::Touch& touch) override;

    /// Each moment is looked at only once in a fight, whether or not it has a dialogue.
    bool openPlot(uint16_t dungeon, E_Plot_Moment moment, uint8_t wave) override;
    /// For the next fight.
    void clearPlay() override { m_Spent.reset(); }

private:
    void onHide() override;
    void _setPlotPageInfo();

    SpeechBox* m_Speech = nullptr;

    /// Null while none is shown.
    const T_PlotInfo* m_Plot = nullptr;
    size_t m_Page = 0;
    std::bitset<kPlotAtEnd + 1> m_Spent;
    /// The picture of who spoke last. They stay where they stand, also into the next dialogue.
    uint16_t m_Speaker = 0;
};
