#pragma once

#include <cstdint>
#include <set>
#include <span>
#include <vector>

struct T_HeroInfo;

/// The grades that automatic selection may take.
using StarGrades = std::set<uint8_t>;

/// What heroes are ticked for. Each way ends with their loss.
enum class Ticking : uint8_t { Nothing, Sale, Refining, Feeding };

/// The ticked heroes by their unique ids, in the order of ticking.
class HeroSelection {
public:
    using Heroes = std::span<const uint32_t>;

    /// Another purpose starts with nobody ticked.
    void setPurpose(Ticking purpose);
    Ticking purpose() const { return m_Purpose; }
    /// The most that can be ticked for it.
    size_t limit() const;

    Heroes heroes() const { return m_Heroes; }
    /// Nobody, if they were ticked for something else.
    Heroes heroesFor(Ticking purpose) const { return purpose == m_Purpose ? heroes() : Heroes(); }
    bool contains(uint32_t hero) const;
    bool holds(bool (*test)(const T_HeroInfo&)) const;
    /// The price, the temple stones or the experience that the ticked heroes bring.
    int64_t yield() const;

    // `target` is the hero who is being fed, else 0.

    /// Ticks or unticks a hero. Answers the text that says why not, or 0.
    uint16_t toggle(uint32_t hero, uint32_t target);
    /// Fills up with the first of the listed heroes that suit the purpose, with no more food than the target can use.
    void autoSelect(Heroes listed, uint32_t target);
    /// Replaces the ticked heroes by others that no earlier call took. With nobody ticked, and after the last of them,
    /// it starts afresh.
    void selectNextGroup(Heroes listed);
    /// Unticks who is no longer listed or can no longer be spared, and answers whether there were any.
    bool keepOnly(Heroes listed, uint32_t target);
    void clear() { m_Heroes.clear(); }
    void forgetGroups() { m_Grouped.clear(); }

    /// Those of the present purpose; null for refining, which takes any grade.
    StarGrades* autoStars();

private:
    bool isFull() const { return m_Heroes.size() >= limit(); }
    bool isEnoughFor(uint32_t target) const;
    bool suitsAutoSelection(const T_HeroInfo& kind) const;

    Ticking m_Purpose = Ticking::Nothing;
    std::vector<uint32_t> m_Heroes;
    std::set<uint32_t> m_Grouped;
    StarGrades m_SellAutoStars{1, 2, 3};
    StarGrades m_IntensifyAutoStars{1, 2, 3};
};
