#pragma once

#include <functional>
#include <vector>

namespace engine {

class Texture;

/// Hands out rectangles of a page by straight cuts. When no free one is large enough, it clears the plot whose
/// tenants would be missed least.
class Plots {
public:
    struct Corner {
        int x, y;
    };
    /// How much a tenant would be missed.
    using Worth = std::function<float(const Texture&)>;
    using Evict = std::function<void(const Texture&)>;

    Plots(int width, int height, Worth worth, Evict evict);

    bool couldHold(int width, int height) const;
    /// Only for what it `couldHold`.
    Corner take(int width, int height, const Texture& tenant);

private:
    /// Free, let to a tenant, or cut into two parts.
    struct Plot {
        Corner corner;
        int width, height;
        const Texture* tenant = nullptr;
        std::vector<Plot> parts;

        bool holds(int wantedWidth, int wantedHeight) const { return wantedWidth <= width && wantedHeight <= height; }
        float area() const { return static_cast<float>(width * height); }
    };

    /// The best plot so far for a rectangle of this size.
    struct Search {
        int width, height;
        Plot* plot = nullptr;
        float price = 0;

        void offer(Plot& candidate, float itsPrice);
    };

    static void findFree(Plot& plot, Search& search);
    float findCheapest(Plot& plot, Search& search) const;
    void clear(Plot& plot) const;
    static Plot& cutTo(Plot& plot, int width, int height);

    std::vector<Plot> m_Fields;
    Worth m_Worth;
    Evict m_Evict;
};

} // namespace engine
