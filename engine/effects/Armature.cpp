/*
 * Plays the animations of a shared skeleton and draws its bones. `play` sets the clock to zero and
 * schedules `advance`, which moves the clock and marks the bones as outdated. `draw` has
 * `placeBones` work out poses and transforms, but only if that mark is set. An animation that ends
 * is unscheduled, and its last pose stays.
 */
#include "Armature.h"

#include "Log.h"
#include "Renderer.h"

namespace engine {

Armature::Armature(std::shared_ptr<const Skeleton> skeleton)
    : m_Skeleton(std::move(skeleton)), m_Bones(m_Skeleton->bones.size())
{
}

void Armature::play(std::string_view animation)
{
    const auto found = m_Skeleton->animations.find(animation);
    const bool known = found != m_Skeleton->animations.end();
    if (!known && !m_Skeleton->isStandIn)
        logProblem("The skeleton has no animation {}", animation);

    if (known && found->second.blendSeconds > 0) {
        // Must come before `m_Animation` and `m_Time` change, because it places the bones by the
        // old animation, and that pose is what the new one blends from.
        placeBones();
        m_BlendFrom = m_Bones;
    }
    m_Animation = known ? &found->second : nullptr;
    m_AnimationName = animation;
    m_Playing = true;
    m_Time = 0;
    m_BonesOutdated = true;
    schedule(&Armature::advance, 0);
}

void Armature::setCompletionCallback(std::function<void(std::string_view)> callback)
{
    m_OnCompletion = std::move(callback);
}

void Armature::onEnter()
{
    if (m_Playing)
        schedule(&Armature::advance, 0);
}

void Armature::advance(float seconds)
{
    m_Time += seconds;
    m_BonesOutdated = true;
    if (m_Animation && (m_Animation->loops || m_Time + kTimeTolerance < m_Animation->length))
        return;

    m_Time = m_Animation ? m_Animation->length : 0;
    m_Playing = false;
    // Before the callback, or else an animation started there would lose its schedule at once.
    unschedule(&Armature::advance);
    // Copies, because the callback may play another animation or set another callback.
    if (const auto callback = m_OnCompletion)
        callback(std::string(m_AnimationName));
}

Skeleton::BonePose Armature::poseOf(size_t bone) const
{
    if (!m_Animation)
        return m_Skeleton->bones[bone].rest;

    const bool wraps = m_Animation->loops && m_Animation->length > 0;
    const auto time = static_cast<float>(wraps ? std::fmod(m_Time, m_Animation->length) : m_Time);
    const Skeleton::BonePose pose = m_Skeleton->poseAt(*m_Animation, bone, time);
    // Without blending this returns at time 0 already, so `m_BlendFrom`, perhaps still empty,
    // isn't read and nothing is divided by zero.
    if (!m_Playing || m_Time >= m_Animation->blendSeconds)
        return pose;
    // The share of the old pose shrinks evenly: 0.05 seconds into a blend of 0.2 it is 0.75.
    return pose.towards(m_BlendFrom[bone].pose, 1 - static_cast<float>(m_Time) / m_Animation->blendSeconds);
}

void Armature::placeBones()
{
    if (!std::exchange(m_BonesOutdated, false))
        return;

    for (size_t bone = 0; bone < m_Bones.size(); ++bone) {
        const Skeleton::BonePose pose = poseOf(bone);
        const Transform toParent = Transform::placing(pose.position, pose.rotation, pose.scale);
        const int parent = m_Skeleton->bones[bone].parent;
        // Relies on parents standing before their children in `bones`; otherwise a child would
        // take the parent's transform of an earlier pass.
        m_Bones[bone] = {pose, parent < 0 ? toParent : m_Bones[parent].toArmature * toParent};
    }
}

void Armature::draw(Renderer& renderer, const Transform& toWorld, Rgba tint)
{
    placeBones();
    for (const size_t index : m_Skeleton->drawingOrder) {
        const auto& [pose, toArmature] = m_Bones[index];
        const Size size = pose.picture.size;
        const Vec2 anchor = m_Skeleton->bones[index].anchor;
        renderer.draw(pose.picture, toWorld * toArmature, {{-anchor.x * size.width, -anchor.y * size.height}, size},
                      tint * withOpacity(kWhite, static_cast<uint8_t>(pose.opacity + 0.5f)));
    }
}

} // namespace engine
