#include "Topic.h"

namespace server {

Topic friendTopic()
{
    Topic topic;
    topic.routes = {};
    return topic;
}

} // namespace server
