/*
 * Shows what a chosen number of fusions needs and sends the request for them. The number lives
 * twice, as text in the box and as m_Count: update polls the box every frame while the popup is
 * shown, and the plus and minus buttons write both. Either way refreshFunsionAttribute stores the
 * count and rebuilds the recipe and the cost from the rule of m_Item. The button checks materials
 * and gold against the stored count.
 */
#include "ItemFunsion.h"

#include "AllRecords.h"
#include "CommonTexts.h"
#include "Fittings.h"
#include "GoodsIcon.h"
#include "Numbers.h"
#include "Player.h"
#include "ShopRules.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "ZREditBox.h"

namespace {

constexpr uint16_t kTextFusion = 40404;
constexpr uint16_t kTextCost = 40406;
constexpr uint16_t kTextMaterialsMissing = 40463;
constexpr uint16_t kTextCount = 40466;

/// The request has one byte for it.
constexpr int kMostFusions = UINT8_MAX;

bool ownsEnough(const T_FusionInfo::Material& material, int fusions)
{
    // Three fusions that take 2 of a material each need 6 of it, so owning exactly 6 is enough.
    return CPlayer::Instance()->getItemNums(material.ItemID) >= material.Num * fusions;
}

void addMaterial(const Page& page, Vec2 at, const T_FusionInfo::Material& material, int fusions)
{
    const Page slot = page.group(at);
    addGoodsIcon(slot, {}, Reward::Item, material.ItemID).scale(0.85f);
    slot.text({0, -60}, 34, rewardName(Reward::Item, material.ItemID)).fit(106);
    const int owned = CPlayer::Instance()->getItemNums(material.ItemID);
    slot.text({0, -85}, 37, fmt::format("{}/{}", owned, material.Num * fusions))
        .color(ownsEnough(material, fusions) ? kWhite : kCoral)
        .fit(106);
}

} // namespace

bool CItemFunsion::init()
{
    const PopupFrame frame(this);
    const Page board = frame.picture({320, 520}, "new_03/ItemsBG.png");
    addPopupTitle(board, textOf(kTextFusion));
    frame.panel({320, 686}, "new_ui/ItemIcon_BG.png", {200, 156});
    frame.picture({320, 584}, "new_ui/ArrowIcon.png").rotation(-90).scale(0.8f);
    frame.panel({320, 472}, "new_ui/PlayerInfoLvBG.png", {590, 180});
    frame.picture({100, 580}, "new_ui/ComposeNeedIcon.png");
    m_Recipe = frame.group();

    frame.picture({320, 350}, "new_ui/GoldNeedBG.png").scale(0.98f, 1);
    frame.text({50, 350}, 40, textOf(kTextCost)).leftEnd();
    m_Cost = frame.amount({530, 350}, Reward::Gold);

    frame.text({200, 290}, 37, textOf(kTextCount));
    frame.panel({200, 245}, "new_03/FriendSearch.png", {100, 44});
    m_CountBox = frame.add({155, 230}, ZREditBox::create(90, 30, 22, 0, 28));
    m_CountBox->setOnlyNum(true);
    // Three digits hold the maximum of 255; update brings down what lies above, such as 300.
    m_CountBox->setInputMaxLength(3);
    m_CountBox->SetDefaultTextColor(kWhite);
    m_CountBox->SetInputTextColor(kWhite);
    m_CountBox->SetCursorColor(kWhite);
    frame.button({110, 245}, "new_03/Add_1.png", [this] { changeCount(-1); }).range(1.8f);
    frame.button({290, 245}, "new_03/Add.png", [this] { changeCount(1); }).range(1.8f);

    frame.button({470, 255}, "new_ui/btn_6.png", textOf(kTextFuse), &CItemFunsion::_onFunsionBtnClicked);
    addCloseButton(board, &CItemFunsion::close);
    return true;
}

const T_FusionInfo* CItemFunsion::rule() const
{
    const T_ItemInfo* item = CStaticDB::Instance()->getItemInfo(m_Item);
    // The item may be unknown, and then there is no fusion id to look up.
    return item ? CStaticDB::Instance()->getFusionInfo(item->FusionID) : nullptr;
}

void CItemFunsion::onShow(unsigned item)
{
    m_Item = uint16_t(item);
    // The other methods use the rule without a null check, so an item without one must close the
    // popup before updates begin.
    if (!rule())
        return setShow(false);
    scheduleUpdate();
    m_CountBox->SetEditEnable(true);
    refresh();
}

void CItemFunsion::onHide()
{
    unscheduleUpdate();
    // Editing is enabled only while the popup is shown, in step with the polling.
    m_CountBox->SetEditEnable(false);
}

void CItemFunsion::refresh()
{
    m_CountBox->setDefaultText("1");
    // While hidden there may be no valid item yet, and the recipe can't be built without its rule.
    // Showing the popup refreshes it anyway.
    if (isVisible())
        refreshFunsionAttribute(1);
}

/// An empty box counts as one.
void CItemFunsion::update(float)
{
    const int typed = parseInt(m_CountBox->GetText()).value_or(1);
    const int count = std::clamp(typed, 1, kMostFusions);
    // A typed 0 becomes 1 and 300 becomes 255, in the box too. An empty box is left empty, so that
    // the player can clear it and type anew.
    if (count != typed)
        m_CountBox->SetText(std::to_string(count));
    // Rebuilding removes and recreates the recipe's nodes, so it waits for a real change.
    if (count != m_Count)
        refreshFunsionAttribute(count);
}

void CItemFunsion::changeCount(int step)
{
    playClick();
    // This has to come first, since it sets the m_Count that is then written to the box. With both
    // equal, the next update has nothing to do.
    refreshFunsionAttribute(std::clamp(m_Count + step, 1, kMostFusions));
    m_CountBox->SetText(std::to_string(m_Count));
}

void CItemFunsion::refreshFunsionAttribute(int count)
{
    // Both callers with a variable count clamp it to 1 to 255, so the cast loses nothing.
    m_Count = uint8_t(count);
    m_Recipe->removeAllChildren();
    const Page recipe(this, m_Recipe);
    addGoodsIcon(recipe, {320, 672}, Reward::Item, m_Item).scale(0.9f);
    recipe.text({320, 736}, 39, rewardName(Reward::Item, m_Item)).fit(160);
    recipe.text({364, 640}, 58, std::to_string(count)).rightEnd();

    const auto& materials = rule()->Materials;
    // Places go in steps of two around zero, which centres the row. Two materials stand at x 264
    // and 376, three at 208, 320 and 432.
    for (int place = 1 - int(materials.size()); const T_FusionInfo::Material& material : materials) {
        addMaterial(recipe, {320 + 56 * place, 498}, material, count);
        place += 2;
    }

    // Widened before multiplying, so that a high cost times 255 can't overflow 32 bits.
    const int64_t cost = int64_t{rule()->Cost} * count;
    m_Cost->setNumber(cost);
    m_Cost->setColor(priceColor(canAfford(Currency::Gold, cost)));
}

void CItemFunsion::_onFunsionBtnClicked()
{
    playClick();
    const T_FusionInfo& fusion = *rule();
    if (!std::ranges::all_of(fusion.Materials, [this](const auto& material) { return ownsEnough(material, m_Count); }))
        return openTip(kTextMaterialsMissing);
    // Gold is checked only for a fusion that costs gold, and after the materials. Lacking it
    // closes the popup, whereas missing materials leave it open.
    if (fusion.CostType == kFusionCostsGold && !checkFunds(Currency::Gold, int64_t{fusion.Cost} * m_Count))
        return setShow(false);
    sendAndWait(MSG_REQUEST_FUSION{.fusionId = fusion.ID, .count = m_Count});
}
