/*
 * Works out what a lord's mounts are worth and what he can do with them, from the ride tables, his
 * mount record and his bag. `readMounts` fits a record to the table, and the other functions take
 * the record as an argument and keep no state. Normal mounts are reached in order of grade, while
 * special ones are looked up by name in the record.
 */
#include "game/lord/mount/Riding.h"

#include "base/Log.h"
#include "base/Text.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/mount/MountTable.h"

#include <algorithm>

static void addTo(EffectTotals& totals, const std::string& ride) {
    for (const GearEffect& effect : rideEffects[ride]) addTo(totals, effect);
}

namespace riding {

// With grade 3 reached, 1 to 3 are owned, 4 is next and 5 onwards are locked.
MountState stateOfGrade(int grade, int reached) {
    if (grade <= reached) return MountState::Owned;
    return grade == reached + 1 ? MountState::Next : MountState::Locked;
}

MountState stateOf(const RideRow& ride, const LordMountDataStruct& mounts) {
    if (ride.type == RideRow::Normal) return stateOfGrade(gradeOf(ride), mounts.grade);
    // A special mount is never locked, because it needs no other mount before it.
    return mounts.special.has(ride.name) ? MountState::Owned : MountState::Next;
}

std::vector<const RideRow*> ridesOf(int type) {
    std::vector<const RideRow*> rows;
    for (const auto& [id, ride] : rides)
        if (ride.type == type) rows.push_back(&ride);
    // Stable, so that rides of equal grade keep the order of the table.
    std::ranges::stable_sort(rows, {}, [](const RideRow* ride) { return gradeOf(*ride); });
    return rows;
}

int gradeOf(const RideRow& ride) { return int(text::toWhole(ride.grade).value_or(0)); }
// Counts rows, so it is the highest grade only while grades run from 1 without gaps.
int topGrade() { return int(ridesOf(RideRow::Normal).size()); }
std::string rideOfGrade(int grade) { return text::of("MT1_", grade); }

LordMountDataStruct readMounts(LordMountDataStruct mounts) {
    const auto isKnown = [](const std::string& id) {
        if (!rides.find(id)) log::warn("the server names an unknown mount: ", id);
        return rides.find(id) != nullptr;
    };
    // `std::clamp` needs an upper bound that is not below the lower one; the inner `max` ensures
    // that even for an empty table.
    mounts.grade = std::clamp(mounts.grade, 1, std::max(1, topGrade()));
    // `isRiding` is asked first, so that "0" is not logged as an unknown mount.
    if (!isRiding(mounts) || !isKnown(mounts.on)) mounts.on = "0";
    Data special = Data::map();
    for (const auto& [id, stars] : mounts.special.entries())
        if (isKnown(id)) special.set(id, stars);
    mounts.special = special;
    return mounts;
}

bool isRiding(const LordMountDataStruct& mounts) { return !mounts.on.empty() && mounts.on != "0"; }

int advanceCost(const LordMountDataStruct& mounts) {
    // The row of the present grade holds the price of the next: at grade 3, "MT1_3" says what
    // grade 4 costs.
    for (const auto& [item, count] : rides[rideOfGrade(mounts.grade)].advance)
        if (item == advanceItem) return count;
    return 0;
}

bool canAdvance(const LordMountDataStruct& mounts) {
    return mounts.grade < topGrade() && canPay({advanceItem, advanceCost(mounts)});
}

std::optional<Shards> shardsFor(const std::string& ride) {
    const auto& price = rides[ride].exchange;
    if (price.empty()) return {};
    return Shards{price.front().first, price.front().second};
}

bool canPay(const Shards& shards) { return gItemMgr->getItemById(shards.item) >= shards.count; }

bool canExchangeAny(const LordMountDataStruct& mounts) {
    return std::ranges::any_of(ridesOf(RideRow::Special), [&](const RideRow* ride) {
        // Owned mounts are passed over.
        if (mounts.special.size() ? mounts.special.has(ride->name) : ride->name != NORMAL_MOUNT) return false;
        const auto shards = shardsFor(ride->name);
        return shards && canPay(*shards);
    });
}

EffectTotals totalsOfGrade(int grade) {
    EffectTotals totals;
    // Effects add up over the grades: grade 3 sums "MT1_1", "MT1_2" and "MT1_3".
    for (int reached = 1; reached <= grade; ++reached) addTo(totals, rideOfGrade(reached));
    return totals;
}

EffectTotals totalsOfSpecial(const LordMountDataStruct& mounts) {
    EffectTotals totals;
    for (const auto& [id, stars] : mounts.special.entries()) addTo(totals, id);
    return totals;
}

}  // namespace riding
