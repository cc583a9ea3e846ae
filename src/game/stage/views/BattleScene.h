#pragma once

#include "game/stage/StageMessages.h"
#include "ui/scenes/GameScene.h"

/// Hosts one battle.
class BattleScene : public GameScene {
public:
    explicit BattleScene(BattleStart start) : GameScene(SceneId::BattleScene), start_(std::move(start)) {}

protected:
    void onEnter() override;
    void onExit() override;

private:
    int playerSide() const;

    BattleStart start_;
};

/// Where developers arrange formations and try them.
class BattleDebugScene : public GameScene {
public:
    BattleDebugScene() : GameScene(SceneId::BattleDebugScene) {}

protected:
    void onEnter() override {
        GameScene::onEnter();
        closeGuideMask();
    }
};
