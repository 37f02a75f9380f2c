// Purchases: the host takes the money, the server keeps the books, and the game carries the receipt between them.

#include "PlatformManager.h"

#include "Files.h"
#include "HostBridge.h"
#include "Log.h"
#include "Numbers.h"
#include "PlayerLink.h"
#include "SendLink.h"
#include "ShellLink.h"
#include "ShopRecords.h"
#include "Store.h"
#include "Utilities.h"
#include "ZRBase64.h"

#include <algorithm>

namespace {

/// A receipt doesn't name its order, and the game may have been started anew while the player was paying.
constexpr std::string_view kOrderAtHost = "OrderAtHost";

struct PaidOrder {
    std::string id;
    std::string receipt;

    bool operator==(const PaidOrder&) const = default;
};

/// The orders that are paid and that the server has not booked yet: a line each, id and receipt in Base64 with a blank
/// between.
std::string keptOrdersPath()
{
    return engine::Files::writableFolder() + "receipts.txt";
}

std::vector<PaidOrder> readKeptOrders()
{
    std::vector<std::string> lines;
    GetSubStr(engine::Files::read(keptOrdersPath()).value_or(""), '\n', lines);
    std::vector<PaidOrder> orders;
    for (const std::string_view line : lines) {
        if (const size_t blank = line.find(' '); blank != line.npos)
            orders.push_back({DecryptBase64Key(line.substr(0, blank)), DecryptBase64Key(line.substr(blank + 1))});
    }
    return orders;
}

void writeKeptOrders(const std::vector<PaidOrder>& orders)
{
    std::string lines;
    for (const PaidOrder& order : orders)
        lines += EncryptBase64Key(order.id) + ' ' + EncryptBase64Key(order.receipt) + '\n';
    engine::Files::writeForGood(keptOrdersPath(), lines);
}

void keep(const PaidOrder& order)
{
    std::vector<PaidOrder> orders = readKeptOrders();
    if (std::find(orders.begin(), orders.end(), order) != orders.end())
        return;
    orders.push_back(order);
    writeKeptOrders(orders);
}

/// Fills `piece` from the front of `text`. A text that fits stays as it is: the server expects it in every piece.
template <size_t Width>
bool takePiece(std::string_view& text, FixedText<Width>& piece)
{
    piece = text;
    const bool fits = text.size() < Width;
    if (!fits)
        text.remove_prefix(Width - 1);
    return fits;
}

/// A receipt reads "kind,second field,third field,rest". No pieces for one that doesn't.
std::vector<MSG_REQUEST_HV_PAY_CHECK> piecesOf(const PaidOrder& order)
{
    std::string remainder = order.receipt;
    const int64_t kind = engine::leadingInteger(GetCompartStr(remainder, ","));
    const std::string second = GetCompartStr(remainder, ",");
    const std::string thirdField = GetCompartStr(remainder, ",");

    MSG_REQUEST_HV_PAY_CHECK piece{.paymentKind = static_cast<uint8_t>(kind), .orderId = order.id};
    if ((kind != 1 && kind != 2) || second.size() > sizeof piece.secondField)
        return {};
    piece.secondField = piece.secondField.filledWith(second);

    std::vector<MSG_REQUEST_HV_PAY_CHECK> pieces;
    std::string_view third = thirdField;
    std::string_view rest = remainder;
    while (!piece.lastPiece) {
        const bool thirdFits = takePiece(third, piece.thirdField);
        const bool restFits = takePiece(rest, piece.rest);
        piece.lastPiece = thirdFits && restFits;
        pieces.push_back(piece);
    }
    return pieces;
}

void handOver(const PaidOrder& order)
{
    for (const MSG_REQUEST_HV_PAY_CHECK& piece : piecesOf(order))
        if (ShellLink::get().isOffline() || !SendLink::get().SendMsg(piece))
            return;
}

std::string priceText(float price)
{
    return fmt::format("{:.2f}", price);
}

} // namespace

void PlatformManager::RegProduct(const MSG_CASH_SHOP_DB& goods)
{
    const int64_t diamonds = int64_t{goods.credit} + goods.bonusCredit;
    SynCallEventMsg("SetProductInfo", std::to_string(goods.id), priceText(goods.price),
                    goods.monthCard ? "Month Card" : fmt::format("{}Diamond", diamonds));
}

void PlatformManager::BuyProduct()
{
    const uint8_t goods = PlayerLink::get().getGoodsId();
    if (const auto price = PlayerLink::get().getGoodsPrice(goods)) {
        engine::Store::setString(kOrderAtHost, m_OrderId);
        AsynCallEventMsg("BuyItem", std::to_string(goods), priceText(*price), m_OrderId);
    }
}

void PlatformManager::HVPayCheck(std::string_view receipt)
{
    const PaidOrder order{m_OrderId.empty() ? engine::Store::getString(kOrderAtHost) : m_OrderId, std::string(receipt)};
    if (piecesOf(order).empty())
        return engine::logProblem("PayCheck is Error!");
    keep(order);
    handOver(order);
}

void PlatformManager::CheckPayOrders()
{
    for (const PaidOrder& order : readKeptOrders())
        handOver(order);
}

void PlatformManager::DelClientOrder(std::string_view orderId)
{
    std::vector<PaidOrder> orders = readKeptOrders();
    if (std::erase_if(orders, [&](const PaidOrder& order) { return order.id == orderId; }) > 0)
        writeKeptOrders(orders);
}
