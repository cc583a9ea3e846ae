#pragma once

#include "game/stage/views/field/BattleTeamBase.h"
#include "game/stage/views/field/TeamBuffView.h"

#include <string>
#include <vector>

class BattleHumanView;
struct FieldKit;
namespace battle {
struct FigureInfo;
struct TeamInfo;
}  // namespace battle

/// A hero and his soldiers in their slots, with their bars and buffs.
class BattleTeamView : public BattleTeamBase {
public:
    /// Its dead are laid into `fallen`, a layer under all teams that shares their space.
    BattleTeamView(FieldKit& kit, const battle::TeamInfo& team, Node& fallen);

    BattleHumanView& createHuman(const battle::FigureInfo& figure, const battle::TeamInfo& team);
    const std::string& getHeroId() const { return heroId_; }
    bool isEnemy() const { return enemy_; }
    /// The soldiers, then the hero. A falling figure is no longer among them.
    const std::vector<BattleHumanView*>& getAllAlive() const { return alive_; }
    /// Null once he is dead.
    BattleHumanView* hero() const;
    /// Where one of its figures is seen on the map.
    Vec2 placeOf(const BattleHumanView& figure) const;

    void setDirection(battle::TEAM_DIRECTION direction);
    void coverPos(int slot, BattleHumanView& figure, float seconds);
    void useSkill(float seconds);
    /// Power gathers under the team. It rises above the mask with the team, and plays though that is paused.
    void showButtonEffect();
    void soldierStand();
    /// A skill throws the soldiers off their feet.
    void fall();
    /// The figure falls, lies for a while and fades.
    void deadRemove(BattleHumanView& figure);
    /// Goes as soon as nobody is falling.
    void leave() override;

    void addBuff(const battle::BuffInfo& buff, bool heroOnly);
    void removeBuff(const battle::BuffInfo& buff, bool heroOnly);
    void arrowAnimation(bool show);

    // --- No rule of today's battles asks for these.
    BattleHumanView* findByIndex(int slot) const;
    void humanForce(BattleHumanView& figure, float seconds);
    void floatingShortly();

private:
    TeamBuffView::Targets targetsOf(bool heroOnly) const;
    void removeHuman(BattleHumanView& figure);

    FieldKit& kit_;
    Node& fallen_;
    const std::string heroId_;
    const bool enemy_;
    const TeamLayers layers_;
    TeamBuffView buffs_;
    std::vector<BattleHumanView*> alive_;
    Weak<Node> guideArrow_;
    int falling_ = 0;
    bool isLeaving_ = false;
};
