/*
 * Builds a progress bar with the time left above it and an icon in a frame. It runs no timer of
 * its own: the caller has to feed show with fresh seconds.
 */
#include "game/city/views/buildings/ColdTimeBar.h"

#include "core/language/TimeTexts.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "ui/widgets/QVLabel.h"

#include <cmath>

ColdTimeBar::ColdTimeBar(std::string_view icon, float iconScale) {
    auto& ground = make<Sprite>("progressbar_upgrade_bg.png");
    setSize(ground.size());
    setAnchor(anchor::bottom);
    ground.align({}, {});

    bar_ = &make<Bar>("progressbar_upgrade_bar.png");
    bar_->align({}, {1, 3});

    auto& timeArea = make<Sprite>("progressbar_upgrade_time_bg.png");
    timeArea.align({}, {0, size().height});
    time_ = &timeArea.add(createLabel({.color = {255, 232, 192}, .align = Align::Centre}));
    time_->setName("time");
    time_->setPosition(timeArea.size().at(anchor::centre));

    auto& frame = make<Sprite>("icon_operation_down_bg.png");
    frame.align(anchor::right, {12, size().height});
    auto& picture = frame.make<Sprite>(icon);
    picture.setPosition(frame.size().at(anchor::centre));
    picture.setScale(iconScale);
}

// With 30 of 120 seconds left the bar is three quarters full; a total of 0 fills it and avoids the
// division. Part seconds round up, so 0.2 still reads as one second.
void ColdTimeBar::show(double secondsLeft, double total) {
    bar_->setShare(total > 0 ? static_cast<float>(1 - secondsLeft / total) : 1);
    time_->setText(Finished{getTimeString(std::ceil(secondsLeft))});
}
