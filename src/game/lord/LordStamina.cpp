/*
 * Keeps the lord's stamina in the "lordInfo" record and asks the server for it on a timer while it
 * is low enough to recover. The day's counts live in two places, totals in the record and
 * purchases by item in boughtToday_, and a new day empties both. Setting the stamina ends in
 * startTimerForPower, so that the timer fits the new value. Drinking potions changes the counts
 * only after the server has granted the request.
 */
#include "game/lord/LordStamina.h"

#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "core/tables/ItemTable.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordInfo.h"
#include "game/lord/LordTables.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

constexpr const char* staminaTimer = "LORD_STAMINA";

// The request client takes the "stamina" and the "money" of both answers.
struct ReflashLordStamina {
    static constexpr auto action = "LordAction.reflashLordStamina";
    struct Answer {};
};
struct AddLordStamina {
    static constexpr auto action = "LordAction.addLordStamina";
    std::string item_id;
    LordStamina::Potion type{};
    int item_num = 1;
    Data fields() const { return Data::map({{"item_id", item_id}, {"type", type}, {"item_num", item_num}}); }
    struct Answer {};
};

const LordStaminaRow& limits() { return lordStamina["PW"]; }
int countOf(const char* field) { return static_cast<int>(lordInfo()[field].whole()); }
void addTo(const char* field, std::int64_t by) { lordInfo().set(field, countOf(field) + by); }

}  // namespace

void LordStamina::onLogin(const Data& special) {
    for (const auto& [item, count] : special.entries())
        boughtToday_[std::string(item)] = static_cast<int>(count.whole());
    gEvent->addTaskListener<NewDay>(scope_, [this](const NewDay&) {
        boughtToday_.clear();
        for (const char* count : {"day_power", "use_power_potion"}) lordInfo().set(count, 0);
    });
    // The timer is chosen by the record's "power", which must be stored before this call.
    startTimerForPower();
}

int LordStamina::getLordPower() const { return countOf("power"); }
int LordStamina::getLordDayPower() const { return countOf("day_power"); }
int LordStamina::getLordUsePowerPotionNum() const { return countOf("use_power_potion"); }
int LordStamina::boughtToday(std::string_view item) const {
    const auto found = boughtToday_.find(item);
    return found == boughtToday_.end() ? 0 : found->second;
}
void LordStamina::countBoughtPotions(const std::string& item, int count) {
    addTo("use_power_potion", count);
    boughtToday_[item] += count;
}

void LordStamina::setLordPower(int stamina) {
    lordInfo().set("power", stamina);
    startTimerForPower();
}

void LordStamina::addLordPower(int stamina) {
    // From 190, adding 20 under a power_max of 200 gives 200.
    setLordPower(std::min(getLordPower() + stamina, limits().power_max));
}

void LordStamina::startTimerForPower() {
    // The limit itself still counts as recovering: with a power_restore of 100, a stamina of 101
    // stops the timer and 100 starts it.
    if (getLordPower() > limits().power_restore) return gTimer->stop(staminaTimer);
    gTimer->start(staminaTimer, {.interval = double(limits().time)}, scope_,
                  [this](const auto&) { reflashLordStamina(); });
}

void LordStamina::reflashLordStamina() {
    gNetwork->request(scope_, ReflashLordStamina{}, {}, {.mask = false});
}

/// Several potions in one request count as one for the day's stamina and the day's purchases.
void LordStamina::addLordStamina(const std::string& itemId, Potion kind, int count) {
    // `itemId` is copied into the callback, since the caller's string may be gone when the answer
    // comes.
    requestGranted(scope_, AddLordStamina{itemId, kind, count}, [=, this] {
        addTo("day_power", items[itemId].effect["P"].whole());
        // Potions from the bag leave it and end here, as they are no purchases. Three bought ones
        // add 3 to "use_power_potion", but 1 to the item's own count.
        if (kind == Potion::FromBag) return gItemMgr->removeItem(itemId, count);
        addTo("use_power_potion", count);
        ++boughtToday_[itemId];
    });
}
