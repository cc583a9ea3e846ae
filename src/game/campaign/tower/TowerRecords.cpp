/*
 * Turns the server's answers into the tower's records and works out what the screens need from
 * them. The `fieldsOf` lists tie plain keys to members, and the `read` functions add what such a
 * list can't express, such as numbered keys, limits and order. The run's attempts and prices
 * combine its own counters with the rules in `dungeon_chanllenge`. A sweep is the exception: most
 * of its content is rebuilt from the reward table, starting from the run as it was before.
 */
#include "game/campaign/tower/TowerRecords.h"

#include "core/tables/ServerRecord.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/tower/TowerTables.h"

#include <algorithm>

template <>
Fields<TowerClimber> fieldsOf() {
    using Row = TowerClimber;
    return {{"uid_w", &Row::uid_w},   {"name", &Row::name},
            {"img", &Row::img},       {"head", &Row::head},
            {"lv", &Row::lv},         {"sword", &Row::sword},
            {"dnf_lv", &Row::dnf_lv}, {"dnf_type", &Row::dnf_type}};
}

template <>
Fields<TowerDifficulty> fieldsOf() {
    using Row = TowerDifficulty;
    return {{"open", &Row::open},
            {"attack", &Row::attack},
            {"lv", &Row::lv},
            {"star", &Row::star},
            {"reward", &Row::reward}};
}

template <>
Fields<TowerFloor> fieldsOf() {
    return {{"dc_lv", &TowerFloor::dc_lv}, {"group", &TowerFloor::group}, {"video", &TowerFloor::video}};
}

// `dnf_info` is missing here because its keys, such as "DG1_5", must first become floor numbers,
// which `TowerRun::read` does. `type` is required, since an empty one means that there is no run.
template <>
Fields<TowerRun> fieldsOf() {
    return {{"type", &TowerRun::type, required},
            {"lv", &TowerRun::lv},
            {"max_lv", &TowerRun::max_lv},
            {"buy_num", &TowerRun::buy_num},
            {"rev_num", &TowerRun::rev_num},
            {"challenge_times", &TowerRun::challenge_times},
            {"star_num", &TowerRun::star_num},
            {"daily_reward", &TowerRun::daily_reward},
            {"target_reward", &TowerRun::target_reward}};
}

template <>
Fields<TowerRanking> fieldsOf() {
    using Row = TowerRanking;
    return {{"rank_list", &Row::rank_list},
            {"page", &Row::page},
            {"max_page", &Row::max_page},
            {"my_rank", &Row::my_rank}};
}

// --- The difficulties

TowerEntry TowerEntry::read(const Data& info) {
    TowerEntry entry{.refresh_num = static_cast<int>(info["refresh_num"].whole())};
    // Asks for "DG1", "DG2" and so on until one is missing, so that difficulty n is always at
    // index n - 1. A row that can't be read becomes a locked default; dropping it would shift all
    // later ones.
    for (int number = 1; const Data row = info["dnf_list"][tower::difficultyId(number)]; ++number)
        entry.dnf_list.push_back(readServerEntry<TowerDifficulty>(row).value_or(TowerDifficulty{}));
    return entry;
}

int TowerEntry::highestOpen() const {
    // Searches from the end, so locked ones in between don't matter: with 1, 2 and 4 open the
    // result is 4.
    int number = static_cast<int>(dnf_list.size());
    while (number > 0 && !dnf_list[number - 1].open) --number;
    return number;
}

int TowerEntry::cardCount() const {
    constexpr int group = 3, ahead = 6;
    // The division rounds down to whole groups of three. With 4 open that is 3 + 6 = 9 cards, with
    // 2 open 0 + 6 = 6, and never more than there are difficulties.
    return std::min(highestOpen() / group * group + ahead, static_cast<int>(dnf_list.size()));
}

int TowerEntry::stars() const {
    int sum = 0;
    for (const TowerDifficulty& difficulty : dnf_list) sum += difficulty.star;
    return sum;
}

// --- The run

TowerRun TowerRun::read(const Data& info) {
    auto run = readServerRecord<TowerRun>(info);
    // A negative floor counts as none, so `nextFloor` is at least 1.
    run.lv = std::max(run.lv, 0);
    // Keys without a floor number are skipped. A floor whose entry is no map or can't be read is
    // kept without a grade, so it is still shown but doesn't count as cleared.
    for (const auto& [key, entry] : info["dnf_info"].entries())
        if (const int floor = tower::floorOf(key); floor > 0)
            run.dnf_info[floor] =
                entry.isMap() ? readServerEntry<TowerFloor>(entry).value_or(TowerFloor{}) : TowerFloor{};
    return run;
}

// With 5 free attempts, 3 used and 1 bought, 3 are left.
int TowerRun::attemptsLeft() const { return dungeon_chanllenge::daily_num() - rev_num + buy_num; }
bool TowerRun::canBuyAttempt() const { return buy_num < dungeon_chanllenge::buy_num(); }
int TowerRun::need_diamond() const { return dungeon_chanllenge::attemptPrice(buy_num); }

std::optional<int> TowerRun::lastGrade() const {
    // Nothing comes back both when the floor has no entry and when its entry has no grade. Before
    // the first win `lv` is 0, which is never a key.
    const auto last = dnf_info.find(lv);
    return last == dnf_info.end() ? std::nullopt : last->second.dc_lv;
}

std::vector<int> TowerRun::shownFloors() const {
    std::vector<int> floors;
    // Up to four floors are all shown. With floors 1 to 10 and `lv` 6 the list is 6, 7, 8, 9; with
    // `lv` 9 only 9 and 10 remain.
    auto entry = dnf_info.size() > mostFloorsShown ? dnf_info.lower_bound(lv) : dnf_info.begin();
    for (; entry != dnf_info.end() && floors.size() < mostFloorsShown; ++entry)
        floors.push_back(entry->first);
    return floors;
}

TowerSweep TowerSweep::read(const Data& info, const TowerRun& before) {
    constexpr int floorsToABox = 5;
    // An answer without `max_lv` means the best known before. The limit is applied in 64 bits,
    // ahead of the cast, so a huge number can't wrap around.
    const std::int64_t named = info["max_lv"].whole(before.max_lv);
    const int top =
        static_cast<int>(std::clamp<std::int64_t>(named, 0, dungeon::getMaxLvByType(before.type)));
    const Data boxes = info["reward"];

    // From floor 8 to a top of 12 this gives 4, and the loop runs over 9, 10, 11 and 12.
    TowerSweep sweep{.floors = top - before.lv};
    for (int floor = before.nextFloor(); floor <= top; ++floor) {
        const std::string level = tower::levelKey(before.type, floor, tower::topGrade);
        sweep.entries.push_back({false, floor, dungeon_reward[level].reward});
        // Each fifth floor has a box, placed right after the floor's own reward: in that example
        // the one at "DG1_10" for a run of "DG1". Its content comes from the answer, so without a
        // map there are no boxes.
        if (floor % floorsToABox == 0 && boxes.isMap())
            sweep.entries.push_back({true, floor, readDrops(boxes[tower::floorKey(before.type, floor)])});
    }
    return sweep;
}

// --- Other players

TowerRanking TowerRanking::read(const Data& info) { return readServerRecord<TowerRanking>(info); }

std::vector<TowerVideo> TowerVideo::readAll(const Data& info) {
    std::vector<TowerVideo> videos;
    for (const auto& [kind, player] : readServerMap<TowerClimber>(info))
        videos.insert(kind == "best" ? videos.begin() : videos.end(), {kind, player});
    return videos;
}
