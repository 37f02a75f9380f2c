#pragma once

#include "Label.h"

namespace engine {

/// A label in a bitmap font, at the size at which that was drawn. Characters that the font lacks, or all of them when
/// its file is missing, come from the text fonts and get an outline.
class BitmapLabel : public Label {
public:
    /// Never null. `fontFile` is like "myfont/gamefont02.fnt".
    static BitmapLabel* create(std::string_view text, std::string_view fontFile);
    BitmapLabel(std::string_view text, std::string_view fontFile);
};

} // namespace engine
