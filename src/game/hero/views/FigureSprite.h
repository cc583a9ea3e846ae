#pragma once

#include "battle/BattleEnums.h"
#include "engine/nodes/Sprite.h"

#include <functional>
#include <string>

struct Animation;

/// The body of a hero or a soldier, as large as in a battle, with his place in its middle. It shows nothing
/// until it plays, and its sheet (`gAsset->getAniResName`) must be loaded by then.
///
///     make<FigureSprite>("S3", false).loop({.state = battle::TEAM_STATES::RUN});
class FigureSprite : public Sprite {
public:
    struct Pose {
        battle::TEAM_STATES state = battle::TEAM_STATES::STAND;
        battle::TEAM_DIRECTION direction = battle::TEAM_DIRECTION::BACK;
        bool mirrored = false;
        friend bool operator==(const Pose&, const Pose&) = default;
    };

    /// A soldier of the players wears blue, or red as an `enemy`.
    FigureSprite(const std::string& id, bool enemy);

    /// The model: "MH1", "MS3".
    const std::string& img() const { return img_; }
    /// The length of a pose by the frame tables; 0 for one that the model lacks.
    float secondsOf(battle::TEAM_STATES state) const;

    // --- Each replaces the pose that plays, and shows its first picture at once.
    /// `phase` is the share of the pose at which it begins, so that a crowd doesn't move as one.
    void loop(Pose pose, float rate = 1, float phase = 0);
    /// Stays on the last picture.
    void playOnce(Pose pose, std::function<void()> done = {});

private:
    std::shared_ptr<const Animation> begin(Pose pose);

    std::string img_, color_;
};
