#pragma once

/// A developer's dot over every game scene, from which tools open.
struct DebugDot {};
struct IsDebugDotWanted {
    using Answer = bool;
};

/// The developers' command line, on a desktop: opens, or closes the open one.
struct ToggleConsole {};
