/*
 * Derives two things from a task's kind, its skip_sort: the arguments of its description and the
 * route to where it is done. getDesString fills the text named by task_key with what argumentsOf
 * picks for the kind. routeOf looks the kind up in a table of router keys and adds parameters for
 * the shop and for known stages.
 */
#include "game/task/sevendays/views/SevenDayTaskWays.h"

#include "core/language/LangManager.h"
#include "game/campaign/StageTables.h"
#include "game/campaign/tower/TowerTables.h"
#include "game/task/sevendays/SevenDayTables.h"
#include "ui/icons/MilitaryRank.h"
#include "ui/widgets/QVColor.h"

#include <map>

namespace {

using enum FUC_JUMP_TYPE;

// Many kinds share a key. A kind that is not listed, such as SOLDIER_LV, gets no route.
const std::map<FUC_JUMP_TYPE, const char*> routes = {
    {WEAL, "dungeon"},
    {DUNGENON, "dungeon"},
    {DUNGENON_H, "dungeon"},
    {DUNGENON_WIN, "dungeon"},
    {DUNGENON_E_WIN, "dungeon"},
    {DUNGENON_H_WIN, "dungeon"},
    {DUNGENON_SPE, "dungeon"},
    {LORD_LV, "dungeon"},
    {SWORD_UP, "dungeon"},
    {HERO_MIT, "hero"},
    {HERO_STAR, "hero"},
    {HERO_SKILL, "hero"},
    {ARENA_NPC, "arena_npc"},
    {ARENA_WIN, "arena_npc"},
    {SUMMON, "summon"},
    {DNF, "dnf_npc"},
    {DNF_WIN, "dnf_npc"},
    {LORD_EQ_STH, "lord"},
    {LORD_EQ_ADV, "lord"},
    {GUILD_BOSS, "guildBoss"},
    {GUILD_TECH, "guild"},
    {MOUNT_ADV, "mount"},
    {MYSTIC_SHOP, "mysticShop"},
    {CITY_LV, "main_city"},
    {KILL_MONSTER, "kill_monster"},
    {SHIPVIEW, "ship"},
    {TRAP, "trap"},
};

constexpr int mysticShopTab = 4;

std::string colouredRank(const SevenDayTaskRow& task) {
    // The target is a rank here: it picks the colour through militaryQualities and the name
    // through the text key, so 3 reads rank_name_RK3.
    const Color color = QVColor::getColorByQuality(militaryQualities[task.target()].quality);
    return text::of("<font color='", QVColor::convertColor2(color), "'>",
                    _TM(text::of("rank_name_RK", task.target())), "</font>");
}

/// As markup.
std::vector<std::string> argumentsOf(const SevenDayTaskRow& task) {
    // Escaped because the result is markup, in which special characters of the table's text would
    // be read as tags.
    const std::string condition = text::escaped(task.condition);
    std::vector<std::string> halves = text::split(condition, '_');
    // Ensures that halves[1] exists: "a_5" gives "a" and "5", while a plain "a" gives "a" and an
    // empty string.
    halves.resize(2);
    switch (task.skip_sort) {
        case DUNGENON:
        case DUNGENON_H:
            return {text::of(barrier::getConfigById(task.condition).chapter_index)};
        case DUNGENON_SPE: {
            // This kind keeps its stage in pre_condition, since condition holds the last argument;
            // routeOf makes the same distinction.
            const StageRow& stage = barrier::getConfigById(task.pre_condition);
            return {text::of(stage.chapter_index), text::of(stage.section), condition};
        }
        case HERO_MIT:
            return {colouredRank(task)};
        case SOLDIER_LV:
            return halves;
        case DNF:
            return {_TM(text::of("dungeons_difficulty_", dungeon_show[halves[0]].name)).text, halves[1]};
        default:
            return {condition};
    }
}

}  // namespace

std::string getDesString(const SevenDayTaskRow& task) {
    return task.task_key.empty() ? "" : _T_A(task.task_key, argumentsOf(task)).text;
}

std::optional<SevenDayRoute> routeOf(const SevenDayTaskRow& task) {
    const auto found = routes.find(task.skip_sort);
    if (task.condition == "login" || found == routes.end()) return {};
    // Must come before the table is used, which would send this task to the dungeon.
    if (task.skip_sort == WEAL && task.isRecharge()) return SevenDayRoute{"payDiamond"};

    SevenDayRoute route{found->second};
    if (task.skip_sort == MYSTIC_SHOP) route.params.set("tab_index", mysticShopTab);
    const std::string& stage = task.skip_sort == DUNGENON_SPE ? task.pre_condition : task.condition;
    // A condition need not be a stage; one that the lookup does not know is left out, and the
    // route goes without a stage.
    if (route.key == "dungeon" && barrier::getDTypeAndCIdBySId(stage)) route.params.set("stageId", stage);
    return route;
}
