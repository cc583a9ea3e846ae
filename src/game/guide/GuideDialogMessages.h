#pragma once

#include "base/Scoped.h"
#include "core/LorwickConfig.h"

#include <string>

/// One spoken line.
struct SpokenLine {
    std::string id;       ///< of the bust: "self" for the lord, an NPC's number, a hero's or a creep's id
    std::string name;     ///< the id whose name is shown; empty for that of the bust
    std::string content;  ///< a text key; a text that is no key is shown as it is
    std::string dir = "left";  ///< the bust's side; anything else is the right

    bool isLeft() const { return dir == "left"; }
    const std::string& nameKey() const { return name.empty() ? id : name; }
};

/// Opens a speech bubble beside a bust, in the middle of the screen. `playLines` plays several in turn.
struct GuidePlotDialog {
    SpokenLine line;
    bool noAutoRemove = false;  ///< a tap doesn't close it
    bool noFinger = false;
    bool canSkip = ENABLE_SKIP_PLOT;
    Scoped<bool> onClosed;  ///< hears whether the player has skipped; the dialog is gone by then
};

/// Opens a dark band across the bottom of the screen, with the bust at one end.
struct GuideFBDialog {
    SpokenLine line;
    bool fadeIn = false;
    bool fadeOut = false;
    bool isSkipPlot = false;  ///< it closes in the next frame, unseen
    bool canSkip = ENABLE_SKIP_PLOT;
    Scoped<> skipPlotFunc;  ///< the skip control was tapped
    Scoped<bool> onClosed;  ///< as that of `GuidePlotDialog`
};
