/*
 * Ties the names in the servers' records to the members of the structs, and works out what the raw
 * numbers mean. The `fieldsOf` tables serve the general record readers, while
 * `WorldBossView::read` puts the event's answer together by hand and uses a table only for each
 * boss in it. Remaining seconds become server times there, on which `secondsLeft` and `running`
 * rely.
 */
#include "game/arena/boss/WorldBossRecords.h"

#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/tables/ServerRecord.h"

#include <algorithm>

// `end` is missing here because the server sends remaining seconds instead; `WorldBossView::read`
// fills it in.
template <>
Fields<WorldBossEntry> fieldsOf() {
    using Boss = WorldBossEntry;
    return {{"id", &Boss::id, required}, {"on", &Boss::on},         {"lv", &Boss::lv},
            {"hp", &Boss::hp},           {"hp_max", &Boss::hp_max}, {"last_data", &Boss::last_data}};
}
template <>
Fields<MapBoss> fieldsOf() {
    return {{"BossId", &MapBoss::BossId},
            {"BossLv", &MapBoss::BossLv},
            {"BossHp", &MapBoss::BossHp},
            {"BossHpMax", &MapBoss::BossHpMax},
            {"BossPos", &MapBoss::BossPos}};
}
// `langid` is not among these, as the manager looks at it before the record is read.
template <>
Fields<BossMapEntry> fieldsOf() {
    return {{"actorList", &BossMapEntry::actorList},
            {"bossList", &BossMapEntry::bossList},
            {"x", &BossMapEntry::x},
            {"y", &BossMapEntry::y},
            {"reviveTime", &BossMapEntry::reviveTime}};
}
template <>
Fields<BossBattle> fieldsOf() {
    return {{"attackinfo", &BossBattle::attackinfo}};
}
template <>
Fields<BossHealth> fieldsOf() {
    return {{"BossId", &BossHealth::BossId}, {"BossHp", &BossHealth::BossHp}};
}
template <>
Fields<BossHit> fieldsOf() {
    return {{"u", &BossHit::u}, {"BossId", &BossHit::BossId}, {"harm", &BossHit::harm}};
}
template <>
Fields<BossRankRow> fieldsOf() {
    return {{"rank", &BossRankRow::rank}, {"name", &BossRankRow::name}, {"harm", &BossRankRow::harm}};
}
template <>
Fields<BossRankings> fieldsOf() {
    return {{"personalRank", &BossRankings::personalRank},
            {"guildRank", &BossRankings::guildRank},
            {"myRank", &BossRankings::myRank},
            {"myGuildRank", &BossRankings::myGuildRank}};
}
template <>
Fields<BossRevival> fieldsOf() {
    return {{"BossId", &BossRevival::BossId}};
}

double WorldBossEntry::secondsLeft() const { return std::max(0.0, end - getServerTime()); }

WorldBossView WorldBossView::read(const Data& info) {
    WorldBossView view{.inspire_num = static_cast<int>(info["inspire_num"].whole()),
                       .host = info["host"].text(),
                       .port = static_cast<int>(info["port"].whole())};
    for (const auto& [number, told] : info["boss_list"].entries()) {
        auto boss = readServerEntry<WorldBossEntry>(told);
        // An entry that cannot be read is left out, and the others still count.
        if (!boss) continue;
        // With 90 seconds left at server time 1000 the end is 1090. For 0 or less `end` stays 0,
        // and the boss does not count as running.
        if (const double left = told["last_time"].number(); left > 0) boss->end = getServerTime() + left;
        // A key that is no number becomes 0, and of two entries with the same number the first
        // stays.
        view.boss_list.emplace(text::toWhole(number).value_or(0), std::move(*boss));
    }
    return view;
}

const WorldBossEntry* WorldBossView::running() const {
    // The map is sorted, so of several running bosses the one with the lowest number is taken. The
    // pointer leads into this view and does not outlive it.
    const auto found =
        std::ranges::find_if(boss_list, [](const auto& boss) { return boss.second.isRunning(); });
    return found == boss_list.end() ? nullptr : &found->second;
}

float MapBoss::share() const {
    // Without a maximum the share is 0, which avoids a division by zero. 50 of 200 gives 0.25, and
    // health below 0 counts as 0.
    return BossHpMax <= 0 ? 0 : std::clamp(float(BossHp) / float(BossHpMax), 0.0f, 1.0f);
}
