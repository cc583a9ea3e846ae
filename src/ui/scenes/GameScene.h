#pragma once

#include "ui/scenes/BaseScene.h"
#include "ui/screens/NotificationCenter.h"

/// A scene in which the player is in the game proper.
class GameScene : public BaseScene {
public:
    using BaseScene::BaseScene;

protected:
    /// The layer of city or world with all its screens, hidden. Before the base's `onEnter`, which opens
    /// views.
    Node& createUILayer(ScreenTable table);
    void onEnter() override;

private:
    void showMisteryBoxObtainEft();
};
