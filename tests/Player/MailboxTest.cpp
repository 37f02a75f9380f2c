/*
 * Checks two plain functions, with no player or server: the order in which mails are listed, and
 * the splitting of attachment text into groups.
 */
#include "Mailbox.h"

#include <gmock/gmock.h>

using namespace testing;

TEST(Mailbox, ListsUnreadReadAndTakenEachNewestFirst)
{
    std::map<int64_t, MSG_MAIL_DB> mails;
    for (const auto& [id, state, time] :
         {std::array{1, 2, 5}, {2, 0, 9}, {3, 1, 7}, {4, 0, 3}, {5, 0, 9}, {6, 3, 99}, {7, 2, 6}})
        mails[id] = {.id = id, .sendTime = time, .state = uint8_t(state)};
    // State 0 comes first, then 1, then 2; mail 6 with state 3 is left out, and the equal times of
    // 2 and 5 fall back to id order.
    EXPECT_THAT(mailOrder(mails), ElementsAre(2, 5, 4, 3, 7, 1));
}

TEST(Mailbox, TakesOnlyWholeGroupsAsAttachments)
{
    const auto read = [](const char* text) { return attachmentsOf({.attachments = text}); };
    EXPECT_THAT(read(""), IsEmpty());
    EXPECT_THAT(read("1,500,0#4,02,1002#"), ElementsAre(FieldsAre(1, "500", 0), FieldsAre(4, "02", 1002)));
    // Two or four fields void a group without harming its neighbours.
    EXPECT_THAT(read("1,5#1,5,0,7#2,1,0"), ElementsAre(FieldsAre(2, "1", 0)));
    // Numbers too large for their field become 0 instead of wrapping: 257 does not turn into 1,
    // nor 65568 into 32.
    EXPECT_THAT(read("257,1,0#3,1,65568#x,,y"),
                ElementsAre(FieldsAre(0, "1", 0), FieldsAre(3, "1", 0), FieldsAre(0, "", 0)));
}
