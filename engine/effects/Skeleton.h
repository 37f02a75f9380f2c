#pragma once

#include "Picture.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// Bones and their animations, as a description file has them:
///
///     { "bones": [ { "name": "root" },
///                  { "name": "shell", "parent": "root", "frame": "shell.png", "x": 0, "y": 40, "z": 1 } ],
///       "animations": { "hatch": { "length": 1.2, "loop": false, "blend": 0,
///           "bones": { "shell": [ { "t": 0 }, { "t": 0.18, "sx": 1.15, "ease": "out" } ] } } } }
///
/// Bones and keys may have x, y, r, sx, sy, a and frame; bones also z, anchorX and anchorY. A key's x, y and r are
/// added to the bone's, its scales multiply, its a replaces; what it leaves out stays as in the key before.
struct Skeleton {
    /// A bone in its parent: scaled, then turned clockwise, then moved. The opacity doesn't pass to its children.
    struct BonePose {
        Vec2 position;
        float rotation = 0;
        Vec2 scale{1, 1};
        float opacity = 255;
        Picture picture;

        /// On the way to `goal`, with this pose's picture.
        BonePose towards(const BonePose& goal, float share) const;
    };

    struct Bone {
        int parent = -1; ///< always an earlier bone
        int z = 0;
        Vec2 anchor;
        BonePose rest;
    };

    /// How a key is reached from the one before.
    enum class Ease { Straight, In, Out, InOut, Step };

    struct Key {
        float time = 0;
        Ease ease = Ease::Straight;
        BonePose pose;
    };

    struct Animation {
        float length = 0;
        bool loops = false;
        float blendSeconds = 0;
        std::vector<std::vector<Key>> keys; ///< by bone
    };

    /// The skeleton that was registered under this name. For an unknown or damaged one the log has a line, and a
    /// stand-in without animations is answered.
    static std::shared_ptr<const Skeleton> find(std::string_view name);

    BonePose poseAt(const Animation& animation, size_t bone, float time) const;

    std::vector<Bone> bones;
    std::vector<size_t> drawingOrder;
    std::map<std::string, Animation, std::less<>> animations;
    bool isStandIn = false;
};

/// Loads "FOLDER/NAME.ExportJson" with the sheet "FOLDER/NAME0.plist", so that armatures can be created by NAME.
/// Doing it again costs nothing.
bool registerSkeleton(std::string_view descriptionFile);

} // namespace engine
