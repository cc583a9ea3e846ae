/*
 * Maps the columns of the seven-day tables to their row structs and answers queries on them. A
 * page's rows are picked from a day's map by panel_sort and then sorted, for tasks and offers by
 * the same template. The results are pointers into the tables, so the rows are shared and not
 * copied. The box list is the exception: it is built anew on each call, with the last row split
 * off. The two rules on single rows, when a task is met and how large a discount is, are here too.
 */
#include "game/task/sevendays/SevenDayTables.h"

#include <algorithm>
#include <set>

template <>
Fields<SevenDayTaskRow> fieldsOf() {
    using Row = SevenDayTaskRow;
    return {
        {"id", &Row::id, required},
        {"day", &Row::day, required},
        {"task_type", &Row::task_type},
        {"task_idx", &Row::task_idx},
        {"panel_sort", &Row::panel_sort},
        {"skip_sort", &Row::skip_sort},
        {"task_ck_type", &Row::task_ck_type},
        {"task_key", &Row::task_key},
        {"condition", &Row::condition},
        {"pre_condition", &Row::pre_condition},
        {"progress_bar", &Row::progress_bar},
        {"duration_time", &Row::duration_time},
        {"reward", &Row::reward},
        {"point", &Row::point},
        {"end_time", &Row::end_time},
        {"sort", &Row::sort},
    };
}

template <>
Fields<SevenDayOfferRow> fieldsOf() {
    using Row = SevenDayOfferRow;
    return {
        {"id", &Row::id, required},
        {"day", &Row::day, required},
        {"task_type", &Row::task_type},
        {"task_idx", &Row::task_idx},
        {"panel_sort", &Row::panel_sort},
        {"cousume_diamond", &Row::cousume_diamond, required},
        {"oringin_price", &Row::oringin_price},
        {"limit", &Row::limit},
        {"item", &Row::item},
        {"sort", &Row::sort},
        {"skip_sort", &Row::skip_sort},
        {"duration_time", &Row::duration_time},
        {"progress_bar", &Row::progress_bar},
    };
}

template <>
Fields<SevenDayBoxRow> fieldsOf() {
    return {{"point", &SevenDayBoxRow::point, required}, {"reward", &SevenDayBoxRow::reward}};
}

const ConfigTable<std::map<std::string, SevenDayTaskRow>> payment_sevenday_task{"payment_sevenday_task"};
const ConfigTable<std::map<std::string, SevenDayOfferRow>> payment_sevenday_buy{"payment_sevenday_buy"};

namespace {

/// By event. The last row of each is no box, and holds the top score.
const ConfigTable<std::vector<SevenDayBoxRow>> payment_sevenday_total{"payment_sevenday_total"};

template <class Row>
std::vector<const Row*> rowsOfPanel(const std::map<std::string, Row>& ofDay, TAB_TYPE panel) {
    std::vector<const Row*> rows;
    for (const auto& [id, row] : ofDay)
        if (row.panel_sort == panel) rows.push_back(&row);
    // The map is sorted by id as text, which puts "T2_10" before "T2_2". Type and index compare as
    // numbers and put 2 before 10.
    std::ranges::sort(rows, {}, [](const Row* row) { return std::pair(row->task_type, row->task_idx); });
    return rows;
}

}  // namespace

bool SevenDayTaskRow::isMetBy(std::int64_t state) const {
    // A target of 10 is met from 10 on.
    if (progress_bar) return state >= target();
    // There the state is a rank, and 0 is none.
    if (panel_sort == TAB_TYPE::ARENA_RANK) return state >= 1 && state <= target();
    // For the arena a lower number is better: with a target of 100, rank 57 meets it and rank 101
    // does not. Other tasks without a bar are met by exactly 1.
    return state == 1;
}

int SevenDayOfferRow::discount() const {
    // Whole numbers, cut off: 200 instead of 300 gives 100 * 100 / 300 = 33. The check also
    // prevents a division by zero.
    return oringin_price > 0 ? (oringin_price - cousume_diamond) * 100 / oringin_price : 0;
}

namespace sevenDay {

std::vector<TAB_TYPE> getPanels(int day) {
    // The set drops repeats and sorts by the enum's numbers, so the offer pages 49 and 50 follow
    // the task pages.
    std::set<TAB_TYPE> panels;
    for (const auto& [id, task] : payment_sevenday_task[day]) panels.insert(task.panel_sort);
    // Must come before the offers are added, or a day with offers alone would get pages.
    if (panels.empty()) return {};
    for (const auto& [id, offer] : payment_sevenday_buy[day]) panels.insert(offer.panel_sort);
    return {panels.begin(), panels.end()};
}

std::vector<const SevenDayTaskRow*> getTaskCfgData(int day, TAB_TYPE panel) {
    return rowsOfPanel(payment_sevenday_task[day], panel);
}

std::vector<const SevenDayOfferRow*> getBuyCfgData(int day, TAB_TYPE panel) {
    return rowsOfPanel(payment_sevenday_buy[day], panel);
}

SevenDayBoxList getBoxList(int flag) {
    const auto& rows = payment_sevenday_total[flag];
    // Without this an empty table would have no last row to take below.
    if (rows.empty()) return {};
    // Four rows give three boxes, and the fourth row's point becomes max_point.
    return {{rows.begin(), rows.end() - 1}, rows.back().point};
}

}  // namespace sevenDay
