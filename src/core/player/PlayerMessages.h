#pragma once

#include "base/Data.h"
#include "base/Words.h"

#include <cstdint>
#include <string>

// What the floors below the features ask and tell about the player. Each heading names the feature that
// answers; that feature's own message header includes this one.

// --- lord
/// The lord's name. Unanswered until the lord's record has arrived.
struct LordName {
    using Answer = std::string;
};
struct LordLevel {
    using Answer = int;
};
struct LordUid {
    using Answer = std::string;
};
/// The number of the lord's picture.
struct LordImageId {
    using Answer = int;
};
/// Counts that the server sends along with any answer.
struct SetLordSword {
    std::int64_t sword;
};
struct SetLordPower {
    int stamina;
};
/// The id of the special mount that an item buys; empty for other items.
struct MountOfFragment {
    std::string item;
    using Answer = std::string;
};

// --- items
/// How many of an item the player has.
struct ItemCount {
    std::string id;
    using Answer = double;
};
struct AddItem {
    std::string id;
    double count = 0;
};
/// Sets the counts of items in the bag; gains are shown flying to their places.
struct UpdateItemNums {
    Data list;  ///< of {"itemId", "num"}
};

// --- vip
/// Sets the seconds for which the VIP level stays active.
struct RefreshVipTime {
    double seconds;
};

// --- city
/// The level of the highest building of this id; 0 when the player has none.
struct BuildingLevel {
    std::string build_id;
    using Answer = int;
};

// --- guild
/// The id of the player's guild; empty without one.
struct OwnGuildId {
    using Answer = std::string;
};

// --- task. Where nobody answers, the guide line counts as over and finished.
/// Whether the player has finished a main or growth task.
struct IsTaskFinished {
    std::string task;
    using Answer = bool;
};
struct IsGuideTaskOver {
    using Answer = bool;
};
/// Whether the player has taken the guide's last reward, which comes after `IsGuideTaskOver`.
struct IsGuideTaskFinish {
    using Answer = bool;
};
struct UpdateTaskInfo {
    Data tasks;             ///< as the server sends them
    bool deferred = false;  ///< they waited for the end of a battle
};

// --- guide
/// The tutorial manager answers that it is there. Without it nothing would ever open the guide mask.
struct LeadsThePlayer {
    using Answer = bool;
};

// --- net
/// Tells of the tasks that came with the end of a battle, now that the player has left it.
struct ApplyHeldTasks {};

// --- ui, for `core` only: every floor above it opens `GainReward` and calls `showMsg` itself
/// Shows the player what he has received.
struct ShowGain {
    Data rewards;  ///< counts by their codes
};
/// Floats a text over the screen for a moment.
struct ShowText {
    Words text;
};
