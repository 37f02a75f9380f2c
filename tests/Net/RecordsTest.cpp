#include "AllRecords.h"
#include "Wire.h"

#include <gmock/gmock.h>

namespace {

TEST(Records, RowsAreCutToWhatArrivedWholeAndToTheRecordsCapacity)
{
    EXPECT_EQ(MessageView(Wire(10310, 5 + 4 * 2 + 3).u8(4, 255).bytes).rowsOf<MSG_RESP_SELL_HERO>().size(), 2u);
    EXPECT_EQ(MessageView(Wire(10310, 5 + 4 * 9).u8(4, 3).bytes).rowsOf<MSG_RESP_SELL_HERO>().size(), 3u);
    EXPECT_EQ(MessageView(Wire(10321, 5 + 4 * 9).u8(4, 9).bytes).rowsOf<MSG_RESP_SACRIFICE_HERO>().size(), 5u);
    EXPECT_EQ(MessageView(Wire(10310, 4).bytes).rowsOf<MSG_RESP_SELL_HERO>().size(), 0u);
}

TEST(Records, EncodingWritesCountAndLengthAndNeverOutgrowsAMessage)
{
    EXPECT_EQ(encode(MSG_RESP_SELL_HERO{}, {7, 8}), Wire(10310, 13).u8(4, 2).u32(5, 7).u32(9, 8).bytes);

    const MessageBytes page = encode(MSG_RESP_PLAYER_DATA_HERO{}, std::vector<MSG_HERO_DB>(300));
    EXPECT_EQ(page, Wire(10202, 6 + 23 * 88).u8(4, 88).bytes);
}

TEST(Records, TextsNeverLeaveTheirField)
{
    EXPECT_EQ(FixedText<4>("abcdef").view(), "abc");
    EXPECT_EQ(FixedText<4>::filledWith("abcdef").view(), "abcd");

    const Wire unclosed = Wire(10254, 141).text(16, std::string(100, 'x'));
    EXPECT_EQ(MessageView(unclosed.bytes).as<MSG_RESP_PLAYER_BASEINFO>().name.view(), std::string(32, 'x'));
    EXPECT_EQ(MessageView(Wire(12407, 6).text(4, "ab").bytes).as<MSG_RESP_DEL_CLIENT_ORDER>().orderId.view(), "ab");
}

} // namespace
