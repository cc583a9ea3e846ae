#pragma once

#include <string>

/// The rules of research. They hold nothing, and read the levels and the queue of `HTechnologyCommand`.
namespace TechnologyMgr {

/// Seconds until the research of this technology ends; 0 when none runs.
double secondsLeft(const std::string& id);
inline bool checkTechUpgrading(const std::string& id) { return secondsLeft(id) > 0; }

/// The level that the server counts, which includes one under research; 0 for a technology never studied.
int ownedLevel(const std::string& id);
/// The level that screens show and whose effect they name: one less than owned while its research runs.
int shownLevel(const std::string& id);

/// A level under research counts as reached.
bool checkTechnologyIsGetLv(const std::string& id, int lv);
/// Whether the prerequisites of this level are met. The institute's level counts only where there are any.
bool checkTechnologyUnLock(const std::string& id, int lv);
/// Whether costs, prerequisites and the institute allow this level now, and no other research runs.
bool checkTechnologyCanStudy(const std::string& id, int lv);

/// A research time of the table, shortened by the player's buffs.
double spedUpTime(double need_time);

}  // namespace TechnologyMgr
