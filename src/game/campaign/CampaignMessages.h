#pragma once

#include "base/Data.h"

/// A battle or a raid has dropped a box. The city shows it, at the latest when the player comes back.
struct MisteryBoxObtained {};
/// The dropped box, once; nothing when the player has seen it.
struct TakeObtainedBox {
    using Answer = Data;
};
/// Shows the box. A tap closes the raids and opens it.
struct MisteryBoxObtainEft {
    Data boxData;
};
