/*
 * Turns the server's record of the two sales into end times and a set of bought chests.
 */
#include "game/gifts/sales/SaleActions.h"

#include "core/ServerClock.h"

static std::optional<double> endOf(const Data& sale) {
    if (!sale) return std::nullopt;
    // The server tells the time left: with 600 left at 1000 the end is 1600.
    return getServerTime() + sale["last_time"].number();
}

std::optional<std::set<std::string>> readBoughtChests(const Data& record) {
    const Data list = record["box_list"];
    // No list means "not told", unlike an empty list, which gives an empty set.
    if (!list) return std::nullopt;
    std::set<std::string> bought;
    list.each([&](std::string_view key, const Data&) { bought.emplace(key); });
    return bought;
}

ViewSales::Answer ViewSales::read(const Data& info) {
    const Data chests = info["rand_gift_data"];
    return {endOf(info["panic_buying"]), endOf(chests), readBoughtChests(chests)};
}
