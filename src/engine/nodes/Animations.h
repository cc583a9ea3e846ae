#pragma once

#include "base/ByName.h"
#include "engine/drawing/Picture.h"
#include "engine/nodes/Action.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Pictures;

/// Pictures that follow each other.
struct Animation {
    static constexpr float usualInterval = 1.0f / 24;

    std::vector<Picture> frames;
    float interval = usualInterval;  ///< seconds a frame

    float seconds() const { return float(frames.size()) * interval; }
};

struct AnimationOptions {
    float interval = Animation::usualInterval;
    int digits = 1;  ///< of the frame number: 3 for "run_001.png"
};

/// Animations by name, each made once and shared by all who play it.
///
///     sprite.run(act::forever(act::play(animation)));
class Animations {
public:
    explicit Animations(Pictures& pictures) : pictures_(pictures) {}

    /// From the loaded frames "NAME_1.png" to that number; those that are missing are left out. When there is
    /// none at all, listed stand-ins take their places.
    std::shared_ptr<const Animation> make(std::string_view name, int frames,
                                          const AnimationOptions& options = {}) const;

    void keep(std::string_view name, std::shared_ptr<const Animation> animation);
    std::shared_ptr<const Animation> find(std::string_view name) const;
    void drop(std::string_view name);

private:
    Pictures& pictures_;
    ByName<std::shared_ptr<const Animation>> kept_;
};

namespace act {

/// Once, on a sprite, which then stays on the last frame. One without frames changes nothing.
Action play(std::shared_ptr<const Animation> animation);

}  // namespace act
