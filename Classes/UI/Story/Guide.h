#pragma once

#include "Director.h"
#include "PopupScreen.h"
#include "story_events.h"

namespace engine {
class RenderTexture;
class Sprite;
} // namespace engine
class GuidePointer;
class SpeechBox;
struct T_Guide;
struct T_GuidePage;

/// The tutorial, which lies over every screen. A guide is a row of pages from guide.tsv: each has its lines spoken,
/// and may then point at a button or show how to fling. The guide never drives the game; the screens open it and tell
/// it of each step through the pop-up centre.
class CGuide : public PopupScreen, public GuideEvents {
public:
    static CGuide* create() { return engine::makeWithInit<CGuide>(); }
    CGuide();
    ~CGuide() override;
    bool init() override;
    bool onTouchBegan(const engine::Touch& touch) override;

    /// A guide counts as finished from its start on, so one that is broken off doesn't come again.
    void startGuide(int guide) override;
    void addCurOperationPrg() override { ++m_Page; }
    /// Shows the page that the guide has come to, or ends the guide.
    void setGuideNext() override;

    /// Whether a guide is running; it may be hidden meanwhile.
    bool isInGuide() const override { return m_InGuide; }
    void setInGuide(bool running) override { m_InGuide = running; }
    bool isSpeaking() const override;
    int getCurGuidePrg() const override;

    /// A number that no guide has counts as finished.
    bool isGuideFinished(int guide) const override;
    void requGuideFinished(int guide) override;

private:
    void onHide() override;
    void _setCurGuideInfo();
    void _setDialog(uint16_t line);
    void _setClick(const T_GuidePage& page);
    void _setSlide(const T_GuidePage& page);
    engine::Vec2 shiftFor(const T_GuidePage& page) const;

    engine::RenderTexture* m_Dim = nullptr;
    /// Not in the scene: it is only drawn into the dimming, where it cuts the hole.
    engine::RefPtr<engine::Sprite> m_ClickArea;
    GuidePointer* m_Pointer = nullptr;
    SpeechBox* m_Speech = nullptr;

    const T_Guide* m_Guide = nullptr;
    size_t m_Page = 0;
    engine::PlayedTime m_PageTime{}; ///< when it came up
    size_t m_Line = 0;
    bool m_InGuide = false;
};
