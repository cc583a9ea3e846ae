// Using items: speed-ups, packs, action points and blessings.

#include "localserver/buffs/Boosts.h"
#include "localserver/city/City.h"
#include "localserver/items/Items.h"
#include "localserver/wall/Wall.h"
#include "localserver/world/ActionPower.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace localserver {

namespace {

/// So many of one item, as a request names them.
struct Use {
    std::string item;
    std::int64_t count;
    Lacking lacking;
};

// --- Speed-ups

/// Something that takes its time.
struct Work {
    // A handle into the account's state, so the new end that `hurry` sets in it is kept.
    Data record;
    const char* end;  ///< the field of the record that tells when it is done
    ItemKind kind;    ///< of the speed-ups that are made for it
};

/// The object is the slot of a building, or "train" or "repair" for the traps.
Work workOf(Caller& caller, const Data& object, bool isConstruction) {
    const City city(caller);
    const Data wall = wallOf(caller), building = city.building(object);
    // Comes before the tests of the building's kind, so that construction on the slot can be
    // hurried whatever building stands there.
    if (isConstruction) return {city.workOn(object), "time", ItemKind::BuildingSpeedUp};
    if (object.text() == "train") return {wall["train_data"], "end_time", ItemKind::TrapSpeedUp};
    if (object.text() == "repair") return {wall["repair_data"], "end_time", ItemKind::SpeedUp};
    // An empty record has no end, so `hurry` refuses before it takes any item.
    if (building["build_id"].text() == "B2")  // which does not recover while it burns
        return {isWallBurning(caller) ? Data() : wall["wall_info"], "end_time", ItemKind::WallSpeedUp};
    if (building["build_id"].text() == "B17") return {city.cure(), "curetime", ItemKind::CureSpeedUp};
    // Training goes first; only without it is the building's own `end_time` taken, as research.
    if (building["train"].size()) return {building["train"], "time", ItemKind::TrainingSpeedUp};
    return {building, "end_time", ItemKind::ResearchSpeedUp};
}

/// Spends the items on the work and tells its new end as "end_time".
Answer hurry(Caller& caller, Goods& goods, const Use& use, Work work) {
    const double now = std::floor(caller.now), end = work.record[work.end].number();
    const ItemKind kind = kindOf(caller, use.item);
    // An end that isn't after now means that nothing runs. This and the item's kind are tested
    // before `spend`, so a refusal costs nothing. The general `SpeedUp` fits every work, the
    // others only their own.
    if (end <= now || (kind != work.kind && kind != ItemKind::SpeedUp)) return notAllowed();
    if (const auto refusal = spend(caller, goods, use.item, use.count, use.lacking)) return *refusal;
    // With now at 400, an end at 1000 and items of 300 seconds, one item moves the end to 700, and
    // three stop at 400 rather than 100: the end never falls before now, and the surplus is lost.
    work.record.set(work.end, std::max(now, end - firstEffect(caller, use.item) * double(use.count)));
    return Data::map({{"end_time", work.record[work.end]}});
}

// --- Items that need nothing to act on

/// The resources travel as `syncItem` too, by which the client shows what has come.
Answer openPack(Caller& caller, Goods& goods, const Use& use) {
    const Data effect = itemRow(caller, use.item)["effect"];
    goods.addAll(effect, double(use.count));
    Data answer = goods.answer();
    if (!answer.has("syncItem")) answer.set("syncItem", Data::list());
    // `num` is what the player holds after the gain, not the gain itself, so the content has to be
    // added first.
    for (const auto& [code, amount] : effect.entries())
        answer["syncItem"].append(Data::map({{"itemId", code}, {"num", goods.count(code)}}));
    return answer;
}

Answer restoreEnergy(Caller& caller, Goods& goods, const Use& use) {
    const double gain = firstEffect(caller, use.item) * double(use.count);
    caller.account->state.set("a_power", actionPower(caller) + gain);
    tellActionPower(caller);
    return goods.answer();
}

/// A blessing that runs already lasts so much longer.
Data bless(Caller& caller, const Goods& goods, const Use& use) {
    const std::string buff = itemRow(caller, use.item)["effect"]["buff"].text();
    const double seconds = caller.world.tables.row("item_buff", buff)["d_time"].number() * double(use.count);
    const double now = std::floor(caller.now);
    // Kept by item, so two different items with the same buff stand as two entries, each with its
    // own end.
    const Data before = more(caller, "gains")[use.item];
    const bool runs = before["end_time"].number() > now;
    // With `d_time` 3600, two items and now at 1000, a new blessing runs from 1000 to 8200. One
    // that would have ended at 1500 keeps its start and ends at 8700. `item_num` is the bag's
    // count after spending, so callers spend first.
    const Data gain = Data::map({{"item_id", use.item},
                                 {"item_num", goods.count(use.item)},
                                 {"start_time", runs ? before["start_time"].number() : now},
                                 {"end_time", (runs ? before["end_time"].number() : now) + seconds}});
    more(caller, "gains").set(use.item, gain);
    return Data::map({{"gain", gain.clone()}, {"time_buff", timeBuffs(caller)}});
}
Answer useBlessing(Caller& caller, Goods& goods, const Use& use) {
    return goods.answer(bless(caller, goods, use));
}

/// Each is called when the items have been spent.
const std::map<ItemKind, Answer (*)(Caller&, Goods&, const Use&)> effects{
    {ItemKind::MixedPack, openPack}, {ItemKind::GoldPack, openPack},    {ItemKind::WoodPack, openPack},
    {ItemKind::StonePack, openPack}, {ItemKind::IronPack, openPack},    {ItemKind::FoodPack, openPack},
    {ItemKind::Oats, openPack},      {ItemKind::Energy, restoreEnergy}, {ItemKind::Blessing, useBlessing},
};

// Not among `effects`, whose items are spent before the effect is called: here the wall must be
// seen to burn first, or the sand would be used up for nothing.
Answer useFireSand(Caller& caller, Goods& goods, const Use& use) {
    if (!isWallBurning(caller)) return notAllowed();
    if (const auto refusal = spend(caller, goods, use.item, use.count, use.lacking)) return *refusal;
    putOutFire(caller);
    return goods.answer();
}

// --- The actions

const Action useAll("Use_All_Item", [](Caller& caller, const Data& fields) -> Answer {
    const Use use{fields["itemId"].text(), countOf(fields["itemNum"]),
                  fields["isDiamond"].whole() == 2 ? Lacking::Bought : Lacking::Refused};
    Goods goods(caller);
    if (kindOf(caller, use.item) == ItemKind::FireSand) return useFireSand(caller, goods, use);
    if (const auto effect = effects.find(kindOf(caller, use.item)); effect != effects.end()) {
        if (const auto refusal = spend(caller, goods, use.item, use.count, use.lacking)) return *refusal;
        return effect->second(caller, goods, use);
    }
    // Whatever is not among `effects` is tried as a speed-up, and `hurry` refuses it if its kind
    // doesn't fit the work. The mere presence of `queue` means construction.
    const Answer hurried = hurry(caller, goods, use, workOf(caller, fields["object"], fields.has("queue")));
    if (hurried.msg != "success") return hurried;
    return goods.answer(Data::map({{"extra", Data::map({{"endTime", hurried.info["end_time"]}})}}));
});

// The client takes the items of the next two out of its bag by itself.

const Action useForQueue("Build_Use_Item", [](Caller& caller, const Data& fields) -> Answer {
    Goods goods(caller);
    return hurry(caller, goods, {fields["item_id"].text(), countOf(fields["num_item"]), Lacking::Refused},
                 workOf(caller, fields["build_idu"], true));
});

const Action useInCity("BuildingAction.buildUseItem", [](Caller& caller, const Data& fields) -> Answer {
    static const std::map<std::int64_t, ItemKind> kindsByType{{1, ItemKind::BuildingSpeedUp},
                                                              {2, ItemKind::TrainingSpeedUp},
                                                              {4, ItemKind::Blessing},
                                                              {7, ItemKind::ResearchSpeedUp}};
    const auto asked = kindsByType.find(fields["type"].whole());
    if (asked == kindsByType.end()) return notAllowed();
    const ItemKind kind = asked->second;
    // Without a number one item is meant. What the bag lacks is paid for in diamonds without the
    // request asking for it.
    const Use use{fields["item_id"].text(), fields.has("num_item") ? countOf(fields["num_item"]) : 1,
                  Lacking::Bought};
    Goods goods(caller);
    if (kind == ItemKind::Blessing) {
        // The item's own kind is checked against the requested type, as `bless` doesn't look at
        // it. For the other types `hurry` makes that check.
        if (kindOf(caller, use.item) != kind) return notAllowed();
        if (const auto refusal = spend(caller, goods, use.item, use.count, use.lacking)) return *refusal;
        return goods.answerWithMoney(bless(caller, goods, use));
    }
    const Work work = workOf(caller, fields["build_idu"], kind == ItemKind::BuildingSpeedUp);
    // The requested type must match the work that is found: type 2 for a building whose work turns
    // out to be research is refused, even with a general speed-up that `hurry` alone would accept.
    Answer answer = work.kind == kind ? hurry(caller, goods, use, work) : notAllowed();
    // Done for a refusal too, which keeps its `msg`.
    answer.info = goods.answerWithMoney(answer.info);
    return answer;
});

const Action bag("Request_Bag_Item", [](Caller& caller, const Data&) -> Answer {
    // A clone, so that the answer holds no handle into the account's state.
    return Data::map({{"item_list", caller.account->state["bagView"]["item_list"].clone()}});
});

const Action money("Update_Money", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"money", caller.account->state["user_info"]["score"].clone()}});
});

}  // namespace

}  // namespace localserver
