/*
 * Ranks everyone who has cleared a tower floor, players and fixed lords together. `towerClimbers`
 * finds the highest floor of each lord, drops those without one and sorts the rest; the ranking
 * cuts a page out of that list, and `towerPlaceOf` searches it. The list isn't stored but built
 * again on every call, so answering one page builds it twice.
 */
#include "localserver/campaign/TowerRanking.h"

#include "base/Text.h"
#include "localserver/campaign/Tower.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <functional>

namespace localserver {

namespace {

constexpr std::int64_t rowsOfAPage = 4;

/// What a list shows of a fixed lord or of the player's own.
Data portraitOf(const Data& lord, const std::string& uid) {
    Data shown = Data::map({{"uid_w", uid}});
    for (const char* field : {"name", "lv", "sword", "head"}) shown.set(field, lord[field]);
    return shown;
}

/// The `dnf_type` and `dnf_lv` of the highest floor that a lord has cleared; nothing without one.
Data highestFloorOf(Caller& caller, const std::string& uid) {
    Account* account = accountOf(caller.world, uid);
    // A lord without an account has no tower record of his own; his floor is kept in the shared
    // data.
    if (!account) return shared(caller)["tower"][uid];
    Caller player = callerFor(caller, *account);
    const Tower tower(player);
    Data highest;
    // A later difficulty in the table replaces an earlier one whatever the floors: floor 3 of the
    // second beats floor 20 of the first. The order of the rows therefore matters.
    for (const auto& [id, shown] : caller.world.tables.rows("dungeon_show").entries())
        if (const std::int64_t floor = tower.bestFloor(id); floor > 0)
            highest = Data::map({{"dnf_type", id}, {"dnf_lv", floor}});
    return highest;
}

const Action ranking("DnfAction.ranking", [](Caller& caller, const Data& fields) -> Answer {
    const std::vector<Data> rows = towerClimbers(caller);
    // Rounded up, so 9 rows make 3 pages. An empty ranking still has one page, which also keeps
    // the bounds of the clamp below in order.
    const std::int64_t pages = std::max<std::int64_t>(1, (std::ssize(rows) + rowsOfAPage - 1) / rowsOfAPage);
    const std::int64_t page = std::clamp<std::int64_t>(fields["page"].whole(1), 1, pages);
    Data list = Data::map();
    // Raised inside the test, so the fifth row is tested as 4, falls on page 2 and is listed under
    // "5".
    std::int64_t rank = 0;
    for (const Data& row : rows)
        if (rank++ / rowsOfAPage + 1 == page) list.set(text::of(rank), row);
    return Data::map(
        {{"rank_list", list}, {"page", page}, {"max_page", pages}, {"my_rank", towerPlaceOf(caller)}});
});

}  // namespace

std::vector<Data> towerClimbers(Caller& caller) {
    std::vector<Data> rows;
    for (const std::string& uid : allLords(caller)) {
        const Data highest = highestFloorOf(caller, uid);
        if (!highest) continue;
        Data& row = rows.emplace_back(portraitOf(lordRecordOf(caller, uid), uid));
        for (const auto& [field, value] : highest.entries()) row.set(field, value);
    }
    const Data difficulties = caller.world.tables.rows("dungeon_show");
    // Sorted by the number in the difficulty's `name`, then by floor, both descending. Equal lords
    // keep the order of `allLords`.
    std::ranges::stable_sort(rows, std::greater(), [&](const Data& row) {
        return std::pair(difficulties[row["dnf_type"].text()]["name"].whole(), row["dnf_lv"].whole());
    });
    return rows;
}

Data towerPortrait(const Caller& caller) {
    const Data lord = caller.account->state["lord"];
    return portraitOf(lord, lord["uid"].text());
}

std::int64_t towerPlaceOf(Caller& caller) {
    const std::vector<Data> rows = towerClimbers(caller);
    const Data uid = caller.account->state["lord"]["uid"];
    const auto own = std::ranges::find(rows, uid, [](const Data& row) { return row["uid_w"]; });
    return own == rows.end() ? 0 : own - rows.begin() + 1;
}

}  // namespace localserver
