#include "Topic.h"

namespace server {

Topic growthTopic()
{
    Topic topic;
    topic.routes = {};
    return topic;
}

} // namespace server
