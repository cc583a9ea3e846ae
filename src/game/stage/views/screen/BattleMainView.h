#pragma once

#include "game/stage/BattleMessages.h"
#include "game/stage/views/screen/BattleCamera.h"
#include "game/stage/views/screen/BattleClock.h"
#include "ui/screens/ViewNode.h"

class BattleFieldView;
class BattleSkillBar;
class BattleTopBar;

/// The battle screen. It joins its rooms and holds no rule: `BattleClock` runs the battle, `BattleCamera`
/// moves the map with the `BattleFieldView` on it, and over them lie `BattleSkillBar`, `BattleDrops` and
/// `BattleTopBar`. Others reach it by the structs of `BattleScreenMessages.h`.
class BattleMainView : public ViewNode {
public:
    explicit BattleMainView(EnterBattleStage stage);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void startSound() const;
    void followClock();
    void takeDrags();
    void obeyOrders();
    void onEnter();

    void show(const battle::BattleEvent& event);
    void showCast(const battle::Cast& cast);
    void setUIVisible(bool visible);
    void setAllUIVisible(bool visible);

    const EnterBattleStage stage_;
    battle::BattleBase& battle_;
    Node& move_con_;  ///< what the camera moves
    Node& ui_con_;
    BattleCamera camera_;
    BattleClock clock_;
    BattleFieldView* field_;
    BattleSkillBar* skillBar_;
    BattleTopBar* topBar_;
    bool isSkipPlot_ = false;
};
