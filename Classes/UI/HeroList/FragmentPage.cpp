/*
 * Lists the player's fragments and asks the server to fuse those that suffice. show takes over the
 * vector and refills the long list, whose callback reads m_PatchInfos by index, so the vector must
 * be replaced before the refill. Each row is built from scratch, with either a button or a note
 * that pieces are lacking.
 */
#include "FragmentPage.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "HeroRecords.h"
#include "LongList.h"
#include "Player.h"
#include "StarRow.h"
#include "StaticDB.h"
#include "Toolkit.h"

#include <fmt/core.h>

namespace {

constexpr uint16_t kTextProgress = 40065;
constexpr uint16_t kTextBagFull = 40224;
constexpr uint16_t kTextTooFewPieces = 40463;
constexpr uint16_t kTextNoFragments = 41000;
constexpr uint16_t kTextTooFew = 41001;

void _ComposeBtnClick(const HeroFragments& fragments)
{
    playClick();
    const CPlayer& player = *CPlayer::Instance();
    // The new hero needs a free slot, so 50 heroes in 50 slots already stop the fusion. This comes
    // before the count of pieces.
    if (player.getHeroInfoNums() >= player.getHeroGrids())
        openTip(kTextBagFull, kTipHeroBagFull);
    else if (player.getItemNums(fragments.item->ID) < fragments.need)
        openTip(kTextTooFewPieces);
    else
        sendAndWait(MSG_REQUEST_FUSION{.fusionId = fragments.item->FusionID, .count = 1});
}

} // namespace

bool FragmentPage::init()
{
    const float height = 545 + GetAdaptiveAddHeight();
    const auto fill = [this](Node* cell, size_t index) { _createHeroPatchCell(cell, m_PatchInfos[index]); };

    const Page page(this);
    m_Rows = page.add({16, 196}, LongList::create({607, height}, 117, fill));
    // Half the list's height above its lower edge, so the hint stays centred when the screen is
    // taller.
    m_EmptyHint = addEmptyHint(page, {320, 196 + height / 2}, kTextNoFragments);
    return true;
}

void FragmentPage::show(std::vector<HeroFragments> fragments)
{
    m_PatchInfos = std::move(fragments);
    m_Rows->refill(m_PatchInfos.size());
    m_EmptyHint->setVisible(m_PatchInfos.empty());
}

void FragmentPage::_createHeroPatchCell(Node* cell, const HeroFragments& fragments)
{
    const uint16_t hero = fragments.hero->ID;
    // More pieces than needed still give 100, while 3 of 10 give 30. A need of 0 counts as
    // composable and never reaches the division.
    const float percentage = fragments.isComposable() ? 100 : 100.f * fragments.count / fragments.need;

    // Without this, a cell that is filled again would pile the new row on the old one.
    cell->removeAllChildren();
    const Page row(this, cell);
    row.picture({303, 58}, "new_ui/btn_7.png");
    row.icon({62, 58}, Icon::HeroFrame, hero).scale(0.85f);
    row.icon({62, 58}, Icon::HeroHead, hero).scale(0.85f);
    row.picture({62, 58}, kIconGloss).scale(0.85f);
    addFragmentMark(row, {62, 56}).scale(0.85f);
    row.picture({235, 78}, "new_ui/MonthCardNameBG.png");
    row.text({128, 78}, 41, textOf(fragments.item->NameID)).leftEnd().color(kGold).fit(170);
    row.add({382, 78}, StarRow::create(24, 0.58f))->setHero(hero);
    row.text({122, 36}, 35, textOf(kTextProgress)).leftEnd().fit(80);
    row.picture({332, 36}, "new_ui/VipProgressIconBG.png").scale(0.72f, 1);
    row.bar({332, 36}, "new_ui/VipProgressIcon.png", percentage).scale(0.72f, 1);
    // The text is not capped as the bar is: it may read 12/10 beside a full bar.
    row.text({332, 36}, 35, fmt::format("{}/{}", fragments.count, fragments.need));

    // The button's handler holds a copy of the fragments, since a reference into m_PatchInfos
    // would dangle after the next show.
    if (fragments.isComposable()) {
        row.rowButton({529, 58}, "new_ui/btn_6.png", [fragments] { _ComposeBtnClick(fragments); })
            .caption(textOf(kTextFuse), 41, {2, 0})
            .scale(0.9f);
    } else {
        row.picture({529, 58}, "new_03/NotNeat.png").scale(0.8f);
        row.text({529, 59}, 37, textOf(kTextTooFew)).fit(110);
    }
}
