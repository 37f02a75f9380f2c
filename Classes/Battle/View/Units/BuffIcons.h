#pragma once

#include "Sprite.h"

#include <vector>

/// Shows the buffs of a unit one after the other, each with an arrow that points up or down.
class BuffIcons : public engine::Sprite {
public:
    static BuffIcons* create() { return engine::makeWithInit<BuffIcons>(); }
    bool init() override;

    /// `buff` is an `E_Buff_Type`.
    void add(uint8_t buff) { m_BuffTags.push_back(buff); }
    void clear() { m_BuffTags.clear(); }

    /// Starts without any.
    void start();
    /// Hides them until the next start.
    void stop();

private:
    void _displayBuffIcon();

    engine::Sprite* m_Arrow = nullptr;
    std::vector<uint8_t> m_BuffTags;
    size_t m_BuffIdx = 0; ///< of the next to show
};
