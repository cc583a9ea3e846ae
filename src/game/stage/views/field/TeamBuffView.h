#pragma once

#include "battle/tables/Buffs.h"
#include "engine/nodes/Node.h"

#include <span>
#include <vector>

class BattleHumanView;

/// The layers of a team, from the bottom up.
struct TeamLayers {
    Node &under, &figures, &over, &bars;
};

/// The signs, filters and floating that a team's buffs bring. One position shows one buff: a later one
/// replaces the earlier, which does not come back.
class TeamBuffView {
public:
    using Targets = std::span<BattleHumanView* const>;

    explicit TeamBuffView(const TeamLayers& layers) : layers_(layers) {}

    void addBuff(const battle::BuffInfo& buff, Targets targets);
    /// Takes the signs from `only`, or from everybody when that is null.
    void removeBuff(const battle::BuffInfo& buff, Targets targets, const BattleHumanView* only);
    /// Moves a figure's signs along with him.
    void carry(const BattleHumanView& figure, Vec2 way, float seconds);
    void forget(const BattleHumanView& figure);
    void removeBuffAnimationByPos(battle::BuffLook::Pos pos);

    /// A floating team hides its bars whatever this says.
    void showBars(bool show);
    void removeFloating();

private:
    using Pos = battle::BuffLook::Pos;
    struct Sign {
        Pos pos;
        const BattleHumanView* figure;  ///< null for the sign of the whole team
        Node* sprite;
    };

    void addTeamBuff(const battle::BuffLook& look);
    void addBuffForPeople(const battle::BuffLook& look, Targets targets);
    void addSign(const battle::BuffLook& look, const BattleHumanView* figure, Vec2 place);
    template <class Which>
    void removeSigns(Which which);
    void floating();
    void setFloating(bool isFloating);

    const TeamLayers layers_;
    std::vector<Sign> signs_;
    // --- The buff that was last shown at each position, and the one whose filter is on
    std::array<const battle::BuffInfo*, int(Pos::TeamUnder) + 1> addedBuff_{};
    const battle::BuffInfo* filter_ = nullptr;
    bool showsBars_ = true, isFloating_ = false;
};
