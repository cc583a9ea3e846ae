/*
 * Draws the offers as a wheel whose whole state is one number, `turn_`. `setTurn` derives every
 * item's height from it, and the geometry turns that height into place, visibility and opacity. A
 * drag changes the turn, and its end glides to the item the geometry picks and reports it.
 * Children are counted like the offers, so nothing else may be added to this node.
 */
#include "game/city/views/overlays/BuildWheel.h"

#include "engine/drawing/Shader.h"
#include "engine/nodes/Sprite.h"
#include "game/city/construction/BuildOffers.h"

#include <cmath>

namespace {

constexpr int snapTag = 1;
constexpr float fingerShare = 1 / 3.0f;  // of the finger's way, which the wheel follows
constexpr float overshoot = 20, bounceTime = 0.1f;

}  // namespace

BuildWheel::BuildWheel(const std::vector<BuildOffer>& offers, Size screen) : geometry_{screen} {
    setName("buildWheel");
    setSize(screen);
    for (const BuildOffer& offer : offers) {
        auto& item = make<Sprite>("build_bg.png");
        item.setName(offer.build_id);
        item.setAnchor(anchor::left);
        item.setCascade(true, false);
        auto& picture = item.make<Sprite>(offer.build_id + "_94_94.png");
        picture.setPosition(item.size().at(anchor::centre));
        if (offer.isLocked())
            for (Sprite* part : {&item, &picture}) part->setShader(Shader::grey());
    }
    // Places the items, so it has to follow their making.
    setTurn(0);
    setHitTest([](Vec2) { return true; });
    onTouch([this](const Touch& touch) { return onDrag(touch); });
}

void BuildWheel::turnTo(std::size_t index) {
    // A glide still under way would go on setting the turn and undo this one.
    stop(snapTag);
    setTurn(turnOf(index));
}

TouchAnswer BuildWheel::onDrag(const Touch& touch) {
    if (touch.phase == TouchPhase::Moved && touch.point.y != touch.previous.y) {
        stop(snapTag);
        // A finger that moves up by 30 raises the wheel by 10.
        setTurn(turn_ + (touch.point.y - touch.previous.y) * fingerShare);
    }
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled)
        snap(touch.point.y - touch.start.y);
    return TouchAnswer::Claim;
}

void BuildWheel::snap(float way) {
    std::vector<float> heights;
    for (std::size_t i = 0; i < children().size(); ++i) heights.push_back(heightOf(i));
    const auto index = geometry_.chosenAfterDrag(heights, way);
    // When the geometry picks no item, the wheel stays where the drag left it and nothing is
    // reported.
    if (!index) return;
    const auto glide = [this](float from, float to) {
        return act::progress(bounceTime,
                             [=, this](Node&, float share) { setTurn(std::lerp(from, to, share)); });
    };
    // The wheel runs 20 past the target in its direction and comes back: from 170 to a target of
    // 200 it goes to 220 first, and from 230 to 180.
    const float target = turnOf(*index), beyond = target + (turn_ > target ? -overshoot : overshoot);
    run(act::sequence({glide(turn_, beyond), glide(beyond, target)}), snapTag);
    // Reported at once, while the glide is still running.
    chosen(*index);
}

void BuildWheel::setTurn(float turn) {
    turn_ = turn;
    for (std::size_t i = 0; i < children().size(); ++i) {
        Node& item = *children()[i];
        const float height = heightOf(i);
        const auto x = geometry_.xAt(height);
        // A height without a place on the wheel hides its item.
        item.setVisible(x.has_value());
        item.setPosition({x.value_or(0), height});
        item.setOpacity(255 * geometry_.opacityAt(height));
    }
}
