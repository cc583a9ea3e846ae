#pragma once

#include "ui/scenes/BaseScene.h"
#include "ui/screens/NotificationCenter.h"

/// The base of the scenes that are entered after the login.
class GameScene : public BaseScene {
public:
    using BaseScene::BaseScene;

protected:
    /// Creates the UI layer of city or world with all its mediator screens, hidden. Call it before the base's
    /// `onEnter`, which opens views.
    Node& createUILayer(ScreenTable table);
    void onEnter() override;

private:
    void showMisteryBoxObtainEft();
};
