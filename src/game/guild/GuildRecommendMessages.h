#pragma once

/// Slides the bubble of `NewGuildRecommendView` in or out.
struct ShowGuildRecommendView {
    bool shown = true;
};
