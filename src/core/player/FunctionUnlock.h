#pragma once

#include "base/Words.h"
#include "core/SceneId.h"
#include "core/tables/CommonEnums.h"
#include "core/tables/ConfigTable.h"

#include <string>
#include <string_view>
#include <vector>

/// A function of the game: when the player gets it, and where its button stands on the main screen.
struct FunctionRow {
    int lord_lv = 0;
    int open = 2;  ///< 1: it exists in this edition
    std::string task_id;
    std::string need_build;
    int build_lv = 0;
    int server_day = 0;  ///< days that the server must have been open
    int vip_level = 0, svip_level = 0;

    MAINUI_POS direction{};  ///< its bar; unset: it has no button of its own
    int weight = 1;          ///< its place in the bar
    MAINUI_TYPE type_mobile{};
    std::string farther_entrance;  ///< the function whose button leads to this one
    bool reminder = false;         ///< announced when a lord's new level brings it
    bool need_flash = false;
    bool pendant = false;
    int activity_entrance = 0;  ///< 1: a page of the reward centre
    int activity_order = 0;
    std::string click_icon;
    std::string name;  ///< a text key
};

/// Functions go by upper-case words such as "UNION". Each edition has its own rows.
namespace functions {

/// Returns an empty row for an unknown function.
const FunctionRow& getConfigById(std::string_view id);
/// The lord level that the function needs. `boolUnlock` checks all its conditions.
inline int getLordLvByItemType(std::string_view id) { return getConfigById(id).lord_lv; }
inline bool getOpenByItemType(std::string_view id) { return getConfigById(id).open == 1; }
inline int getOpenTypeByItemType(std::string_view id) { return getConfigById(id).open; }
inline int getUnlockSeverTime(std::string_view id) { return getConfigById(id).server_day; }
inline bool getBolUnlockTips(std::string_view id) { return getConfigById(id).reminder; }
inline int getVipUnlockLv(std::string_view id) { return getConfigById(id).vip_level; }
inline int getSVipUnlockLv(std::string_view id) { return getConfigById(id).svip_level; }

bool bolUnlockByLordLv(std::string_view id);
/// Whether the player has unlocked the function. Unless `silent`, a prompt names the task still to be
/// finished.
bool boolUnlock(std::string_view id, bool silent = false);
struct Verdict {
    bool isUnlocked = false;
    Finished reason;  ///< the first condition that fails; empty if that is a building's level
};
/// `boolUnlock` without a prompt, for callers that show the reason themselves.
Verdict bolUnlockEx(std::string_view id);

/// The functions that are announced when the lord rises from `oldLv` to `newLv`, by level, then by id.
std::vector<std::string> getUnlockItem(int newLv, int oldLv);
/// The function that the hand-in of this task unlocks; empty for none.
std::string getUnlockItemByTaskId(std::string_view task);

/// All functions of one bar by their weights, whether they are open or not and in whatever scene.
std::vector<std::string> getAllOfDirection(MAINUI_POS direction);
struct ButtonPlace {
    MAINUI_POS direction{};
    int index = 0;  ///< in `getAllOfDirection`, from 1; of equal weights the first. 0 without a button
};
/// Where the button stands that leads to a function: its own, or that of its `farther_entrance`.
ButtonPlace getIconPosWeight(std::string_view id);

/// The buttons of one bar in a scene, in their order.
std::vector<std::string> getButtonByDirection(MAINUI_POS direction, SceneId scene);
/// The pages of the reward centre that exist in this edition, in their order.
std::vector<std::string> getActivtySetsIcon();
/// The functions that are reached through the button "STRENGTHEN".
std::vector<std::string> getStrengthenItem();

// --- The older main screen has no "CAMELOT", and keeps the end of the bottom bar in its menu.
/// The functions of one of its bars, open or not, in no particular order.
std::vector<std::string> getKeyByDirection(MAINUI_POS direction, SceneId scene);
/// `getIconPosWeight` for its bars.
ButtonPlace getOlderIconPosWeight(std::string_view id);

}  // namespace functions
