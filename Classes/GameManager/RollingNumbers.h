#pragma once

#include "Object.h"

#include <cstdint>
#include <list>

class CZRLabelFont;

/// How a rolling number is written.
enum E_NumJump_Type : uint8_t {
    kNumJumpPlain = 1,
    kNumJumpBattle,         ///< plain too, but dropped with the battle layer
    kNumJumpHeroHp,         ///< has no label: the battle menu shows it for a slot
    kNumJumpHundredths,     ///< "1.25"
    kNumJumpGain,           ///< "+3"
    kNumJumpGainHundredths, ///< "+1.25", or "+0"
};

/// Numbers that count from one value to another. One whose label has ended is dropped. A part of `CStateCenter`.
class RollingNumbers {
public:
    /// The number stands still for `delay` and has arrived after `duration`, both counted from now. It moves by at
    /// least `minStep` a frame. Several may roll on one label; the last one added is seen.
    void registerNumJumpEft(E_NumJump_Type kind, int from, int to, CZRLabelFont* label, float delay, float duration,
                            int minStep = 1, int heroSlot = 0);
    // These leave the last value standing.
    void unregisterNumJumpEft(E_NumJump_Type kind);
    void unregisterNumJumpEft(const CZRLabelFont* label);

protected:
    void advanceNumbers(float seconds);

private:
    struct T_NumJumpEft {
        void advance(float seconds);
        void show() const;

        E_NumJump_Type kind;
        int current;
        int target;
        engine::WeakPtr<CZRLabelFont> label;
        float delay;
        float duration;
        int minStep;
        int heroSlot;
        float elapsed = 0;
        /// Showing one number may end others, so they are only marked and taken out after the round.
        bool ended = false;
    };

    std::list<T_NumJumpEft> m_Numbers;
};
