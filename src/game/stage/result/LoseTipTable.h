#pragma once

#include <string>
#include <vector>

/// A way to grow stronger, which the result of a lost battle recommends.
struct LoseTipRow {
    int sort = 0;
    int type = 0;  ///< of `condition`: 1 a function that must be unlocked, 2 a building that must stand
    std::string condition;
    std::string name;  ///< a text key, like `describe`
    std::string describe;
    std::string icon;
    std::string openmodulename;  ///< the screen to which it leads
    std::string buttonid;
};

/// A tip as the player sees it now. No tip has a red dot: no rule gives it one.
struct LoseTip : LoseTipRow {
    std::string key;
    bool b_unlock = false;
};

namespace barrier_lose_tips {

/// The unlocked tips, then the locked ones, each by `sort`, and with `icon` in lower case. Those for mounts
/// and fashion are left out.
std::vector<LoseTip> getTips();
bool checkFunUnlock(const LoseTipRow& tip);

}  // namespace barrier_lose_tips
