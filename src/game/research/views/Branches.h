#pragma once

#include "game/research/TechnologyMessages.h"

#include <array>

/// One of the four trees of technologies.
struct Branch {
    enum Type { Military = 1, Economics, CityDefence, MonsterHunter };

    Type type;
    const char* title;  ///< a text key
    int columns;
    bool marksTask;  ///< its tree points at the technology that a task asks for
    void (*show)(const TaskTechnology& task);
    void (*remove)();
};

/// In the order of the institute's buttons.
extern const std::array<Branch, 4> branches;
const Branch& branchOf(Branch::Type type);
