#pragma once

#include "EffectQueue.h"
#include "Layer.h"
#include "RollingNumbers.h"
#include "shell_types.h"

#include <map>

class BlockingOverlay;
class BusyOverlay;
class CZRLabelFont;
class CZRTip;
class CZRUpdateLayer;

/// Who holds the invisible shield up.
enum E_Shield_Holder : uint8_t { kShieldScreenChange = 1 };

/// The layer that is always there, over screens and pop-ups. It pumps the network, keeps the game's slow clocks, blocks
/// touches while the game waits, plays effects that outlive their callers, and answers the back key.
class CStateCenter : public engine::Layer, public EffectQueue, public RollingNumbers {
public:
    static CStateCenter* create() { return engine::makeWithInit<CStateCenter>(); }
    bool init() override;
    void update(float seconds) override;
    void onKeyReleased(engine::Key key) override;

    /// While this is on the network is pumped, and a closed connection counts as lost.
    void setConnectStart(bool started) { m_ConnectStart = started; }
    bool getConnectStart() const { return m_ConnectStart; }
    /// Has the achievements that can be claimed counted every second.
    void setCheckAchi(bool check) { m_CheckAchievements = check; }
    /// Restarts the game after this time, or after a longer one that was asked for before.
    void SetDelayCloseGameTime(float seconds) { m_RestartDelay = std::max(m_RestartDelay, seconds); }

    // The busy overlay and the invisible shield: each is up while it has a holder, for 30 seconds at most. When that
    // is over for the busy overlay, the connection counts as lost, unless a fight goes on without the revival that it
    // awaits.

    void registerWaitControl(E_Wait_Holder holder = kWaitRequest);
    void unregisterWaitControl(E_Wait_Holder holder = kWaitRequest);
    /// Hiding forgets the holders.
    void setWaitShow(bool show);
    bool isWaitShown() const;
    void setWaitColorLyVis(bool visible);
    void setWaitPos(engine::Vec2 position);

    void registerShieldControl(E_Shield_Holder holder = kShieldScreenChange);
    void unregisterShieldControl(E_Shield_Holder holder = kShieldScreenChange);
    void setShieldShow(bool show);

    // Cool-downs for buttons, in whole seconds of which the first has begun already.

    void registerOperateFre(uint8_t id, unsigned seconds) { m_CoolDowns[id] = seconds; }
    bool isOperating(uint8_t id) const;

    // Tips

    void setScreenTip(std::string_view text, TipColor color = TipColor::Green);
    /// A text that swells, rises and fades. With `centered` the position counts from the parent's middle.
    static CZRLabelFont* setPositionTip(uint16_t font, engine::Vec2 position, std::string_view text,
                                        engine::Node* parent, bool centered, float rise, float scale, float duration);
    /// The same over everything, at a point of the window.
    CZRLabelFont* setPositionTip(uint16_t font, engine::Vec2 position, std::string_view text, float rise, float scale,
                                 float duration);

private:
    void _scheSecondEvent();
    void countServerSecond();
    void _refreshManualRemainTime();
    void countRestartDelay(float seconds);

    BlockingOverlay* m_Shield = nullptr;
    BusyOverlay* m_Busy = nullptr;
    CZRTip* m_ScreenTip = nullptr;
    CZRUpdateLayer* m_ExitDialog = nullptr;

    /// The seconds that are left, by id.
    std::map<uint8_t, unsigned> m_CoolDowns;
    bool m_ConnectStart = false;
    bool m_CheckAchievements = false;
    float m_RestartDelay = 0;
    unsigned m_Frames = 0;
    unsigned m_Seconds = 0;
};
