// What drawing costs over a whole stretch of play.

#include "ChildScreens.h"
#include "Director.h"
#include "Display.h"
#include "Image.h"
#include "MainMenu.h"
#include "Shell.h"
#include "Stage.h"
#include "Texture.h"
#include "Vocabulary.h"

#include <algorithm>

using namespace engine;

namespace rehearsal {

namespace {

// `watch` sets the draw calls back to 0, but the texture memory keeps its maximum through later
// watches. Both are raised only by `drawThumbnail`, which `visit-screens` calls too.
int mostDrawCalls = 0;
float mostTextureMemory = 0;

float textureMemory()
{
    // 3145728 bytes give 3.
    return static_cast<float>(Surface::bytesInAll()) / (1 << 20);
}

/// As many calls and as many textures as the window would take, for a hundredth of its pixels.
void drawThumbnail()
{
    if (!director().runningScene())
        return;
    // 64 by 96 is 6144 points, against 614400 in a window of 640 by 960.
    static auto* thumbnail = new Texture(64, 96); // stays to the end, like the display
    Renderer& renderer = Display::current()->renderer();
    // The renderer gets the size of the window, not that of the texture, so the scene is drawn in
    // its usual coordinates.
    renderer.begin(thumbnail, director().windowSize(), {});
    director().runningScene()->visit(renderer, {}, {});
    renderer.end();
    mostDrawCalls = std::max(mostDrawCalls, renderer.drawCalls());
    // Measured after the drawing, so textures made on the way are counted. The thumbnail itself is
    // part of the sum.
    mostTextureMemory = std::max(mostTextureMemory, textureMemory());
}

void watch(Words& words)
{
    // At least 1, since the remainder below can't be taken by 0.
    const int every = std::max(words.integer(1), 1);
    mostDrawCalls = 0;
    // The counter lives in the closure and starts at 0, so the first frame is drawn: with N as 3,
    // frames 0, 3, 6 and so on.
    afterEachFrame([every, frame = 0]() mutable {
        if (frame++ % every == 0)
            drawThumbnail();
    });
}

/// Goes by the tables, so a new screen joins in by itself.
void visitScreens(Words& words)
{
    // The option is read once, when the closure is made. `undrawn` leaves out the drawing and the
    // printed line, but each screen still gets its 0.6 seconds of play.
    const auto look = [isDrawn = !words.take("undrawn")](std::string_view kind, int number) {
        playSeconds(0.6f);
        if (!isDrawn)
            return;
        drawThumbnail();
        fmt::print("{} {}: {} draw calls\n", kind, number, Display::current()->renderer().drawCalls());
    };
    // Numbers without a child screen are passed over, as are those without a pop-up below.
    for (int number = 1; number <= kMainLayerClimbTower; ++number) {
        if (const auto layer = static_cast<E_MainMenuLayer>(number); findChildScreen(layer)) {
            mainMenu()->setLayerState(layer);
            look("layer", number);
        }
    }
    // Puts the same screen behind all pop-ups. The whole scene is drawn, so its calls are part of
    // every pop-up's count.
    mainMenu()->setLayerState(kMainLayerTeamDisplay);
    for (int number = 1; number <= kPopupLast; ++number) {
        if (CZRUpdateLayer* popup = popups()->getPopup(static_cast<E_Popup>(number))) {
            popup->setVisible(true);
            look("popup", number);
            // Hidden again before the next one is shown, or the counts would add up.
            popup->setVisible(false);
        }
    }
}

const Command commands[] = {
    {"watch [N]", "from now on draw every frame, or every N-th, and note the most it took", watch},
    {"visit-screens [undrawn]", "show each child screen of the hub and each pop-up, as it is", visitScreens},
};

// `blackpoints` counts exact matches with opaque black; a point that is nearly black doesn't
// count.
const Value values[] = {
    {"texturememory", "MiB in all textures", textureMemory},
    {"mosttexturememory", "in any watched frame", [] { return mostTextureMemory; }},
    {"mostdrawcalls", "in any frame since the last `watch`", [] { return mostDrawCalls; }},
    {"blackpoints", "in the window, as where nothing is drawn",
     [] { return std::ranges::count(director().takePicture().pixels, withOpacity(kBlack, 255)); }},
};

} // namespace

} // namespace rehearsal
