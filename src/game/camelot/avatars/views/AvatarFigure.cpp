/*
 * Draws a lord from one sprite for each layer and chooses between large still pictures and
 * animated sheets. The setters store their value and end in refresh(), which composes the pose,
 * requests missing sheets and updates the sprites. Finished or failed sheets lead back to
 * refresh() through the signals connected in the constructor, and finished stills through the
 * callback in loadStills(). Until his mount is ready, an icon takes the place of the whole figure.
 */
#include "game/camelot/avatars/views/AvatarFigure.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/camelot/avatars/ActorAnimationManager.h"
#include "game/lord/views/FashionCell.h"

#include <algorithm>

using namespace avatar;

namespace {

// Where the feet are in a picture, as shares of its size. Stills are twice as large as frames.
constexpr Vec2 feetOfStill{0.5f, 0.15f}, feetOfFrame{0.5f, 30 / 220.0f};
constexpr float scaleOfStill = 0.5f;

struct Still {
    Slot slot;
    const char* name;
    int AvatarLook::*piece;
};
// Mounts are absent because refresh() plays them from their sheets even where the rest of him is a
// still.
constexpr Still stills[] = {{Body, "lord_body_", &AvatarLook::clothes},
                            {Weapon, "lord_weapons_", &AvatarLook::weapon},
                            {Wing, "lord_wings_", &AvatarLook::wing}};

/// A piece that has no sheet looks standing as it does walking.
int shownPiece(const Still& still, const AvatarLook& look) {
    const int piece = look.*still.piece;
    // The thousands of the piece are kept and only the last three digits come from the default
    // wing. For piece 2105, a default id of 1101 would give 2000 + 101 = 2101.
    if (still.slot == Wing)
        return piece / 1000 * 1000 + getDefaultId(ActorKind::Wing, foldWing(piece)) % 1000;
    // State and direction are fixed, so turning or walking does not change which still belongs to
    // a look.
    return compose(look, STATE_STAND, DIR_SOUTH).layers[still.slot].id;
}

/// A mount whose sheet is broken is left out, so its rider stands on the ground.
Pose shownPose(AvatarLook look, const std::string& state, int direction, bool oneWing) {
    Pose pose = compose(look, state, direction, oneWing);
    const Layer& mount = pose.layers[BottomMounts];
    if (!mount || !gActorAnimation->isFaulty(mount.kind, std::to_string(mount.id))) return pose;
    look.mount = 0;
    // The whole pose is composed again instead of blanking the mount's layers, so that the other
    // layers are also those of a lord on foot.
    return compose(look, state, direction, oneWing);
}

}  // namespace

AvatarFigure::AvatarFigure(const AvatarLook& look, bool oneWing)
    : look_(look), oneWing_(oneWing), layers_(make<Node>()) {
    setName("figure");
    layers_.setCascade(true, true);
    // refresh() dereferences these pointers without a check, so all of them must be filled before
    // the signals are connected and the first refresh runs.
    for (Sprite*& sprite : sprites_) {
        sprite = &layers_.make<Sprite>(Picture());
        sprite->setVisible(false);
    }
    const auto update = [this](ActorKind kind, const std::string& id) {
        // This uses compose() and not shownPose(), which leaves out a mount already known as
        // faulty. The id of the failed sheet would then match no layer, and the icon would stay
        // instead of the lord on foot.
        const Pose pose = compose(look_, state_, direction_, oneWing_);
        if (std::ranges::any_of(pose.layers, [&](const Layer& layer) {
                return layer && layer.kind == kind && std::to_string(layer.id) == id;
            }))
            refresh();
    };
    gActorAnimation->loaded.connect(scope(), update);
    gActorAnimation->failed.connect(scope(), update);
    refresh();
}

void AvatarFigure::setLook(const AvatarLook& look) {
    if (look == look_) return;
    look_ = look;
    refresh();
}

void AvatarFigure::setDirection(int direction) {
    // Called only for its exception: a wrong direction is refused before direction_ changes.
    getDrawnDirection(direction);
    if (std::exchange(direction_, direction) != direction) refresh();
}

void AvatarFigure::setState(const std::string& state) {
    if (std::exchange(state_, state) != state) refresh();
}

void AvatarFigure::enterMap() {
    // Nothing sets isOnMap_ back, so only the first call has an effect.
    if (!std::exchange(isOnMap_, true)) refresh();
}

void AvatarFigure::setShader(const std::shared_ptr<const Shader>& shader) {
    for (Sprite* sprite : sprites_) sprite->setShader(shader);
}

void AvatarFigure::setLayerOpacity(float opacity) {
    for (Sprite* sprite : sprites_) sprite->setOpacity(opacity);
}

void AvatarFigure::showPerson(bool shown) {
    isPersonShown_ = shown;
    refresh();
}

void AvatarFigure::onNodeEvent(NodeEvent event) {
    // refresh() asks for stills only while the node is running, so a look set earlier gets its
    // pictures from here.
    if (event == NodeEvent::Enter) refresh();
}

/// Delivered sheets come first, because they decide where the pictures are found.
void AvatarFigure::loadStills() {
    // Ending the scope drops the callbacks of an earlier look, which could otherwise fill stills_
    // late. stillsOf_ is set before anything arrives so that a refresh in the meantime does not
    // start the same load again.
    loading_.end();
    stillsOf_ = look_;
    Pictures& pictures = engine().pictures();
    std::vector<std::string> sheets, names;
    for (const Still& still : stills) {
        // Piece 0 means nothing is worn, except for the body, which has a still in any case.
        if (look_.*still.piece == 0 && still.slot != Body) continue;
        const int piece = shownPiece(still, look_);
        names.push_back(text::of(still.name, piece, ".png"));
        if (const std::string sheet = FashionCell::sheetOf(piece); pictures.has(sheet))
            sheets.push_back(sheet);
    }
    pictures.load(loading_, sheets, [this, names](int done, int all) {
        if (done < all) return;
        engine().pictures().load(loading_, names, [this](int loaded, int wanted) {
            if (loaded < wanted) return;
            // Emptied first, so that a piece he has taken off leaves no picture behind.
            stills_ = {};
            for (const Still& still : stills)
                if (look_.*still.piece != 0 || still.slot == Body)
                    stills_[still.slot] =
                        engine().pictures().get(text::of(still.name, shownPiece(still, look_), ".png"));
            refresh();
        });
    });
}

bool AvatarFigure::areReady(const Pose& pose, std::initializer_list<Slot> slots) const {
    bool ready = true;
    // The loop goes on after a missing sheet so that one pass requests all of them. Empty layers
    // count as ready.
    for (const Slot slot : slots) {
        const Layer& layer = pose.layers[slot];
        if (!layer) continue;
        const std::string id = std::to_string(layer.id);
        if (gActorAnimation->isLoaded(layer.kind, id)) continue;
        gActorAnimation->loadAnimationAsync(layer.kind, id);
        ready = false;
    }
    return ready;
}

void AvatarFigure::refresh() {
    const Pose pose = shownPose(look_, state_, direction_, oneWing_);
    const bool isMountReady = areReady(pose, {BottomMounts, UpMounts});
    // Off the map the right side is not evaluated, so the sheets of body, weapon and wings are not
    // even requested.
    const bool moves = isOnMap_ && areReady(pose, {Body, Weapon, Wing});
    // Once the sheets are there, the stills are given up. Clearing stillsOf_ also makes the last
    // line of this method load them again if he later puts on a piece whose sheet is missing.
    if (moves) {
        loading_.end();
        stills_ = {};
        // A second later, when those that are still being loaded have come too.
        if (std::exchange(stillsOf_, std::nullopt)) after(1, [] { engine().pictures().freeUnused(); });
    }
    for (const Slot slot : {Body, BottomMounts, UpMounts, Wing, Weapon}) {
        const bool isMount = slot == BottomMounts || slot == UpMounts;
        // Both halves of the mount appear together or not at all, and showPerson(false) hides only
        // the other layers.
        const bool shown = pose.layers[slot] && (isMount ? isMountReady : isPersonShown_);
        if (!shown) {
            sprites_[slot]->setVisible(false);
            sprites_[slot]->stop(PLAYING_ACTION);
        } else if (moves || isMount) {
            play(slot, pose);
        } else if (stills_[slot]) {  // until then he goes on as he was
            showStill(slot, pose);
        }
    }
    layers_.setVisible(isMountReady);
    showIcon(!isMountReady);
    // An empty stillsOf_ differs from every look, so the first refresh in a running scene starts
    // the load.
    if (!moves && isRunning() && stillsOf_ != look_) loadStills();
}

void AvatarFigure::play(Slot slot, const Pose& pose) {
    const Layer& layer = pose.layers[slot];
    const auto animation = gActorAnimation->getAnimation(
        {layer.kind, std::to_string(layer.id), pose.action, pose.drawn.direction, layer.part});
    if (!animation) return;
    Sprite& sprite = *sprites_[slot];
    sprite.setVisible(true);
    sprite.setPicture(animation->frames.front());
    sprite.run(act::forever(act::play(animation)), PLAYING_ACTION);
    sprite.align(feetOfFrame, layer.position);
    // Mirrored directions reuse the frames of their counterpart with x turned round. Setting both
    // axes also undoes the half scale that a still may have left on this sprite.
    sprite.setScale(Vec2{pose.drawn.mirrored ? -1.0f : 1.0f, 1});
    sprite.setOrder(layer.level);
}

/// It always faces the player, so the wings are behind him.
void AvatarFigure::showStill(Slot slot, const Pose& pose) {
    Sprite& sprite = *sprites_[slot];
    // Without this the running animation would replace the still with its next frame.
    sprite.stop(PLAYING_ACTION);
    sprite.setPicture(stills_[slot]);
    sprite.setVisible(true);
    sprite.align(feetOfStill, pose.layers[slot == Wing ? Body : slot].position);
    sprite.setScale(scaleOfStill);
    sprite.setOrder(slot == Wing ? Z_WING_B : pose.layers[slot].level);
}

/// In the place of a figure whose mount is on its way.
void AvatarFigure::showIcon(bool shown) {
    constexpr const char* name = "defaultIcon";
    Node* icon = child(name);
    if (icon && !shown) icon->remove();
    // After a removal icon is still non-null, so this also returns then; the pointer is tested but
    // no longer dereferenced.
    if (icon || !shown) return;
    auto& added = make<Sprite>("default_hero.png");
    added.setName(name);
    added.setAnchor(anchor::bottom);
}
