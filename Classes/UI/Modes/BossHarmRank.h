#pragma once

#include "HubScreen.h"
#include "mode_events.h"

class PagedBoard;

/// Who has struck the world boss hardest. The reply handlers collect a page's rows and then show it; no screen asks
/// for the first one.
class CBossHarmRank : public HubScreen, public BossHarmRankEvents {
public:
    static CBossHarmRank* create() { return engine::makeWithInit<CBossHarmRank>(); }
    bool init() override;

    /// Begins to collect a page. Pages count from 0.
    void setHarmRankData(uint32_t boss, uint8_t page, uint8_t lastPage) override;
    std::map<uint8_t, T_BossHramData>* getBossHramRankMap() override { return &m_Rows; }
    void refreshBossHarmLeaderBoard() override;

private:
    void _onSendBossHarmRankMsg(int page) const;

    uint32_t m_Boss = 0;
    uint8_t m_Page = 0;
    uint8_t m_LastPage = 0;
    std::map<uint8_t, T_BossHramData> m_Rows;
    PagedBoard* m_Board = nullptr;
};
