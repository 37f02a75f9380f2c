#pragma once

#include "Geometry.h"

#include <string_view>

namespace engine {

/// The one finger on the screen, in the scene's points.
struct Touch {
    Vec2 location;
    Vec2 previousLocation;
    Vec2 startLocation;

    Vec2 delta() const { return location - previousLocation; }
    /// How far the finger is from where it began.
    float way() const { return startLocation.distanceTo(location); }
    /// A finger that has moved further is dragging.
    static constexpr float kTapSlack = 20;
    bool isTap() const { return way() <= kTapSlack; }
};

enum class Key { Back = 6, Backspace = 7 };

/// Something that can be typed into. One at a time holds the keyboard; while it does, a backspace comes to it and is
/// no key event.
class TextReceiver {
public:
    virtual ~TextReceiver();

    /// The enter key comes as "\n".
    virtual void insertText(std::string_view text) = 0;
    virtual void deleteBackward() = 0;
    /// Another receiver has taken the keyboard, or it was put away.
    virtual void keyboardLost() {}

    void takeKeyboard();
    void releaseKeyboard();
    bool hasKeyboard() const { return current() == this; }
    static TextReceiver* current();
    /// For whatever comes to stand in front of the one that holds it.
    static void putKeyboardAway();
};

} // namespace engine
