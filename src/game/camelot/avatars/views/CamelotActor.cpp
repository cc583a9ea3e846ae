/*
 * Walks a lord over a map by turning grid paths into sequences of timed moves and callbacks.
 * mapRunPath and mapRunPath2 replace the current walk, while mapRunQueuePath lines paths up and
 * runNextPath plays them one after another. They all report the cell he has reached through
 * _updateGridPos, which sets mPos_, his drawing order and his opacity. The callbacks keep a
 * reference to the map, so it must outlive the walk or stopWalk() must come first.
 */
#include "game/camelot/avatars/views/CamelotActor.h"

#include "core/SystemSetting.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/nodes/Sprite.h"
#include "game/update/Updater.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

using namespace avatar;

namespace {

constexpr const char *runSound = "Lord_run.mp3", *rideSound = "mount_run.mp3";

AvatarLook available(const AvatarLook& look) {
    return gUpdater->isNeedPredownload(3) ? ofSmallPackage(look) : look;
}

// The constructor builds the figure from this, so its look has mount 0 until change() brings one,
// even if the labels already stand at the height for a mount.
AvatarLook onFoot(AvatarLook look) {
    look.mount = 0;
    return available(look);
}

Vec2 pointOf(const GridPoint& cell) { return {float(cell.x), float(cell.y)}; }

bool isSameCell(const GridPoint& a, const GridPoint& b) { return a.x == b.x && a.y == b.y; }

}  // namespace

CamelotActor::CamelotActor(ActorOptions options)
    : mIsPlayer_(options.isPlayer),
      figure_(make<AvatarFigure>(onFoot(options.look), options.oneWing)),
      labels_(make<AvatarLabels>(std::move(options.texts), options.isPlayer)) {
    setName("camelotActor");
    auto& shadow = add(std::make_unique<Sprite>("common_actor_shadow.png"), Z_SHADOW);
    shadow.setName("mShadow");
    figure_.setOrder(Z_SHADOW + 1);
    labels_.setOrder(Z_UI);
    labels_.setTouchable(!mIsPlayer_);
    labels_.setHaveMounts(options.look.mount != 0);
    figure_.setDirection(options.direction);
    figure_.setState(options.state);
    // Only the player himself makes running sounds, see playRunEffect(), so the others preload
    // none.
    if (!mIsPlayer_) return;
    for (const char* sound : {runSound, rideSound})
        if (const auto path = engine().resources().find(sound)) engine().machine().sound.preload(*path);
}

void CamelotActor::change(const Change& change) {
    AvatarLook look = figure_.look();
    if (change.mount && *change.mount != look.mount) {
        look.mount = *change.mount;
        labels_.setHaveMounts(look.mount != 0);
        // Mounting in the middle of a walk ends the sound of his steps.
        if (look.mount) stopRunEffect();
    }
    look.clothes = change.clothes.value_or(look.clothes);
    look.wing = change.wing.value_or(look.wing);
    // Unlike the optional pieces, the weapon is overwritten on every call, so whoever changes
    // something else must pass the current weapon too.
    look.weapon = change.weapon;
    figure_.setLook(available(look));
    if (change.name) setLordName(*change.name);
}

// --- Whether he is seen

void CamelotActor::setFiltered(bool filtered) {
    isFiltered_ = filtered;
    showIfWanted();
}

void CamelotActor::checkHide(bool isMember, const Data& info) {
    // Drops the bindings of an earlier call, whose check would go on deciding with the old
    // isMember.
    hiding_.end();
    info_ = info;
    const auto check = [this, isMember] {
        // Any one of the three reasons hides him. With only camelotOnlyGuild set, a member stays
        // visible unless needShow is false.
        mNeedHide_ = !info_["needShow"].truth(true) || gSystemSetting->get(setting::camelotHidePlayer) ||
                     (gSystemSetting->get(setting::camelotOnlyGuild) && !isMember);
        showIfWanted();
    };
    for (const auto& setting : {setting::camelotHidePlayer, setting::camelotOnlyGuild})
        gSystemSetting->bind<bool>(setting, hiding_, [check](bool) { check(); });
    if (info.isContainer()) info.bindUpdate(hiding_, [check](const auto&, const Data&) { check(); });
}

// --- On a map

void CamelotActor::_updateGridPos(ActorMap& map, int x, int y) {
    mPos_ = {x, y};
    // Rows count from the north, so whoever stands further south is drawn in front. An actor
    // marked as top keeps his order.
    if (!mIsTop_) setOrder(y);
    if (std::exchange(mIsTran_, map.isTransparent(x, y)) != mIsTran_) figure_.setLayerOpacity(layerOpacity());
}

CamelotActor::Runtime CamelotActor::computerRuntime2(Vec2 from, Vec2 to) const {
    const float distance = length(to - from);
    // Distance is in pixels and speed in pixels a second: 300 pixels at speed 150 take 2 seconds.
    return {distance / getMoveSpeed(), distance};
}

CamelotActor::Runtime CamelotActor::computerRuntime(const GridPoint& from, const GridPoint& to) const {
    const float distance = length(pointOf(to) - pointOf(from));
    return {distance * getMoveSpeed(), distance};
}

void CamelotActor::mapMoveTo(ActorMap& map, int x, int y) {
    // A walk still running would pull him away from the new place.
    stopWalk();
    setPosition(map.gird2Pixel(x, y));
    _updateGridPos(map, x, y);
}

/// However the walk ends, its sound ends with it.
void CamelotActor::stopWalk() {
    stop(RUN_ACTION);
    stop(RUN_QUEUE_ACTION);
    cancel(std::exchange(tracker_, 0));
    mRunPath_.clear();
    stopRunEffect();
}

void CamelotActor::mapRunPath(ActorMap& map, const GridPath& path, bool lookAt, std::function<void()> done) {
    // An empty path leaves the current walk alone and does not call done.
    if (path.empty()) return;
    stopWalk();
    changeState(STATE_RUN);
    std::vector<Action> steps;
    Vec2 from = position();
    for (const GridPoint& point : path) {
        const Vec2 to = map.gird2Pixel(point.x, point.y);
        // The direction is computed when the step runs, because only then does mPos_ hold the cell
        // before this point.
        steps.push_back(
            act::call([this, point] { setDirection(computerDir(pointOf(mPos_), pointOf(point))); }));
        steps.push_back(act::moveTo(computerRuntime2(from, to).time, to));
        steps.push_back(act::call([this, &map, point, to, lookAt] {
            _updateGridPos(map, point.x, point.y);
            if (point.isTurning) map.pushTurning(point);
            if (lookAt) map.lookAtPixel(to);
        }));
        from = to;
    }
    steps.push_back(act::call([this, done = std::move(done)] {
        // He stands before done is called, so a walk that done starts does not lose its running
        // state.
        changeState(STATE_STAND);
        if (done) done();
    }));
    run(act::sequence(std::move(steps)), RUN_ACTION);
}

void CamelotActor::mapRunPath2(ActorMap& map, const GridPath& path, bool lookAt, std::function<void()> done) {
    if (path.empty()) return;
    stopWalk();
    changeState(STATE_RUN);
    playRunEffect();
    std::vector<Action> steps;
    Vec2 from = position();
    for (const GridPoint& point : path) {
        const Vec2 to = map.gird2Pixel(point.x, point.y);
        const float seconds = computerRuntime2(from, to).time;
        // On a single leg the view glides along for as long as he walks; with several it is set
        // anew at the end of each.
        if (lookAt && path.size() == 1) map.lookAtPixel(to, seconds);
        steps.push_back(act::moveTo(seconds, to));
        if (lookAt && path.size() > 1) steps.push_back(act::call([&map, to] { map.lookAtPixel(to); }));
        from = to;
    }
    steps.push_back(act::call([this, &map, done = std::move(done)] {
        // The tracker may have run last before the final move ended, so one more call covers the
        // rest of the way and the last cell.
        cancel(std::exchange(tracker_, 0));
        track(map);
        changeState(STATE_STAND);
        stopRunEffect();
        if (done) done();
    }));
    // Must be set before the tracker starts, or its first call would measure from where an earlier
    // walk ended.
    trackedFrom_ = position();
    tracker_ = every(0, [this, &map] { track(map); });
    run(act::sequence(std::move(steps)), RUN_ACTION);
}

/// Turns him along his way since the last call.
void CamelotActor::track(ActorMap& map) {
    const Vec2 way = position() - std::exchange(trackedFrom_, position());
    // Without movement he keeps his direction. Pixels count upwards but rows downwards, hence the
    // minus: a way of {0, 5} becomes {0, -5}, a step to the north.
    if (way != Vec2{}) setDirection(computerDir({}, {way.x, -way.y}));
    const GridPoint cell = map.pixel2Gird(position());
    if (!isSameCell(cell, mPos_)) _updateGridPos(map, cell.x, cell.y);
}

void CamelotActor::mapRunQueuePath(ActorMap& map, const GridPath& path) {
    if (path.empty()) return;
    mRunPath_.push_back(path);
    // While a queued path is running, the new one only waits; the last step of that path fetches
    // it.
    if (!isActing(RUN_QUEUE_ACTION)) runNextPath(map);
}

/// A long leg is cut into pieces of about a cell, after each of which he is in another cell.
void CamelotActor::runNextPath(ActorMap& map) {
    // The chain ends here, when the last path has been walked.
    if (mRunPath_.empty()) return changeState(STATE_STAND);
    const GridPath path = std::move(mRunPath_.front());
    mRunPath_.pop_front();
    changeState(STATE_RUN);
    std::vector<Action> steps;
    Vec2 from = position();
    GridPoint cell = mPos_;
    for (const GridPoint& point : path) {
        const Vec2 to = map.gird2Pixel(point.x, point.y);
        // From cell (2, 3) to (2, 7) makes 4 pieces, and (0, 0) to (3, 3) also 4, from 4.24. The
        // minimum of 1 keeps a leg within one cell from dividing by zero.
        const int pieces = std::max(1, int(length(pointOf(point) - pointOf(cell))));
        steps.push_back(
            act::call([this, point] { setDirection(computerDir(pointOf(mPos_), pointOf(point))); }));
        for (int piece = 1; piece <= pieces; ++piece) {
            // Each end is measured from the start of the leg, so rounding does not add up, and the
            // last piece ends exactly on the point.
            const Vec2 end = from + (to - from) * (float(piece) / float(pieces));
            steps.push_back(act::moveTo(computerRuntime2(from, to).time / float(pieces), end));
            if (piece < pieces)
                steps.push_back(act::call([this, &map] {
                    // Cells between two points are not in the path, so they are found from his
                    // position.
                    const GridPoint now = map.pixel2Gird(position());
                    _updateGridPos(map, now.x, now.y);
                }));
        }
        steps.push_back(act::call([this, &map, point] { _updateGridPos(map, point.x, point.y); }));
        // mPos_ does not move while the steps are being built, so cell stands in for it when the
        // next leg is cut.
        from = to, cell = point;
    }
    steps.push_back(act::call([this, &map] { runNextPath(map); }));
    run(act::sequence(std::move(steps)), RUN_QUEUE_ACTION);
}

void CamelotActor::playRunEffect() {
    if (!mIsPlayer_) return;
    // A sound that is already playing is kept, and a rider starts none.
    if (!runMusic_ && !bbHaveMounts()) runMusic_ = gMusic->playEffect(runSound);
    if (!runMusic_) return;
    runMusic_.loop();
    runMusic_.setVolume(3 * gSystemSetting->getEffectMusicRealVol());
}

// stopWalk() comes here even when nothing plays, so this relies on stop() accepting an empty
// handle.
void CamelotActor::stopRunEffect() { std::exchange(runMusic_, {}).stop(); }

void CamelotActor::onNodeEvent(NodeEvent event) {
    // The sound loops, so it would go on after he has left the scene.
    if (event == NodeEvent::Exit) stopRunEffect();
}
