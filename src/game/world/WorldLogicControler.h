#pragma once

#include "base/Scope.h"
#include "game/world/WorldMessages.h"

#include <optional>

/// Turns what the map tells into what belongs to no single screen: it knows what a tap on a cell opens. The
/// world's scene owns one while it stands.
class WorldLogicControler {
public:
    /// After the scene's screens were made.
    void registerLogicMsg();

private:
    bool isAwaited(MeshId field) const;

    std::optional<MeshId> touched_;  ///< the cell that was tapped last
    Scope scope_;
};
