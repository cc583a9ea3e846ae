/*
 * Draws a march's way as rows of arrows that one looping action moves. Subclasses hand their flows
 * to start(); the action writes share_, from which draw() works out the place and opacity of each
 * arrow.
 */
#include "game/world/marches/views/MarchLine.h"

#include "engine/Engine.h"
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Pictures.h"

#include <algorithm>
#include <utility>

ArrowLine::ArrowLine(const Options& options)
    : way_(options.beginMeshId, options.endMeshId, options.state),
      options_(options),
      arrow_(engine().pictures().get(LineArrowName(options.lineType))) {}

void ArrowLine::start(ArrowFlows flows) {
    constexpr int flowing = 1;
    stop(flowing);
    flows_ = std::move(flows);
    // Flows without arrows are dropped before the action starts, since the first one left sets the
    // pace for all.
    std::erase_if(flows_, [](const ArrowFlow& flow) { return flow.arrows <= 0; });
    if (flows_.empty()) return;
    run(act::forever(act::progress(flows_[0].seconds, [this](Node&, float share) { share_ = share; })),
        flowing);
}

void ArrowLine::draw(Canvas& canvas) {
    // The floor of 1 keeps a way of no length from dividing by zero. A way of (30, 40) gives ahead
    // = (0.6, 0.8), which becomes the arrow's x axis.
    const Vec2 way = way_.to - way_.from, ahead = way * (1 / std::max(1.0f, ::length(way)));
    const auto [width, height] = arrow_.size;
    const Rect box{0, -height / 2, width, height};
    const Transform map = canvas.placed();
    for (const ArrowFlow& flow : flows_)
        for (int number = 0; number < flow.arrows; ++number) {
            const auto [at, opacity] = flow.at(number, share_);
            canvas.place(map * Transform{ahead.x, ahead.y, -ahead.y, ahead.x, at.x, at.y}, {}, 255 * opacity);
            if (canvas.sees(box)) canvas.picture(arrow_, box);
        }
}

float DynamicMarchLine::length() { return arrowFlow::stripLength(engine().screen()); }

void DynamicMarchLine::updatePos(Vec2 screenCentre) {
    setPosition(arrowFlow::stripCentre(way_.from, way_.to, length(), screenCentre));
}
