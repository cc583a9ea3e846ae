#pragma once

#include "base/Words.h"

#include <functional>
#include <optional>
#include <string>

/// What a tip is about, where that tells what its button does or shows.
namespace FLOAT_MSG_TYPE {
inline constexpr const char* LV_GROW_GIFT = "ActivityIcon";  ///< an item, which is the tip's icon
inline constexpr const char* NEW_LORD_EQ = "FM_NEW_LORD_EQ";
inline constexpr const char* NEW_MOUNT = "FM_NEW_MOUNT";
}  // namespace FLOAT_MSG_TYPE

/// News that slide in from the right. The gift manager decides whether this is the place and time for them.
struct ShowFloatMsgTip {
    bool isLabel = false;  ///< only the first text, without icon or button
    std::string id;        ///< a `FLOAT_MSG_TYPE`, or the item on its icon
    std::string eqId;      ///< the item of a tip about new equipment or a new mount
    std::optional<double> num;
    Words text1, text2, btntext;
    std::function<void()> callback;  ///< of the button

    /// By which the open tip is found.
    std::string key() const { return eqId.empty() ? id : id + "_" + eqId; }
};
/// Takes one of them away, by its key, before the player has answered it.
struct RemoveFloatMsgTip {
    std::string id;
};
/// The open tip of a key. Nothing when there is none.
struct OpenFloatMsgTip {
    std::string id;
    using Answer = ShowFloatMsgTip;
};
