#pragma once

#include "Clock.h"
#include "Director.h"
#include "Display.h"

#include <gtest/gtest.h>

/// A running, empty scene of 640 x 960 without a window, played frame by frame.
class EngineTest : public testing::Test {
protected:
    EngineTest()
    {
        engine::Display::goOffscreen();
        engine::Clock::useFrameTime();
        EXPECT_TRUE(engine::director().openView("test", {640, 960}));
        engine::director().runScene(engine::Scene::create());
    }

    ~EngineTest() override { engine::director().reset(); }

    static engine::Scene* scene() { return engine::director().runningScene(); }
    static engine::TouchDispatcher& finger() { return engine::director().touches(); }

    /// Puts a node into the scene and hands it back.
    template <class T>
    static T* add(T* node, int z = 0)
    {
        scene()->addChild(node, z);
        return node;
    }

    static void frames(int count = 1)
    {
        while (count-- > 0)
            engine::director().step();
    }

    static void wait(float seconds) { frames(static_cast<int>(std::lround(seconds / engine::kFrameSeconds))); }

    static void tap(engine::Vec2 point) { drag(point, point, 0); }

    /// One move a frame.
    static void drag(engine::Vec2 from, engine::Vec2 to, int moves = 8)
    {
        finger().begin(from);
        frames();
        for (int move = 1; move <= moves; ++move) {
            finger().move(engine::mix(from, to, static_cast<float>(move) / moves));
            frames();
        }
        finger().end(to);
        frames();
    }

    /// Draws the scene and answers the pixel at this point of it.
    static engine::Rgba colorAt(int x, int y)
    {
        const engine::Image image = engine::director().takePicture();
        return image.at(x, image.height - 1 - y);
    }
};
