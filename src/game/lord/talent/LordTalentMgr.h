#pragma once

#include <string>

/// The rules of the lord's talents. They hold nothing, and read the levels of `HLordTalentCommand`.
namespace LordTalentMgr {

/// 0 for a talent that he has not learned.
int getTalentLvById(const std::string& id);

/// Whether the talent is open: one of the requirements of this level is met, or there are none.
bool checkCanUnlock(const std::string& id, int lv);
/// Whether every talent that this level requires is open itself. That is as far down the tree as it looks.
bool checkCanAutoUnlock(const std::string& id, int lv);
/// The talent points for all that is missing to open it, a point a level.
int getAutoUnlockNeedPoint(const std::string& id);

}  // namespace LordTalentMgr
