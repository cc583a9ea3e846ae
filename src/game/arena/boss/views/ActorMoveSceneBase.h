#pragma once

#include "game/arena/boss/GridMap.h"
#include "game/camelot/avatars/views/CamelotActor.h"
#include "ui/scenes/BaseScene.h"

#include <map>
#include <string>

/// A lord on such a map.
class MapActor : public CamelotActor {
public:
    using CamelotActor::CamelotActor;
    /// He has reached another cell.
    Signal<const GridPoint&> moved;

protected:
    void _updateGridPos(ActorMap& map, int x, int y) override;
};

/// A scene with a map on which lords walk. A tap takes the player's own one there, and the view follows him.
class ActorMoveSceneBase : public BaseScene, public ActorMap {
public:
    using PictureAt = std::string (*)(int column, int row);
    ActorMoveSceneBase(SceneId id, const GridMap& ground, PictureAt pictureAt);

    Size getMapSize() const { return ground_.size(); }
    /// A place that counts from the top left corner of the map.
    Vec2 getFlipY(Vec2 place) const { return {place.x, getMapSize().height - place.y}; }
    void lookAtGird(int x, int y, float seconds = 0) { lookAtPixel(gird2Pixel(x, y), seconds); }

    // --- For who walks here. A cell outside the map means the nearest one.
    Vec2 gird2Pixel(int x, int y) const override { return ground_.centreOf(ground_.inside({x, y})); }
    GridPoint pixel2Gird(Vec2 pixel) const override { return ground_.cellAt(pixel); }
    bool isTransparent(int x, int y) const override { return ground_.isTransparent({x, y}); }
    void lookAtPixel(Vec2 pixel, float seconds = 0) override;
    void pushTurning(const GridPoint&) override {}
    Node& getActorLayer() override { return *actors_; }

    // --- The others
    /// Null for who isn't there.
    MapActor* getActor(const std::string& uid) const;
    /// Makes his avatar, or brings it up to date.
    MapActor& createActor(const MapPlayer& player);
    void onActorMove(const CamelotMove& move);
    void removeActor(const std::string& uid);

    // --- The player's own
    MapActor* mActor() const { return own_.get(); }
    MapActor& initPlayer(const GridPoint& place);
    void playerRunTo(const GridPoint& cell);

protected:
    void onEnter() override;
    /// He has set off.
    virtual void actorMove(const GridPath& path) = 0;

private:
    MapActor& enter(const AvatarLook& look, AvatarTexts texts, bool isPlayer, const GridPoint& place);
    void placeAt(MapActor& actor, const GridPoint& cell);
    TouchAnswer onMapTouched(const Touch& touch);

    const GridMap& ground_;
    Node* field_;
    Node* actors_;
    TapDetector tap_;
    std::map<std::string, Weak<MapActor>> others_;
    Weak<MapActor> own_;
};
