/*
 * Plays the effects of a hero's upgrades on a node over the dialog: equipment dropping into slots,
 * a new rank, a new star and floating gains. Slots and stars belong to other nodes, so their
 * centres are converted through screen coordinates. Pictures and holders that may be started again
 * have names, and a new one replaces the earlier. The rank and star effects darken the screen,
 * then remove the dark holder and call `done`.
 */
#include "game/hero/views/HeroEffects.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/views/HeroMitItem.h"
#include "game/hero/views/HeroSlotRow.h"
#include "game/hero/views/HeroViewTools.h"
#include "ui/icons/ItemLook.h"
#include "ui/prompts/QVShowMsg.h"

namespace {

constexpr float wearInterval = 0.07f, dropTime = 0.3f;
// Where a dropping picture starts, measured from the centre of its slot.
constexpr Vec2 dropOffset{0, 30};

constexpr float swellTime = 0.5f, gatherTime = 0.5f, badgeScale = 0.85f;
constexpr Vec2 gatherOffset{-20, 0}, badgeOffset{0, 80};
constexpr float dimAlpha = 140.25f;

constexpr float gainInterval = 0.5f;
constexpr Vec2 gainWay{0, 130};
// Separate tags, so that isPlayingWear asks about the dropping alone.
constexpr int gainsTag = 1, wearTag = 2;

/// A sprite without a picture, for an animation to play on.
Sprite& addBlank(Node& parent, Vec2 place) {
    auto& sprite = parent.make<Sprite>(Picture());
    sprite.setPosition(place);
    return sprite;
}

}  // namespace

// Keeps at most one child of a name, so an effect that is started again doesn't pile up on its
// earlier nodes.
template <class Part>
Part& HeroEffects::replace(const std::string& name, std::unique_ptr<Part> part) {
    if (Node* earlier = child(name)) earlier->remove();
    part->setName(name);
    return add(std::move(part));
}

Vec2 HeroEffects::placeOf(const Node& node) const {
    return fromScreen(node.toScreen(node.size().at(anchor::centre)));
}

/// Returns the holder of the dark layer, whose children have the same places as this node's.
Node& HeroEffects::dimScreen(const std::string& name) {
    Node& holder = replace(name, std::make_unique<Node>());
    auto& layer = holder.make<ColorLayer>(QVColor::black, engine().screen());
    layer.setOpacity(dimAlpha);
    // The layer is as large as the screen, so it is put at the screen's origin, wherever this node
    // lies.
    layer.setPosition(fromScreen({}));
    return holder;
}

// The drops start 0.07 s apart. Items are copied into the steps, but slots are held by reference
// and must live until their turn.
void HeroEffects::playWear(const HeroSlotRow& slots, const std::vector<HeroWore::Item>& items) {
    std::vector<Action> steps;
    for (const HeroWore::Item& item : items) {
        steps.push_back(
            act::call([this, &slot = slots.slot(item.position), item] { dropIntoSlot(slot, item); }));
        steps.push_back(act::wait(wearInterval));
    }
    run(act::sequence(std::move(steps)));
    // A timer that does nothing but mark the time until the last drop lands: four items give 3 *
    // 0.07 + 0.3 = 0.51 s. The effect that follows the landing isn't counted.
    run(act::wait(wearInterval * (float(items.size()) - 1) + dropTime), wearTag);
}

bool HeroEffects::isPlayingWear() const { return isActing(wearTag); }

void HeroEffects::dropIntoSlot(const Node& slot, const HeroWore::Item& item) {
    auto& picture =
        replace(text::of("wear", item.position), std::make_unique<Sprite>(lookOf(item.item_id).picture));
    // Starts above the slot at double size, then shrinks and falls together. The effect plays on
    // the same sprite once it has landed, and the sprite is removed after it.
    picture.setPosition(placeOf(slot) + dropOffset);
    picture.setScale(2);
    picture.run(
        act::sequence({act::together({act::scaleTo(dropTime, 1), act::moveTo(dropTime, placeOf(slot))}),
                       heroView::playEffect("military_set"), act::remove()}));
}

// Copies of the slots' pictures swell for 0.5 s and gather near the middle for another 0.5 s,
// while the slots themselves stay. The badge burns when both times have passed. Positions count
// from 1.
void HeroEffects::playRankUp(const HeroSlotRow& slots, int rank, std::function<void()> done) {
    for (int position = 1; position <= hero::militarySlots; ++position) {
        const HeroMitItem& slot = slots.slot(position);
        auto& copy = make<Sprite>(slot.getResImg());
        copy.setPosition(placeOf(slot));
        copy.run(act::sequence({act::scaleTo(swellTime, 1.5f),
                                act::moveTo(gatherTime, size().at(anchor::centre) + gatherOffset),
                                act::remove()}));
    }
    after(swellTime + gatherTime, [this, rank, done = std::move(done)] { burnBadge(rank, done); });
}

void HeroEffects::burnBadge(int rank, std::function<void()> done) {
    const Vec2 place = size().at(anchor::centre) + badgeOffset;
    Node& dim = dimScreen("rankUp");
    auto& badge = dim.add(std::make_unique<Sprite>(text::of("RK", rank - 1, ".png")), 1);
    badge.setPosition(place);
    badge.setScale(badgeScale);
    addBlank(dim, place)
        .run(act::sequence(
            {heroView::playEffect("hero_military_fire1"), heroView::playEffect("hero_military_fire2"),
             act::call([&badge, rank] { badge.setPicture(text::of("RK", rank, ".png")); }),
             heroView::playEffect("hero_military_bigbang"), act::call([&dim, done = std::move(done)] {
                 dim.remove();
                 done();
             })}));
}

// The bang plays over the star's place on the dark layer, which is gone by the time `done` is
// called.
void HeroEffects::playStarUp(const Node& star, std::function<void()> done) {
    Node& dim = dimScreen("starUp");
    addBlank(dim, placeOf(star))
        .run(act::sequence(
            {heroView::playEffect("hero_star_bigbang"), act::call([&dim, done = std::move(done)] {
                 dim.remove();
                 done();
             })}));
}

void HeroEffects::floatGains(const std::vector<Finished>& lines) {
    std::vector<Action> steps;
    for (const Finished& line : lines) {
        // Read before the steps of this line are added, so it is true for the first line only.
        const bool isFirst = steps.empty();
        steps.push_back(act::wait(gainInterval));
        steps.push_back(act::call([this, line, isFirst] {
            // The holder is replaced when the first line appears and not when the method is
            // called, so earlier gains stay for that first 0.5 s. Later lines join the same
            // holder, one every 0.5 s.
            if (isFirst) gains_ = replace("gains", std::make_unique<Node>());
            auto& gain = gains_->add(
                createShowMsg({.label = line, .size = QVFont::qv_25, .color = QVColor::grassgreen}));
            gain.setPosition(size().at(anchor::centre));
            gain.setScale(0);
            gain.motion(gain.position() + gainWay);
        }));
    }
    run(act::sequence(std::move(steps)), gainsTag);
}
