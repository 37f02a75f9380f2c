#pragma once

#include "Geometry.h"

#include <array>
#include <optional>

/// The rules of cutting the peach: which movements of the finger count, and how quick ones fill the bar.
class PeachKnife {
public:
    static constexpr int kStages = 3;
    static constexpr int kProgressPerStage = 100;
    static constexpr float kDrainInterval = 0.06f;

    struct Settings {
        struct Stage {
            /// A slash that follows the last one within this time adds the gain.
            float comboSeconds = 0.1f;
            int gain = 10;
            int drain = 3;
        };
        int leastStep = 30;
        float coolDown = 0.06f;
        std::array<Stage, kStages> stages{};

        /// With what the key-value store has otherwise.
        static Settings stored();
    };

    enum class Stroke { Nothing, FirstSlash, Counted };

    explicit PeachKnife(const Settings& settings) : m_Settings(settings) {}

    void putDown(engine::Vec2 finger) { m_LastPoint = finger; }
    /// The first slash of every touch counts nothing.
    Stroke move(engine::Vec2 finger, bool isOverPeach);
    void lift() { m_SinceSlash.reset(); }
    void passTime(float seconds);
    /// Comes every `kDrainInterval`.
    void drain();

    int progress() const { return m_Progress; }
    /// From 0.
    int stage() const;
    /// By the stage that the bar was in.
    const std::array<int, kStages>& cuts() const { return m_Cuts; }

private:
    Settings m_Settings;
    engine::Vec2 m_LastPoint;
    float m_CoolDown = 0;
    /// Nothing until this touch has crossed the peach.
    std::optional<float> m_SinceSlash;
    int m_Progress = 0;
    std::array<int, kStages> m_Cuts{};
};
