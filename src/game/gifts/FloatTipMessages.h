#pragma once

#include "base/Words.h"

#include <functional>
#include <optional>
#include <string>

/// News that slide in from the right. The gift manager decides whether this is the place and time for them.
struct ShowFloatMsgTip {
    bool isLabel = false;  ///< only the first text, without icon or button
    std::string id;        ///< what it is about, or the item on its icon
    std::string eqId;      ///< the item of a tip about new equipment or a new mount
    std::optional<double> num;
    Words text1, text2, btntext;
    std::function<void()> callback;  ///< of the button
};
/// Takes one of them away before the player has answered it.
struct RemoveFloatMsgTip {
    std::string id;
};
