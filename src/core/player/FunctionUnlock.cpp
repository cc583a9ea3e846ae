/*
 * Decides from one table which functions of the game a player may use, and on which bar and at
 * which place their buttons stand. The unlock checks combine the row's own values with the lord
 * level, tasks and building levels, which other features answer through ask(). The bar lookups
 * filter the table's ids and sort them by weight. A second set of lookups serves the older bars,
 * which olderBarOf derives from the same rows.
 */
#include "core/player/FunctionUnlock.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/tables/EditionTable.h"

#include <algorithm>

template <>
Fields<FunctionRow> fieldsOf() {
    // Just lord_lv and open are required. The checks below take an empty task_id or need_build as
    // no condition.
    return {
        {"lord_lv", &FunctionRow::lord_lv, required},
        {"open", &FunctionRow::open, required},
        {"task_id", &FunctionRow::task_id},
        {"need_build", &FunctionRow::need_build},
        {"build_lv", &FunctionRow::build_lv},
        {"server_day", &FunctionRow::server_day},
        {"vip_level", &FunctionRow::vip_level},
        {"svip_level", &FunctionRow::svip_level},
        {"direction", &FunctionRow::direction},
        {"weight", &FunctionRow::weight},
        {"type_mobile", &FunctionRow::type_mobile},
        {"farther_entrance", &FunctionRow::farther_entrance},
        {"reminder", &FunctionRow::reminder},
        {"need_flash", &FunctionRow::need_flash},
        {"pendant", &FunctionRow::pendant},
        {"activity_entrance", &FunctionRow::activity_entrance},
        {"activity_order", &FunctionRow::activity_order},
        {"click_icon", &FunctionRow::click_icon},
        {"name", &FunctionRow::name},
    };
}

namespace {

const EditionTable<FunctionRow> unlocks{
    "f_funtion_unlock_mb", {{"Russia", "f_funtion_unlock_RU"}, {"ZINTTirrel", "f_funtion_unlock_mb_PA"}}};

// The two mixed city types count as city alone, while MT_Camelot covers both Camelot scenes.
bool isShownIn(SceneId scene, MAINUI_TYPE type) {
    switch (type) {
        case MAINUI_TYPE::MT_All:
            return true;
        case MAINUI_TYPE::MT_City_Camelot:
        case MAINUI_TYPE::MT_City_World:
        case MAINUI_TYPE::MT_City:
            return scene == SceneId::CityScene;
        case MAINUI_TYPE::MT_World:
            return scene == SceneId::WorldScene;
        case MAINUI_TYPE::MT_Camelot:
            return scene == SceneId::CamelotScene || scene == SceneId::MiniCamelotScene;
        case MAINUI_TYPE::MT_World_Camelot:
            break;
    }
    return false;
}

// Returns the ids whose rows pass the test, in the order of keys(); the stable sorts below keep
// that order for equal values.
template <class Test>
std::vector<std::string> idsWhere(Test test) {
    auto ids = unlocks.keys();
    std::erase_if(ids, [&](const std::string& id) { return !test(unlocks[id]); });
    return ids;
}

// If no feature answers, the task counts as finished, so the function isn't locked for lack of a
// task system.
bool bolUnlockByTask(const FunctionRow& row) {
    return row.task_id.empty() || ask(IsTaskFinished{row.task_id}).value_or(true);
}

// Unlike with tasks, no answer counts against the player: the level is then 0, which fails any
// build_lv above 0.
bool bolUnlockByBuild(const FunctionRow& row) {
    return row.need_build.empty() || ask(BuildingLevel{row.need_build}).value_or(0) >= row.build_lv;
}

Finished taskToFinish(const FunctionRow& row) { return _T("unlock_task", _T("task_name_" + row.task_id)); }

int weightOf(const std::string& id) { return functions::getConfigById(id).weight; }

// A function reached through another one has its button's place. The step is taken once, so the
// entrance's own farther_entrance isn't followed.
const FunctionRow& entranceOf(std::string_view id) {
    const FunctionRow& own = functions::getConfigById(id);
    return own.farther_entrance.empty() ? own : functions::getConfigById(own.farther_entrance);
}

// The older layout moves the heavier buttons of the bottom bar to the menu: weight 5 stays, weight
// 6 moves. Other directions are unchanged.
MAINUI_POS olderBarOf(const FunctionRow& row) {
    constexpr int firstOfMenu = 6;
    const bool moves = row.direction == MAINUI_POS::MP_Buttom && row.weight >= firstOfMenu;
    return moves ? MAINUI_POS::MP_Menu : row.direction;
}

std::vector<std::string> allOfOlderBar(MAINUI_POS direction) {
    auto ids = idsWhere([=](const FunctionRow& row) { return olderBarOf(row) == direction; });
    std::erase(ids, "CAMELOT");
    return ids;
}

}  // namespace

namespace functions {

const FunctionRow& getConfigById(std::string_view id) { return unlocks[id]; }

bool bolUnlockByLordLv(std::string_view id) {
    // Without an answer the lord level is 0.
    return ask(LordLevel{}).value_or(0) >= getLordLvByItemType(id);
}

// The first condition that fails gives the reason, in the order open, lord level, task. A building
// that is missing or too low locks the function without a reason.
Verdict bolUnlockEx(std::string_view id) {
    const FunctionRow& row = getConfigById(id);
    if (row.open != 1) return {.reason = _T("word_funnOpen")};
    if (!bolUnlockByLordLv(id)) return {.reason = _T("unlock_condition", _T("copy_lordUnlock", row.lord_lv))};
    if (!bolUnlockByTask(row)) return {.reason = taskToFinish(row)};
    return {.isUnlocked = bolUnlockByBuild(row)};
}

bool boolUnlock(std::string_view id, bool silent) {
    const FunctionRow& row = getConfigById(id);
    // The building is checked last and its result returned directly, so a lock by building shows
    // no text even when `silent` is false.
    if (row.open == 1 && bolUnlockByLordLv(id) && bolUnlockByTask(row)) return bolUnlockByBuild(row);
    if (!silent && !row.task_id.empty()) tell(ShowText{taskToFinish(row)});
    return false;
}

std::vector<std::string> getUnlockItem(int newLv, int oldLv) {
    auto ids = idsWhere([=](const FunctionRow& row) {
        // The old level is excluded and the new one included: going from 9 to 11 finds the
        // functions of levels 10 and 11.
        return row.open == 1 && row.reminder && row.lord_lv > oldLv && row.lord_lv <= newLv;
    });
    // Ids break ties between equal levels, so the order doesn't depend on the table.
    std::ranges::sort(ids, {}, [](const std::string& id) { return std::pair(getLordLvByItemType(id), id); });
    return ids;
}

std::string getUnlockItemByTaskId(std::string_view task) {
    // Rows without a task have an empty task_id; without the first test an empty `task` would
    // match them.
    const auto ids = idsWhere([=](const FunctionRow& row) { return !task.empty() && row.task_id == task; });
    return ids.empty() ? "" : ids.front();
}

std::vector<std::string> getAllOfDirection(MAINUI_POS direction) {
    auto ids = idsWhere([=](const FunctionRow& row) { return row.direction == direction; });
    std::ranges::stable_sort(ids, {}, weightOf);
    return ids;
}

// Places count from 1. On a bar with the weights 10, 20 and 30 the button of weight 20 gets place
// 2. Buttons of equal weight get the same place, as the search stops at the first. A row without a
// direction has no place.
ButtonPlace getIconPosWeight(std::string_view id) {
    const FunctionRow& row = entranceOf(id);
    if (row.direction == MAINUI_POS{}) return {};
    const auto bar = getAllOfDirection(row.direction);
    return {row.direction, int(std::ranges::find(bar, row.weight, weightOf) - bar.begin()) + 1};
}

std::vector<std::string> getButtonByDirection(MAINUI_POS direction, SceneId scene) {
    auto buttons = getAllOfDirection(direction);
    // Filtering keeps the order by weight. getIconPosWeight counts on the unfiltered bar, so its
    // places don't close up when buttons are hidden here.
    std::erase_if(buttons, [scene](const std::string& id) {
        return !getOpenByItemType(id) || !isShownIn(scene, getConfigById(id).type_mobile);
    });
    return buttons;
}

std::vector<std::string> getActivtySetsIcon() {
    auto ids = idsWhere([](const FunctionRow& row) { return row.activity_entrance == 1 && row.open == 1; });
    std::ranges::stable_sort(ids, {}, [](const std::string& id) { return getConfigById(id).activity_order; });
    return ids;
}

std::vector<std::string> getStrengthenItem() {
    return idsWhere([](const FunctionRow& row) { return row.farther_entrance == "STRENGTHEN"; });
}

std::vector<std::string> getKeyByDirection(MAINUI_POS direction, SceneId scene) {
    auto ids = allOfOlderBar(direction);
    std::erase_if(ids, [scene](const std::string& id) {
        const MAINUI_TYPE type = getConfigById(id).type_mobile;
        // Functions for all scenes pass everywhere; the others pass in the city scene alone, and
        // there just those of a city type.
        return type != MAINUI_TYPE::MT_All && !(scene == SceneId::CityScene && isShownIn(scene, type));
    });
    return ids;
}

ButtonPlace getOlderIconPosWeight(std::string_view id) {
    const FunctionRow& row = entranceOf(id);
    const MAINUI_POS bar = olderBarOf(row);
    if (bar == MAINUI_POS{}) return {};
    // The place is one more than the number of lighter buttons, so the unsorted list will do:
    // among the weights 6, 7, 7 and 9, both sevens get place 2 and the nine gets 4.
    const auto isBefore = [&](const std::string& other) { return weightOf(other) < row.weight; };
    return {bar, int(std::ranges::count_if(allOfOlderBar(bar), isBefore)) + 1};
}

}  // namespace functions
