/*
 * Reads task ids and server records into checked values, and derives from a held task and its
 * table row what screens show. The prefix of an id gives its kind, which also picks the table
 * behind row(), and the digits after it give its number. Count, title, colour and reward are
 * worked out on each call from the state, the progress and the row, so nothing here has to be kept
 * in step.
 */
#include "game/task/TaskRecords.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/tables/Counts.h"
#include "engine/Colors.h"
#include "game/task/TaskTables.h"

#include <algorithm>
#include <utility>

TaskKind getTaskAtt(std::string_view id) {
    constexpr std::pair<std::string_view, TaskKind> prefixes[] = {
        {"MQ", TaskKind::Main}, {"BQ", TaskKind::Branch}, {"GD", TaskKind::Grow}, {"DQ", TaskKind::Daily}};
    for (const auto& [prefix, kind] : prefixes)
        if (id.starts_with(prefix)) return kind;
    return TaskKind::None;
}

int taskNumber(std::string_view id) {
    // Two letters and an underscore. The min is needed because substr throws when its start lies
    // past the end of a shorter id.
    constexpr std::size_t prefixLength = 3;
    const auto number = text::toWhole(id.substr(std::min(prefixLength, id.size()))).value_or(0);
    return number > 0 && std::in_range<int>(number) ? static_cast<int>(number) : 0;
}

std::optional<TaskRecord> TaskRecord::read(const std::string& id, const Data& record) {
    const std::int64_t state = record["fn"].whole();
    // Compared while still a 64-bit number, so that only values from Get to Reward are ever cast
    // to a TaskState.
    if (taskNumber(id) == 0 || state < int(TaskState::Get) || state > int(TaskState::Reward)) {
        log::warn("the record of the task ", id, " is no good");
        return {};
    }
    TaskRecord read{.state = static_cast<TaskState>(state)};
    // Only the last row of params counts. Without rows the progress stays empty, and getNum gives
    // 0.
    if (const auto rows = record["params"].values(); !rows.empty())
        for (const auto& [key, count] : rows.back().entries())
            read.progress[key] = static_cast<int>(count.whole());
    return read;
}

const TaskRow& Task::row() const { return taskRowOf(id); }

bool Task::isStory() const { return row().getType() == TaskType::Story; }

bool Task::isArena() const { return row().getType() == TaskType::Arena; }

int Task::getNum() const {
    const auto needs = row().getNeeds();
    // A row that asks nothing countable falls back to the first key of the progress in sorted
    // order.
    const auto found = needs.empty() ? progress.begin() : progress.find(needs.front().first);
    return found == progress.end() ? 0 : found->second;
}

std::optional<Task::Count> Task::getCount() const {
    const auto needs = row().getNeeds();
    if (needs.empty()) return {};
    const int target = needs.front().second;
    // A progress of 7 towards a target of 5 gives 5/5.
    return Count{std::min(getNum(), target), target};
}

Finished Task::getTitle() const {
    const bool isMain = kind == TaskKind::Main;
    // A main task shows no real progress: 0/1 while it is offered or accepted, 1/1 otherwise.
    Count count = (isMain ? std::nullopt : getCount()).value_or(Count{1, 1});
    if (state == TaskState::Get || (isMain && state == TaskState::Accept)) count.done = 0;
    return Finished{text::of('[', _T(isMain ? "word_mainLine" : "word_branch").text, "]  ",
                             _T("task_name_" + id).text, "  (", count.done, '/', count.target, ")  (",
                             _T(text::of("task_fn_", int(state))).text, ')')};
}

Color Task::getTitleColor() const {
    if (state == TaskState::Accept) return QVColor::blue;
    // Plain green can hardly be read over the city's lawns.
    return isComplete() ? QVColor::grassgreen : QVColor::ricewhite;
}

TaskReward Task::getReward() const {
    return {.item = countsOf(row().reward), .exp = double(row().lord_exp), .res = countsOf(row().res)};
}
