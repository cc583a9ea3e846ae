#pragma once

/// Slides the bubble that recommends a guild in or out.
struct ShowGuildRecommendView {
    bool shown = true;
};
