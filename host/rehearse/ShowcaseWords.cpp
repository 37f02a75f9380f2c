// The test scene.

#include "Director.h"
#include "Showcase.h"
#include "Vocabulary.h"

namespace rehearsal {

namespace {

// The scene is swapped at the director, past the game's own runScene, so this doesn't need game().
const Opener showcase("showcase PAGE", "the test scene, in place of the running one",
                      [](Words& words) { engine::director().runScene(Showcase::create(words.integer())); });

} // namespace

} // namespace rehearsal
