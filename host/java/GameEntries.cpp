// The functions by which the activity, com.vornhollow.GameActivity, starts, pauses and ends the game.

#include "AppDelegate.h"
#include "Audio.h"
#include "Files.h"
#include "JavaText.h"
#include "Log.h"
#include "MainLoop.h"

#include <SDL.h>

extern "C" {

/// Plays until the game ends; the calling thread is the game's main thread. False when it could not start.
JNIEXPORT jboolean Java_com_vornhollow_GameActivity_runGame(JNIEnv* java, jobject, jstring writableFolder)
{
    engine::logInfo("main: the host starts the game");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // they are the Java machine's
    engine::Files::setWritableFolder(fromJava(java, writableFolder));
    engine::Audio::open();
    AppDelegate application;
    return engine::runMainLoop(application);
}

// These two may be called on any thread while the game runs.

JNIEXPORT void Java_com_vornhollow_GameActivity_setInBackground(JNIEnv*, jobject, jboolean inBackground)
{
    const Uint8 change = inBackground ? SDL_WINDOWEVENT_MINIMIZED : SDL_WINDOWEVENT_RESTORED;
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = change}};
    SDL_PushEvent(&event);
}

JNIEXPORT void Java_com_vornhollow_GameActivity_endGame(JNIEnv*, jobject)
{
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
}

} // extern "C"
