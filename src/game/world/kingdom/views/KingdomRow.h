#pragma once

#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/world/kingdom/KingdomMessages.h"

#include <functional>
#include <memory>
#include <string>

/// A row of the kingdom's lists: an icon, three lines of text and up to two buttons.
struct KingdomRowOptions {
    std::string name;  ///< of the node
    std::unique_ptr<Node> icon;
    Words title, about, state;
    struct Button {
        const char* text = nullptr;  ///< none: no button
        std::function<void()> clicked;
    };
    Button first, second;
};
std::unique_ptr<Layout> createKingdomRow(KingdomRowOptions options);

struct KingsFavour;
class UiBaseNode;
/// What a button of the king does for the lord whom he has chosen; without one it leads to his guild's
/// members, whose menu leads back. The list must close for that: a screen that is open already stays below.
std::function<void()> forWhom(UiBaseNode& list, const KingsFavour& favour,
                              std::function<void(const std::string& uid)> give);
