/*
 * Reads levels of many kinds out of the account in one uniform way. For each measure a reader
 * walks its part of the state and reports an id and a level for each thing it finds; `Levels`
 * keeps those whose id fits and answers from them. A new measure needs an entry in `readers`, or
 * `at` throws when it is asked for.
 */
#include "localserver/task/Measures.h"

#include "localserver/campaign/Campaign.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"

#include <algorithm>
#include <map>
#include <numeric>

namespace localserver {

namespace {

/// Is told of each thing that the player has.
using Found = std::function<void(const std::string& id, std::int64_t level)>;
using Reader = std::function<void(Caller&, const Found&)>;

void readBuildings(Caller& caller, const Found& found) {
    const City city(caller);
    // Buildings of the same kind in several slots are reported one by one.
    for (const auto& [slot, building] : city.buildings().entries())
        found(building["build_id"].text(), city.level(slot));
}

void readTechnologies(Caller& caller, const Found& found) {
    std::string underResearch;
    for (const Data& building : City(caller).buildings().values())
        if (building["tech_id"] && building["end_time"].number() > caller.now)
            underResearch = building["tech_id"].text();
    // The state holds the new level as soon as research starts, so 4 counts as 3 until `end_time`
    // has passed.
    for (const auto& [id, level] : caller.account->state["techView"]["tech"].entries())
        found(id, level.whole() - (id == underResearch));
}

void readSoldiers(Caller& caller, const Found& found) {
    for (const auto& [id, soldier] : caller.account->state["soldier_list"].entries())
        found(id, soldier["lv"].whole());
}

Data heroesOf(const Caller& caller) { return caller.account->state["heroView"]["had"]; }

// The reader keeps the bare pointer for as long as the program runs, so `field` must be a literal.
// The same holds for `ofLord`.
Reader ofHeroes(const char* field) {
    return [field](Caller& caller, const Found& found) {
        for (const auto& [id, hero] : heroesOf(caller).entries()) found(id, hero[field].whole());
    };
}

/// A skill goes by its hero's level.
void readSkills(Caller& caller, const Found& found) {
    // A hero of level 10 with three skills gives 10 three times, so that `countFrom` counts
    // skills, not heroes.
    for (const auto& [id, hero] : heroesOf(caller).entries())
        for (std::size_t skill = 0; skill < hero["skills"].size(); ++skill) found(id, hero["lv"].whole());
}

Reader ofLord(const char* field) {
    return [field](Caller& caller, const Found& found) {
        found("lord", caller.account->state["lord"][field].whole());
    };
}

// Worn pieces and those in the bag count alike, and two of one kind give two levels.
Reader ofPieces(Data (*levelOf)(Caller&, const Data& piece)) {
    return [levelOf](Caller& caller, const Found& found) {
        for (const char* place : {"equip_on", "equip_bag"})
            for (const Data& piece : caller.account->state["lord"][place].values())
                found(piece["id"].text(), levelOf(caller, piece).whole());
    };
}

// Needs no caller, but has to fit the signature that `ofPieces` takes.
Data strengthOf(Caller&, const Data& piece) { return piece["streng"]; }

// The quality comes from the item's table row, not from the piece.
Data qualityOf(Caller& caller, const Data& piece) {
    return caller.world.tables.row("item", piece["id"].text())["quality"];
}

void readTalents(Caller& caller, const Found& found) {
    for (const auto& [id, level] : more(caller, "talents")["genius"].entries()) found(id, level.whole());
}

void readStages(Caller& caller, const Found& found) {
    // Stages of all difficulties go into one list, so that `sum` gives all the stars.
    for (const Data& ofDifficulty : campaignOf(caller)["dungeon"].values())
        for (const auto& [id, stars] : ofDifficulty.entries()) found(id, stars.whole());
}

void readFloors(Caller& caller, const Found& found) {
    // The number of grades serves as the level.
    for (const auto& [id, difficulty] : more(caller, "tower")["difficulties"].entries())
        found(id, static_cast<std::int64_t>(difficulty["grades"].size()));
}

const std::map<Measure, Reader> readers = {
    {Measure::Building, readBuildings},
    {Measure::Technology, readTechnologies},
    {Measure::Soldier, readSoldiers},
    {Measure::HeroLevel, ofHeroes("lv")},
    {Measure::HeroStar, ofHeroes("star")},
    {Measure::HeroRank, ofHeroes("military_lv")},
    {Measure::HeroSkill, readSkills},
    {Measure::LordLevel, ofLord("lv")},
    {Measure::LordSword, ofLord("sword")},
    {Measure::EquipStrength, ofPieces(strengthOf)},
    {Measure::EquipQuality, ofPieces(qualityOf)},
    {Measure::Talent, readTalents},
    {Measure::StageStars, readStages},
    {Measure::Floor, readFloors},
};

}  // namespace

// Everything is read here, once: what changes in the account afterwards doesn't show in this
// object.
Levels::Levels(Caller& caller, Measure measure, std::string_view id) {
    readers.at(measure)(caller, [&](const std::string& found, std::int64_t level) {
        if (id.empty() || found == id) levels_.push_back(level);
    });
}

// The maximum of an empty range is undefined, hence the check.
std::int64_t Levels::highest() const { return levels_.empty() ? 0 : std::ranges::max(levels_); }

std::int64_t Levels::countFrom(std::int64_t level) const {
    return std::ranges::count_if(levels_, [level](std::int64_t own) { return own >= level; });
}

// The start value sets the type of the sum; a plain 0 would add up in `int`.
std::int64_t Levels::sum() const { return std::accumulate(levels_.begin(), levels_.end(), std::int64_t{0}); }

}  // namespace localserver
