/*
 * Turns what a player owns into a map from names to words, once from the client's managers and
 * once from a copy of the server's record, and lists where two such maps differ. The same helpers
 * word both sides, so a difference comes from the data and not from the wording. The server's
 * heroes and soldiers are first read into the client's own types for that reason.
 */
#include "game/Holdings.h"

#include "base/Text.h"
#include "core/player/User.h"
#include "core/tables/ServerRecord.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordInfo.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"

#include <gtest/gtest.h>

#include <set>

namespace {

// A count of 0 is left out, since one side may keep an entry at 0 where the other has none. {D:
// 120, IC: 0} adds just "D" "120".
void addCounts(Holdings& all, const Data& counts) {
    for (const auto& [code, count] : counts.entries())
        if (count.number() != 0) all[code] = text::of(count.number());
}

// The place is part of the name, so a piece that is worn on one side and in the bag on the other
// shows up as a difference.
void addLord(Holdings& all, const Data& lord) {
    for (const char* field : {"lv", "exp", "sword"}) all[text::of("lord's ", field)] = lord[field].text();
    for (const char* place : {"equip_on", "equip_bag"})
        for (const auto& [key, piece] : lord[place].entries())
            all[text::of(place, ' ', key)] = text::of(piece["id"].text(), " +", piece["streng"].whole());
}

// The slots become a row of marks: with the first and third filled it begins "x-x".
void addHero(Holdings& all, const HeroRecord& hero) {
    std::string worn, skills;
    for (int slot = 1; slot <= hero::militarySlots; ++slot) worn += hero.military.has(slot) ? 'x' : '-';
    for (const auto& [skill, lv] : hero.skills) skills += text::of(' ', skill, ':', lv);
    all[hero.id] = text::of("lv ", hero.lv, ", exp ", hero.exp, ", star ", hero.star, ", quality ",
                            hero.quality, '.', hero.brech, ", rank ", hero.military_lv, ' ', worn, ", power ",
                            hero.sword, ", skills", skills);
}

void addSoldiers(Holdings& all, const SoldierDataStruct& kind) {
    if (kind.sum != 0)
        all[kind.soldierId] = text::of(kind.sum, ", wounded ", kind.hurt, ", on the march ", kind.march);
}

}  // namespace

Holdings holdingsOfClient() {
    Holdings all;
    addCounts(all, gUser->getUserInfo()["score"]);
    addCounts(all, UserItemMgr::bag());
    addLord(all, lordInfo());
    for (const auto& [id, hero] : gHeroMgr->store.had()) addHero(all, hero);
    for (const auto& [id, kind] : _GPHC<HBarracksCommand>()->getData().soldierData) addSoldiers(all, kind);
    return all;
}

// The record is cloned while the world is held, because `Data` refers to shared contents. What is
// read afterwards can no longer change under the server's work.
Holdings holdingsOfServer(TestGame& game) {
    Data state;
    game.server.with(
        [&](localserver::World& world) { state = world.accounts.at(gNetwork->getToken()).state.clone(); });
    Holdings all;
    addCounts(all, state["user_info"]["score"]);
    addCounts(all, state["bagView"]["item_list"]);
    addLord(all, state["lord"]);
    for (const auto& [id, fields] : state["heroView"]["had"].entries()) {
        HeroRecord hero{.id = id};
        hero.take(fields);
        addHero(all, hero);
    }
    for (const Data& kind : state["soldier_list"].values())
        addSoldiers(all, readServerRecord<SoldierDataStruct>(kind));
    return all;
}

// Goes through the names of both sides, so that something which just one of them has is found too.
// 120 D against no D gives the line "D: 120 | none".
std::string differenceOf(const Holdings& one, const Holdings& other) {
    std::set<std::string> names;
    for (const Holdings* side : {&one, &other})
        for (const auto& [name, value] : *side) names.insert(name);
    const auto valueIn = [](const Holdings& side, const std::string& name) {
        const auto found = side.find(name);
        return found == side.end() ? "none" : found->second;
    };
    std::string lines;
    for (const std::string& name : names)
        if (const auto here = valueIn(one, name), there = valueIn(other, name); here != there)
            lines += text::of(name, ": ", here, " | ", there, '\n');
    return lines;
}

void expectClientEqualsServer(TestGame& game) {
    EXPECT_EQ(differenceOf(holdingsOfClient(), holdingsOfServer(game)), "") << "client | server";
}
