#pragma once

#include "PopupScreen.h"
#include "mode_events.h"

class CZRLabelFont;
class PagedBoard;

/// Who has climbed highest. A page is set up by the server's answer, and its players arrive one by one after that.
class CTowerRank : public PopupScreen, public TowerRankEvents {
public:
    static CTowerRank* create() { return engine::makeWithInit<CTowerRank>(); }
    bool init() override;

    /// `page` counts from 1.
    void refreshRankPage(uint8_t pages, uint8_t page, uint8_t rows, uint16_t ownRank) override;
    /// The last row opens the pop-up.
    void refreshPlayerInfo(const MSG_RESP_PLAYER_BASEINFO& player) override;

private:
    void onShow(unsigned) override;
    void _createViewContent(size_t index, const MSG_RESP_PLAYER_BASEINFO& player);

    size_t m_RowsArrived = 0;
    PagedBoard* m_Board = nullptr;
    CZRLabelFont* m_OwnRank = nullptr;
    CZRLabelFont* m_OwnFloor = nullptr;
};
