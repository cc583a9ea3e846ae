#pragma once

#include "game/core/GameScene.h"
#include "game/core/WorldLogicControler.h"

/// Hosts the world map and its screens.
class WorldScene : public GameScene {
public:
    WorldScene() : GameScene(SceneId::WorldScene) {}

protected:
    void onEnter() override;
    void onExit() override;

private:
    std::unique_ptr<WorldLogicControler> logic_;
};
