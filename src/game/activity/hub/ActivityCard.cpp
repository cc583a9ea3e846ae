/*
 * Turns a server row into what the hub shows at a given moment, and picks and sorts the rows to
 * show. The card is a pure result of row, answer time and viewer, so it has to be built anew when
 * one of them changes.
 */
#include "game/activity/hub/ActivityCard.h"

#include "core/LorwickConfig.h"
#include "core/player/FunctionUnlock.h"

#include <algorithm>
#include <tuple>

namespace {

// The order must match the server's numbers in `ActivityRow::open`: 0, 1, 2.
enum Open { locked, open, closed };
constexpr int nothingToDo = 1;

std::optional<double> endOf(const ActivityRow& row, double since) {
    // Already a clock time, so `since` must not be added as it is below.
    if (row.key == activity::personalPoints) return row.endTime;
    // In phase 1 the length of the span counts: start 100 and end 700 give `since` + 600.
    if (row.key == activity::expedition && row.time.time_part == 1)
        return since + std::max(0.0, row.time.end - row.time.start);
    const auto& stays = row.time.periods;
    // The nearest change among the stays: with 300 and 900 left, it is `since` + 300.
    if (row.key == activity::worldBoss && !stays.empty())
        return since + std::ranges::min(stays, {}, &WorldBossPeriod::last_time).last_time;
    return row.last_time ? std::optional(since + *row.last_time) : std::nullopt;
}

}  // namespace

ActivityCard::ActivityCard(const ActivityRow& row, double since, const ActivityViewer& viewer) : lv(row.lv) {
    int opening = row.open;
    // The function table can lock an event that the server calls open, and its level is then the
    // one shown.
    if (const int needed = functions::getLordLvByItemType(row.key); viewer.lordLv < needed) {
        opening = locked;
        lv = needed;
    }
    const bool isGuildBoss = row.key == activity::guildBoss;
    const bool isOutside = isGuildBoss && !viewer.isGuildMember;
    // Without a guild the boss is closed, even if locked before, and gets no end.
    if (isOutside) opening = closed;
    if (!isOutside) end = endOf(row, since);

    const bool isOver = end && *end <= viewer.now;
    if (isOver && !isGuildBoss) opening = closed;  // that one can be summoned again
    if (opening == locked) state = State::Locked;
    // A closed event matches neither test and keeps the default `Closed`.
    if (opening == open) state = row.fn == nothingToDo ? State::Idle : State::Ready;
    isBossThere = !isOver && (isGuildBoss ? end.has_value()
                                          : std::ranges::any_of(row.time.periods, &WorldBossPeriod::on));
    if (isGuildBoss && opening == open && row.revive_time) revival = since + *row.revive_time;
}

std::vector<const ActivityRow*> sortedActivities(const ActivityRows& rows) {
    std::vector<const ActivityRow*> sorted;
    for (const auto& [slot, row] : rows.data)
        if (functions::getOpenByItemType(row.key) && (OPEN_CROSS_ARENA || row.key != activity::crossArena))
            sorted.push_back(&row);
    std::ranges::sort(sorted, {}, [](const ActivityRow* row) {
        // False sorts before true, so open events lead; the key settles equal weights.
        return std::tuple(row->open != open, functions::getConfigById(row->key).weight, row->key);
    });
    return sorted;
}
