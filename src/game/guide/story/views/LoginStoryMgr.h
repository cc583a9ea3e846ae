#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "engine/nodes/Node.h"
#include "game/guide/GuideDialogMessages.h"

#include <functional>
#include <vector>

class LoginStoryScene;

/// Directs the first minutes of a player without a lord: the camera of each stage, the siege, the battle and
/// the choice of lord. The tutorial's steps speak in between, and tell it when to go on. This story uses the
/// stages 1, 5 and 6; the others and `talk` are there for stories that need no tutorial.
class LoginStoryMgr : public ModuleBase {
public:
    /// The scene has entered. A number that is no stage does nothing.
    void start(LoginStoryScene& scene, int stageId);

    /// The opening pan to the gate. `done` runs at its end, before the event `PreCityMoveComplete`.
    void stage1(std::function<void()> done = {});
    /// The siege, which ends in the event `PreCityMoveComplete`.
    void startBoomAtkAndMoveMap();
    bool isStartAttack() const { return isAttack_; }
    /// Asks for the battle and starts it. A refusal is shown, and nothing tries again.
    void stage6();
    /// Opens the choice of lord on the current scene.
    void selectHero();
    /// Shows lines in the band at the bottom. Without lines `done` is not called.
    void talk(std::vector<SpokenLine> lines, std::function<void()> done = {});

private:
    void stage2();
    void stage3();
    void stage4();
    void stage5();

    Weak<LoginStoryScene> scene_;
    bool isAttack_ = false;
};

inline constexpr Module<LoginStoryMgr> gLoginStoryMgr;
