#pragma once

#include <string>

/// The screen of the lord's achievements and titles.
struct AchievementTitle {
    enum Tab { Achievements = 1, Titles = 2 };
    int tab = Achievements;
    std::string titleId;  ///< selected at first, unless the lord wears a title
};
