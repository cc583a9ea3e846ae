#include "game/lord/mount/MountTable.h"

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/lord/LordMessages.h"

template <>
Fields<NormalMountRow> fieldsOf() {
    return {
        {"mount_id", &NormalMountRow::mount_id, required},
        {"next_id", &NormalMountRow::next_id},
        {"if_mb_on", &NormalMountRow::if_mb_on, required},
        {"exp_need", &NormalMountRow::exp_need, required},
        {"unlock_need_lordlv", &NormalMountRow::unlock_need_lordlv, required},
        {"advance", &NormalMountRow::advance},
        {"intensify", &NormalMountRow::intensify},
        {"t_attack", &NormalMountRow::t_attack},
        {"t_wisdom", &NormalMountRow::t_wisdom},
        {"t_def", &NormalMountRow::t_def},
        {"t_hp", &NormalMountRow::t_hp},
    };
}
const ConfigTable<NormalMountRow> normalMounts{"lord_mount_normal"};

template <>
Fields<SpecialMountRow> fieldsOf() {
    return {
        {"mount_id", &SpecialMountRow::mount_id, required},
        {"if_mb_on", &SpecialMountRow::if_mb_on, required},
        {"unlock_need_prosperity", &SpecialMountRow::unlock_need_prosperity},
        {"exchange", &SpecialMountRow::exchange, required},
        {"start_time", &SpecialMountRow::start_time},
        {"end_time", &SpecialMountRow::end_time},
        {"t_attack", &SpecialMountRow::t_attack},
        {"t_wisdom", &SpecialMountRow::t_wisdom},
        {"t_def", &SpecialMountRow::t_def},
        {"t_hp", &SpecialMountRow::t_hp},
    };
}
const ConfigTable<SpecialMountRow> specialMounts{"lord_mount_special"};

namespace mount {

namespace {

/// The switched-on level of this id, and which one it is.
std::pair<int, const NormalMountRow*> findNormal(std::string_view id) {
    for (const auto& [level, row] : normalMounts)
        if (row.if_mb_on && row.mount_id == id) return {int(text::toWhole(level).value_or(0)), &row};
    return {};
}

bool isOffered(const SpecialMountRow& row) {
    if (!row.if_mb_on) return false;
    if (row.start_time.empty() || row.end_time.empty()) return true;
    if (ask(HasMount{row.mount_id}).value_or(false)) return true;
    const double now = getServerTime();
    return changeTimeToSec(row.start_time) <= now && now <= changeTimeToSec(row.end_time);
}

const SessionStart mounts("mounts", {[](const Scope& session) {
                              gQuestions->answer<MountOfFragment>(session, [](const MountOfFragment& asked) {
                                  return getSpecialMountExchangeByResId(asked.item);
                              });
                          }});

}  // namespace

int getTypeById(std::string_view id) {
    const SpecialMountRow* row = specialMounts.find(id);
    return row && isOffered(*row) ? 2 : 1;
}

std::optional<int> getNormalMountLvMountId(std::string_view id) {
    const auto [level, row] = findNormal(id);
    return row ? std::optional(level) : std::nullopt;
}

const LordBonus& getNormalMountAttrById(std::string_view id) {
    static const LordBonus none;
    const NormalMountRow* row = findNormal(id).second;
    return row ? *row : none;
}

std::string getSpecialMountExchangeByResId(std::string_view item) {
    for (const auto& [id, row] : specialMounts)
        for (const auto& [fragment, count] : row.exchange)
            if (fragment == item) return id;
    return {};
}

}  // namespace mount
