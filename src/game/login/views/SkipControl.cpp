/*
 * Builds a small bar with a count-down and a word, which calls back when tapped. The parts are
 * made first because their sizes give the bar's size, then they are placed from left to right.
 * Once a second the time is worked out from the engine's clock and the seconds the caller reports
 * as left out. Reaching zero changes nothing but the text.
 */
#include "game/login/views/SkipControl.h"

#include "base/Clock.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <utility>

namespace {

constexpr float gap = 5;

Finished timeText(int seconds, int total) {
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
    // The total decides the form, so it stays the same throughout: 45 seconds left show as "45" of
    // 53 but as "00:45" of 73.
    return {total < 60 ? text + std::strlen("00:") : text};
}

}  // namespace

std::unique_ptr<Node> createSkipControl(const SkipControlLook& look, std::function<double()> leftOut,
                                        std::function<void()> tapped) {
    const float edge = look.margin;
    auto time = createLabel(
        {.text = timeText(look.seconds, look.seconds), .size = look.fontSize, .color = QVColor::ricewhite});
    auto line = std::make_unique<Sprite>("plot_skip_delimiter.png");
    auto word = createLabel({.text = "word_STS", .size = look.fontSize, .color = QVColor::ricewhite});
    const float height = line->size().height + 2 * edge;
    const float width =
        edge + time->size().width + gap + line->size().width + gap + word->size().width + edge;

    auto control = std::make_unique<NineSlice>("plot_skip_bg.png", Size{width, height});
    // Taken before the label is moved into the control, which then owns it and also runs the tick
    // that uses it.
    Label& shown = *time;
    float x = edge;
    const auto place = [&](std::unique_ptr<Node> part) {
        // Worked out first, since the part is given away two lines below.
        const float next = x + part->size().width + gap;
        part->align(anchor::left, {x, height / 2});
        control->add(std::move(part));
        x = next;
    };
    place(std::move(time));
    place(std::move(line));
    place(std::move(word));

    control->every(
        1, [&shown, leftOut = std::move(leftOut), total = look.seconds, start = engine().clock().now()] {
            constexpr double early = 0.1;  // a tick may come just before the clock's second is full
            // A tick at 2.95 seconds with 4 left out gives 7.05, so 7 have passed and 73 becomes
            // "01:06"; without the addition it would still count 6.
            const int passed = static_cast<int>(engine().clock().now() - start + leftOut() + early);
            shown.setText(timeText(std::max(0, total - passed), total));
        });
    control->setName("btnSkip");
    // Reaches 30 beyond the bar at each side and 20 above and below.
    control->setHitArea({-30, -20, width + 60, height + 40});
    control->onTap(std::move(tapped));
    control->setSwallows(false);
    control->align(anchor::rightTop, engine().screen().at(anchor::rightTop) - look.fromCorner);
    return control;
}
