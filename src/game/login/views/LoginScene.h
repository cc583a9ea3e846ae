#pragma once

#include "core/messages/Done.h"
#include "ui/scenes/BaseScene.h"

/// Where the player signs in. New players of some test groups are told a story here.
class LoginScene : public BaseScene {
public:
    LoginScene() : BaseScene(SceneId::LoginScene) {}

    void createGuideMask() override {}

protected:
    void onEnter() override;

private:
    void showLoginView();
    void removeLoginView();
    void listenToStory();
    void playStory(Done done);

    Weak<Node> loginView_;
};
