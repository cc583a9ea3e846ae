/*
 * Scatters copies of one picture from the node's origin, each with a fixed random velocity. One
 * progress action sets the common age and the fading, draw() works out all places from that age,
 * and the sequence ends by removing the node.
 */
#include "engine/nodes/Burst.h"

#include "base/Random.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"

#include <cmath>
#include <numbers>

Burst::Burst(const BurstOptions& options)
    : options_(options), picture_(engine().pictures().get(options.image)) {
    // Seeded with the count, so bursts of equal count fly in the same pattern.
    Random random(static_cast<std::uint64_t>(options.count));
    for (int i = 0; i < options.count; ++i) {
        const float angle = float(random.share()) * 2 * std::numbers::pi_v<float>;
        const float speed = options.speed * float(0.3 + 0.7 * random.share());
        speeds_.push_back(Vec2{std::cos(angle), std::sin(angle)} * speed);
    }
    run(act::sequence({act::progress(options.seconds,
                                     [this](Node&, float share) {
                                         age_ = share * options_.seconds;
                                         setOpacity(255 * (1 - share * share));
                                     }),
                       act::remove()}));
}

void Burst::draw(Canvas& canvas) {
    const Size size{picture_.size.width * options_.scale, picture_.size.height * options_.scale};
    // With a fall of 400, half a second brings them 400 * 0.25 / 2 = 50 points down.
    const Vec2 fallen{0, -options_.fall * age_ * age_ / 2};
    for (const Vec2 speed : speeds_) {
        const Vec2 corner = speed * age_ + fallen - size.at(anchor::centre);
        canvas.picture(picture_, {corner.x, corner.y, size.width, size.height});
    }
}
