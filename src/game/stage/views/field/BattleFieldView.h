#pragma once

#include "battle/BattleEnums.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <string_view>

namespace battle {
class BattleBase;
struct BattleEvent;
struct Cast;
}  // namespace battle

/// All that stands, flies and sounds on the battle map: teams, walls, buffs, missiles, numbers and skills.
/// Its points are those of the map. It only reads the battle; its owner runs the frames and hands on the
/// events.
///
///     auto& field = mapContainer.make<BattleFieldView>(battle);
///     battle->mainLoop();                                // the listener keeps the events
///     for (const auto& event : heard) field.show(event);
///
/// It asks `gBattleMusicMgr` for the sounds and tells it how many teams attack; `init` and `update` are the
/// owner's. So are skill buttons, banners, drops and the shaking of the screen.
class BattleFieldView : public Node {
public:
    /// Shows the teams as they stand now. The battle's sheets must be loaded.
    explicit BattleFieldView(std::shared_ptr<const battle::BattleBase> battle);
    ~BattleFieldView() override;

    /// Every event, in the order of the battle; also those that an input sets off between frames.
    void show(const battle::BattleEvent& event);
    /// After a fast pass, in place of its events: figures and bars take the battle's present state, without
    /// effects or sounds.
    void showLastState();

    /// Holds the teams, under a dark mask if asked; missiles, numbers and skills go on. A flag, not a count.
    void pauseTeams(bool masked);
    void resumeTeams();
    /// The lead-in of an ultimate cast by hand, after `pauseTeams`: the caster and his enemy targets stand
    /// above the mask until `resumeTeams`, and he takes his pose. After a tap, `gathering` glows under him.
    void showCast(const battle::Cast& cast, bool gathering);

    /// Where a team is seen, or was seen last.
    Vec2 placeOf(battle::TeamNo team) const;
    /// Puts a drop at the place of a team and just behind it, in the layer that pauses with the teams.
    Node& addBehind(battle::TeamNo team, std::unique_ptr<Node> drop);

    /// The tutorial's blinking arrow under the teams of this hero.
    void showArrowAnimationByHeroId(std::string_view heroId, bool isEnemy, bool show);
    // --- For the developers' overlay: on all living figures
    void setHue(float degrees);
    void setHumanColor(Color color);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
