#pragma once

#include "Sprite.h"

namespace engine {

/// A picture stretched to its content size whose corners keep theirs.
class NineSlice : public Sprite {
public:
    /// The widths of the borders that are not stretched.
    struct Insets {
        float left, top, right, bottom;
    };

    /// Without insets the picture is cut in thirds.
    static NineSlice* create(std::string_view name, Size size, std::optional<Insets> insets = {});

protected:
    void draw(Renderer& renderer, const Transform& toWorld, Rgba tint) override;

private:
    std::optional<Insets> m_Insets;
};

} // namespace engine
