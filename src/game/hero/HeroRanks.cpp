/*
 * Asks the server for wearing, rising and composing, and books each of these only once it is
 * granted. The structs at the top give the action, fields and answer of each request. Wearing ends
 * in `wear` and rising in `rise`: both write the store first and then refresh the dots and tell
 * tasks and screens, which read the new state. Composing touches the bag alone. `getSlot` is the
 * one rule for a slot's state, shared by the dots, the wear button and "wear all".
 */
#include "game/hero/HeroRanks.h"

#include "core/language/LangManager.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/tables/ItemTable.h"
#include "game/gifts/FloatTipMessages.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroEventMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroRequests.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/RankRecipes.h"
#include "game/hero/SkillTables.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>

namespace {

// With three wearable slots the button offers to wear all; with two it offers nothing.
constexpr int leastToWearAll = 3;

struct WearRankItem : AnswersSword {
    static constexpr auto action = "HeroAction.militarySet";
    std::string id, item;
    int position = 0;
    Data fields() const { return Data::map({{"hero_idu", id}, {"position", position}, {"item_id", item}}); }
};

struct WearAllRankItems : AnswersSword {
    static constexpr auto action = "HeroAction.militarySetAll";
    std::string id;
    Data fields() const { return Data::map({{"hero_idu", id}}); }
};

struct RaiseRank {
    static constexpr auto action = "HeroAction.militaryUpgrade";
    std::string id;
    Data fields() const { return Data::map({{"hero_idu", id}}); }
    using Answer = HeroAnswer;
    // Rank, slots and power come from the server. `rise` sets the expected rank and empty slots
    // beforehand, which stand if the answer lacks them.
    static Answer read(const Data& info) {
        return HeroAnswer::of(info, {"military_lv", "military", "sword"});
    }
};

// The gold that composing leaves comes as the answer's `money`, which the network books.
struct CombineRankItem {
    static constexpr auto action = "HeroAction.militaryCombine";
    std::string item;
    int count = 1;
    // The count is called `num_item` here but `item_num` in `CombineWithParts`. Each action has
    // its own spelling, so the two maps can't be shared.
    Data fields() const { return Data::map({{"item_id", item}, {"num_item", count}}); }
    struct Answer {};
};

struct CombineWithParts {
    static constexpr auto action = "HeroAction.onePointCombine";
    std::string item;
    int count = 1;
    bool in_com = false;
    Data fields() const {
        return Data::map({{"item_id", item}, {"item_num", count}, {"in_com", in_com ? Data(1) : Data()}});
    }
    struct Answer {};
};

struct CountRecipeItems {
    static constexpr auto action = "HeroAction.militaryAchieve";
    std::string item;
    Data fields() const { return Data::map({{"item_id", item}}); }
    using Answer = Amounts<double>;
    static Answer read(const Data& info) {
        Answer counts;
        info["had"].each(
            [&](std::string_view id, const Data& count) { counts.emplace_back(id, count.number()); });
        return counts;
    }
};

/// Every write of a tip reaches the main screen, and this runs for each rank item that enters the bag.
void setTip(RedTip& tip, bool isOn) {
    if (tip.get() != int(isOn)) tip.set(isOn);
}

/// What the items add, each attribute in one line.
HeroAttributeList gainsOf(const HeroWore& wore) {
    HeroAttributeList gains;
    for (const HeroWore::Item& worn : wore.items)
        items[worn.item_id].effect.each([&](std::string_view id, const Data& value) {
            if (value.number() <= 0) return;
            const auto line = std::ranges::find(gains, id, &HeroAttribute::id);
            if (line != gains.end())
                line->value += value.number();
            else
                gains.push_back({std::string(id), _T(text::of("word_", id)).text, value.number()});
        });
    return gains;
}

// `used` must hold the amounts for all `count` items, as nothing is multiplied here.
void bookComposed(const std::string& item, int count, const Amounts<std::int64_t>& used) {
    for (const auto& [part, amount] : used) gItemMgr->removeItem(part, double(amount));
    gItemMgr->addItem(item, count);
}

// Puts the names into one tip: rank 8 gives those of 9 and 10 with a comma between. A rank that
// reveals nothing shows no tip.
void announceNewRanks(int rank) {
    std::string names;
    for (const int revealed : HeroRanks::militaryUnlockNew(rank))
        names += (names.empty() ? "" : ", ") + _T(text::of("rank_name_RK", revealed)).text;
    if (!names.empty()) tell(ShowFloatMsgTip{.isLabel = true, .text1 = _T("Interface_Unlock_tips4", names)});
}

}  // namespace

// The order of the checks matters. A worn slot stays `HAS_USER` even when more of the item lie in
// the bag, and composing is considered only when the bag has none. An item that needs level 30 is
// `Lv_DISABLED` for a hero of level 29 and `CAN_USER` from 30 on. If no case fits, the default
// `NO_ITEM` remains.
HeroRanks::Slot HeroRanks::getSlot(const HeroRecord& hero, int position) {
    Slot slot{hero_military::getConfigById_LV(hero.id, hero.military_lv).itemOf(position)};
    slot.count = std::int64_t(gItemMgr->getItemById(slot.item_id));
    if (hero.military.has(position))
        slot.state = MIT_STATE::HAS_USER;
    else if (slot.count > 0)
        slot.state = items[slot.item_id].need_herolv > hero.lv ? MIT_STATE::Lv_DISABLED : MIT_STATE::CAN_USER;
    else if (hero::bolComposeState(slot.item_id))
        slot.state = MIT_STATE::NO_ITEM_BUT_COMPOSE;
    return slot;
}

// Full slots lead to a rank-up, or to nothing at the highest rank. Otherwise only slots that are
// `CAN_USER` count, so an item that could be composed first doesn't help towards "wear all".
HeroRanks::Offer HeroRanks::getMilitaryStateByHIdu(const HeroRecord& hero) {
    if (hero.military.isFull())
        return hero.military_lv < hero_military::getHeroMilitaryMaxLv() ? Offer::RankUp : Offer::Nothing;
    int wearable = 0;
    for (int position = 1; position <= hero::militarySlots; ++position)
        wearable += getSlot(hero, position).state == MIT_STATE::CAN_USER;
    return wearable >= leastToWearAll ? Offer::WearAll : Offer::Nothing;
}

void HeroRanks::changeMilitaryData() const {
    for (auto& [id, tips] : gRedTips->hero.heroes) {
        const HeroRecord* hero = mgr_.store.find(id);
        // Heroes whom the player lacks have entries too; their dots are left as they are.
        if (!hero) continue;
        for (int position = 1; position <= hero::militarySlots; ++position)
            setTip(tips.equip[position - 1], getSlot(*hero, position).state == MIT_STATE::CAN_USER);
        setTip(tips.advancedMilitary, hero::checkMitUpAscend(id));
    }
    // The signals come after the loop, so that a screen which redraws at once finds all dots set.
    mgr_.events.militaryChanged();
    mgr_.events.updateBrowseView();
}

void HeroRanks::militarySet(const std::string& id, const std::string& item, int position,
                            Scoped<const HeroWore&> callback) {
    requestGranted(mgr_.scope(), WearRankItem{{}, id, item, position}, [=, this](const HeroAnswer& answer) {
        // The item must leave the bag before `wear`, whose dot check reads the bag. Otherwise a
        // last copy, now in the slot, would still light the dots of other heroes who could wear
        // it.
        gItemMgr->removeItem(item, 1, true);
        const HeroWore wore{id, {{item, position}}};
        wear(wore, answer, item);
        callback(wore);
    });
}

void HeroRanks::wearMilitarySetAll(const std::string& id, Scoped<const HeroWore&> callback) {
    // The answer is read for the power alone, so the worn slots are worked out here, by the same
    // `CAN_USER` rule as the button. This uses bag and record as they are when the answer comes.
    requestGranted(mgr_.scope(), WearAllRankItems{{}, id}, [=, this](const HeroAnswer& answer) {
        const HeroRecord* hero = mgr_.store.find(id);
        if (!hero) return;
        HeroWore wore{id};
        for (int position = 1; position <= hero::militarySlots; ++position) {
            // Each slot is judged after the items of the earlier ones have left the bag, so a
            // single copy isn't counted for two slots.
            const Slot slot = getSlot(*hero, position);
            if (slot.state != MIT_STATE::CAN_USER) continue;
            gItemMgr->removeItem(slot.item_id, 1, true);
            wore.items.push_back({slot.item_id, position});
        }
        wear(wore, answer, {});
        callback(wore);
    });
}

void HeroRanks::wear(const HeroWore& wore, const HeroAnswer& answer, const std::string& singleItem) {
    mgr_.store.change(wore.hero_id, [&](HeroRecord& hero) {
        // The answer brings the new power but no slots, so these are marked by hand.
        hero = answer.onto(hero);
        for (const HeroWore::Item& worn : wore.items) hero.military.put(worn.position);
    });
    changeMilitaryData();
    gEvent->dispatchTaskEvent(MilitarySet{singleItem});
    mgr_.events.wore(wore);
    mgr_.setFlutterWord(gainsOf(wore), true);
}

// `hearsFailure` lets failed requests reach the callback as well, so that `refused` can be called
// for them. It is also called when the rise was granted but the hero is no longer in the store.
void HeroRanks::upgradeMilitary(const std::string& id, RankUp rankUp) {
    const auto answered = [=, this](const Reply<RaiseRank>& reply) {
        if (isGranted(reply) && mgr_.store.find(id)) return rise(*mgr_.store.find(id), reply.answer, rankUp);
        rankUp.refused();
    };
    gNetwork->request(mgr_.scope(), RaiseRank{id}, answered, {.hearsFailure = true});
}

// Works on a copy of the record. The stored one must stay old until `advance`, which reads the
// values before the rise from it.
void HeroRanks::rise(HeroRecord hero, const HeroAnswer& answer, const RankUp& rankUp) {
    // The lines are worked out before the rank goes up, since they start from the hero's old rank.
    hero::RankLines lines = rankUp.lines ? *rankUp.lines : hero::getRankUpLines(hero);
    ++hero.military_lv;
    hero.military = {};
    // The answer is laid over the expected result: from rank 4 the line above makes 5, and a
    // `military_lv` in the answer replaces it. The skill is looked up afterwards, by the final
    // rank.
    hero = answer.onto(hero);
    if (const std::string learned = skill::openedByRank(hero.id, hero.military_lv); !learned.empty())
        hero.skills[learned] = 1;

    const HeroAdvance advance = mgr_.advance(HeroAdvance::Military, hero, std::move(lines));
    gEvent->dispatchTaskEvent(HERO_LVUP_MILITARY{hero.id});
    gMusic->playEffect("Hero_star.mp3");
    changeMilitaryData();
    // Only `confirmed` is copied, as `rankUp` is a reference and the panel outlives this call. The
    // tip about new ranks waits until the panel is confirmed.
    mgr_.showResult(advance, {mgr_.scope(), [confirmed = rankUp.confirmed](const HeroAdvance& risen) {
                                  confirmed(risen);
                                  announceNewRanks(risen.militaryLv);
                              }});
}

std::vector<int> HeroRanks::militaryUnlockNew(int rank) {
    const std::map<int, std::vector<int>> revealed{{8, {9, 10}}, {9, {10, 11}}, {11, {12}}};
    // A rank without an entry, such as 10, gives an empty list.
    return revealed.contains(rank) ? revealed.at(rank) : std::vector<int>{};
}

void HeroRanks::combineMilitary(const std::string& item, Scoped<> callback, int count) {
    requestGranted(mgr_.scope(), CombineRankItem{item, count}, [=](const auto&) {
        showMsg("word_successfulS");
        // A copy of the recipe, so that multiplying leaves the table alone. A part needed 3 times
        // is taken 6 times for a `count` of 2.
        auto parts = hero_mr::getConfigById(item).need_item;
        for (auto& [part, amount] : parts) amount *= count;
        bookComposed(item, count, parts);
        callback();
    });
}

void HeroRanks::onePointCombine(const std::string& item, int count, bool in_com, Scoped<> callback) {
    // Worked out when asking, so that the booking follows the plan of that moment even if the bag
    // changes before the answer. With `in_com` it isn't booked, or the change would count twice.
    const auto used = hero::setComposeItem(item, count).used;
    requestGranted(mgr_.scope(), CombineWithParts{item, count, in_com}, [=](const auto&) {
        showMsg("word_successfulS");
        if (!in_com) bookComposed(item, count, used);
        callback();
    });
}

void HeroRanks::getMilitaryAchieveInfo(const std::string& item, Scoped<const Amounts<double>&> callback) {
    requestGranted(mgr_.scope(), CountRecipeItems{item}, callback);
}
