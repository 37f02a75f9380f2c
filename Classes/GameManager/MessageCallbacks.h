#pragma once

#include "Node.h"

#include <functional>
#include <map>

/// Lets nodes hear of a message by its id. A node that ends is forgotten. A part of `CGameManager`.
class MessageCallbacks {
public:
    template <class Target>
    void registerMsgFunction(uint16_t message, Target* target, void (Target::*function)(unsigned))
    {
        m_Callbacks[message].push_back({target, std::bind_front(function, target)});
    }
    void removeMsgFunction(uint16_t message, const engine::Node* target);
    void callMsgFunction(uint16_t message, unsigned value);

private:
    struct st_ZRCall_Func {
        engine::WeakPtr<engine::Node> target;
        std::function<void(unsigned)> function;
    };

    std::map<uint16_t, std::vector<st_ZRCall_Func>> m_Callbacks;
};
