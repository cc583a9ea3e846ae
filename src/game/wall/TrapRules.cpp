/*
 * Works out what orders at the wall cost, and looks up the trap kinds and icons that its pages
 * show. Both cost functions sum resources and seconds first and set the diamonds last, because
 * priceOf reads those sums. The price also depends on what the player holds at that moment, so a
 * cost goes stale as soon as the stock changes.
 */
#include "game/wall/TrapRules.h"

#include "base/Log.h"
#include "core/player/User.h"
#include "game/army/SoldierTable.h"
#include "game/buffs/BuffMgr.h"
#include "game/shop/ResBuyTable.h"

#include <algorithm>
#include <cmath>

namespace {

enum class Rounding { Down, Up };

// Nothing to pay, or a rate that can't divide, gives 0, so a surplus of one resource can't make up
// for the lack of another. With 250 at a rate of 100, Up gives 3 and Down gives 2.
double divide(double amount, double rate, Rounding rounding) {
    if (amount <= 0 || rate <= 0) return 0;
    return rounding == Rounding::Up ? std::ceil(amount / rate) : std::floor(amount / rate);
}

/// Resources have the rate of their first tier, however much is short.
double priceOf(const TrapCost& cost, Rounding ofTime) {
    double price = divide(cost.seconds, diamondRate("T", cost.seconds), ofTime);
    for (const auto& [code, amount] : cost.resources)
        price += divide(amount - gUser->getItem(code), diamondRate(code, 0), Rounding::Up);
    return price;
}

// Adds to what is there, so a repair can sum several kinds. `times` may be a fraction, and the
// amounts aren't rounded.
void addResources(TrapCost& cost, const SoldierRow& row, double times) {
    for (const auto& [code, amount] : row.need_res.entries()) cost.resources[code] += amount.number() * times;
}

}  // namespace

const SoldierRow* trap::rowOf(const std::string& id) {
    const SoldierRow* row = soldiers.find(id + "_1");
    if (!row) log::warn("the trap ", id, " has no row");
    return row;
}

std::map<int, std::vector<const SoldierRow*>> trap::byGrade() {
    std::map<int, std::vector<const SoldierRow*>> grades;
    for (const SoldierRow* row : soldier::getConfigsBySort(SoldierBigType::Trap))
        if (row->lv == 1) grades[row->grade].push_back(row);
    // Compared as text, without the first character of the id.
    for (auto& [grade, rows] : grades)
        std::ranges::sort(rows, {}, [](const SoldierRow* row) { return row->soldier_id.substr(1); });
    return grades;
}

std::string trap::iconOf(const SoldierRow& row) {
    const char* kind = row.type == SoldierType::Bowling    ? "bowling"
                       : row.type == SoldierType::Bartizan ? "bartizan"
                                                           : "catapult";
    return text::of("wall_", kind, "_", row.grade, "_1.png");
}

TrapCost trap::trainingCost(const SoldierRow& row, int count) {
    TrapCost cost;
    addResources(cost, row, count);
    cost.baseSeconds = count * row.train_time;
    const double saved = gBuffMgr->getCommonBuffById("10_spd_trap");
    // Ten traps of 60 seconds with 0.25 saved take 450 seconds instead of 600. A saving above 1
    // ends at 0, not below.
    cost.seconds = std::max(0.0, std::ceil((1 - saved) * cost.baseSeconds));
    cost.diamonds = priceOf(cost, Rounding::Down);
    return cost;
}

TrapCost trap::repairCost(const TrapCounts& counts) {
    TrapCost cost;
    for (const auto& [id, count] : counts) {
        const SoldierRow& row = soldier::getConfigById_Lv(id);
        addResources(cost, row, row.heal_cost_rate * count);
        cost.baseSeconds += row.train_time * row.time_cost_rate * count;
    }
    cost.seconds = cost.baseSeconds;
    cost.diamonds = priceOf(cost, Rounding::Up);
    return cost;
}
