#pragma once

#include "game/formation/FormationMessages.h"
#include "ui/scenes/GameScene.h"

/// A scene that holds nothing but one formation editor. No way of the game leads here: editors open on the
/// scene in which the player is.
class FormationScene : public GameScene {
public:
    /// Takes the struct that opens the editor.
    explicit FormationScene(ViewArguments editor = FormationNor{});

private:
    void onEnter() override;

    ViewArguments editor_;
};
