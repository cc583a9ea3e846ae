#include "game/hero/SkillCoolDown.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/hero/SkillTables.h"
#include "game/vip/VipMessages.h"

#include <algorithm>
#include <cmath>

void SkillCoolDown::set(double seconds, std::optional<bool> clean) {
    endTime_ = getServerTime() + seconds;
    clean_ = clean.value_or(getSkillCdTime() > skill::getTimeLimit());
}

int SkillCoolDown::getSkillCdTime() const {
    if (ask(VipSparesSkillCoolDown{}).value_or(false)) return 0;
    constexpr double noise = 0.001;  // of a sum as large as the time of day, which would count as a second
    return int(std::max(0.0, std::ceil(endTime_ - getServerTime() - noise)));
}
