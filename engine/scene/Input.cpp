/*
 * Keeps track of the one receiver that holds the keyboard and switches SDL's text input on and off
 * with it.
 */
#include "Input.h"

#include <SDL.h>

#include <utility>

namespace engine {

namespace {
TextReceiver* keyboardHolder = nullptr;
}

TextReceiver::~TextReceiver()
{
    // Gives no keyboardLost, as the derived part is already destroyed here.
    releaseKeyboard();
}

void TextReceiver::takeKeyboard()
{
    // The holder changes before the hook runs, so a releaseKeyboard in it does nothing.
    TextReceiver* previous = std::exchange(keyboardHolder, this);
    if (previous && previous != this)
        previous->keyboardLost();
    SDL_StartTextInput();
}

void TextReceiver::releaseKeyboard()
{
    if (!hasKeyboard())
        return;
    keyboardHolder = nullptr;
    SDL_StopTextInput();
}

TextReceiver* TextReceiver::current()
{
    return keyboardHolder;
}

void TextReceiver::putKeyboardAway()
{
    TextReceiver* holder = current();
    if (!holder)
        return;
    holder->releaseKeyboard();
    holder->keyboardLost();
}

} // namespace engine
