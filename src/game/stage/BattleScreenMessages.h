#pragma once

// How the tutorial and the developers' overlay reach the battle screen. Outside a battle nobody takes these.

#include "core/messages/Done.h"
#include "engine/Geometry.h"

#include <functional>
#include <string>

// --- For the tutorial

/// An event of `gEvent`: holds the battle without darkening it, or lets it go on.
struct BATTLE_PAUSE_EVENT {
    bool pause = false;
};
/// Brings a point of the screen to its centre. `done` is called when the camera stops or is sent elsewhere.
struct BattleLookAt {
    Vec2 point;
    float pace = 0;  ///< the speed is the distance from the point to the map's corner, divided by this
    std::function<void()> done;
};
/// The blinking arrow under the teams of a hero.
struct ShowBattleArrow {
    std::string heroId;
    bool isEnemy = false;
    bool show = true;
};
/// After the delay the battle stops for `job`, for as long as that keeps its `Done`. The delay rests while
/// the battle is stopped, and is dropped when it ends.
struct BattleWaitTime {
    float delay = 0;
    std::function<void(Done)> job;
};
/// Skill buttons and banners. Once the battle has a winner they don't come back.
struct SetBattleUIVisible {
    bool visible = true;
};
/// The player skips the dialogues of this battle.
struct SetIsSkipPlot {
    bool skip = true;
};
struct IsSkipPlot {
    using Answer = bool;
};
/// Takes away the buttons for pause and skip, and that for auto-fight unless it is kept.
struct RemoveBattleQuit {
    bool keepAuto = false;
};

// --- For the developers' overlay

struct SetBattleHue {
    float degrees = 0;
};
struct SetBattleHumanColor {
    Color color;
};
/// Drops all that waits for the teams in the battle's timer.
struct RemoveBattleReference {};
