#pragma once

#include <functional>
#include <optional>
#include <string>

/// What an icon of the older main screen shows of a function, and when.
struct MainUIFunctionEntry {
    enum class Ground { First = 1, Second = 2, Clear = 3 };

    /// The entry of a function of the function-unlock table.
    static MainUIFunctionEntry getDataByType(const std::string& key);

    std::string flag;  ///< the function: "TASK"
    std::string name;  ///< the same in lower case
    std::string text;  ///< the key of its caption
    std::string normal, pressed;
    int levelLimit = 0;
    std::string taskLimit;  ///< a main task that must be passed; may be empty
    bool isNotice = false;
    bool isShowName = true;
    bool isLight = false;  ///< glows until its first tap
    bool pendant = false;  ///< from the table; the icon shows nothing for it
    Ground type = Ground::Clear;
    int direction = 0;
    int weight = 0;  ///< its place in that bar, from 1
    std::string controlId;
    std::optional<double> left_time;  ///< seconds until the offer ends
    std::function<void()> fun;        ///< slides the panel of "task" or "march"
};
