#pragma once

#include "HubScreen.h"
#include "mode_events.h"

class CZRLabelFont;
class PagedBoard;
struct T_RankPlayer_Info;

/// The arena's leaderboard. A page is asked for once, and from then on drawn from the player model.
class RankMain : public HubScreen, public RankMainEvents {
public:
    static RankMain* create() { return engine::makeWithInit<RankMain>(); }
    bool init() override;

    void setPlayerRankInfo(uint32_t ownRank, uint32_t page, uint32_t lastPage) override;
    int getCurPage() const override { return m_Page; }
    void setPlayerRankPage(int page) override { m_Page = m_OwnPage = page; }
    void refreshLeaderBoardInfo() override;

private:
    /// In a request it means the page on which the player stands.
    static constexpr int kUnknownPage = -1;

    void onShow(unsigned) override { turnToPage(0); }
    void onHide() override { m_Page = 0; }
    void turnToPage(int page);
    void fillRow(size_t row, const T_RankPlayer_Info& player);
    void _onPlayerRankClick();

    PagedBoard* m_Board = nullptr;
    CZRLabelFont* m_OwnRank = nullptr;
    /// The one that is shown, or being asked for.
    int m_Page = 0;
    int m_OwnPage = kUnknownPage;
    int m_PageCount = 1;
};
