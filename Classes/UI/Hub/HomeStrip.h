#pragma once

#include "ScrollView.h"

/// The tall landscape that the home screen scrolls through. The farther a layer of it is, the slower it moves. The
/// buildings go into its container.
class HomeStrip : public engine::ScrollView {
public:
    static HomeStrip* create() { return engine::makeWithInit<HomeStrip>(); }
    bool init() override;
    void update(float seconds) override;

    /// Starts or stops the clouds.
    void setWindy(bool windy);
    /// 0 is the top, 1 the bottom.
    void showFraction(float fraction);

private:
    /// A layer and the heights at which it stands in the content.
    struct Depth {
        engine::Node* node;
        float yAtTop;
        float yAtBottom;
    };

    void _updatePos();

    std::vector<Depth> m_Depths;
    engine::Node* m_HighCloud = nullptr;
    engine::Node* m_LowCloud = nullptr;
    engine::Node* m_Drifter = nullptr;
    /// Rides on the drifter, on the side where that leaves a gap.
    engine::Node* m_Follower = nullptr;
};
