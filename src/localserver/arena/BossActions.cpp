// World bosses: the actions of their selection, and the records of their map.

#include "localserver/Chores.h"
#include "localserver/arena/BossField.h"
#include "localserver/camelot/MapPlayers.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

// Reads a rule as a whole number, which suits the prices. The rate of inspiration doesn't go
// through here: BossField::inspiredBonus reads it with number(), so that a fraction is kept.
std::int64_t ruleOf(Caller& caller, const char* name) {
    return caller.world.tables.row("worldboss_general", name).whole();
}

const Action view("WorldBossAction.view", [](Caller& caller, const Data&) -> Answer {
    BossField field(caller);
    // Without this the list could show a fight whose time is already over, with the count of
    // inspirations that belongs to it.
    field.catchUp();
    return Data::map({{"boss_list", field.bossList()},
                      {"inspire_num", field.inspirations()},
                      {"host", "127.0.0.1"},
                      {"port", caller.world.ports.maps}});
});

// The time is caught up first because the count of inspirations holds for one fight only: if that
// fight has just ended, the price starts again at its lowest.
const Action inspire("WorldBossAction.inspire", [](Caller& caller, const Data&) -> Answer {
    BossField field(caller);
    field.catchUp();
    if (field.hasFallen()) return Answer::refusal("24001");
    if (field.inspiredBonus() >= 1) return Answer::refusal("WB_fullyInspired");
    // The price rises with each inspiration up to a limit. If a were 10, b 5 and the limit 30, the
    // first would cost 10, the third 20, and the fifth and all later ones 30.
    const std::int64_t price = std::min(ruleOf(caller, "a") + field.inspirations() * ruleOf(caller, "b"),
                                        ruleOf(caller, "inspire_price_max"));
    Goods goods(caller);
    // Paying comes before counting, so a player who can't pay keeps his old bonus.
    if (!goods.pay(Data::map({{"D", price}}))) return tooPoor();
    field.addInspiration();
    return goods.answerWithMoney();
});

const Action revive("WorldBossAction.revive", [](Caller& caller, const Data&) -> Answer {
    BossField field(caller);
    Goods goods(caller);
    // Payment is tried only while he has to wait. If the time has run out meanwhile, he pays
    // nothing and still gets the normal answer.
    if (field.reviveTime() > 0 && !goods.pay(Data::map({{"D", ruleOf(caller, "revive_price")}})))
        return Answer::refusal("no_diamonds");
    field.endWaiting();
    return goods.answerWithMoney();
});

// --- The map

packed::Fields actorFields() {
    // The additional field stands after those of every map player; BossMap::playerAt fills it.
    packed::Fields fields = mapPlayerFields();
    fields.emplace_back("gf", packed::text(1));
    return fields;
}

const auto small = packed::number(1), number = packed::number(2), large = packed::number(4),
           shortText = packed::text(1);
const auto actor = packed::record(actorFields());
// One shape serves both rankings: for a lord `harm` is his damage, for a guild its percentage of
// all damage. BossField::rankingsFor makes both as text.
const auto rank = packed::record({{"rank", number}, {"name", shortText}, {"harm", shortText}});
const auto boss = packed::record(
    {{"BossId", shortText}, {"BossLv", number}, {"BossHp", large}, {"BossHpMax", large}, {"BossPos", small}});

// The names must match the keys of the bodies that BossField and BossMap send. A refused
// WBOSS_ENTER or WBOSS_ATTACK carries `langid` alone. The path in WBOSS_ACTOR_MOVE has the short
// kind of list, hence the limit of 255 points in BossMap::move.
const PackedRecord records[] = {
    {"WBOSS_ENTER",
     {{"langid", number},
      {"actorList", packed::list(2, actor)},
      {"bossList", packed::list(2, boss)},
      {"x", number},
      {"y", number},
      {"reviveTime", number}}},
    {"WBOSS_ACTOR_ENTER", {{"player", actor}}},
    {"WBOSS_ACTOR_MOVE",
     {{"u", shortText}, {"list", packed::list(1, packed::record({{"x", number}, {"y", number}}))}}},
    {"WBOSS_LEAVE", {{"u", shortText}}},
    {"WBOSS_ATTACK", {{"langid", number}, {"win", small}, {"attackinfo", packed::text(2)}}},
    {"WBOSS_UPD_BOSSHP", {{"BossId", shortText}, {"BossHp", large}}},
    {"WBOSS_PUSH_ATT", {{"u", shortText}, {"BossId", shortText}, {"harm", large}}},
    {"WBOSS_UPD_RANK",
     {{"personalRank", packed::list(2, rank)},
      {"guildRank", packed::list(2, rank)},
      {"myRank", rank},
      {"myGuildRank", rank}}},
    {"WBOSS_GAME_OVER", {}},
    {"WBOSS_BIGBOSS_REVIVE", {{"BossId", shortText}}},
};

/// Only the token shows who asks; it must be that of the lord whom he names.
const Command enter(
    "WBOSS_ENTER",
    [](Caller& caller, const Data& body) {
        constexpr int notSignedIn = 24005;
        const auto account = caller.world.accounts.find(body["access_token"].text());
        if (account == caller.world.accounts.end() || account->second.state["uid"] != body["u"])
            return caller.push("WBOSS_ENTER", Data::map({{"langid", notSignedIn}}));
        // Must be set before BossField is made, whose constructor reads the state of the caller's
        // account.
        caller.account = &account->second;
        BossField field(caller);
        field.catchUp();
        // Goes before the answer: it gives a newcomer his place, and starts the waiting time of
        // one who comes back from a battle.
        field.enter();
        caller.push("WBOSS_ENTER", Data::map({{"langid", 0},
                                              {"actorList", field.map.others()},
                                              {"bossList", field.bosses()},
                                              {"x", field.map.place()["x"]},
                                              {"y", field.map.place()["y"]},
                                              {"reviveTime", field.reviveTime()}}));
        caller.push("WBOSS_UPD_RANK", field.rankings());
    },
    Login::NotNeeded);

const Command attack("WBOSS_ATTACK", [](Caller& caller, const Data& body) {
    BossField field(caller);
    // A fight that is over gives way to the next one first. A blow at a boss of the old fight then
    // finds no such id and is refused.
    field.catchUp();
    caller.push("WBOSS_ATTACK", field.attack(body["boss_id"].text()));
});
// These two use BossMap alone, so walking or leaving neither begins a fight nor moves one on.
const Command move("WBOSS_MOVE", [](Caller& caller, const Data& body) { BossMap(caller).move(body["pt"]); });
const Command leave(leftMap, [](Caller& caller, const Data&) { BossMap(caller).leave(); });

/// The fight goes on while somebody watches, and ends for all who have struck.
const Chore goOn([](Caller& caller) {
    // Read straight from the shared state, since making a BossField would already begin the first
    // fight. A fight that is over is ended even on an empty map, so that the rewards go out.
    const Data end = shared(caller)["bossFights"]["running"]["end"];
    const bool isOver = end && end.number() <= caller.now;
    if (isOver || !BossMap(caller).players().empty()) BossField(caller).catchUp();
});

}  // namespace

}  // namespace localserver
