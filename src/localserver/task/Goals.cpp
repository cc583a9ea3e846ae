/*
 * Turns the rows of task tables into questions about the player. A row's type picks either deeds,
 * which are counted, or a measure, which is read from the account's present state. Main and branch
 * tasks ask for one standing, which is compared with `need` elsewhere; growth tasks are judged
 * here, by how many things have reached a level.
 */
#include "localserver/task/Goals.h"

#include "localserver/task/Deeds.h"
#include "localserver/task/Measures.h"

#include <map>

namespace localserver {

namespace {

// The tables go by the `type` of a task's row.

constexpr std::int64_t talk = 2;      ///< done with the accepting
constexpr std::int64_t training = 6;  ///< its key is a kind of soldier

// A multimap, since a type may have several deeds, whose counts `standing` adds up.
const std::multimap<std::int64_t, deed::Name> deedsOfTasks = {
    {4, deed::harvest},      {6, deed::soldiers},          {7, deed::wear},
    {21, deed::arenaBattle}, {21, deed::crossArenaBattle},  // the arena to which the task's row leads
    {34, deed::gathering},
};

const std::map<std::int64_t, Measure> measuresOfTasks = {
    {1, Measure::StageStars}, {3, Measure::Building},    {5, Measure::Building},    {8, Measure::HeroRank},
    {9, Measure::HeroLevel},  {23, Measure::StageStars}, {35, Measure::Technology},
};

// Kept apart from the types above, as the numbers differ: the level of heroes is 9 there and 11
// here.
const std::map<std::int64_t, Measure> measuresOfGrowth = {
    {5, Measure::Building},      {8, Measure::HeroRank},   {10, Measure::HeroStar},
    {11, Measure::HeroLevel},    {12, Measure::LordLevel}, {17, Measure::EquipStrength},
    {18, Measure::EquipQuality}, {20, Measure::HeroSkill}, {33, Measure::Soldier},
    {35, Measure::Technology},   {36, Measure::Talent},
};

/// Some keys of `params` stand for any thing of their kind.
std::string idOf(const std::string& key) {
    // `Levels` takes an empty id for all things of the measure.
    return key == "build" || key == "hero" || key == "lord" || key == "EQ" ? "" : key;
}

}  // namespace

// A row without `params` keeps an empty key and a need of 1.
Goal::Goal(const Data& row) : type(row["type"][1].whole()) {
    if (const auto params = row["params"][1].entries(); !params.empty()) {
        key = params.front().first;
        need = params.front().second.whole();
    }
}

bool Goal::countsDeeds() const { return deedsOfTasks.contains(type); }

std::int64_t Goal::standing(Caller& caller) const {
    if (countsDeeds()) {
        // Only training looks at the key: "S1" counts that kind alone, "soldier" all kinds.
        const std::string subject = type == training && key != deed::soldiers ? key : "";
        std::int64_t count = 0;
        for (const auto& [ofType, deed] : deedsOfTasks)
            if (ofType == type) count += deedsEver(caller, deed, subject);
        return count;
    }
    if (const auto measure = measuresOfTasks.find(type); measure != measuresOfTasks.end())
        return Levels(caller, measure->second, idOf(key)).highest();
    // Talking is met at once; a type in none of the tables stands at 0.
    return type == talk ? need : 0;
}

bool meetsGrowthTask(Caller& caller, const Data& row) {
    const auto measure = measuresOfGrowth.find(row["type"][1].whole());
    if (measure == measuresOfGrowth.end()) return false;
    const Data params = row["params"][1];
    // The first key besides "num" decides. With type 11, {"hero": 10, "num": 3} asks for three
    // heroes of level 10 or higher; without "num" one is enough.
    for (const auto& [key, level] : params.entries())
        if (key != "num")
            return Levels(caller, measure->second, idOf(key)).countFrom(level.whole()) >=
                   params["num"].whole(1);
    return false;
}

}  // namespace localserver
