#pragma once

#include "base/Scope.h"
#include "base/Words.h"
#include "game/core/Views.h"

#include <optional>
#include <string>

/// Opens the small panel that explains something, beside a node. The next touch closes it.
///
///     tell(ShowTips{.data = ItemTips{"PW2"}, .obj = button});
///
/// What the data say is found by their type: each kind of panel has a struct of its own, here or in the
/// messages of its feature.
struct ShowTips {
    std::optional<ViewArguments> data;  ///< none, on an icon: its item
    Weak<Node> obj;
    bool isButton = false;  ///< hangs below the node
};

struct ItemTips {
    std::string item_id;
};

struct LabelTips {
    Words label;
    bool isMarkup = false;  ///< finished words may hold markup of their own
};
