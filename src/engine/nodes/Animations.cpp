/*
 * Builds frame animations from loaded pictures, keeps them by name for sharing, and turns one into
 * an action that steps through its pictures. make() only builds: find() knows the result once a
 * caller has passed it to keep(). A running play() holds its own shared pointer, so drop() doesn't
 * disturb it.
 */
#include "engine/nodes/Animations.h"

#include "base/Log.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"

#include <algorithm>
#include <utility>

namespace {

/// More would fill the memory: a battle shows some 50 kinds of figures.
constexpr int mostStandIns = 4;

// Pads with zeros but never cuts: 7 with 3 digits gives "_007.png", 1234 stays "_1234.png".
std::string frameName(std::string_view animation, int frame, int digits) {
    std::string number = std::to_string(frame);
    number.insert(0, std::size_t(std::max(0, digits - int(number.size()))), '0');
    return text::of(animation, '_', number, ".png");
}

}  // namespace

std::shared_ptr<const Animation> Animations::make(std::string_view name, int frames,
                                                  const AnimationOptions& options) const {
    auto animation = std::make_shared<Animation>();
    animation->interval = options.interval;
    const auto add = [&](const Picture& picture) {
        if (picture) animation->frames.push_back(picture);
    };
    // A frame that isn't found is skipped, which makes the animation shorter.
    for (int frame = 1; frame <= frames; ++frame)
        add(pictures_.find('#' + frameName(name, frame, options.digits)));
    if (animation->frames.empty())
        for (int frame = 0; frame < frames; ++frame) {
            const int standIn = frames <= mostStandIns ? frame : frame * mostStandIns / frames;
            add(pictures_.find(frameName(name, standIn + 1, options.digits)));
        }
    if (const int missing = frames - int(animation->frames.size()); missing > 0)
        log::warn("animation ", name, " lacks ", missing, " of ", frames, " frames");
    return animation;
}

void Animations::keep(std::string_view name, std::shared_ptr<const Animation> animation) {
    kept_[std::string(name)] = std::move(animation);
}

std::shared_ptr<const Animation> Animations::find(std::string_view name) const {
    const auto found = kept_.find(name);
    return found == kept_.end() ? nullptr : found->second;
}

void Animations::drop(std::string_view name) { kept_.erase(std::string(name)); }

namespace act {

Action play(std::shared_ptr<const Animation> animation) {
    // Read before the pointer moves into the lambda, since the order in which arguments are
    // evaluated isn't fixed.
    const float seconds = animation->seconds();
    return progress(seconds, [animation = std::move(animation)](Node& sprite, float share) {
        const auto& frames = animation->frames;
        if (frames.empty()) return;
        // A frame that begins right now is a hair late when times are added up.
        const auto frame = std::size_t(share * float(frames.size()) + 0.001f);
        // At share 1 the index equals the number of frames; the minimum brings it back to the last
        // one.
        static_cast<Sprite&>(sprite).setPicture(frames[std::min(frame, frames.size() - 1)]);
    });
}

}  // namespace act
