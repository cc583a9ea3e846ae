/*
 * Builds a figure from a JSON description, a sheet of frames and one picture, and moves it by key
 * frames. `load` reads and checks the files, then `build` makes a joint node for each part and
 * records it by name in `parts_`. `play` runs an endless action that hands `pose` the time within
 * the animation, and `pose` sets the joints it finds through `parts_`.
 */
#include "engine/nodes/Skeleton.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Record.h"
#include "engine/Engine.h"
#include "engine/GeometryFields.h"
#include "engine/Resources.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Sheet.h"
#include "engine/nodes/Sprite.h"

#include <algorithm>
#include <cmath>
#include <numbers>

struct SkeletonPart {
    std::string name, parent, image;
    Vec2 at;                  ///< in the parent
    Vec2 anchor{0.5f, 0.5f};  ///< of its picture: the joint
    int order = 0;
};
using KeyFrames = std::vector<std::vector<float>>;
// Each key starts with its time; a turn needs one number after it, a move or scale two.
struct PartMotion {
    KeyFrames turn, move, scale;
};
struct SkeletonAnimation {
    float seconds = 1;
    std::map<std::string, PartMotion> parts;
};
struct SkeletonData {
    std::vector<SkeletonPart> parts;
    std::map<std::string, SkeletonAnimation> animations;
};

// These lists tie JSON names to members, so a new member stays unread until it is entered here.
// They must stand before `readSkeleton`, which makes `readRecord` use them.
template <>
Fields<SkeletonPart> fieldsOf() {
    return {{"name", &SkeletonPart::name, required}, {"parent", &SkeletonPart::parent},
            {"image", &SkeletonPart::image},         {"at", &SkeletonPart::at},
            {"anchor", &SkeletonPart::anchor},       {"order", &SkeletonPart::order}};
}
template <>
Fields<PartMotion> fieldsOf() {
    return {{"turn", &PartMotion::turn}, {"move", &PartMotion::move}, {"scale", &PartMotion::scale}};
}
template <>
Fields<SkeletonAnimation> fieldsOf() {
    return {{"seconds", &SkeletonAnimation::seconds, required}, {"parts", &SkeletonAnimation::parts}};
}
template <>
Fields<SkeletonData> fieldsOf() {
    return {{"parts", &SkeletonData::parts, required}, {"animations", &SkeletonData::animations}};
}

namespace {

// Files of exactly 200 parts or 1,048,576 bytes still pass; only more is refused.
constexpr std::size_t mostParts = 200;
constexpr std::size_t longestFile = 1 << 20;
constexpr int playing = 0x736b;  // a tag that no user of the figure takes

/// An error tells why a file makes no figure.
std::optional<std::string> readText(const std::string& file) {
    auto text = engine().resources().read(file);
    if (text && text->size() <= longestFile) return text;
    log::error(file, text ? ": too long for a figure" : ": can't be read");
    return std::nullopt;
}

std::optional<SkeletonData> readSkeleton(const std::string& file) {
    const auto text = readText(file);
    if (!text) return std::nullopt;
    const auto [content, fault] = readJson(*text);
    if (!fault.empty()) {
        log::error(file, ": ", fault);
        return std::nullopt;
    }
    auto data = readRecord<SkeletonData>(content, file);
    if (data && data->parts.size() > mostParts) {
        log::error(file, ": more than ", mostParts, " parts");
        return std::nullopt;
    }
    return data;
}

/// Between two key frames the way is slow at both ends. Nothing before the first or without enough numbers.
std::vector<float> valuesAt(const KeyFrames& keys, float time, std::size_t count) {
    // The time takes the first place, so two values need three numbers. One short key makes the
    // whole list yield nothing.
    const auto isUsable = [count](const std::vector<float>& key) { return key.size() > count; };
    if (keys.empty() || !std::all_of(keys.begin(), keys.end(), isUsable)) return {};
    // Finds the first key later than `time`, which relies on keys sorted by time. Before the first
    // key or after the last, both ends become the same key, so the length is 0 and that key's
    // values hold.
    const auto next =
        std::find_if(keys.begin(), keys.end(), [time](const auto& key) { return key[0] > time; });
    const auto& from = next == keys.begin() ? keys.front() : *std::prev(next);
    const auto& to = next == keys.end() ? keys.back() : *next;
    const float length = to[0] - from[0];
    const float share = length > 0 ? std::clamp((time - from[0]) / length, 0.0f, 1.0f) : 0;
    // Half a cosine wave eases both ends. With turns [0, 0] and [2, 3], time 1 gives share 0.5 and
    // 1.5 degrees, but time 0.5 gives share 0.25, smooth about 0.15 and only some 0.44 degrees.
    const float smooth = (1 - std::cos(share * std::numbers::pi_v<float>)) / 2;
    std::vector<float> values;
    for (std::size_t i = 1; i <= count; ++i) values.push_back(std::lerp(from[i], to[i], smooth));
    return values;
}

}  // namespace

bool Skeleton::exists(const std::string& name) {
    const Resources& files = engine().resources();
    return files.has(name + ".json") && files.has(name + ".atlas") && files.has(name + ".png");
}

std::unique_ptr<Skeleton> Skeleton::load(const std::string& name) {
    if (!exists(name)) return nullptr;
    auto data = readSkeleton(name + ".json");
    const auto atlas = readText(name + ".atlas");
    // Checked only after both reads, so one attempt logs the errors of both files.
    if (!data || !atlas) return nullptr;

    const Picture whole = engine().pictures().get(name + ".png");
    std::map<std::string, Picture> images;
    const Sheet sheet =
        readSheet(*atlas, int(whole.size.width * whole.density), int(whole.size.height * whole.density));
    // Faults in the sheet are logged but don't stop the load; a part whose image is not found
    // becomes a joint without a picture.
    for (const std::string& fault : sheet.faults) log::error(name, ".atlas: ", fault);
    for (SheetFrame frame : sheet.frames) {
        frame.picture.texture = whole.texture;
        images[frame.name] = frame.picture;
    }
    // The constructor is private, so `std::make_unique` can't call it.
    std::unique_ptr<Skeleton> skeleton(new Skeleton(std::make_shared<SkeletonData>(std::move(*data))));
    skeleton->build(images);
    return skeleton;
}

void Skeleton::build(const std::map<std::string, Picture>& images) {
    for (const SkeletonPart& part : data_->parts) {
        // Only parts already built are found, so a parent must be listed before its children. A
        // part with an unknown parent hangs on the figure itself.
        const auto parent = parts_.find(part.parent);
        Node& place = parent != parts_.end() ? *parent->second : *this;
        // The joint is the corner of a node of its own, so that children stand by it.
        Node& joint = place.add(std::make_unique<Node>(), part.order);
        joint.setPosition(part.at);
        // The picture's anchor lands on the joint's origin, so turning the joint swings the
        // picture around it. Order -1 puts the picture beneath child parts of order 0 or more.
        if (const auto image = images.find(part.image); image != images.end())
            joint.add(std::make_unique<Sprite>(image->second), -1).align(part.anchor, {});
        parts_[part.name] = &joint;
    }
    // The size reaches from the figure's origin to the right and top edges; whatever lies left of
    // or below the origin is outside it.
    const Rect box = boxWithChildren();
    setSize({box.right(), box.top()});
}

void Skeleton::play(const std::string& name) {
    stop(playing);
    const auto found = data_->animations.find(name);
    // Written as a negation so that a NaN length is refused along with zero and negative ones.
    if (found == data_->animations.end() || !(found->second.seconds > 0)) return;
    const float seconds = found->second.seconds;
    // Takes the first pose at once instead of waiting for the action to move on.
    pose(name, 0);
    run(act::forever(act::progress(
            seconds, [this, name, seconds](Node&, float share) { pose(name, share * seconds); })),
        playing);
}

void Skeleton::pose(const std::string& animation, float time) {
    for (const SkeletonPart& part : data_->parts) {
        const auto& motions = data_->animations.at(animation).parts;
        const auto motion = motions.find(part.name);
        if (motion == motions.end()) continue;
        Node& joint = *parts_.at(part.name);
        if (const auto turn = valuesAt(motion->second.turn, time, 1); !turn.empty())
            joint.setRotation(turn[0]);
        // A move is an offset from the part's place in the file, not from where the joint stands
        // now, so repeated calls don't add up: at (170, 0) with way (0, 5) gives (170, 5).
        if (const auto way = valuesAt(motion->second.move, time, 2); !way.empty())
            joint.setPosition(part.at + Vec2{way[0], way[1]});
        if (const auto scale = valuesAt(motion->second.scale, time, 2); !scale.empty())
            joint.setScale({scale[0], scale[1]});
    }
}
