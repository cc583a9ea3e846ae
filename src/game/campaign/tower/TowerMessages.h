#pragma once

#include "base/Data.h"

#include <string>

// What other features may ask of the tower, and what it tells them.

/// Whether a floor ("DG1_5") is among those of the present run that the client knows as cleared.
struct BolDnfLvMatch {
    std::string floorKey;
    using Answer = bool;
};

/// An event of `gEvent`: floors were swept. `data` is the server's answer, with their number as `num`.
struct RAIDS_DNF_EVENT {
    Data data;
};
