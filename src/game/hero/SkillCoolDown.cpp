#include "game/hero/SkillCoolDown.h"

#include "core/ServerClock.h"
#include "game/hero/SkillTables.h"
#include "game/vip/VipMgr.h"

#include <algorithm>
#include <cmath>

void SkillCoolDown::set(double seconds, std::optional<bool> clean) {
    endTime_ = getServerTime() + seconds;
    clean_ = clean.value_or(getSkillCdTime() > skill::getTimeLimit());
}

int SkillCoolDown::getSkillCdTime() const {
    if (gVipMgr->getVipEffect("non_skill_upgrade_cool_time") == 1.0) return 0;
    constexpr double noise = 0.001;  // of a sum as large as the time of day, which would count as a second
    return int(std::max(0.0, std::ceil(endTime_ - getServerTime() - noise)));
}
