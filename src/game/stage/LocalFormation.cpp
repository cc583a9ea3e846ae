/*
 * Holds a camp's heroes by position and their soldier types in memory, and writes each change
 * through to the device under its own key. From the two it builds the camp list of a battle
 * record.
 */
#include "game/stage/LocalFormation.h"

#include "base/Text.h"
#include "battle/BattleEnums.h"
#include "core/LocalData.h"

// The keys are kept as bare pointers, so their text must outlive this object.
LocalFormation::LocalFormation(const char* placesKey, const char* soldiersKey)
    : placesKey_(placesKey), soldiersKey_(soldiersKey), soldierTypes_(gLocal->getData(soldiersKey)) {
    if (!soldierTypes_.isMap()) soldierTypes_ = Data::map();
    // Storage has the positions as text: "3" becomes 3, and a key that is no whole number is
    // passed over.
    for (const auto& [place, hero] : gLocal->getData(placesKey).entries())
        if (const auto position = text::toWhole(place)) places_[static_cast<int>(*position)] = hero.text();
}

void LocalFormation::setFormation(Places places) {
    places_ = std::move(places);
    Data stored = Data::map();
    for (const auto& [position, hero] : places_) stored.set(text::of(position), hero);
    gLocal->writeData(placesKey_, stored);
}

std::string LocalFormation::getSoldierType(const std::string& heroId) const {
    return soldierTypes_[heroId].text("S1");
}

void LocalFormation::setSoldierType(const std::string& heroId, const std::string& type) {
    soldierTypes_.set(heroId, type);
    gLocal->writeData(soldiersKey_, soldierTypes_);
}

Data LocalFormation::getBattleFormation() const {
    constexpr int middleRank = 1;
    Data teams = Data::list();
    for (const auto& [position, hero] : places_) {
        const std::string type = getSoldierType(hero);
        // The record takes the id without its level: "S3_2" gives "S3". Without an underscore
        // `find` returns `npos`, and the whole of "S1" stays.
        const Data soldier =
            Data::map({{"id", type.substr(0, type.find('_'))}, {"num", battle::BATTLE_SOLDIER_NUM}});
        teams.append(Data::map(
            {{"hero_pos", middleRank}, {"team_pos", position}, {"soldier", soldier}, {"heroid", hero}}));
    }
    return teams;
}
