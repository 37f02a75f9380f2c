#pragma once

#include "Node.h"
#include "Skeleton.h"

namespace engine {

/// A skeleton on stage. Its origin is its position, and its colour and opacity reach all bones. Until it is played it
/// shows the bones as they stand; `pause` and `resume` hold an animation. At rest it costs only its drawing.
class Armature : public Node {
public:
    /// By the name from `registerSkeleton`. Never null: what is missing gives a stand-in.
    static Armature* create(std::string_view name) { return make<Armature>(Skeleton::find(name)); }
    explicit Armature(std::shared_ptr<const Skeleton> skeleton);

    /// From the start. One that doesn't loop rests on its last moment. An unknown one ends in the next frame, so
    /// that nobody waits for it in vain.
    void play(std::string_view animation);
    /// Called with the name of each animation that has come to its end; never for one that loops.
    void setCompletionCallback(std::function<void(std::string_view animation)> callback);

protected:
    void draw(Renderer& renderer, const Transform& toWorld, Rgba tint) override;
    void onEnter() override;

private:
    struct PlacedBone {
        Skeleton::BonePose pose;
        Transform toArmature;
    };

    void advance(float seconds);
    Skeleton::BonePose poseOf(size_t bone) const;
    void placeBones();

    std::shared_ptr<const Skeleton> m_Skeleton;
    std::vector<PlacedBone> m_Bones;
    /// Bones are placed only when somebody looks.
    bool m_BonesOutdated = true;

    std::string m_AnimationName;
    const Skeleton::Animation* m_Animation = nullptr;
    bool m_Playing = false;
    double m_Time = 0;
    std::vector<PlacedBone> m_BlendFrom;
    std::function<void(std::string_view)> m_OnCompletion;
};

} // namespace engine
