#pragma once

// The seams of the tutorial and the story.

#include "Seam.h"

#include <cstdint>

class GuideEvents : public Seam<GuideEvents> {
public:
    virtual bool isInGuide() const { return false; }
    virtual void setInGuide(bool) {}
    /// A line is shown, which any tap moves on.
    virtual bool isSpeaking() const { return false; }
    /// The number of the guide that is running.
    virtual int getCurGuidePrg() const { return 0; }
    virtual bool isGuideFinished(int /*guide*/) const { return true; }
    virtual void startGuide(int /*guide*/) {}
    virtual void requGuideFinished(int /*guide*/) {}
    virtual void addCurOperationPrg() {}
    virtual void setGuideNext() {}
};

class CartoonEvents : public Seam<CartoonEvents> {
public:
    virtual void showCartoon(uint8_t /*number*/) {}
};

/// When in a fight a dialogue plays.
enum E_Plot_Moment : uint8_t { kPlotAtStart, kPlotAtWave, kPlotAtEnd };

class PlotEvents : public Seam<PlotEvents> {
public:
    /// False if the stage has no dialogue for that moment. One that opens at the end sends the leave request itself.
    virtual bool openPlot(uint16_t /*dungeon*/, E_Plot_Moment, uint8_t /*batch*/) { return false; }
    virtual void clearPlay() {}
};

class StoryResumeEvents : public Seam<StoryResumeEvents> {
public:
    virtual void setResume(uint16_t /*dungeon*/) {}
    virtual bool isOpen() const { return false; }
    /// While this is on, the fight waits for the summary, which moves it on to its first wave when it closes.
    virtual void setEnabled(bool) {}
};
