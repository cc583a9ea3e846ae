#pragma once

#include <string>

// What the city shows of things that are kept elsewhere. In every other scene nobody obeys, and the city asks
// for the present state when it is built. Buildings go by the ids under which the server lists them.

/// The wall burns, or does no longer.
struct CheckIsFire {};
/// The ship has something that the player hasn't bought.
struct ShowShipMark {};
/// The alchemist counts down, waits or has finished.
struct ShowAlchemyTimer {};
/// Puts up or takes down the embassy's button that helps all guild members.
struct ShowHelpAllBtn {
    bool shown = true;
};
inline constexpr const char* tavernId = "B15";
/// Starts or stops an animation on the tavern's roof, while a summon is revealed.
struct TavernAnimation {
    enum class Kind { Lightning, Thunder, Item };
    Kind kind{};
    bool plays = true;
};
/// Dims the city behind the summon screen, or gives it its colours back.
struct ShadeCity {
    enum class Shade { None, Grey, Dark };  ///< `Dark` comes slowly and leaves the tavern grey
    Shade shade{};
};
/// The camera will not go back to the place that it remembers.
struct ClearSavedPoint {};

// --- Works whose end has moved
/// The work of a build queue. False before the city is known.
struct HurryBuildQueue {
    std::string queue;
    double end_time = 0;
    using Answer = bool;
};
