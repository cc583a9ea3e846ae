// The town in which players walk about. Whoever enters finds the lords of the start data there.

#include "localserver/camelot/MapPlayers.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

namespace localserver {

namespace {

constexpr int fewestRobots = 5, mostRobots = 20;

const PackedRecord entered("CAMELOT_ENTER", {{"list", packed::list(2, packed::record(mapPlayerFields()))},
                                             {"robotMinNum", packed::number(2)},
                                             {"robotMaxNum", packed::number(2)}});

/// The request names no account but only a lord, so it gives no right to anything.
const Command enter(
    "CAMELOT_ENTER",
    [](Caller& caller, const Data& body) {
        Account* account = accountOf(caller.world, body["u"].text());
        if (!account) return;
        Caller player{caller.world, caller.now, account, {}, {}};
        Data list = Data::list();
        MapCell cell{48, 46};
        for (const std::string& uid : allLords(player)) {
            if (!isFixed(player, uid)) continue;
            list.append(mapPlayer(player, uid, cell));
            cell = {cell.x + 3, cell.y + 2};
        }
        caller.push("CAMELOT_ENTER",
                    Data::map({{"list", list}, {"robotMinNum", fewestRobots}, {"robotMaxNum", mostRobots}}));
    },
    Login::NotNeeded);

/// Nobody else is there to be told.
const auto accept = [](Caller&, const Data&) {};
const Command move("CAMELOT_MOVE", accept, Login::NotNeeded);
const Command change("CAMELOT_CHANGE", accept, Login::NotNeeded);

}  // namespace

}  // namespace localserver
