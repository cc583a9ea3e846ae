#pragma once

#include "game/city/CityBuildings.h"
#include "game/guide/story/views/Siege.h"
#include "ui/scenes/BaseScene.h"

#include <optional>

class CityView;

/// The city of the intro story: under siege before the battle, burning after it. It is not the player's, and
/// nothing of it enters his records. `LoginStoryMgr` decides what happens when. The pictures and the mask are
/// there for stories that need no tutorial.
class LoginStoryScene : public BaseScene {
public:
    static constexpr int afterBattle = 5;  ///< the first stage without the enemy

    explicit LoginStoryScene(int stageId = 1);

    CityView& cityView() const { return *cityView_; }
    /// Null after the battle.
    Siege* siege() { return siege_ ? &*siege_ : nullptr; }

    /// Tells the foreword and the pictures over the city, and then starts its stage anew.
    void startStoryAnimation();
    static void playBGM();
    /// An invisible layer that takes every touch.
    void addMask();
    void removeMask();

protected:
    void onEnter() override;
    void onExit() override;

private:
    void addBuildings();

    const int stageId_;
    CityBuildings buildings_;
    CityView* cityView_ = nullptr;
    std::optional<Siege> siege_;
    Weak<Node> mask_;
};
