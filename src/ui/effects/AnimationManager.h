#pragma once

#include "core/Services.h"
#include "core/tables/ConfigTable.h"
#include "engine/nodes/Animations.h"

#include <functional>
#include <memory>
#include <set>
#include <string>

class Sprite;

struct AnimationRow {
    int num = 0;  ///< the number of frames
};
/// Effects by their ids, figures by model, action and facing: "S1_attack_front", "blue_MS1_run_back".
extern const ConfigTable<AnimationRow> animationTable;

/// Makes frame animations by their ids in the config table, from the frames "ID_1.png" onwards of a loaded
/// sheet. A missing animation has no frames: it shows nothing and ends at once.
class AnimationManager {
public:
    using Animated = std::shared_ptr<const Animation>;

    Animated getAnimation(const std::string& id, float rate = Animation::usualInterval) const;
    /// Returns a sprite that loops the animation.
    std::unique_ptr<Sprite> getPlayingAnimation(const std::string& id,
                                                float rate = Animation::usualInterval) const;

    struct Once {
        float rate = Animation::usualInterval;
        bool remove = true;  ///< removes the sprite at the end
        float delay = 0;
        std::function<void()> done;
    };
    std::unique_ptr<Sprite> getPlayAnimationOnce(const std::string& id, Once options) const;

    /// The animation of a soldier, hero or lord. It is cached.
    Animated getHumanAnimation(const std::string& model, const std::string& action, const std::string& facing,
                               const std::string& color = {});
    /// Frees the cached figure animations, before the next scene.
    void removeHumanAnimation();

private:
    std::set<std::string> humans_;
};

inline constexpr Service<AnimationManager> gAnimation;
