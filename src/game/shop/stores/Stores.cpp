/*
 * Decides which stores are still closed, by the lord's level and, for STONESTORE, also by how long
 * the server has been running. hiddenStore names the first closed one it finds, or gives an empty
 * text.
 */
#include "game/shop/stores/Stores.h"

#include "core/ServerClock.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/User.h"

namespace {

constexpr double day = 86400;

// The unlock time counts in days, the server clock in seconds: 7 days are 604800.
double daysNeeded() { return functions::getUnlockSeverTime("STONESTORE") * day; }

}  // namespace

std::string_view hiddenStore() {
    for (const char* store : {"MESTERYSTORE", "DAILYSTORE", "HEROSTORE"})
        if (!functions::bolUnlockByLordLv(store)) return store;
    const double opened = gUser->getModuleData("actorInfo")["serv_start_time"].number();
    return getServerTime() - opened < daysNeeded() ? "STONESTORE" : "";
}

StoreGate bolStoneOpen(std::string_view store) {
    StoreGate gate{.isOpen = functions::bolUnlockByLordLv(store),
                   .unlockLv = functions::getLordLvByItemType(store)};
    if (store == "STONESTORE") {
        const double opened = gUser->getModuleData("actorInfo")["s_start_time"].number();
        gate.isOpen = gate.isOpen && opened + daysNeeded() < getServerTime();
    }
    return gate;
}
