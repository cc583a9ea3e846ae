#pragma once

#include "game/world/WorldRecords.h"
#include "game/world/map/MapGeometry.h"

#include <algorithm>
#include <utility>

/// The way of a march over the map, in the map's points. It leads back when the march does.
struct MarchWay {
    Vec2 from, to;

    MarchWay(MeshId begin, MeshId end, March_State state)
        : from(getMeshIdCenterPos(begin)), to(getMeshIdCenterPos(end)) {
        if (state == March_State::Back) std::swap(from, to);
    }
    /// Of a march on the map or one of the player's own.
    template <class March>
    explicit MarchWay(const March& march) : MarchWay(march.beginMeshId(), march.endMeshId(), march.state) {}

    /// Where the army is at this time of the server.
    template <class March>
    static Vec2 placeOf(const March& march, double now) {
        const auto [from, to] = MarchWay(march);
        const double duration = march.endTime - march.startTime;
        if (march.endTime <= now || duration <= 0 || !isWalking(march.state)) return to;
        return from + (to - from) * float(std::max(0.0, (now - march.startTime) / duration));
    }
    static bool isWalking(March_State state) {
        return state != March_State::Stay && state != March_State::End;
    }
};
