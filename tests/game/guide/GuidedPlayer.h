#pragma once

#include "engine/TestDisplay.h"
#include "game/TestGame.h"

#include <functional>
#include <string>

class LedMask;

/// A player who knows nothing of the tutorial's table: he touches whatever the screen asks him to touch.
///
///     GuidedPlayer player{game};
///     player.signIn();
///     player.play();
class GuidedPlayer {
public:
    explicit GuidedPlayer(TestGame& game) : game_(game) {}

    /// Hears of each step that asks for a touch, and says whether the player has to look again.
    using Interlude = std::function<bool(const std::string& step)>;
    bool hearsOfEveryStep = false;  ///< the interlude also comes while a step asks for no touch

    /// The one tap of the login screen.
    void signIn();
    /// Follows the guide until this part is on the screen.
    void playUntil(const std::string& part, const Interlude& interlude = {});
    /// Follows it to its end, and takes the newcomer's reward.
    void play(const Interlude& interlude = {});

    LedMask& ledMask();
    /// The step that asks for something now.
    static std::string leadingStep();

private:
    std::function<void()> wantedTouch();
    void followFinger();
    void chooseLord();
    void giveName();
    void look(const std::string& name);

    TestGame& game_;
    bool hasChosen_ = false;
};

/// With the variable LORWICK_PICTURES set, what he is asked to touch is saved there.
const char* pictureFolder();
inline TestDisplay::Pixels pixelsForPictures() {
    return pictureFolder() ? TestDisplay::Pixels::Drawn : TestDisplay::Pixels::NotDrawn;
}
