#include "game/login/views/SkipControl.h"

#include "base/Clock.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace {

constexpr int storySeconds = 73;
constexpr float edge = 10, gap = 5;

Finished timeText(int seconds) {
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
    return {text};
}

}  // namespace

std::unique_ptr<Node> createSkipControl(std::function<void()> tapped) {
    auto time = createLabel({.text = timeText(storySeconds), .size = 30, .color = QVColor::ricewhite});
    auto line = std::make_unique<Sprite>("plot_skip_delimiter.png");
    auto word = createLabel({.text = "word_STS", .size = 30, .color = QVColor::ricewhite});
    const float height = line->size().height + 20;
    const float width =
        edge + time->size().width + gap + line->size().width + gap + word->size().width + edge;

    auto control = std::make_unique<NineSlice>("plot_skip_bg.png", Size{width, height});
    Label& shown = *time;
    float x = edge;
    const auto place = [&](std::unique_ptr<Node> part) {
        const float next = x + part->size().width + gap;
        part->align(anchor::left, {x, height / 2});
        control->add(std::move(part));
        x = next;
    };
    place(std::move(time));
    place(std::move(line));
    place(std::move(word));

    control->every(1, [&shown, start = engine().clock().now()] {
        constexpr double early = 0.1;  // a tick may come just before the clock's second is full
        const int passed = static_cast<int>(engine().clock().now() - start + early);
        shown.setText(timeText(std::max(0, storySeconds - passed)));
    });
    control->setName("btnSkip");
    control->setHitArea({-30, -20, width + 60, height + 40});
    control->onTap(std::move(tapped));
    control->setSwallows(false);
    const Size screen = engine().screen();
    control->align(anchor::rightTop, {screen.width - 30, screen.height - 20});
    return control;
}
