/*
 * Lays out one cell for each hero kind, five to a row, and keeps the cells that are still covered
 * in a map by base id. Each time the screen is shown, the player's atlas is walked and its kinds
 * are uncovered, which also takes them out of the map. The progress label is derived from what is
 * left in the map, so there is no second counter to keep in step.
 */
#include "HeroAtlas.h"

#include "CommonTexts.h"
#include "Player.h"
#include "RewardSlot.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextHeroBook = 40495;

constexpr size_t kHeroesInRow = 5;

} // namespace

bool CHeroAtlas::init()
{
    const HubFrame frame(this);
    frame.title(textOf(kTextHeroBook));
    _createView(frame.list(186, 558, 118));
    frame.bottom.text({500, 165}, 37, textOf(kTextHeroCount)).rightEnd().fit(100);
    m_Progress = frame.bottom.text({606, 165}, 39).rightEnd().color(kGold).fit(98);
    frame.backTo(kMainLayerSettingMain);
    return true;
}

void CHeroAtlas::_createView(CZRTableView* list)
{
    const auto kinds = CStaticDB::Instance()->getHeroInfos();
    // Rounds up so that a last, partly filled row is counted: 12 kinds give (12 + 4) / 5 = 3 rows.
    list->updateContent(CZRTableView::countedKeys((kinds.size() + kHeroesInRow - 1) / kHeroesInRow));
    for (size_t i = 0; i < kinds.size(); ++i) {
        const uint16_t baseId = kinds[i].ID;
        const auto open = [baseId] { OnPetBtnPointClicked(baseId); };
        const Page row = Page(this).cell(list, unsigned(i / kHeroesInRow));
        // Index 7 falls in row 1, column 2, so its x is 73 + 116 * 2 = 305.
        const Vec2 place(73 + 116 * (i % kHeroesInRow), 64);
        // The values follow the field order of Cell: frame, portrait, cover. The portrait button
        // starts hidden, so a covered kind can't be opened.
        m_Covered[baseId] = {row.picture(place, "new_ui/HeroIconFrame_1.png").scale(0.9f),
                             row.rowButton(place, kIconGloss, open).on(kLayerEventLongPress, open).scale(0.9f).hidden(),
                             row.picture(place, "new_03/QueMarkIcon.png")};
        row.text(place + Vec2(0, -46), 35, fmt::format("NO.{}", baseId));
    }
}

void CHeroAtlas::onShow(unsigned)
{
    for (const uint16_t baseId : CPlayer::Instance()->getHeroAtlas())
        refreshPetInfo(baseId);
    _refreshHeroGraphProgress();
}

void CHeroAtlas::refreshPetInfo(uint16_t baseId)
{
    // Extracting takes the cell out for good. A kind that is unknown or already uncovered yields
    // an empty handle, so repeated calls end here.
    const auto covered = m_Covered.extract(baseId);
    if (!covered)
        return;
    const Cell& cell = covered.mapped();
    cell.cover->removeFromParent();
    setIcon(cell.frame, Icon::HeroFrame, baseId);
    setIcon(cell.portrait, Icon::HeroHead, baseId);
    cell.portrait->setVisible(true);
    _refreshHeroGraphProgress();
}

void CHeroAtlas::_refreshHeroGraphProgress()
{
    const size_t all = CStaticDB::Instance()->getHeroInfoNums();
    // With 120 kinds and 90 still covered this reads "30/120".
    m_Progress->setString(fmt::format("{}/{}", all - m_Covered.size(), all));
}

void CHeroAtlas::OnPetBtnPointClicked(uint16_t baseId)
{
    playClick();
    turnToPageOfKind(baseId);
}
