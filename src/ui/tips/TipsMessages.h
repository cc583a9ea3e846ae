#pragma once

#include "base/Scope.h"
#include "base/Words.h"
#include "engine/Geometry.h"
#include "ui/screens/Views.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

/// What a tips window explains, and where. The type of `data` selects the panel: each kind of panel has a
/// struct of its own, here or in the messages of its feature.
struct ShowTips {
    std::optional<ViewArguments> data;  ///< unset on an icon: the icon's item
    Weak<Node> obj;
    bool isButton = false;   ///< hangs below the node
    std::optional<Vec2> at;  ///< the position of its top left corner, for owners that place it themselves
    bool bolClick = false;   ///< stays until its owner closes it
};

struct ItemTips {
    std::string item_id;
};

struct LabelTips {
    Words label;
    bool isMarkup = false;  ///< finished words may hold markup of their own
    std::vector<std::string>
        parts;  ///< instead of `label`: pieces of one text, in the markup of `createRichText`
};

/// What a task, a chest or an offer holds.
struct DailyTaskTips {
    std::vector<std::pair<std::string, double>> reward;  ///< ids and counts
    Words way;                                           ///< an explanation below
    bool isMarkup = false;
    bool show = false;  ///< describes each reward instead
};

/// Counts down to the end of a time in which rewards are doubled.
struct DoubleRewardTips {
    Words title;
    Words way;
    double time = 0;  ///< the end, on the server's clock
};

/// For how long the second build queue is rented.
struct BuildQueueTips {};

/// What the player has of each resource, and how much of it is safe.
struct ResTips {};

/// The soldiers in a box.
struct SoldierBoxTips {
    std::string item_id;
};
