/*
 * Keeps the order of an arena's places in the shared data and describes who stands at each. A seat
 * holds either text, the uid of an account or fixed lord, or the number of a robot, and that
 * difference decides how its holder is looked up, shown and armed. The seats are filled when a
 * ladder is first used; from then on joining and swapping change them through `put`, which also
 * writes the new rank into the account. Robots have no records of their own: their looks are
 * computed from their number, and their strength is borrowed from a fixed lord.
 */
#include "localserver/arena/Ladder.h"

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

/// What the server's start data says of both arenas.
Data rulesOf(Caller& caller) { return shared(caller)["arena"]; }

std::string robotName(Caller& caller, std::int64_t number) {
    // Lists count from 1, hence the added 1. The home changes each time the names have been used
    // up: with 10 names and 4 homes, robot 23 gets name 4 and home 3, and combinations repeat
    // after 40 robots. Neither list may be empty, as both sizes are divisors.
    const Data names = rulesOf(caller)["names"], homes = rulesOf(caller)["homes"];
    const auto count = static_cast<std::int64_t>(names.size());
    return text::of(names[number % count + 1].text(), " of ",
                    homes[number / count % static_cast<std::int64_t>(homes.size()) + 1].text());
}

/// Lords of all three races, some of them on a mount.
Data robotLook(std::int64_t number) {
    constexpr std::int64_t races = 3, looks = 4, mounts = 5;
    // Everything follows from the number, so a robot looks the same each time. Number 7 gives race
    // 2000 and look 3, thus head 2002, fashion 2003, weapon 2103, wing 2203 and mount "MT1_2".
    // Remainders 0 and 4 of the mounts mean that he goes on foot.
    const std::int64_t race = (number % races + 1) * 1000, look = number / races % looks + 1;
    const std::int64_t mount = number % mounts;
    return Data::map({{"head", race + number % 3 + 1},
                      {"fashion_id", race + look},
                      {"weapon_id", race + 100 + look},
                      {"wing_id", race + 200 + look},
                      {"mounts_id", mount > 0 && mount < 4 ? text::of("MT1_", mount) : ""}});
}

Data figureOf(const Data& lord) {
    Data figure = Data::map({{"fashion_id", lord["fashion"]},
                             {"weapon_id", lord["weapon"]},
                             {"wing_id", lord["wing"]},
                             {"mounts_id", lord["mounts"]["on"].text()}});
    for (const char* field : {"name", "lv", "sword", "img", "head"}) figure.set(field, lord[field]);
    return figure;
}

}  // namespace

Ladder::Ladder(Caller& caller, const ArenaKind& kind)
    : record(mapAt(mapAt(shared(caller), "ladders"), kind.name)), caller_(caller), kind_(kind) {
    // Done once for each ladder. Robot 1 takes place 1 and so on, then the fixed lords replace the
    // robots at the places named for them.
    if (!record["seats"]) {
        Data seats = Data::list();
        for (std::int64_t robot = 1; robot <= rulesOf(caller)["places"].whole(); ++robot) seats.append(robot);
        const std::vector<std::string> lords = fixedLords(caller);
        const std::vector<Data> places = rulesOf(caller)["lords"].values();
        for (std::size_t i = 0; i < std::min(lords.size(), places.size()); ++i)
            seats.set(places[i].whole(), lords[i]);
        record.set("seats", seats);
    }
    // Read back from the record, because `put` writes through `seats_` alone and the change must
    // reach the shared data.
    seats_ = record["seats"];
}

std::int64_t Ladder::size() const { return static_cast<std::int64_t>(seats_.size()); }

std::int64_t Ladder::rankOf(const std::string& uid) const {
    std::int64_t rank = 0, found = 0;
    // Walks through all the seats each time. Robots are passed over by their type, so that a uid
    // is not mistaken for a robot's number.
    seats_.each([&](std::string_view, const Data& holder) {
        ++rank;
        if (holder.isText() && holder.text() == uid) found = rank;
    });
    return found;
}

/// The start data can give an account a `place`, which he takes from a robot.
void Ladder::join(Account& account) {
    const std::string uid = account.state["uid"].text();
    if (rankOf(uid) > 0) return;
    const std::int64_t given = mapAt(mapAt(account.state, "more"), kind_.name)["place"].whole();
    // A given place counts only while a robot holds it. If there is none, or a lord or account
    // stands there, the newcomer goes to a new seat at the end.
    put(seats_[given].isNumber() ? given : size() + 1, uid);
}

void Ladder::swap(std::int64_t a, std::int64_t b) {
    // Kept aside, since the next line overwrites seat a.
    const Data first = seats_[a];
    put(a, seats_[b]);
    put(b, first);
}

/// The account's own record of its rank follows.
void Ladder::put(std::int64_t rank, const Data& holder) {
    // The seat is filled first, because `accountAt` looks up the new holder by it.
    seats_.set(rank, holder);
    if (Account* account = accountAt(rank))
        mapAt(mapAt(account->state, "more"), kind_.name).set("rank", rank);
}

Account* Ladder::accountAt(std::int64_t rank) const {
    // Text alone does not prove an account: the fixed lords are seated by uid too.
    return seats_[rank].isText() ? accountOf(caller_.world, seats_[rank].text()) : nullptr;
}

/// A robot fights like the next fixed lord above him, and is rated a little lower.
std::string Ladder::lordAbove(std::int64_t rank) const {
    const std::vector<std::string> lords = fixedLords(caller_);
    const std::vector<Data> places = rulesOf(caller_)["lords"].values();
    // With lords at places 1, 5 and 20, rank 12 gets the second lord and rank 3 the first. The
    // places must ascend. Without any fixed lord, `at` throws.
    std::size_t next = 0;
    while (next + 1 < std::min(lords.size(), places.size()) && places[next + 1].whole() <= rank) ++next;
    return lords.at(next);
}

Data Ladder::figureAt(std::int64_t rank) const {
    constexpr double shareOfAPlace = 0.004;
    const Data holder = seats_[rank];
    Data figure;
    if (holder.isText()) {
        figure = figureOf(lordOf(caller_, holder.text()));
    } else {
        const Data model = lordRecordOf(caller_, lordAbove(rank));
        figure = robotLook(holder.whole());
        figure.set("name", robotName(caller_, holder.whole()));
        figure.set("npc_id", holder);
        figure.set("lv", model["lv"]);
        // Rank 50 is rated at 0.8 of the model lord, and from rank 125 on the share stays at 0.5.
        const double share = std::max(0.5, 1 - shareOfAPlace * double(rank));
        figure.set("sword", static_cast<std::int64_t>(model["sword"].number() * share));
    }
    figure.set("uid", holder.text());
    figure.set("rank", rank);
    return figure;
}

Camp Ladder::campAt(std::int64_t rank) const {
    Camp camp;
    if (Account* account = accountAt(rank)) {
        // Formations and camp are read through a caller, so one is made for the holder's account;
        // with the asking player's caller they would be his own. The arena line-up is preferred,
        // then formation 1, then the strongest.
        Caller owner{caller_.world, caller_.now, account, {}};
        const Formations formations(owner);
        LineUp lineUp = formations.stored(arenaForm);
        if (lineUp.empty()) lineUp = formations.stored(1);
        if (lineUp.empty()) lineUp = formations.strongest();
        camp = ownCamp(owner, lineUp, Soldiers::Full);
    } else {
        const Data holder = seats_[rank];
        camp = fixedCamp(caller_, holder.isText() ? holder.text() : lordAbove(rank));
        for (Data team : camp.teams.values()) team.set("item", {});
    }
    // A robot's camp is that of its model lord, so the name, rank, rating and pictures are
    // replaced here by those that the lists show.
    const Data figure = figureAt(rank);
    for (const char* field : {"uid", "rank", "sword", "img", "head", "npc_id"})
        camp.lord.set(field, figure[field]);
    camp.lord.set("fashion", figure["fashion_id"]);
    if (seats_[rank].isText()) {
        const std::string uid = seats_[rank].text();
        camp.lord.set("gName", Guilds(caller_).of(uid)["g_s_name"]);
        if (const Data vip = lordOf(caller_, uid)["vip"]; vip.whole() > 0) {
            camp.lord.set("vip", vip);
            camp.lord.set("active", true);
        }
    }
    camp.name = figure["name"].text();
    return camp;
}

std::int64_t Ladder::admirationsOf(std::int64_t rank) const {
    // Counted under the holder and not under the rank, so admirations move with him when places
    // are swapped.
    return record["admired"][seats_[rank].text()].whole();
}

void Ladder::admire(std::int64_t rank) {
    mapAt(record, "admired").set(seats_[rank].text(), admirationsOf(rank) + 1);
}

}  // namespace localserver
