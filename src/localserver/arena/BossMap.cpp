/*
 * Keeps track of who is connected to the map and where everybody stands, and tells those present
 * of each change. The connections are counted by uid in the shared state; a player's place lies in
 * his own account and so outlasts his visit, while a fixed lord has a position in the round
 * "walk". A player has no place until enter has run once, so that comes before place and others.
 * Messages go to the uids in players(), by way of the token of each account.
 */
#include "localserver/arena/BossMap.h"

#include "base/Files.h"
#include "base/Json.h"
#include "localserver/camelot/MapPlayers.h"
#include "localserver/login/Accounts.h"
#include "localserver/stage/Camps.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

BossMap::BossMap(Caller& caller)
    : caller_(caller), uid_(caller.account->state["uid"].text()), state_(mapAt(shared(caller), "worldBoss")) {
    // Another port than the stored one shows a new run. Counts left from the earlier one would
    // never come down to 0, and those players would seem to be there for good.
    if (state_["port"] == Data(caller.world.ports.maps)) return;
    state_.set("port", caller.world.ports.maps);  // the players of an earlier run are gone
    state_.set("players", Data::map());
}

// --- Those who are connected

std::vector<std::string> BossMap::players() const {
    std::vector<std::string> uids;
    for (const auto& [uid, connections] : state_["players"].entries()) uids.push_back(uid);
    return uids;
}

void BossMap::tell(const std::string& uid, const char* command, const Data& body) const {
    // An unknown uid is passed over in silence.
    if (const Account* account = accountOf(caller_.world, uid)) caller_.tell(account->token, command, body);
}

void BossMap::tellAll(const char* command, const Data& body) const {
    for (const std::string& uid : players()) tell(uid, command, body);
}

/// Beside those who are there already, left and right of the entry.
Data BossMap::firstPlace() const {
    constexpr std::int64_t apart = 6, most = 4;
    const std::int64_t others = static_cast<std::int64_t>(players().size()) % most;
    // The whole division makes the sides alternate: with 0, 1, 2 and 3 others the steps are 0, 1,
    // -1 and 2, so x differs from the entry by 0, 6, -6 and 12. A fifth player starts at the entry
    // again.
    const std::int64_t steps = (others + 1) / 2 * (others % 2 ? 1 : -1);
    return Data::map({{"x", state_["entry"]["x"].whole() + steps * apart}, {"y", state_["entry"]["y"]}});
}

/// A new connection can come before the end of the old one is known.
void BossMap::enter() {
    Data players = state_["players"], own = mapAt(mapAt(caller_.account->state, "more"), "worldBoss");
    // Only for the first visit; later he appears where he last stood.
    if (!own["place"]) own.set("place", firstPlace());
    const std::int64_t connections = players[uid_].whole();
    // Sent before he is counted, so that he doesn't hear of himself, and only for his first
    // connection.
    if (connections == 0) tellAll("WBOSS_ACTOR_ENTER", Data::map({{"player", playerAt(uid_, place())}}));
    players.set(uid_, connections + 1);
}

void BossMap::leave() {
    Data players = state_["players"];
    const std::int64_t connections = players[uid_].whole() - 1;
    // The last connection takes him off the list before the others are told. A leave without an
    // enter gives -1, which leaves no entry and sends nothing.
    players.set(uid_, connections > 0 ? Data(connections) : Data());
    if (connections == 0) tellAll("WBOSS_LEAVE", Data::map({{"u", uid_}}));
}

void BossMap::move(const Data& path) {
    constexpr std::size_t longest = 255;
    const Data map = readJson(files::read(caller_.world.assets + "/config/20002_map.mpt").value_or("")).data;
    const std::vector<Data> points = path.values();
    const auto rows = static_cast<std::int64_t>(map["rows"].size());
    // The first row gives the width for all; positions in these lists start at 1, as in walkLord.
    // The coordinates of points start at 0.
    const auto columns = static_cast<std::int64_t>(map["rows"][1].text().size());
    const auto isOnMap = [&](const Data& point) {
        const auto x = point["x"].asWhole(), y = point["y"].asWhole();
        return x && y && *x >= 0 && *y >= 0 && *x < columns && *y < rows;
    };
    // One bad point is enough to drop the whole path, so nobody is told half of it.
    if (points.empty() || points.size() > longest || !std::ranges::all_of(points, isOnMap)) return;
    // The end of the path is stored at once, so a player who enters meanwhile sees him at his goal
    // already.
    mapAt(mapAt(caller_.account->state, "more"), "worldBoss").set("place", points.back().clone());
    for (const std::string& uid : players())
        if (uid != uid_) tell(uid, "WBOSS_ACTOR_MOVE", Data::map({{"u", uid_}, {"list", path}}));
}

// --- Where everybody stands

Data BossMap::placeOf(const std::string& uid) const {
    // Needs a uid that has an account.
    return accountOf(caller_.world, uid)->state["more"]["worldBoss"]["place"];
}

/// Of the lords of the start data, who are spread over the map at first.
Data BossMap::lordAt(const std::string& uid) const {
    constexpr std::int64_t apart = 5;
    Data lords = mapAt(state_, "lords");
    const auto count = static_cast<std::int64_t>(state_["walk"].size());
    // A lord gets his position when he is first asked for, from the number of lords who have one.
    // With 12 places the first four stand at 1, 6, 11 and 4.
    if (!lords[uid])
        lords.set(uid, Data::map({{"at", static_cast<std::int64_t>(lords.size()) * apart % count + 1}}));
    return lords[uid];
}

void BossMap::walkLord(const std::string& uid) {
    const Data places = state_["walk"], lord = lordAt(uid);
    const auto count = static_cast<std::int64_t>(places.size());
    // Positions run from 1 to `count`: of 12 places, 11 leads to 12, and 12 back to 1.
    const std::int64_t next = lord["at"].whole() % count + 1;
    Data(lord).set("at", next);
    tellAll("WBOSS_ACTOR_MOVE", Data::map({{"u", uid}, {"list", Data::list({places[next].clone()})}}));
}

/// Nothing for an unknown uid.
Data BossMap::playerAt(const std::string& uid, const Data& place) const {
    Data player =
        mapPlayer(caller_, uid, {static_cast<int>(place["x"].whole()), static_cast<int>(place["y"].whole())});
    // The field that the records of this map have beyond those of other map players.
    if (player) player.set("gf", "");
    return player;
}

Data BossMap::others() const {
    Data list = Data::list();
    const auto add = [&](const std::string& uid, const Data& place) {
        if (const Data player = playerAt(uid, place)) list.append(player);
    };
    // Players stand where their accounts say, without the one who asks. The fixed lords are added
    // whether or not anybody is connected, each at his position in the round.
    for (const std::string& uid : players())
        if (uid != uid_) add(uid, placeOf(uid));
    for (const std::string& uid : fixedLords(caller_)) add(uid, state_["walk"][lordAt(uid)["at"].whole()]);
    return list;
}

}  // namespace localserver
