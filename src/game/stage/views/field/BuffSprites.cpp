/*
 * Builds the node for a buff's look and tells on which side of the figures it lies. Both choices
 * test the banner first and `flash` before `flashUp`, so a new kind of look has to be fitted into
 * both.
 */
#include "game/stage/views/field/BuffSprites.h"

#include "battle/tables/Buffs.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"

namespace {

constexpr std::string_view totemsBanner = "Totems_banner", brokenArmor = "Buff_brokenArmor";

std::string firstFrameOf(const std::string& animationId) { return animationId + "_1.png"; }

/// A ring that spreads and fades, again and again.
std::unique_ptr<Node> makeRipple(const std::string& picture, float scale) {
    auto ring = std::make_unique<Sprite>(picture);
    // The share runs from 0 to 1 in two seconds: with a scale of 1.5 the ring is halfway at 1.25
    // times its size and half faded.
    ring->run(act::forever(act::progress(2, [scale](Node& node, float share) {
        node.setScale(1 + (scale - 1) * share);
        node.setOpacity(255 * (1 - share));
    })));
    return ring;
}

std::unique_ptr<Node> makeBuffHalo(const std::string& picture) {
    auto halo = std::make_unique<Node>();
    halo->make<Sprite>(picture);
    halo->add(makeRipple(picture, 1.2f));
    return halo;
}

std::unique_ptr<Node> makeTotemsBanner() {
    auto totem = std::make_unique<Node>();
    totem->add(makeRipple("Buff_halo_1.png", 1.5f));
    totem->make<Sprite>("Buff_banner_1.png").setAnchor(anchor::bottom);
    // Anchored at the bottom, so that the banner stands on the centre of its ring.
    return totem;
}

}  // namespace

std::unique_ptr<Node> makeBuffSprite(const battle::BuffLook& look) {
    if (look.animationId == totemsBanner) return makeTotemsBanner();
    // Plays once and then stays, until whoever holds the node removes it.
    if (look.animationId == brokenArmor) return gAnimation->getPlayAnimationOnce("Buff_1", {.remove = false});
    if (look.flash) return makeBuffHalo(firstFrameOf(look.animationId));
    if (look.flashUp) return makeBlinking(firstFrameOf(look.animationId));
    return gAnimation->getPlayingAnimation(look.animationId);
}

bool liesOverFigures(const battle::BuffLook& look) {
    using enum battle::BuffLook::Pos;
    if (look.animationId == totemsBanner) return true;
    // A look with both flags counts as `flash`, just as in `makeBuffSprite`, and lies under the
    // figures.
    if (look.flash || look.flashUp) return !look.flash;
    return look.pos != Feet && look.pos != TeamUnder;
}

std::unique_ptr<Node> makeBlinking(const std::string& picture) {
    auto sprite = std::make_unique<Sprite>(picture);
    sprite->run(act::forever(act::sequence({act::fadeTo(0.5f, 70), act::fadeTo(0.5f, 255)})));
    return sprite;
}
