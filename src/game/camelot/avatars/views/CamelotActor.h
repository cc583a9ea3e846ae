#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "base/Signal.h"
#include "engine/device/SoundDevice.h"
#include "engine/nodes/Node.h"
#include "game/camelot/avatars/ActorMap.h"
#include "game/camelot/avatars/AvatarLayers.h"
#include "game/camelot/avatars/views/AvatarFigure.h"
#include "game/camelot/avatars/views/AvatarLabels.h"

#include <deque>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>

/// A sword that lies on the map, and the ground around it.
class LostSword {
public:
    virtual ~LostSword() = default;

    virtual void showCharge(bool shown) = 0;  ///< light gathers
    virtual void showSword(bool shown) = 0;
    virtual void showTakeEft() = 0;
    virtual void showShake(bool shakes) = 0;
    const Scope& scope() const { return scope_; }

private:
    Scope scope_;
};

/// How an avatar begins.
struct ActorOptions {
    /// Its mount only raises the labels: `change` gives him one to ride.
    AvatarLook look;
    AvatarTexts texts;
    int direction = avatar::DIR_SOUTH;
    std::string state = avatar::STATE_STAND;
    bool isPlayer = false;  ///< the player's own
    bool oneWing = true;    ///< all races share the wings of the first
};

/// A lord on the shared maps and on the screens of the arenas, his feet on the node's origin. On a screen he
/// is a still; on a map he turns, walks and rides.
///
///     auto& lord = add(std::make_unique<CamelotActor>(ActorOptions{.look = look, .texts = {.name = name}}));
///     lord.mUILayer().onTap([this] { … });
///
///     auto& walker = CamelotActor::enterMap(map, std::make_unique<CamelotActor>(options));
///     walker.mapMoveTo(map, 4, 7);
///     walker.mapRunPath2(map, path, true);
class CamelotActor : public Node {
public:
    explicit CamelotActor(ActorOptions options);

    // --- How he looks
    const AvatarLook& look() const { return figure_.look(); }
    /// What is absent stays as it is, except for the weapon: without one he puts his own away.
    struct Change {
        std::optional<int> clothes, mount, wing;
        int weapon = 0;
        std::optional<std::string> name;
    };
    void change(const Change& change);
    void setLordName(const std::string& name) { labels_.setLordName(name); }
    const std::string& mName() const { return labels_.lordName(); }

    void setDirection(int direction) { figure_.setDirection(direction); }
    int getDirection() const { return figure_.direction(); }
    void changeState(const std::string& state = avatar::STATE_RUN) { figure_.setState(state); }
    const std::string& getState() const { return figure_.state(); }

    /// Of the figure alone: grey, or any other look.
    void setFilter(std::shared_ptr<const Shader> shader) { figure_.setShader(shader); }
    void clearFilter() { figure_.setShader(nullptr); }

    /// The area over him, 120 x 180, its bottom middle at his feet. For everybody but the player's own it may
    /// be tapped.
    AvatarLabels& mUILayer() { return labels_; }
    /// Whether he owns a mount, ridden or not.
    bool bbHaveMounts() const { return labels_.haveMounts(); }

    // --- Whether he is seen
    /// Hidden by the map.
    void setFiltered(bool filtered);
    bool getFiltered() const { return isFiltered_; }
    /// Follows the settings that hide other players, and those outside the player's guild. `info.needShow`
    /// can hide him besides.
    void checkHide(bool isMember, const Data& info = {});

    // --- On a map
    /// Those on `top` are drawn above all others.
    template <class Actor>
    static Actor& enterMap(ActorMap& map, std::unique_ptr<Actor> actor, bool top = false) {
        actor->mIsTop_ = top;
        actor->figure_.enterMap();
        return map.getActorLayer().add(std::move(actor), top ? std::numeric_limits<int>::max() : 0);
    }
    void leaveMap() { remove(); }
    GridPoint getGirdPos() const { return mPos_; }
    float getMoveSpeed() const { return 260; }  ///< pixels a second
    struct Runtime {
        float time, distance;
    };
    /// Of a way in pixels, in seconds.
    Runtime computerRuntime2(Vec2 from, Vec2 to) const;
    /// Of a way in cells. Its time is the distance times the speed, which no walk takes.
    Runtime computerRuntime(const GridPoint& from, const GridPoint& to) const;

    /// Puts him there and ends every walk.
    void mapMoveTo(ActorMap& map, int x, int y);
    // Three walks of the same speed. An empty path is none. `lookAt` moves the view with him.
    /// From cell to cell.
    void mapRunPath(ActorMap& map, const GridPath& path, bool lookAt = false,
                    std::function<void()> done = {});
    /// Pixel by pixel: he turns as he goes.
    void mapRunPath2(ActorMap& map, const GridPath& path, bool lookAt = false,
                     std::function<void()> done = {});
    /// After the paths that were given before.
    void mapRunQueuePath(ActorMap& map, const GridPath& path);
    /// Paths that wait behind the present one.
    std::size_t waitingPaths() const { return mRunPath_.size(); }

    // --- Effects
    /// Light comes down on him and rises again. He stands still.
    void showTransferEffect(std::function<void()> done = {});
    /// The banner that tells the player that his lord finds the way by himself.
    void bolShowFindPath(bool shown);
    /// The player's own lord pulls a sword out of the ground; not twice at once.
    void takeLostSword(LostSword* sword, std::function<void()> done = {});

protected:
    /// He has reached another cell.
    virtual void _updateGridPos(ActorMap& map, int x, int y);
    void onNodeEvent(NodeEvent event) override;

private:
    enum Tag { RUN_ACTION = 65671, RUN_QUEUE_ACTION = 65672 };

    float layerOpacity() const { return mIsTran_ ? 200 : 255; }
    void showIfWanted() { setVisible(!isFiltered_ && !mNeedHide_); }
    void stopWalk();
    void runNextPath(ActorMap& map);
    void track(ActorMap& map);
    void playRunEffect();
    void stopRunEffect();

    const bool mIsPlayer_;
    AvatarFigure& figure_;
    AvatarLabels& labels_;
    bool isFiltered_ = false;
    bool mNeedHide_ = false;
    Data info_;     ///< whose `needShow` can hide him
    Scope hiding_;  ///< of the present rules
    bool mIsTop_ = false;
    bool mIsTran_ = false;
    GridPoint mPos_;
    std::deque<GridPath> mRunPath_;
    TimerId tracker_ = 0;
    Vec2 trackedFrom_;
    Sound runMusic_;
    Weak<Node> findPathLabel_;
    bool mIsOnTakeSword_ = false;
};
