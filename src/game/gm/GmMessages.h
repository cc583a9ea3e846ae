#pragma once

/// A developer's dot over every game scene, from which tools open.
struct DebugDot {};
struct IsDebugDotWanted {
    using Answer = bool;
};
