#pragma once

#include "base/Signal.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/boss/WorldBossRecords.h"

#include <map>
#include <string>

/// The whole map in small, with a mark for everybody. Places are pixels of the map.
class WorldBossMapView : public Sprite {
public:
    explicit WorldBossMapView(Size mapSize);

    Signal<const std::string&> bossTapped;

    void updatePlayer(Vec2 place);
    /// Others glide to their new place.
    void updateActor(const std::string& uid, Vec2 place);
    void removeActor(const std::string& uid);
    void updateBoss(const MapBoss& boss, Vec2 place, bool visible);

private:
    Vec2 convert(Vec2 place) const;
    Sprite& mark(const std::string& name, const char* picture, int order);

    Size mapSize_;
    std::map<std::string, Sprite*> marks_;
};
