#pragma once

#include "base/Data.h"

namespace localserver {

// As the client numbers them in `marchTp` and `marchTo`.

enum class MarchKind {
    Camp = 1,
    Transport = 2,
    Help = 3,  ///< soldiers for the castle or the wonder of a guild member
    Garrison = 4,
    Gather = 5,
    Scout = 6,
    Attack = 7,
    CallRally = 8,
    JoinRally = 9,
    Monster = 11,
    Nest = 12,
    Wonder = 13,
};

enum class MarchState { Go = 1, Back = 2, End = 3, Stay = 4 };

/// What stands on a cell.
enum class CellKind { Bare = 0, Castle = 1, Camp = 2, Field = 3, Monster = 4, Nest = 5, Wonder = 6 };
inline CellKind cellKindOf(const Data& cell) { return static_cast<CellKind>(cell["tp"].whole()); }

}  // namespace localserver
