/*
 * Makes a label by loading the bitmap font and handing it to Label together with the text.
 */
#include "BitmapLabel.h"

#include "BitmapFont.h"

namespace engine {

BitmapLabel* BitmapLabel::create(std::string_view text, std::string_view fontFile)
{
    return make<BitmapLabel>(text, fontFile);
}

BitmapLabel::BitmapLabel(std::string_view text, std::string_view fontFile) : Label(text, BitmapFont::load(fontFile)) {}

} // namespace engine
