// Starting and killing the program.

#include "Director.h"
#include "Stage.h"
#include "Store.h"
#include "Vocabulary.h"

using namespace engine;

namespace rehearsal {

namespace {

void startEmpty()
{
    if (!director().openView("rehearsal", {Store::getInt("Width", 640), Store::getInt("Height", 960)}))
        throw Failure("nothing can be drawn on this machine");
    director().runScene(Scene::create());
}

const Command commands[] = {
    {"size WIDTH HEIGHT", "the window of the next start; 640 960 otherwise",
     [](Words& words) {
         Store::setBool("bConfig", true);
         Store::setInt("Width", words.integer());
         Store::setInt("Height", words.integer());
     }},
    {"start [empty]", "start the game, or only an empty scene",
     [](Words& words) {
         words.take("empty");
         startEmpty();
         playFrames();
     }},
    {"kill", "end the program without warning; the next start finds what it had stored",
     [](Words&) {
         director().reset();
         Store::reload();
     }},
};

} // namespace

} // namespace rehearsal
