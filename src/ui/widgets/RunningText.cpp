/*
 * Clips a text to a window and moves it through once for each call of run, at a steady speed.
 */
#include "ui/widgets/RunningText.h"

RunningText::RunningText(Size window, RichTextOptions options)
    : ClipBox(Rect{0, 0, window.width, window.height}), text_(&make<RichText>(std::move(options))) {
    text_->setAnchor(anchor::left);
    text_->setPosition({window.width, window.height / 2});
}

void RunningText::setWindow(Size window) {
    setArea({0, 0, window.width, window.height});
    setSize(window);
}

void RunningText::run(std::function<void()> done) {
    constexpr float speed = 75;  // points a second
    text_->stopActions();
    text_->setPosition({size().width, size().height / 2});
    // A window of 450 and a text of 300 make 750 points, which take 10 seconds.
    const float way = size().width + text_->size().width;
    text_->run(act::sequence({act::moveBy(way / speed, {-way, 0}), act::call(std::move(done))}));
}
