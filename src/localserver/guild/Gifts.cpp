// The boxes that all members get when one of them buys diamonds, and the guild's shop.

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/items/Items.h"
#include "localserver/login/Accounts.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <cmath>

namespace localserver {

namespace {

// In seconds, counted from the moment when the box is given.
constexpr double boxLasts = 86400;

// `reward` is written when a box is opened, so its presence marks a used box. `time` is the moment
// when an unopened one expires.
bool isClaimable(const Caller& caller, const Data& gift) {
    return gift && !gift["reward"] && gift["time"].number() > caller.now;
}
std::int64_t claimable(const Caller& caller, const Guilds& guilds) {
    std::int64_t count = 0;
    for (const Data& gift : guilds.purse()["gifts"].values()) count += isClaimable(caller, gift);
    return count;
}
Data viewOf(const Caller& caller, const Guilds& guilds) {
    // Lists opened and expired boxes too, while `gift_num` counts just those that can still be
    // opened.
    return Data::map({{"data", guilds.purse()["gifts"].clone()}, {"gift_num", claimable(caller, guilds)}});
}

/// A box holds what the item table says.
Data openBox(Caller& caller, Data gift, Goods& goods) {
    // Cloned, so that what is kept in the gift is not the item table's own data.
    const Data reward = itemRow(caller, gift["item"].text())["effect"].clone();
    goods.addAll(reward);
    // Marks the box as opened. Without this isClaimable() would let it be opened again.
    gift.set("reward", reward);
    return reward;
}

const Action view("Guild_Gift_View", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    return guilds.own() ? Answer(viewOf(caller, guilds)) : notAllowed();
});

/// The box that a request names.
Data giftOf(const Guilds& guilds, const Data& fields) {
    // Index and type must both fit. The result is empty for a wrong type as well as for an unknown
    // index, so callers need only one test.
    const Data gift = guilds.purse()["gifts"][fields["index"].text()];
    return gift["type"].text() == fields["type"].text() ? gift : Data();
}

/// The client puts the items into its bag itself.
const Action open("Open_Guild_Gift", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const Data gift = giftOf(guilds, fields);
    if (!guilds.may(Right::TakeGifts) || !isClaimable(caller, gift)) return notAllowed();
    Goods goods(caller);
    const Data reward = openBox(caller, gift, goods);
    return goods.answerWithMoney(Data::map({{"reward_list", reward.clone()}}));
});
const Action openAll("Open_All_Guild_Gift", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    if (!guilds.may(Right::TakeGifts) || claimable(caller, guilds) == 0) return notAllowed();
    Goods goods(caller);
    // Each box is tested again, because the list may also hold opened and expired ones.
    for (const Data& gift : guilds.purse()["gifts"].values())
        if (isClaimable(caller, gift)) openBox(caller, gift, goods);
    // Built after the opening, so the boxes show their rewards and the count is down to 0.
    Data info = viewOf(caller, guilds);
    info.set("tipNum", Data::map({{"gift", 0}}));
    return goods.answer(info);
});

/// Only boxes that can't be opened any more go away.
const Action removeOne("Delete_Guild_Gift_One", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const Data gift = giftOf(guilds, fields);
    // An unopened box that still has time left is refused here, so a player can't throw away its
    // content by mistake.
    if (!guilds.own() || !gift || isClaimable(caller, gift)) return notAllowed();
    guilds.purse()["gifts"].set(fields["index"].text(), {});
    return Data::map();
});
const Action removeAll("Delete_Guild_Gift_All", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    if (!guilds.own()) return notAllowed();
    for (const auto& [id, gift] : guilds.purse()["gifts"].entries())
        if (!isClaimable(caller, gift)) guilds.purse()["gifts"].set(id, {});
    return Data::map();
});

const Action buy("Buy_Guild_Item", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const std::int64_t count = countOf(fields["buy_num"]);
    for (const Data& good : caller.world.tables.rows("union_store").values()) {
        // Without a guild or with a count of 0 no row passes, and the request ends in the refusal
        // below the loop.
        if (good["item"].text() != fields["itemid"].text() || !guilds.own() || count == 0) continue;
        // The gold is the member's own, from his purse, not a treasury of the guild. Three pieces
        // at 50 cost 150, and having exactly 150 is enough.
        const double gold = guilds.purse()["gold"].number(),
                     price = good["need_group_gold"].number() * static_cast<double>(count);
        if (price > gold) return Answer::refusal("union_group_gold");
        guilds.purse().set("gold", gold - price);
        Goods goods(caller);
        goods.add(good["item"].text(), static_cast<double>(count));
        return goods.answer(Data::map({{"group_gold", gold - price}}));
    }
    return notAllowed();
});

}  // namespace

// Does nothing unless the second entry of the payment's `reward_sort` names an item that starts
// with "UB" and the buyer has a guild. The buyer gets a box like the others.
void giveBoxes(Caller& caller, const Data& payment) {
    const Data guild = Guilds(caller).own();
    const std::string item = payment["reward_sort"][1].text();
    if (!guild || !item.starts_with("UB")) return;
    // Fixed once, so the boxes of one purchase expire together.
    const double end = std::floor(caller.now) + boxLasts;
    const Data gift = Data::map({{"type", 1}, {"item", item}, {"time", end}});
    for (auto& [token, account] : caller.world.accounts) {
        // Goes through accounts, not members, so lords who have no account get no box.
        if (!guild["members"].has(account.state["uid"].text()) || !account.state.has("lord")) continue;
        // Guilds finds the purse by its caller, so each member needs a caller of his own; with the
        // buyer's, all boxes would land in one purse.
        Caller member = callerFor(caller, account);
        Data purse = Guilds(member).purse(), told = gift.clone();
        // Counts up and is never lowered when a box is deleted, so a key such as `b3` isn't used a
        // second time.
        const std::int64_t number = purse["boxes"].whole() + 1;
        purse.set("boxes", number);
        // Each member needs his own clone, since opening writes `reward` into it. The index goes
        // only into the push, because the purse already has it as the key.
        mapAt(purse, "gifts").set(text::of("b", number), gift.clone());
        told.set("index", text::of("b", number));
        member.push("GUILD_REV_GIFT", Data::map({{"info", told}}));
    }
}

}  // namespace localserver
