#pragma once

#include "ExperienceBar.h"
#include "Winnings.h"

#include <functional>
#include <optional>
#include <string>

namespace engine {
class Armature;
class Sprite;
} // namespace engine

/// What a victory has brought.
struct VictoryReport {
    std::string name;
    std::optional<int> stars; ///< only stages of the story and elite stages have them
    int exp = 0;
    Winnings winnings;
    Standing before;
    int staminaLeft = 0; ///< what the player would have without a new level
};

/// One showing of a victory, from the board's arrival to the button that ends it. It is made anew each time, so
/// nothing that was skipped can reach into the next.
class VictoryShow : public engine::Node {
public:
    struct Handlers {
        std::function<void()> onSure;
        std::function<void(uint16_t baseId)> onHero;
    };

    static VictoryShow* create(VictoryReport report, Handlers handlers);

private:
    /// What a touch does.
    enum class Wait { None, Skip, CloseLevelUp };

    bool onTouchBegan(const engine::Touch& touch) override;

    // In the order of the show
    void _callBattleResultAct();
    void _callVectorIconAct();
    void _callStarAct();
    void _dropStar(int index);
    void _callExpAction();
    void _celebrateLevelUp();
    void _stopArrowAction();
    void _creatLevelUpAct();
    void _createGet();

    int _levelsGained() const { return std::max(Standing::now().level - m_Report.before.level, 0); }

    VictoryReport m_Report;
    Handlers m_Handlers;
    Wait m_Wait = Wait::None;

    engine::Sprite* m_InfoBG = nullptr;
    ExperienceBar* m_Experience = nullptr;
    engine::Armature* m_LvUpAni = nullptr;  ///< null before a level is gained
    engine::Node* m_LevelUpLayer = nullptr; ///< null while it is not open
};
