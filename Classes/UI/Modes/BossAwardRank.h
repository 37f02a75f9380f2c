#pragma once

#include "DungeonRecords.h"
#include "PopupScreen.h"
#include "mode_events.h"

#include <vector>

class CZRLabelFont;
class CZRTableView;
struct T_HarmAwardRank;

enum E_BossRank_Type : uint8_t { kBossRankBestHit, kBossRankTotal, kBossRankTargets };

/// The world boss's three tables of rewards, one at a time, under the player's own figures.
class CBossAwardRank : public PopupScreen, public BossAwardRankEvents {
public:
    static CBossAwardRank* create() { return engine::makeWithInit<CBossAwardRank>(); }
    bool init() override;

    void setRankType(E_BossRank_Type table);
    void refreshData(const T_WorldBossRank_DB& standing) override;
    void refreshHarm(uint32_t damage, uint32_t totalDamage) override;
    void refreshRanking(uint32_t rank, uint32_t totalRank) override;

private:
    void listRanks(CZRTableView* list, std::span<const T_HarmAwardRank> table);
    void listTargets(CZRTableView* list);
    void showStanding();

    E_BossRank_Type m_Table = kBossRankBestHit;
    T_WorldBossRank_DB m_Standing;

    CZRLabelFont* m_Title = nullptr;
    CZRLabelFont* m_Damage = nullptr;
    CZRLabelFont* m_Rank = nullptr;
    /// By `E_BossRank_Type`.
    std::array<CZRTableView*, 3> m_Lists{};
    /// Each with the total damage that shows it.
    std::vector<std::pair<engine::Node*, int64_t>> m_Ticks;
};
