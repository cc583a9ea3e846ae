/*
 * Holds the rules by which one player's city is built, paid for and timed. A City works directly
 * on the account's state, so what its methods set is there at once, and it keeps the time of its
 * construction throughout. No step runs when a work ends: level, workOn and isFree compare the end
 * stored in the queue with that time. Prices and payments all go through count and earn, which
 * hide whether something is money or an item. restProducers has to run before a queue's record is
 * overwritten or a producer's last harvest is read.
 */
#include "localserver/city/City.h"

#include "base/Text.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/items/Prices.h"
#include "localserver/state/Goods.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

// pay, payAtOnce and priceOf all go through this list, so a kind of cost added here is checked,
// taken and priced alike.
constexpr const char* costs[] = {"need_res", "need_item"};

}  // namespace

City::City(Caller& caller)
    : caller_(caller),
      now_(std::floor(caller.now)),
      state_(caller.account->state),
      record_(state_["maincity"]),
      money_(state_["user_info"]["score"]),
      items_(state_["bagView"]["item_list"]) {}

// Rests are counted first, so that the copy has the right `start_time`. The slot is added to the
// copy only and never gets into the stored building.
Data City::buildingFor(const Data& slot) {
    restProducers();
    Data building = this->building(slot).clone();
    building.set("build_idu", slot.whole());
    return building;
}

// For each queue, moves the building's last harvest on by the part of the work not counted yet.
// Harvest at 100, work from 150 to 250: a call at 200 adds 50 and gives 150; a call at 300 counts
// only from 200 to 250 and gives 200. The whole work of 100 seconds is then left out once.
void City::restProducers() {
    constexpr const char* counted = "restsCounted";  // until when
    Data more = state_["more"];
    for (const Data& queue : record_["queue"].values()) {
        Data building = this->building(queue["build_idu"]);
        const double harvest = building["start_time"].number();
        const double from = std::max({queue["start_time"].number(), harvest, more[counted].number()});
        const double rested = std::min(queue["time"].number(), now_) - from;
        if (building && rested > 0) building.set("start_time", harvest + rested);
    }
    // Set at each call, for all queues at once. Without it, a second call during the same work
    // would count the same seconds again.
    more.set(counted, now_);
}

// Whatever `money_` has a field for is money, and all other codes are items. set decides in the
// same way, so both reach the same place.
double City::count(const std::string& code) const {
    return (money_.has(code) ? money_[code] : items_[code]).number();
}

void City::set(const std::string& code, double count) {
    (money_.has(code) ? money_ : items_).set(code, count);
}

// Rounds down, which for negative amounts means taking more: 2.5 earned adds 2, but 2.5 paid takes
// 3.
void City::earn(const std::string& code, double amount) { set(code, count(code) + std::floor(amount)); }

bool City::pay(const Data& cost) {
    // Everything is checked before the second loop takes anything, so a shortage leaves all as it
    // was.
    for (const char* kind : costs)
        for (const auto& [code, amount] : cost[kind].entries())
            if (count(code) < amount.number()) return false;
    for (const char* kind : costs)
        for (const auto& [code, amount] : cost[kind].entries()) earn(code, -amount.number());
    return true;
}

bool City::payDiamonds(double price) {
    if (count("D") < price) return false;
    earn("D", -price);
    return true;
}

// Priced as a cost of time alone, so it takes at least one diamond, even for no seconds.
bool City::payForTime(double seconds) { return payAtOnce(Data::map({{"need_time", seconds}})); }

bool City::payAtOnce(const Data& cost) {
    // The price depends on what is short, so it has to be worked out before the loop takes
    // anything.
    if (!payDiamonds(priceOf(cost))) return false;
    for (const char* kind : costs)
        for (const auto& [code, amount] : cost[kind].entries())
            earn(code, -std::min(amount.number(), count(code)));
    return true;
}

// Adds the difference between the two levels, so the old level must be the one already counted.
// Only a gain counts as a deed; tearing down takes power but no deed.
void City::movePower(const std::string& id, std::int64_t from, std::int64_t to) {
    const auto powerAt = [&](std::int64_t level) { return level ? row(id, level)["power_num"].whole() : 0; };
    const std::int64_t added = powerAt(to) - powerAt(from);
    state_["lord"].set("sword", power().whole() + added);
    if (added > 0) countDeed(caller_, deed::buildingPower, added);
}

// Time goes in as `T`, everything else with only what is short. Each amount is rounded up by
// itself, so 2.1 and 1.2 diamonds make 3 + 2 = 5. Codes without a positive rate add nothing, and
// the whole is at least 1.
double City::priceOf(const Data& cost) const {
    Data amounts = Data::map({{"T", cost["need_time"].number()}});
    for (const char* kind : costs)
        for (const auto& [code, amount] : cost[kind].entries())
            amounts.set(code, std::max(0.0, amount.number() - count(code)));
    double price = 0;
    for (const auto& [code, amount] : amounts.entries()) {
        const double rate = diamondRate(caller_, code, amount.number());
        if (rate > 0) price += std::ceil(amount.number() / rate);
    }
    return std::max(1.0, price);
}

std::int64_t City::levelOf(const std::string& id) const {
    std::int64_t highest = 0;
    for (const auto& [slot, building] : buildings().entries())
        if (building["build_id"].text() == id) highest = std::max(highest, level(slot));
    return highest;
}

std::int64_t City::beds() const {
    std::int64_t beds = 0;
    for (const auto& [slot, building] : buildings().entries())
        if (building["build_id"].text() == "B17")
            beds += row("B17", level(slot))["effect_show"]["contain_ws_num"].whole();
    return beds;
}

Data City::cure() const {
    for (const Data& building : buildings().values())
        if (building["curetime"].number() > 0) return building;
    return {};
}

// `build_lv` already includes the level being worked on, so one is taken off until the work ends.
// A new building has `build_lv` 1 and counts as 0 meanwhile.
std::int64_t City::level(const Data& slot) const {
    const std::int64_t reached = building(slot)["build_lv"].whole();
    return workOn(slot) ? reached - 1 : reached;
}

Data City::row(const std::string& id, std::int64_t level) const {
    return caller_.world.tables.row("building", text::of(id, "_", level));
}

bool City::allows(const Data& row) const {
    // A missing row, such as one beyond the last level, is not allowed either.
    if (!row || row["lord_lv"].number() > state_["lord"]["lv"].number()) return false;
    for (const auto& [id, lv] : row["need_build"].entries())
        if (levelOf(id) < lv.whole()) return false;
    return true;
}

bool City::isPlaceFor(const std::string& id, const Data& slot) const {
    const Data place = caller_.world.tables.row("building_pos", slot.text());
    // The kind of place is compared with the building's first level. A place that names a
    // `build_id` takes only that building.
    return place && place["type"].text() == row(id, 1)["type"].text() &&
           (!place["build_id"] || place["build_id"].text() == id) &&
           place["unlock_b1_lv"].whole() <= levelOf("B1");
}

bool City::hasRoomFor(const std::string& id) const {
    std::int64_t standing = 0;
    // Buildings still under construction count as well. A kind that the table has no number for
    // may stand once.
    for (const Data& building : buildings().values()) standing += building["build_id"].text() == id;
    const Data allowed = caller_.world.tables.row("building_num", text::of(levelOf("B1")));
    return standing < allowed[id].whole(1);
}

Data City::workOn(const Data& slot) const {
    // A work that ends exactly now is over, just as isFree sees it.
    for (const auto& [number, queue] : record_["queue"].entries())
        if (queue["build_idu"].text() == slot.text() && queue["time"].number() > now_) return queue;
    return {};
}

bool City::hasQueue(const std::string& queue) const {
    return queue == "1" || record_["queue"][queue]["queue_time"].number() >= now_;
}

bool City::isFree(const std::string& queue) const {
    return hasQueue(queue) && record_["queue"][queue]["time"].number() <= now_;
}

Data City::queue(const std::string& number) {
    Data queues = record_["queue"];
    if (!queues.has(number)) queues.set(number, Data::map());
    return queues[number];
}

double City::rentQueue(double seconds) {
    Data rented = queue("2");
    // Renting again during a rent adds to its end: at 400, with an end of 500, 100 more seconds
    // give 600. After it has run out, they count from now.
    const double end = std::max(now_, rented["queue_time"].number()) + seconds;
    rented.set("queue_time", end);
    return end;
}

void City::begin(const std::string& number, const Data& slot, double seconds) {
    restProducers();  // while the queue still knows its last work
    Data record = queue(number);
    record.set("build_idu", slot.whole());
    record.set("start_time", now_);
    // A guild share of 0.25 turns 1000 seconds into 750. The fields set here leave the
    // `queue_time` of a rented queue alone.
    record.set("time", now_ + std::floor(seconds * (1 - guildEffect(caller_, GuildEffect::BuildTime))));
}

}  // namespace localserver
