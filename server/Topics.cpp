/*
 * Gathers the server's topics in one table and finds the route for a message type in it. The table
 * is built at the first call of `topics()` and lives as long as the program, so the pointers from
 * `findRoute` stay valid. A new topic needs both a declaration and a place in the table.
 */
#include "Topic.h"

namespace server {

Topic playerTopic();
Topic heroTopic();
Topic serviceTopic();
Topic growthTopic();
Topic storyTopic();
Topic fightTopic();
Topic modeTopic();
Topic towerTopic();
Topic bossTopic();
Topic friendTopic();
Topic helperTopic();
Topic rankingTopic();
Topic mailTopic();
Topic eggTopic();
Topic shopTopic();
Topic itemTopic();
Topic purchaseTopic();
Topic achievementTopic();
Topic taskTopic();
Topic activityTopic();
Topic signInTopic();

std::span<const Topic> topics()
{
    // clang-format off
    static const Topic kTopics[] = {
        playerTopic(),
        heroTopic(),
        serviceTopic(),
        growthTopic(),
        storyTopic(),
        fightTopic(),
        modeTopic(),
        towerTopic(),
        bossTopic(),
        friendTopic(),
        helperTopic(),
        rankingTopic(),
        mailTopic(),
        eggTopic(),
        shopTopic(),
        itemTopic(),
        purchaseTopic(),
        achievementTopic(),
        taskTopic(),
        activityTopic(),
        signInTopic(),
    };
    // clang-format on
    return kTopics;
}

const Route* findRoute(uint16_t type)
{
    // Goes in table order, so if two topics took the same type, the earlier one would get the
    // request.
    for (const Topic& topic : topics())
        if (const auto found = std::ranges::find(topic.routes, type, &Route::type); found != topic.routes.end())
            return &*found;
    return nullptr;
}

} // namespace server
