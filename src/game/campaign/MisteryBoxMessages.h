#pragma once

#include "base/Data.h"

/// The live list of the surprise boxes of the player and his friends.
struct MisteryBoxList {
    using Answer = Data;
};
/// The screen on which friends help to open them.
struct MysteryboxHelp {};
