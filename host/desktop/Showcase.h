#pragma once

#include "Layer.h"

#include <functional>
#include <string>
#include <vector>

/// The test scene: every kind of node and action, and every effect of the package, in motion. For the eye.
class Showcase : public engine::Layer {
public:
    struct Page {
        std::string title;
        /// Fills a layer of 640 x 880.
        std::function<void(engine::Node&)> build;
    };

    /// Pages count from 1 and wrap round.
    static Showcase* create(int page = 1) { return engine::makeWithInit<Showcase>(page); }
    using Layer::init;
    bool init(int page);

    int pageCount() const { return static_cast<int>(m_Pages.size()); }
    void turnTo(int page);

    /// A touch on the left or the right half of the title turns the page.
    bool onTouchBegan(const engine::Touch& touch) override;

private:
    std::vector<Page> m_Pages;
    int m_Page = 1;
};
