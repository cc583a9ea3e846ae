/*
 * Draws a progress bar as one background with a filling for each phase. The constructor lays out
 * the parts, all empty, and `show` only sets how full each filling is.
 */
#include "game/activity/points/views/PointsBar.h"

#include "base/Text.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/Bar.h"

PointsBar::PointsBar(Size size) {
    constexpr float border = 2;
    constexpr int aboveFilling = 1;
    setSize(size);
    make<NineSlice>("loading_progress_2_down.png", size).align(anchor::leftBottom, {});
    // The border is taken off both sides before the rest is divided. A bar of 304 by 20 has three
    // segments of 100 by 16, which begin at 2, 102 and 202.
    const Size segment{(size.width - 2 * border) / float(segments_.size()), size.height - 2 * border};
    for (std::size_t i = 0; i < segments_.size(); ++i) {
        const float left = border + segment.width * float(i);
        segments_[i] = &make<Bar>(std::make_unique<NineSlice>("loading_progress_2_up.png", segment));
        segments_[i]->setName(text::of("phase", i + 1));
        segments_[i]->align(anchor::leftBottom, {left, border});
        segments_[i]->setShare(0);
        // A line stands where two segments meet, so the first segment has none. The higher layer
        // keeps it from being covered by the fillings.
        if (i > 0)
            add(std::make_unique<NineSlice>("ver_div_line.png", Size{2, size.height}), aboveFilling)
                .align(anchor::bottom, {left, 0});
    }
}

void PointsBar::show(const PointsProgress& progress) {
    for (std::size_t i = 0; i < segments_.size(); ++i) segments_[i]->setShare(progress.shares[i]);
}
