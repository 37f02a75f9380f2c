#pragma once

namespace engine {
class Node;
class Sprite;
} // namespace engine
class CZRLabelFont;

/// What announces the start of a fight, each wave and the boss.
class BattleBanners {
public:
    explicit BattleBanners(engine::Node& layer);

    /// Goes on to announce the first wave.
    void announceStart();
    void announceNextWave();

private:
    bool _isBossWarningDue() const;
    void _createStartAreaEffect();
    void _createAreaEffect(float hold);
    void _progressBossIsComingEffect();

    engine::Node& m_Layer;
    engine::Sprite* m_WavePicture = nullptr;
    CZRLabelFont* m_WaveLabel = nullptr;
    bool m_BossWarningPending = true;
};
