#include "Topic.h"

namespace server {

Topic mailTopic()
{
    Topic topic;
    topic.routes = {
        always<MSG_REQUEST_MAIL_DATA>(MSG_RESP_MAIL_DATA{.lastPage = 1}),
        always<MSG_REQUEST_MAIL_MAXINDEX>(MSG_RESP_MAIL_MAXINDEX{}),
    };
    return topic;
}

} // namespace server
