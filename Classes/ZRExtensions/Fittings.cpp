/*
 * Places the titles, close button, hints and reward icons that screens share, measuring from the
 * size of the board where there is one.
 */
#include "Fittings.h"

#include "Texts.h"

using namespace engine;

namespace {

constexpr float kHalfHeader = 50;
/// On either side of a title, for the header's stars and the cross.
constexpr float kTitleMargin = 90;

} // namespace

Vec2 popupTitlePlace(const Node* board)
{
    return {board->contentSize().width / 2, board->contentSize().height - kHalfHeader};
}

Placed<CZRLabelFont> addPopupTitle(const Page& board, std::string_view text)
{
    const Vec2 place = popupTitlePlace(board.node());
    // The width is symmetric about the middle: a board of 600 leaves 2 * (300 - 90) = 420 for the
    // title.
    return board.text(place, 44, text).color(kGold).fit(2 * (place.x - kTitleMargin));
}

void addPopupTitlePicture(const Page& board, std::string_view picture)
{
    board.picture(popupTitlePlace(board.node()), picture);
}

void addCloseButton(const Page& board, const WidgetHandler& onClick)
{
    const Size size = board.node()->contentSize();
    board.button({size.width - kHalfHeader, size.height - kHalfHeader + 3}, "new_ui/btn_close.png", onClick);
}

Placed<CZRLabelFont> addEmptyHint(const Page& page, Vec2 at, uint16_t textId)
{
    constexpr Color kLilac{205, 195, 245};
    // The width of 520 with a height of 0 limits the lines but not their number.
    return page.text(at, 39, textOf(textId), {520, 0}, Align::Center).color(kLilac);
}

Placed<Sprite> addFragmentMark(const Page& page, Vec2 at)
{
    // At the left, because counts stand at the right.
    return page.picture(at, "new_ui/HeroPatchIcon_2.png").flipX();
}

Placed<Sprite> addRewardIcon(const Page& page, Vec2 at)
{
    const auto icon = page.picture(at);
    // Starts hidden and carries a tag, so that code holding just the icon can find the mark, as
    // `RewardTile::greyOut` does.
    addFragmentMark(icon, {42, 42}).tag(kFragmentMarkTag).hidden();
    return icon;
}
