#pragma once

#include "Sprite.h"

#include <array>
#include <functional>

class CZRButton;
class Page;

/// The tower with a hero on the ledge of each floor. Its foot has four floors; above it six storeys take turns, so
/// that only those round the player's floor exist.
class TowerPicture : public engine::Node {
public:
    /// Only the hero of the player's floor can be tapped.
    static TowerPicture* create(const std::function<void()>& onFloorTapped);

    void showFloor(int floor);
    /// The same, but the tower sinks there in a second.
    void climbTo(int floor);

private:
    struct Guard {
        int floor = 0;
        CZRButton* button = nullptr;
        engine::Sprite* bubble = nullptr;
        engine::Node* arrow = nullptr;

        void setFloor(int number);
        void setCurrent(bool current) const;
    };

    struct Storey {
        engine::Node* wall = nullptr;
        engine::Node* ledge = nullptr;
        Guard guard;
    };

    void build(const std::function<void()>& onFloorTapped);
    static Guard addGuard(const Page& page, engine::Vec2 at, const std::function<void()>& onTapped);
    void arrangeAround(int floor);

    engine::Node* m_Tower = nullptr;
    std::array<Guard, 4> m_FootGuards;
    std::array<Storey, 6> m_Storeys;
};
