#pragma once

#include "game/hero/views/FigureSprite.h"

#include <optional>

class FigureBar;
class Label;
struct FieldKit;
namespace battle {
struct FigureInfo;
}

/// A hero or a soldier in his team: which pose wins, where he walks, and how buffs colour and hold him.
class BattleHumanView : public Node {
public:
    /// The bar lies in another layer of the team, and the figure carries it along.
    BattleHumanView(FieldKit& kit, const battle::FigureInfo& figure, bool enemy,
                    battle::TEAM_DIRECTION direction, FigureBar& bar);

    bool isHero() const { return isHero_; }
    const std::string& img() const { return sprite_.img(); }
    battle::TEAM_STATES getPlaying() const { return playing_->state; }
    battle::TEAM_DIRECTION getDirection() const { return direction_; }
    float getHumanHeight() const { return sprite_.size().height; }
    float getDeadTime() const { return sprite_.secondsOf(battle::TEAM_STATES::DEAD); }
    /// How far above his place missiles leave and numbers rise.
    float chestHeight() const { return isHero_ ? 60 : 30; }

    // --- Poses
    /// Unless forced, a pose gives way only to a more important one. All but standing and running play once.
    void change(battle::TEAM_STATES state, bool force = false);
    /// Both count from the next pose on.
    void setDirection(battle::TEAM_DIRECTION direction) { direction_ = direction; }
    void setChangeRow(battle::RowChange change) { changeRow_ = change; }
    void flinch();
    /// A hero's ultimate, also while the teams are paused. Without its frames he vanishes for that time.
    void useSkill(float seconds);
    void setNormalScale();
    /// Thaws him and clears his filter.
    void dead();

    // --- Places in the team
    int getIndex() const { return index_; }
    void setIndex(int slot);
    /// Runs to fill a gap, until `endCover`.
    void cover(int slot, float seconds);
    void endCover() { isCovering_ = false; }
    void moveBy(Vec2 way, float seconds) { moveTo(position() + way, seconds); }
    /// Where the move under way ends, else where he stands.
    Vec2 destination() const { return movePoint_.value_or(position()); }

    // --- Hit points
    void setBloodProgress(double hp, double maxHp, bool initial = false);
    void removeBloodProgress();

    // --- Buffs
    /// A frozen figure keeps his pose and loses those that he is given.
    void setPause(bool frozen);
    bool isFrozen() const { return isFrozen_; }
    /// Standing and running go at this pace: 0.5 under a slow-down.
    void setActionRate(float rate);
    void ice();
    void gold();
    void petrifaction();
    void outline();
    void setHue(float degrees = 90);
    void clearFilter() { sprite_.setShader(nullptr); }
    void posion() { setHumanColor({0, 255, 0}); }
    void setHumanColor(Color color) { sprite_.setTint(color); }

private:
    void play(FigureSprite::Pose pose, std::function<void()> done = {});
    FigureSprite::Pose poseFor(battle::TEAM_STATES state) const;
    void rest();
    void moveTo(Vec2 point, float seconds, std::function<void()> done = {});
    void placeAt(Vec2 point);
    void showHp(double hp, double maxHp);

    FieldKit& kit_;
    const bool isHero_;
    FigureSprite& sprite_;
    const bool hasSecondHurt_;  ///< only some soldiers have these frames
    Weak<FigureBar> bar_;
    Label* hpLabel_ = nullptr;
    std::optional<FigureSprite::Pose> playing_;
    std::optional<Vec2> movePoint_;
    battle::TEAM_DIRECTION direction_;
    battle::RowChange changeRow_ = battle::RowChange::None;
    int index_ = 0;
    float actionRate_ = 1;
    bool isCovering_ = false, isFrozen_ = false, isDead_ = false;
};
