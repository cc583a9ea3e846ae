/*
 * Lays out a map of square pictures, walks lords over it and keeps the view on the player's own
 * one. A tap becomes a cell, then a path; the path sets the own lord walking and goes on to the
 * derived scene through actorMove(). The others are driven from outside by createActor(),
 * onActorMove() and removeActor(), which find them by id in others_. Cells that come with them are
 * brought inside the ground before an avatar is sent there.
 */
#include "game/arena/boss/views/ActorMoveSceneBase.h"

#include "engine/Engine.h"
#include "engine/nodes/Excuse.h"
#include "engine/nodes/Sprite.h"
#include "game/camelot/avatars/AvatarLook.h"
#include "game/guild/GuildMgr.h"
#include "game/lord/UserLordMgr.h"

#include <algorithm>
#include <utility>

// The base class goes first, so that whoever listens to moved finds an actor whose cell is already
// the new one.
void MapActor::_updateGridPos(ActorMap& map, int x, int y) {
    CamelotActor::_updateGridPos(map, x, y);
    moved({x, y});
}

ActorMoveSceneBase::ActorMoveSceneBase(SceneId id, const GridMap& ground, PictureAt pictureAt)
    : BaseScene(id), ground_(ground), field_(&make<Node>()), actors_(nullptr) {
    field_->setName("field");
    field_->setSize(getMapSize());
    const float side = ground_.tile();
    // A picture is placed as long as its near edge lies within the map, so the last one may stick
    // out: a map 1000 wide with tiles of 300 gets columns 0 to 3. The tile size must be above
    // zero, or the loops would not end.
    for (int row = 0; float(row) * side < getMapSize().height; ++row)
        for (int column = 0; float(column) * side < getMapSize().width; ++column)
            field_->make<Sprite>(pictureAt(column, row))
                .align(anchor::leftTop, getFlipY({float(column) * side, float(row) * side}));
    // Until this line actors_ is null, so getActorLayer() must not be called before it.
    actors_ = &field_->make<Node>();
    actors_->setName("actors");
    excuse(*actors_, Flaw::OffScreen, "lords walk all over the map");
    excuse(*actors_, Flaw::Overlap, "lords walk past each other");
    field_->onTouch([this](const Touch& touch) { return onMapTouched(touch); });
}

void ActorMoveSceneBase::onEnter() {
    BaseScene::onEnter();
    // This sets the view without a duration and thereby ends a timed lookAtPixel() that is still
    // gliding. Before initPlayer() nobody is followed and the view can be moved freely.
    every(0, [this] {
        if (own_) lookAtPixel(own_->position());
    });
}

// The touch point is converted through field_ because the field shifts as the view follows the
// lord. Touches that don't make up a tap are claimed as well.
TouchAnswer ActorMoveSceneBase::onMapTouched(const Touch& touch) {
    if (tap_.feed(touch)) playerRunTo(pixel2Gird(field_->fromScreen(touch.point)));
    return TouchAnswer::Claim;
}

/// The view stays within the map.
void ActorMoveSceneBase::lookAtPixel(Vec2 pixel, float seconds) {
    constexpr int looking = 1;  // the tag
    const Size screen = engine().screen(), map = getMapSize();
    // Per axis the pixel goes to the middle of the screen unless the map's edge would show. Screen
    // 800, map 2000: pixel 1500 gives -1100, while pixel 100 would give 300 and is held at 0. For
    // a map smaller than the screen the lower bound is 0 too, which keeps the bounds in the order
    // that std::clamp demands.
    const Vec2 corner{
        std::clamp(screen.width / 2 - pixel.x, std::min(0.0f, screen.width - map.width), 0.0f),
        std::clamp(screen.height / 2 - pixel.y, std::min(0.0f, screen.height - map.height), 0.0f)};
    // A glide that is still running would go on pulling the field away from the new corner.
    field_->stop(looking);
    if (seconds > 0) return field_->run(act::moveTo(seconds, corner), looking);
    field_->setPosition(corner);
}

// --- The others

MapActor* ActorMoveSceneBase::getActor(const std::string& uid) const {
    const auto found = others_.find(uid);
    return found == others_.end() ? nullptr : found->second.get();
}

MapActor& ActorMoveSceneBase::enter(const AvatarLook& look, AvatarTexts texts, bool isPlayer,
                                    const GridPoint& place) {
    auto& actor =
        CamelotActor::enterMap(*this, std::make_unique<MapActor>(ActorOptions{
                                          .look = look, .texts = std::move(texts), .isPlayer = isPlayer}));
    actor.mUILayer().setTouchable(false);  // nothing is offered about him, and the ground is meant
    if (look.mount) actor.change({.mount = look.mount, .weapon = look.weapon});
    const GridPoint cell = ground_.inside(place);
    actor.mapMoveTo(*this, cell.x, cell.y);
    return actor;
}

/// Whoever was walking stands there.
void ActorMoveSceneBase::placeAt(MapActor& actor, const GridPoint& cell) {
    actor.mapMoveTo(*this, cell.x, cell.y);
    actor.changeState(avatar::STATE_STAND);
}

// A known id updates the avatar that is there, so a repeated message makes no second one.
MapActor& ActorMoveSceneBase::createActor(const MapPlayer& player) {
    MapActor* actor = getActor(player.u);
    if (!actor) {
        actor = &enter(player.look(), {.name = player.n, .title = player.title}, false, {player.x, player.y});
        actor->setName("actor_" + player.u);
        others_[player.u] = actor;
    } else {
        actor->change({.clothes = player.c,
                       .mount = player.m,
                       .wing = player.w,
                       .weapon = player.wp,
                       .name = player.n});
        // The brought-in cell is compared, not the raw one, which would differ again with each
        // message if it lay outside. An equal cell is left alone because placeAt() would stop a
        // lord who is walking.
        const GridPoint cell = ground_.inside({player.x, player.y});
        if (actor->getGirdPos() != cell) placeAt(*actor, cell);
    }
    const std::string guild = gGuildMgr->getUnionID();
    actor->checkHide(player.gid != 0 && guild == std::to_string(player.gid));
    return *actor;
}

// With fewer than three paths waiting, the new one joins the queue. From three on the avatar is
// put straight on its last cell, so that he can't fall ever further behind. Moves of unknown ids
// are dropped, and so are empty lists, for which path.back() would be undefined.
void ActorMoveSceneBase::onActorMove(const CamelotMove& move) {
    constexpr std::size_t mostWaiting = 3;
    MapActor* actor = getActor(move.u);
    if (!actor || move.list.empty()) return;
    GridPath path = move.list;
    for (GridPoint& point : path) point = ground_.inside(point);
    if (actor->waitingPaths() >= mostWaiting)
        placeAt(*actor, path.back());
    else
        actor->mapRunQueuePath(*this, path);
}

// He has to leave the map before the entry goes, since the entry is how he is found. An unknown id
// does nothing.
void ActorMoveSceneBase::removeActor(const std::string& uid) {
    if (MapActor* actor = getActor(uid)) actor->leaveMap();
    others_.erase(uid);
}

// --- The player's own

MapActor& ActorMoveSceneBase::initPlayer(const GridPoint& place) {
    // A second call replaces the own lord, so the former avatar leaves before the new one enters.
    if (own_) own_->leaveMap();
    own_ = enter(getLordInfo(), {.name = gLordMgr->getLordName(), .title = gLordMgr->titles.getLordTitleId()},
                 true, place);
    own_->setName("own");
    return *own_.get();
}

// The path starts at the cell where the lord is now. Without a path he stays, and actorMove()
// isn't told of anything.
void ActorMoveSceneBase::playerRunTo(const GridPoint& cell) {
    if (!own_) return;
    const GridPath path = ground_.findPath(own_->getGirdPos(), cell);
    if (path.empty()) return;
    own_->mapRunPath2(*this, path);
    actorMove(path);
}
