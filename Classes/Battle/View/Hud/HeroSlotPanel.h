#pragma once

#include "Node.h"

namespace engine {
class ProgressBar;
class Sprite;
} // namespace engine
class CZRButton;
class CZRLabelFont;
class Hero;

/// One hero of the team in the battle menu: its face, its health, and the countdown of its unique skill.
class HeroSlotPanel : public engine::Node {
public:
    static HeroSlotPanel* create(uint8_t slot);

    CZRButton* icon() const { return m_HeroIconBtn; }
    /// Shows the slot's hero as the fight begins. A slot without a fighter shows only its dark frame.
    void initData();

    // Health

    void refreshHp(int hp, int maxHp);
    /// Moves the bar behind, and rolls the number.
    void refreshRedHp(int hp, int maxHp);
    void setHp(int hp);
    void shake();
    void setDead(bool dead);
    void setReviveMarked(bool marked);

    // The turn and the unique skill

    void setAttacker(bool attacker);
    void refreshRound();
    /// Whether the mark is up that says so.
    bool isSkillReady() const;
    void announceReadySkill();
    bool isArmed() const { return m_Armed; }
    void setArmed(bool armed);
    /// Shows the aid hero in place of the slot's own; null ends that.
    void setStandIn(const Hero* aid);

private:
    const Hero& _hero() const;
    void _build();
    void _showFace(const Hero& hero);
    void _showSkill();
    void _resetIcon();

    uint8_t m_Slot = 0;
    int m_ShownHp = 0;
    bool m_SkillCharged = false;
    bool m_Armed = false;
    bool m_HasStandIn = false;
    bool m_OffersRevival = false;

    engine::Node* m_Fighter = nullptr; ///< all but the dark frame
    engine::Sprite* m_HeroFrame = nullptr;
    CZRButton* m_HeroIconBtn = nullptr;
    engine::Sprite* m_AttributeBall = nullptr;
    engine::Sprite* m_ReviveIcon = nullptr;
    engine::Sprite* m_UniStartIcon = nullptr;
    CZRLabelFont* m_AidTipLabel = nullptr;

    engine::ProgressBar* m_HpBar = nullptr;
    engine::ProgressBar* m_RedHpBar = nullptr;
    CZRLabelFont* m_HpLabel = nullptr;

    engine::Sprite* m_RoundBox = nullptr; ///< lies on the icon, and carries the following
    engine::Node* m_Countdown = nullptr;
    engine::ProgressBar* m_RoundPrg = nullptr;
    CZRLabelFont* m_RoundLabel = nullptr; ///< null before `initData`, which knows its font
    engine::Sprite* m_RoundMax = nullptr;
    engine::Sprite* m_ReadyMark = nullptr;
};
