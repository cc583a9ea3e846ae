#pragma once

#include "base/Data.h"
#include "engine/nodes/Node.h"

#include <memory>

/// A ranking of the older ranking window.
struct OlderRankKind {
    int type;  ///< its number on the server
    int tab;
    const char* name;    ///< text key, like `header`
    const char* header;  ///< over the values
    const char* value;   ///< the row's field that is shown
    bool isLevel = false;
    bool isOfGuilds = false;
};

/// A lord or a guild in its place, with what the player can do about it.
std::unique_ptr<Node> createOlderRankRow(const OlderRankKind& kind, int place, const Data& row);
