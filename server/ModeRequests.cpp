#include "DungeonRecords.h"
#include "Topic.h"

namespace server {

Topic modeTopic()
{
    Topic topic;
    topic.routes = {
        always<MSG_REQUEST_DUNGEON_ACTIVE>(MSG_RESP_DUNGEON_ACTIVE{}),
    };
    return topic;
}

} // namespace server
