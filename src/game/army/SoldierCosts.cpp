/*
 * Adds up what training and curing take, and cuts a cure down to what the player can pay. Both
 * costs go through `addResources`, which scales a row's `need_res` by a count or by a count times
 * the heal rate.
 */
#include "game/army/SoldierCosts.h"

#include "core/player/User.h"
#include "game/army/SoldierTable.h"
#include "game/buffs/BuffMgr.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {

// Amounts of the same code are merged, and a new code goes to the end. `emplace` may move the
// entries, so its returned iterator replaces the old one.
void addResources(Cost& cost, const SoldierRow& row, double times) {
    for (const auto& [code, amount] : row.need_res.entries()) {
        auto entry = std::ranges::find(cost.need_res, code, &std::pair<std::string, double>::first);
        if (entry == cost.need_res.end()) entry = cost.need_res.emplace(entry, code, 0);
        entry->second += amount.number() * times;
    }
}

}  // namespace

Cost trainingCost(const SoldierRow& row, int count) {
    Cost cost{.need_time = row.train_time * count};
    addResources(cost, row, count);
    return cost;
}

double spedUpTraining(double need_time) {
    // A buff of 0.25 turns 100 seconds into 80, not 75.
    return need_time / (1 + gBuffMgr->getTimeBuff(BuffMgr::Speed::Train));
}

Cost cureCost(const SoldierCounts& wounded) {
    Cost cost;
    for (const auto& [row, num] : wounded) {
        cost.need_time += row->train_time * row->time_cost_rate * num;
        addResources(cost, *row, row->heal_cost_rate * num);
    }
    return cost;
}

// The order of the kinds decides who is cured. With 100 of a resource and 20 wounded in each of
// two kinds that cost 3 and 5, the first takes 60 and the second gets floor(40 / 5) = 8. `beds`
// and the counts must not be negative, as `std::clamp` needs an upper bound of at least 0.
SoldierCounts affordableCure(SoldierCounts wounded, int beds) {
    std::map<std::string, double> spent;
    for (auto& [row, num] : wounded) {
        const Cost one = cureCost({{row, 1}});
        num = std::min(num, beds);
        for (const auto& [code, amount] : one.need_res)
            if (amount > 0)
                num = int(
                    std::clamp(std::floor((gUser->getItem(code) - spent[code]) / amount), 0.0, double(num)));
        // Spending is booked only now, because any later resource in the loop above may still have
        // lowered `num`.
        for (const auto& [code, amount] : one.need_res) spent[code] += amount * num;
        beds -= num;
    }
    return wounded;
}
