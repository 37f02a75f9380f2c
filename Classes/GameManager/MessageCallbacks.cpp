/*
 * Runs and removes the callbacks kept under a message id.
 */
#include "MessageCallbacks.h"

void MessageCallbacks::removeMsgFunction(uint16_t message, const engine::Node* target)
{
    std::erase_if(m_Callbacks[message], [target](const st_ZRCall_Func& entry) { return entry.target == target; });
}

void MessageCallbacks::callMsgFunction(uint16_t message, unsigned value)
{
    // One removed midway still gets this call while its node lives.
    const std::vector<st_ZRCall_Func> entries = m_Callbacks[message]; // a callback may change the list
    for (const st_ZRCall_Func& entry : entries)
        if (entry.target)
            entry.function(value);
}
