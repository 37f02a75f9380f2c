/*
 * Turns description files into shared, read-only skeletons and finds the pose of a bone at a
 * moment of an animation. registerSkeleton() notes a file under a name, and Skeleton::find() looks
 * the name up and gives its cache read() as the way to load the file. read() takes the bones
 * before the animations, because keys are stored as whole poses built on each bone's rest. A
 * failure on the way ends in standIn(), so the callers of find() get a skeleton with at least one
 * bone.
 */
#include "Skeleton.h"

#include "FileCache.h"
#include "Json.h"
#include "Log.h"

#include <algorithm>

namespace engine {

namespace {

constexpr size_t kMostBones = 1000;
constexpr size_t kMostAnimations = 200;

using BoneIndices = std::map<std::string_view, int>;

/// The description files by the names of their skeletons.
std::map<std::string, std::string, std::less<>> g_Descriptions;

// A name without a dot stays whole, as rfind() then gives npos. The result is a view into the
// argument and must not outlive it.
std::string_view withoutEnding(std::string_view fileName)
{
    return fileName.substr(0, fileName.rfind('.'));
}

// Values are held within a million either way, so that later sums and products stay finite: 1e9 in
// a file becomes 1e6.
float number(const Json& object, const char* key, float fallback)
{
    constexpr float kLargest = 1e6f;
    return std::clamp(jsonFloat(object, key, fallback), -kLargest, kLargest);
}

/// What `object` leaves out stays as in `before`.
Skeleton::BonePose readPose(const Json& object, const Skeleton::BonePose& before)
{
    const std::string_view frame = jsonString(object, "frame");
    return {
        .position = {number(object, "x", before.position.x), number(object, "y", before.position.y)},
        .rotation = number(object, "r", before.rotation),
        .scale = {number(object, "sx", before.scale.x), number(object, "sy", before.scale.y)},
        .opacity = std::clamp(number(object, "a", before.opacity), 0.f, 255.f),
        .picture = frame.empty() ? before.picture : pictureOrStandIn(frame),
    };
}

// A missing or unknown name means Straight.
Skeleton::Ease readEase(std::string_view name)
{
    using enum Skeleton::Ease;
    constexpr std::pair<std::string_view, Skeleton::Ease> names[] = {
        {"in", In}, {"out", Out}, {"inOut", InOut}, {"step", Step}};
    for (const auto& [known, ease] : names)
        if (known == name)
            return ease;
    return Straight;
}

// Halfway, In gives 0.25, Out 0.75 and InOut 0.5. Step holds the earlier pose throughout; the jump
// comes when poseAt() passes the key's time.
float eased(Skeleton::Ease ease, float share)
{
    const float left = 1 - share;
    switch (ease) {
    case Skeleton::Ease::In: return share * share;
    case Skeleton::Ease::Out: return 1 - left * left;
    case Skeleton::Ease::InOut: return share < 0.5f ? 2 * share * share : 1 - 2 * left * left;
    case Skeleton::Ease::Step: return 0;
    default: return share;
    }
}

/// The keys come out as whole poses, with the bone's own values worked in.
std::vector<Skeleton::Key> readKeys(const Json& list, const Skeleton::BonePose& rest)
{
    std::vector<Skeleton::Key> keys;
    // `change` carries the file's own values from key to key, and `pose` is that change laid on
    // the rest. They must stay apart: with a rest x of 10, a key with x 5 and then one without x
    // both give 15, while carrying `pose` on would give 25. Opacity and picture replace the
    // bone's, so they start from the rest.
    Skeleton::BonePose change{.opacity = rest.opacity, .picture = rest.picture};
    for (const Json& key : list) {
        change = readPose(key, change);
        Skeleton::BonePose pose = change;
        pose.position += rest.position;
        pose.rotation += rest.rotation;
        pose.scale = {change.scale.x * rest.scale.x, change.scale.y * rest.scale.y};
        // poseAt() searches by time, so times may not go back: a key at 0.2 after one at 0.5 is
        // moved to 0.5.
        const float time = std::max(number(key, "t", 0), keys.empty() ? 0 : keys.back().time);
        keys.push_back({time, readEase(jsonString(key, "ease")), pose});
    }
    return keys;
}

Skeleton::Animation readAnimation(const Json& object, const Skeleton& skeleton, const BoneIndices& indices)
{
    Skeleton::Animation animation{std::max(number(object, "length", 0), 0.f), jsonBool(object, "loop"),
                                  number(object, "blend", 0)};
    // There is one list for each bone, so that poseAt() can index by bone. A bone that the
    // animation doesn't name keeps an empty list and stays at rest.
    animation.keys.resize(skeleton.bones.size());
    for (const auto& [boneName, keys] : jsonObject(object, "bones").items())
        if (const auto found = indices.find(boneName); found != indices.end() && keys.is_array())
            animation.keys[found->second] = readKeys(keys, skeleton.bones[found->second].rest);
    return animation;
}

/// Takes the bones in rounds, each after its parent, wherever the list has them. False when a name is repeated or a
/// parent never turns up.
bool readBones(const Json& list, Skeleton& skeleton, BoneIndices& indices)
{
    // For each place in the list, the index its bone got in skeleton.bones, or -1 while it waits
    // for its parent.
    std::vector<int> taken(list.size(), -1);
    // Rounds go on until one adds nothing. With a child listed before its root, the first round
    // takes the root as 0 and the second the child as 1, so `taken` is {1, 0}. Two bones that name
    // each other as parent are never taken, and the count below shows it. In the worst order a
    // round takes a single bone, which kMostBones keeps affordable.
    for (size_t before = SIZE_MAX; std::exchange(before, skeleton.bones.size()) != skeleton.bones.size();) {
        for (size_t place = 0; place < list.size(); ++place) {
            const Json& bone = list[place];
            const std::string_view parentName = jsonString(bone, "parent");
            const auto parent = indices.find(parentName);
            if (taken[place] >= 0 || (!parentName.empty() && parent == indices.end()))
                continue;

            taken[place] = static_cast<int>(skeleton.bones.size());
            skeleton.bones.push_back({parentName.empty() ? -1 : parent->second,
                                      jsonInt(bone, "z"),
                                      {number(bone, "anchorX", 0.5f), number(bone, "anchorY", 0.5f)},
                                      readPose(bone, {})});
            if (!indices.emplace(jsonString(bone, "name"), taken[place]).second)
                return false;
        }
    }
    if (skeleton.bones.size() != list.size())
        return false;

    // Sorting starts from the order of the file's list, not from the order of the rounds, and is
    // stable: bones with equal z keep their order in the file.
    skeleton.drawingOrder.assign(taken.begin(), taken.end());
    std::ranges::stable_sort(skeleton.drawingOrder, {}, [&](size_t bone) { return skeleton.bones[bone].z; });
    return true;
}

Skeleton standIn()
{
    return {.bones = {{.anchor = {0.5f, 0.5f}, .rest = {.picture = standInPicture()}}},
            .drawingOrder = {0},
            .isStandIn = true};
}

Skeleton read(std::string_view descriptionFile)
{
    const auto description = loadJson(descriptionFile);
    // "hero.ExportJson" goes with "hero0.plist". The sheet is loaded before the bones are read,
    // because readPose() looks pictures up by their frame names.
    if (!description || !loadSheet(fmt::format("{}0.plist", withoutEnding(descriptionFile)), Company::Apart))
        return standIn();

    Skeleton skeleton;
    // The keys are views of names inside `description`, so this map must not outlive it.
    BoneIndices indices;
    const Json& bones = jsonArray(*description, "bones");
    const Json& animations = jsonObject(*description, "animations");
    // The limits are checked before readBones(), which may go over the list many times.
    if (bones.empty() || bones.size() > kMostBones || animations.size() > kMostAnimations ||
        !readBones(bones, skeleton, indices)) {
        logProblem("The bones of {} make no skeleton", descriptionFile);
        return standIn();
    }
    for (const auto& [name, animation] : animations.items())
        skeleton.animations[name] = readAnimation(animation, skeleton, indices);
    return skeleton;
}

} // namespace

bool registerSkeleton(std::string_view descriptionFile)
{
    // Only the file's own name counts, without folder and ending, so a second file of the same
    // name in another folder takes the place of the first.
    const std::string name(withoutEnding(descriptionFile.substr(Files::folderOf(descriptionFile).size())));
    g_Descriptions[name] = descriptionFile;
    return !Skeleton::find(name)->isStandIn;
}

std::shared_ptr<const Skeleton> Skeleton::find(std::string_view name)
{
    static FileCache<std::shared_ptr<const Skeleton>> skeletons;
    const auto found = g_Descriptions.find(name);
    if (found == g_Descriptions.end()) {
        logProblem("No skeleton is registered as {}", name);
        return std::make_shared<Skeleton>(standIn());
    }
    return skeletons.get(found->second, [&] { return std::make_shared<Skeleton>(read(found->second)); });
}

// Rotation is mixed as a plain number: from 350 to 10 it runs back through 180 and doesn't take
// the shorter way round.
Skeleton::BonePose Skeleton::BonePose::towards(const BonePose& goal, float share) const
{
    return {mix(position, goal.position, share), mix(rotation, goal.rotation, share), mix(scale, goal.scale, share),
            mix(opacity, goal.opacity, share), picture};
}

Skeleton::BonePose Skeleton::poseAt(const Animation& animation, size_t bone, float time) const
{
    const std::vector<Key>& keys = animation.keys[bone];
    if (keys.empty())
        return bones[bone].rest;

    // Finds the first key later than `time`; of several keys at one time the last one counts.
    // Before the first key its pose holds, and after the last key that one's.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return next->pose;
    const Key& last = next[-1];
    if (next == keys.end())
        return last.pose;
    // Here last.time <= time < next->time, so the divisor is above zero. Between keys at 0 and
    // 0.2, a time of 0.05 gives a share of 0.25, which Out turns into 0.4375.
    return last.pose.towards(next->pose, eased(next->ease, (time - last.time) / (next->time - last.time)));
}

} // namespace engine
