#pragma once

#include "game/world/WorldLogicControler.h"
#include "ui/scenes/GameScene.h"

#include <optional>

/// Hosts the world map and its screens.
class WorldScene : public GameScene {
public:
    WorldScene() : GameScene(SceneId::WorldScene) {}

protected:
    void onEnter() override;
    void onExit() override;

private:
    std::optional<WorldLogicControler> logic_;
};
