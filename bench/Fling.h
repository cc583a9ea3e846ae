#pragma once

#include "engine/Engine.h"
#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <functional>

enum class FlingFrom { Top, Bottom };

/// The mean frame, in milliseconds and without the driver's share, while a list runs from one end by 100
/// points a frame: the best of some runs, which other work on the machine disturbs least.
inline double flingFrame(ScrollView& list, FlingFrom end, const std::function<void()>& frame) {
    constexpr int frames = 45, runs = 5;
    const Vec2 step{0, end == FlingFrom::Top ? 100.0f : -100.0f};
    const auto start = [&] { end == FlingFrom::Top ? list.scrollToTop() : list.setOffset({}); };
    double best = 1e9;
    for (int run = 0; run < runs; ++run) {
        start();
        frame();
        list.every(
            0, [&list, step] { list.setOffset(list.offset() + step); }, frames);
        double all = 0;
        for (int each = 0; each < frames; ++each) {
            frame();
            all += engine().frameTimes().step + engine().frameTimes().prepare;
        }
        best = std::min(best, all / frames);
    }
    start();
    return best;
}
