#pragma once

#include "battle/BattleEnums.h"
#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <string>
#include <vector>

class BattleClock;
class SkillButtonView;
namespace battle {
class BattleBase;
struct BattleEvent;
struct SkillInfo;
struct TeamInfo;
}  // namespace battle

/// The buttons of the player's heroes along the lower edge, and the banners that name all ultimates.
class BattleSkillBar : public Node {
public:
    /// It follows the battle through the clock. Taps are ignored while `takesTaps` says no.
    BattleSkillBar(const battle::BattleBase& battle, BattleClock& clock, std::function<bool()> takesTaps);

    /// Of the buttons that are in play, from the right.
    std::vector<std::string> heroIds() const;
    /// Makes the buttons known to the tutorial, once they stand on the screen.
    void registerControls() const;
    /// Tells the tutorial of the buttons that are full from the start.
    void announceFullButtons();

private:
    struct Slot {
        battle::TeamNo team;
        battle::FigureNo hero;
        SkillButtonView* button;
    };

    void addButton(const battle::TeamInfo& team);
    /// Null for a team without a button, and after its hero's death.
    const Slot* slotOf(battle::TeamNo team) const;
    void tap(battle::TeamNo team, bool full);
    void show(const battle::BattleEvent& event);
    void showOnButton(Slot slot, const battle::BattleEvent& event);
    void announceIfFull(SkillButtonView& button, double anger);
    void showState(const battle::TeamInfo& team);
    void showCast(battle::TeamNo team);
    void removeSkillButton(Slot slot);
    void skillTips(battle::TeamNo caster, const battle::SkillInfo& skill);

    const battle::BattleBase& battle_;
    BattleClock& clock_;
    std::function<bool()> takesTaps_;
    std::vector<Slot> slots_;
    Weak<Node> leftSkillTips_, rightSkillTips_;
    std::vector<Picture> portraits_;  ///< held, so that no banner has to load one
};
