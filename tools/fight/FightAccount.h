#pragma once

#include "SendLink.h"
#include "battle_view.h"

#include <string>

class PveBattle;

/// Watches a fight in place of the screen and of the server, for as long as it lives, and writes down what happens.
class FightAccount : public BattleView, private SendLink {
public:
    explicit FightAccount(PveBattle& battle);

    const std::string& text() const { return m_Text; }

private:
    /// Stands in for the view of a hero or monster.
    template <class View>
    struct UnitWatcher : View {
        void noticeByHit(const T_UnitByHit& hit) override { account->noteHit(kind, slot, hit); }

        FightAccount* account = nullptr;
        E_Object_Type kind = kObjectHero;
        uint8_t slot = 0;
    };

    struct HeroWatcher : UnitWatcher<HeroView> {
        void callFloatWord(int value, uint8_t, float) override { noticeByHit({.damage = value}); }
    };

    HeroView* getHeroUI(uint8_t slot) override { return &m_Heroes[slot]; }
    MonsterView* getMonsterUI(uint8_t slot) override { return &m_Monsters[slot]; }
    void setState(E_BattleUI_State state) override;
    void playHitWeakEffect(T_Point, float) override { m_OnWeakPoint = true; }
    void setHeroRestoreHpTip(uint8_t slot, int amount) override;
    void callHeroHitConveyAct(const Hero&, T_Point, T_Point, T_Point exit) override;
    void callComMonstersFleeAct() override;
    bool queue(MessageBytes message) override;

    void noteHit(E_Object_Type kind, uint8_t slot, const T_UnitByHit& hit);
    void noteTeam();
    void noteWave();
    void noteVictory();
    void line(std::string_view text);

    PveBattle& m_Battle;
    std::array<HeroWatcher, kHeroSlots> m_Heroes;
    std::array<UnitWatcher<MonsterView>, kMonsterSlots> m_Monsters;
    std::array<bool, kMonsterSlots> m_Beaten = {};
    bool m_OnWeakPoint = false;
    std::string m_Text;
};
