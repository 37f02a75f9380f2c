#pragma once

#include "Object.h"

#include <functional>
#include <type_traits>

class CZRLayer;

/// What a widget calls: a member function of its delegate, or a lambda. Either may take the widget, as a pointer to
/// its own class or to any base, or nothing. A member function is passed over while there is no delegate.
template <class Result>
class WidgetCallback {
public:
    WidgetCallback() = default;

    template <class Owner, class Answer, class... Sender>
    WidgetCallback(Answer (Owner::*function)(Sender...))
        : m_NeedsDelegate(true), m_Call([function](engine::Object* delegate, [[maybe_unused]] CZRLayer* widget) {
              return static_cast<Result>((dynamic_cast<Owner&>(*delegate).*function)(static_cast<Sender>(widget)...));
          })
    {
    }

    template <class Function>
    requires std::is_invocable_v<Function&> WidgetCallback(Function function)
        : m_Call([function](engine::Object*, CZRLayer*) mutable { return static_cast<Result>(function()); })
    {
    }

    template <class Function>
    requires std::is_class_v<Function> && std::is_invocable_v<Function&, CZRLayer*> WidgetCallback(Function function)
        : m_Call(
              [function](engine::Object*, CZRLayer* widget) mutable { return static_cast<Result>(function(widget)); })
    {
    }

    explicit operator bool() const { return m_Call != nullptr; }
    bool canCall(const engine::Object* delegate) const { return m_Call && (delegate || !m_NeedsDelegate); }
    Result call(engine::Object* delegate, CZRLayer* widget) const { return m_Call(delegate, widget); }

private:
    bool m_NeedsDelegate = false;
    std::function<Result(engine::Object*, CZRLayer*)> m_Call;
};

using WidgetHandler = WidgetCallback<void>;
/// Answers whether the widget may claim the touch that is beginning.
using WidgetFilter = WidgetCallback<bool>;
