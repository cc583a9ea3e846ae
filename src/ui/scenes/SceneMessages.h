#pragma once

#include "base/Data.h"
#include "engine/Geometry.h"

#include <functional>
#include <string>

// What scenes ask and tell the features when they are entered, changed or left. Each heading names the
// feature that answers.

// --- platform
/// Signs in without asking the player, as far as the service can; then the login goes on, once.
struct FastLogin {
    std::function<void()> then;
};
/// The service's own way out of the game, which asks the player itself. False where there is none.
struct ExitGameBySDK {
    using Answer = bool;
};

// --- stage
/// How the troops of a hero or a soldier look. Some soldiers wear the colour of their side.
struct FigureOf {
    std::string id;
    struct Answer {
        std::string model;
        bool wearsColour = false;
    };
};

// --- world
/// The player is on his way to the world map.
struct PrepareWorld {};
struct REMOVE_WORLDMAP_KERNEL {};
struct REMOVE_WORLDMAPUIVIEW {};

// --- task
/// After a battle the campaign map opens by itself.
struct IsAutoOpenMap {
    using Answer = bool;
};

// --- camelot
/// A scene with walking avatars brings the player's one to the entrance of the dungeons.
struct ChangeToDungenon {
    std::function<void()> then;
};

// --- campaign
/// A battle or a raid has dropped a box. The city shows it, at the latest when the player comes back.
struct MisteryBoxObtained {};
/// Returns the dropped box once; nothing if the player has already seen it.
struct TakeObtainedBox {
    using Answer = Data;
};
/// Shows that a box has dropped, until the player taps.
struct MisteryBoxObtainEft {
    Data boxData;
    std::function<void()> onTapped;
};
/// Opens the view of a dropped box's contents and price.
struct MisteryBox {
    Data boxData;
};
/// Closes the results of raids, if they are open.
struct CloseRaids {};

// --- arena
/// Opens the arena of all servers, when it is open to the player.
struct OpenCrossArenaView {};

// --- gm
/// A widget: the developers' dot, which opens a menu of tools. Stands in a node that covers the screen.
struct DebugDot {
    static constexpr int order = 100;
    Size size{60, 60};
};
/// The developers' command line, on a desktop: opens, or closes the open one.
struct ToggleConsole {};
