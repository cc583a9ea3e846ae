#pragma once

#include "base/ByName.h"
#include "game/stage/views/field/AnimationBase.h"
#include "game/stage/views/field/BattleNumbers.h"

#include <deque>
#include <span>

struct Animation;

/// What a normal attack sends from one chest to another.
struct Shot {
    Vec2 selfPos, targetPos;
    battle::TEAM_DIRECTION dir{};
};

/// All that flies, flashes or floats over the figures, at points of the map. It goes on while the teams are
/// paused. Numbers, arrows and magic balls wait in queues, of which every frame takes two each.
class BattleEffectView : public Node {
public:
    /// `under` is the layer for what lies under the figures.
    explicit BattleEffectView(Node& under);

    void showDropBlood(const DropBlood& drop) { cacheDrop_.push_back(drop); }
    void showTrajectoryArrow(const Shot& shot) { cacheShooting_.push_back(shot); }
    void showTrajectoryMagic(const Shot& shot) { cacheMagic_.push_back(shot); }
    /// Forgets what still waits in the queues.
    void clearQueues();

    /// The flying effect of a hero's normal attack, and its impact.
    void handleSpecialTra(const battle::AttackAnimation& attack, const Shot& shot);
    void handleHitEffect(Vec2 place) { puff(hits_, place); }
    /// The script must outlive this view. `skillName` is a text key, and mostly empty.
    void showHeroAnimation(const battle::SkillScript& script, const SkillFlight& flight,
                           const std::string& skillName);

private:
    using Track = std::span<const battle::ScriptStep>;

    void drainQueues();
    void launchArrow(const Shot& shot);
    void launchMagic(const Shot& shot);
    void puff(Pool<Sprite>& pool, Vec2 place);
    void showName(const std::string& skillName, Vec2 place);
    void playTrack(Track steps, const SkillFlight& flight, bool isMain);
    const std::shared_ptr<const Animation>& animationOf(const std::string& id);

    Node& under_;
    // --- The layers, from the bottom up
    Pool<Sprite>&arrows_, &magics_, &spurts_;
    BattleNumbers& numbers_;
    Pool<Sprite>&hits_, &specials_;
    Node &steps_, &names_;

    std::deque<DropBlood> cacheDrop_;
    std::deque<Shot> cacheShooting_, cacheMagic_;
    ByName<std::shared_ptr<const Animation>> animations_;
};
