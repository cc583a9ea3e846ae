#pragma once

#include "game/stage/BattleMessages.h"
#include "ui/scenes/GameScene.h"

/// Hosts one battle.
class BattleScene : public GameScene {
public:
    explicit BattleScene(EnterBattleStage stage)
        : GameScene(SceneId::BattleScene), stage_(std::move(stage)) {}

protected:
    void onEnter() override;
    void onExit() override;

private:
    EnterBattleStage stage_;
};

/// Where developers arrange formations and try them. Its close button leads back into the game.
class BattleDebugScene : public GameScene {
public:
    BattleDebugScene() : GameScene(SceneId::BattleDebugScene) {}

protected:
    void onEnter() override;
};
