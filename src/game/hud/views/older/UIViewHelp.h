#pragma once

#include "base/Scope.h"
#include "core/SceneId.h"
#include "game/hud/views/older/MainUIFunctionEntry.h"

#include <string_view>
#include <vector>

/// The rules by which the older main screen fills its bars.
namespace UIViewHelp {

using Entries = std::vector<MainUIFunctionEntry>;

struct BarConfig {
    Entries entries;                ///< by weight; the top bars lack those that are not on offer
    std::vector<std::string> keys;  ///< all open functions of the bar, in no particular order
};
/// The bar "top", "topMore", "bottom", "more", "left" or "right" in the current scene.
BarConfig getCfgByDir(std::string_view bar);
/// The entries that the player has unlocked.
Entries filterCfgTb(Entries entries);
/// The same without those whose offer has ended since, and with the time that the others have left now.
Entries filterCfgTb_2(Entries entries);

bool bolConditionMatch(const MainUIFunctionEntry& entry);
/// Whether main task `a` comes after `b`.
bool compareTaskId(std::string_view a, std::string_view b);

struct FuncState {
    bool works = true;
    std::optional<double> left_time;
};
/// Stops the count-down of an offer that has ended.
FuncState bolFuncWork(const std::string& key);
bool bolAllGotTotalLoginReward();
bool bolOnScenes(std::initializer_list<SceneId> scenes);

/// Opens the newcomers' login gift when it waits, once in a login.
void checkOpenNoviceGift();

struct KingBoxState {
    double seconds = 0;  ///< until the start or the end; 0 outside the day's two times
    bool isBeforeStart = false;
    double length = 0;  ///< seconds from the start to the end, before the start
};
/// Nothing on a server without the king's boxes.
std::optional<KingBoxState> checkKingBoxState();

/// Whether the server is still too young for the soul-stone store.
bool bolSoulStoneTimelock();
/// Calls when that lock ends, unless it has.
void addSoulStoneUnLock(const Scope& owner, std::function<void()> unlocked);

/// Stops the count-downs of offers and lock.
void release();

}  // namespace UIViewHelp
