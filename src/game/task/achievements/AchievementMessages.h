#pragma once

/// The screen of the lord's achievements and titles.
struct AchievementTitle {
    int tab = 1;  ///< 1 achievements, 2 titles
};
