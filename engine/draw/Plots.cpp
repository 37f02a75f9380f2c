#include "Plots.h"

#include <algorithm>

namespace engine {

namespace {

/// The page starts out as square fields, so that no newcomer can cost more than one of them its tenants.
constexpr int kFieldsAcross = 3;

/// Room beyond the need serves the next newcomers, up to about this area.
constexpr float kUsefulArea = 512 * 512;

} // namespace

Plots::Plots(int width, int height, Worth worth, Evict evict) : m_Worth(std::move(worth)), m_Evict(std::move(evict))
{
    const int field = width / kFieldsAcross;
    for (int row = 0; row < height / field; ++row)
        for (int column = 0; column < kFieldsAcross; ++column)
            m_Fields.push_back({{column * field, row * field}, field, field});
}

bool Plots::couldHold(int width, int height) const
{
    return m_Fields.front().holds(width, height);
}

Plots::Corner Plots::take(int width, int height, const Texture& tenant)
{
    Search search{width, height};
    for (Plot& field : m_Fields)
        findFree(field, search);
    if (!search.plot) {
        for (Plot& field : m_Fields)
            findCheapest(field, search);
        clear(*search.plot);
    }

    Plot& plot = cutTo(*search.plot, width, height);
    plot.tenant = &tenant;
    return plot.corner;
}

void Plots::Search::offer(Plot& candidate, float itsPrice)
{
    if (!plot || itsPrice < price) {
        plot = &candidate;
        price = itsPrice;
    }
}

/// The smallest that will do.
void Plots::findFree(Plot& plot, Search& search)
{
    if (plot.tenant || !plot.holds(search.width, search.height))
        return;
    if (plot.parts.empty())
        search.offer(plot, plot.area());
    for (Plot& part : plot.parts)
        findFree(part, search);
}

/// Answers what the tenants of `plot` are worth together.
float Plots::findCheapest(Plot& plot, Search& search) const
{
    float worth = plot.tenant ? m_Worth(*plot.tenant) : 0;
    for (Plot& part : plot.parts)
        worth += findCheapest(part, search);
    if (plot.holds(search.width, search.height))
        search.offer(plot, worth / std::min(plot.area(), kUsefulArea));
    return worth;
}

void Plots::clear(Plot& plot) const
{
    if (plot.tenant)
        m_Evict(*plot.tenant);
    for (Plot& part : plot.parts)
        clear(part);
    plot.tenant = nullptr;
    plot.parts.clear();
}

/// The first cut leaves the larger rest whole.
Plots::Plot& Plots::cutTo(Plot& plot, int width, int height)
{
    const auto [x, y] = plot.corner;
    const int beside = plot.width - width;
    const int below = plot.height - height;
    if (beside == 0 && below == 0)
        return plot;

    if (beside * plot.height > below * plot.width)
        plot.parts = {{{x, y}, width, plot.height}, {{x + width, y}, beside, plot.height}};
    else
        plot.parts = {{{x, y}, plot.width, height}, {{x, y + height}, plot.width, below}};
    return cutTo(plot.parts.front(), width, height);
}

} // namespace engine
