#pragma once

#include "game/world/WorldLogicControler.h"
#include "ui/scenes/GameScene.h"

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
