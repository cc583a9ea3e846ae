/*
 * Shows how full something is: by cutting a picture, by a fan of triangles for the ring, or by
 * scaling a child node. Changes of the share go through `show`, which stores it and adapts the
 * child at once; a picture reads the stored share when it is drawn. Shares from callers pass
 * through `valid` first.
 */
#include "engine/widgets/Bar.h"

#include "engine/Engine.h"
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Action.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

namespace {

constexpr int filling = 0x626172;  // a tag that no user of the bar takes

// Comparisons with NaN are false, so it ends as 0.
float valid(float share) { return share > 0 ? std::min(share, 1.0f) : 0; }

}  // namespace

Bar::Bar(Picture picture, BarFill fill) : fill_(fill) {
    setAnchor({0.5f, 0.5f});
    setPicture(std::move(picture));
}

Bar::Bar(std::string_view picture, BarFill fill) : Bar(engine().pictures().get(picture), fill) {}

Bar::Bar(std::unique_ptr<Node> content, BarFill fill) : fill_(fill) {
    setAnchor({0.5f, 0.5f});
    setSize(content->size());
    // With its anchor at the origin, the child scales away from the position that `show` gives it.
    content->setAnchor({});
    content_ = add(std::move(content));
    show(1);
}

void Bar::setPicture(Picture picture) {
    picture_ = std::move(picture);
    setSize(picture_.size);
}

void Bar::setShare(float share) {
    // Otherwise the next step of a running fill would overwrite the share.
    stop(filling);
    show(valid(share));
}

void Bar::fillTo(float share, float seconds, std::function<void()> done) {
    // From 0.2 to 0.8 the way is 0.6, so progress 0.5 shows 0.5.
    const auto step = [from = share_, way = valid(share) - share_](Node& bar, float progress) {
        static_cast<Bar&>(bar).show(from + way * progress);
    };
    std::vector<Action> steps{act::progress(seconds, step)};
    if (done) steps.push_back(act::call(std::move(done)));
    run(act::sequence(std::move(steps)), filling);
}

void Bar::show(float share) {
    // Must come first, since `filled` reads it.
    share_ = share;
    if (!content_) return;
    const Rect box = filled(content_->size());
    content_->setPosition(box.origin());
    content_->setScale(fill_ == BarFill::Bottom ? Vec2{1, share} : Vec2{share, 1});
}

Rect Bar::filled(Size size) const {
    if (fill_ == BarFill::Bottom) return {0, 0, size.width, size.height * share_};
    const float width = size.width * share_;
    // A box 200 wide at share 0.25 shows 50, which Middle begins at 75.
    return {fill_ == BarFill::Middle ? (size.width - width) / 2 : 0, 0, width, size.height};
}

void Bar::draw(Canvas& canvas) {
    if (!picture_ || share_ == 0) return;
    canvas.setShader(shader_.get());
    if (fill_ == BarFill::Ring) return drawRing(canvas);
    const Rect part = filled(picture_.size);
    canvas.picture(picture_.cut(part), part);
}

/// A fan from the centre to the border, round to where the ring ends.
void Bar::drawRing(Canvas& canvas) const {
    const Rect box = picture_.shown();
    const Vec2 centre = picture_.size.at({0.5f, 0.5f});
    std::vector<Corner> corners{{centre, picture_.texelAt(centre), {}}};
    const auto add = [&](Vec2 at) { corners.push_back({at, picture_.texelAt(at), {}}); };
    const auto addBorder = [&](float angle) {
        const Vec2 way{std::sin(angle), std::cos(angle)};
        const Vec2 room{way.x > 0 ? box.right() - centre.x : centre.x - box.x,
                        way.y > 0 ? box.top() - centre.y : centre.y - box.y};
        // The nearer edge ends the ray. Straight up, `way.x` is 0 and its quotient infinite, so
        // the top edge decides.
        add(centre + way * std::min(room.x / std::abs(way.x), room.y / std::abs(way.y)));
    };

    constexpr float round = 2 * std::numbers::pi_v<float>;
    const float end = share_ * round;
    addBorder(0);
    for (const Vec2 corner : {Vec2{1, 1}, Vec2{1, 0}, Vec2{0, 0}, Vec2{0, 1}}) {
        const Vec2 at = box.origin() + box.size().at(corner);
        // Swapped arguments count the angle clockwise from the top, as in `addBorder`. The corners
        // come in rising order, which the fan needs; for a centred box at share 0.5 only the two
        // on the right are added.
        const float angle = std::atan2(at.x - centre.x, at.y - centre.y);
        if ((angle < 0 ? angle + round : angle) < end) add(at);
    }
    addBorder(end);

    std::vector<std::uint16_t> indices;
    // Corner 0 is the centre; a triangle joins it to two neighbours on the border.
    for (std::uint16_t i = 2; i < corners.size(); ++i)
        indices.insert(indices.end(), {0, std::uint16_t(i - 1), i});
    canvas.triangles(*picture_.texture, corners, indices);
}
