// The running theme event. Its times, the players' progress and the other lords of its ranking stand in the
// start data. The client books what it gets and pays, except currencies and the prizes of eggs.

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr const char* silverHammer = "S_HAMMER";
// `taken` marks a reward as collected, in the player's `got` and `reward`. The task type
// `collection` is measured by the event's sum instead of by an entry of its progress.
constexpr std::int64_t taken = 2, collection = 8, rankedPlaces = 20;

/// The event as one player meets it. Coins and silver hammers lie in it, all else in his bag.
class Theme {
public:
    explicit Theme(Caller& caller)
        : event(shared(caller)["theme"]), own(more(caller, "theme")), caller_(caller), goods_(caller) {
        // Both codes are entered with 0 if missing, because pay and give recognise event money by
        // its presence in this map. The lottery's coin is the first code that its row 1 consumes,
        // so that price must not be empty.
        Data counts = mapAt(own, "coins");
        const std::string coin = table("lottery")["1"]["consume"].entries().front().first;
        for (const std::string& code : {coin, std::string(silverHammer)})
            if (!counts.has(code)) counts.set(code, 0);
    }

    // `event` is shared start data and `own` the player's record. Both are handles, so setting a
    // field changes what is stored; clone whatever goes into an answer or is altered for it.
    Data event, own;

    Data table(const char* kind) const {
        return caller_.world.tables.rows(text::of("themeactivity_", kind, "_CHILDREN_FB"));
    }
    double now() const { return caller_.now; }

    // A price is either all event money or all goods from the bag: the first code that isn't event
    // money hands the whole price to goods_. Event money is checked completely before any is
    // taken. At 5 coins a piece, 3 pieces need 15; with 14 the result is false and nothing
    // changes.
    bool pay(const Data& price, double times = 1) {
        for (const auto& [code, count] : price.entries()) {
            if (!coins().has(code)) return goods_.pay(price, times);
            if (coins()[code].number() < count.number() * times) return false;
        }
        // Paying is giving a negative number of times: 5 coins with times 3 adds -15.
        give(price, -times);
        return true;
    }
    void give(const Data& rewards, double times = 1) {
        for (const auto& [code, count] : rewards.entries()) {
            if (coins().has(code))
                coins().set(code, coins()[code].number() + count.number() * times);
            else
                goods_.add(code, count.number() * times);
        }
    }
    Data answer(Data info = Data::map()) const { return goods_.answerWithMoney(std::move(info)); }

    double progressIn(std::int64_t type) const {
        return (type == collection ? event["sum"] : event["progress"][type]).number();
    }
    // `place` counts from 1 in the order of the conditions, not of the table's keys. With
    // conditions 50, 10 and 30, place 2 is the row with 30. A place out of range gives empty Data,
    // which takeReward refuses.
    Data taskRow(std::int64_t type, std::int64_t place) const {
        std::vector<Data> rows = table("task")[type].values();
        std::ranges::stable_sort(rows, {}, [](const Data& row) { return row["condition"].number(); });
        return place >= 1 && place <= std::ssize(rows) ? rows[std::size_t(place - 1)] : Data();
    }

    /// The first 20, among them who asks if he is so good.
    std::vector<Data> ranking() const {
        std::vector<Data> rows;
        for (const auto& [uid, lord] : event["lords"].entries()) {
            // The clone takes the added uid_w, so the shared lords stay as they are.
            rows.push_back(lord.clone());
            rows.back().set("uid_w", uid);
        }
        const Data lord = caller_.account->state["lord"];
        Data self = Data::map({{"uid_w", uid()}, {"num", own["num"].number()}, {"like", 0}});
        for (const char* field : {"name", "head"}) self.set(field, lord[field]);
        self.set("g_name", Guilds(caller_).own()["g_name"]);
        // Added last before a stable sort, so lords with the same number stay ahead of the player.
        rows.push_back(self);
        std::ranges::stable_sort(rows, std::greater(), [](const Data& row) { return row["num"].number(); });
        return rows;
    }
    // Searches the whole ranking, not just the places shown, so a player further down gets his
    // real place too. He is found in any case, because ranking adds him. The first place is 1.
    std::int64_t place() const {
        const auto rows = ranking();
        return std::ranges::find(rows, uid(), [](const Data& row) { return row["uid_w"].text(); }) -
               rows.begin() + 1;
    }

private:
    std::string uid() const { return caller_.account->state["uid"].text(); }
    Data coins() const { return own["coins"]; }

    Caller& caller_;
    Goods goods_;
};

const Action view("FeedAction.themeActivity", [](Caller& caller, const Data&) -> Answer {
    const Theme theme(caller);
    Data info = theme.event.clone(), times = Data::map(), tasks = Data::map();
    // Each task type gets its own copy of the event's times, beside its progress and the places
    // already collected.
    for (const Data& task : theme.event["tasks"].values()) {
        const std::string type = task.text();
        times.set(type, theme.event["time_arr"].clone());
        tasks.set(type, Data::map({{"num", theme.progressIn(task.whole())},
                                   {"got", mapAt(mapAt(theme.own, "got"), type).clone()}}));
    }
    info.set("task_time_arr", times);
    info.set("state", Data::map({{"task", tasks},
                                 {"shop", mapAt(theme.own, "shop").clone()},
                                 {"shop2", mapAt(theme.own, "shop2").clone()},
                                 {"coins", theme.own["coins"].clone()}}));
    std::vector<Data> ranking = theme.ranking();
    // The minimum keeps resize from filling a short ranking up with empty rows.
    ranking.resize(std::min<std::size_t>(ranking.size(), rankedPlaces));
    info.set("base_data", Data::map({{"rank", Data::list(ranking)},
                                     {"my_rank", theme.place()},
                                     {"num", theme.own["num"].number()},
                                     {"like_num", theme.own["likes"].whole()},
                                     {"reward", theme.own["reward"].whole()}}));
    // These fields are blanked only in the clone; the event itself still needs them.
    for (const char* internal : {"tasks", "progress", "lords", "eggs"}) info.set(internal, {});
    return info;
});

const Action takeReward("FeedAction.getThemeReward", [](Caller& caller, const Data& fields) -> Answer {
    Theme theme(caller);
    const std::int64_t type = fields["type"].whole(), place = fields["index"].whole();
    const Data row = theme.taskRow(type, place);
    Data got = mapAt(mapAt(theme.own, "got"), text::of(type));
    // At reward_time itself the reward can still be taken; only later is it over.
    const bool isOver = theme.now() > theme.event["time_arr"]["reward_time"].number();
    if (!row || isOver || got.has(text::of(place)) || theme.progressIn(type) < row["condition"].number())
        return notAllowed();
    // The place is marked in the player's record, so a second request for it is refused above.
    got.set(text::of(place), taken);
    theme.give(row["reward"]);
    return theme.answer(Data::map({{"reward_list", row["reward"].clone()}}));
});

const Action buy("FeedAction.themeShopping", [](Caller& caller, const Data& fields) -> Answer {
    constexpr std::int64_t shop = 1, boxes = 2, mountShop = 3, mostBoxes = 99;
    Theme theme(caller);
    const std::int64_t kind = fields["type"].whole(), count = countOf(fields["num"]);
    const std::string id = fields["id"].text();
    // Boxes are bought in numbers and have no limit per player, so they are handled apart from the
    // goods of the two shops.
    if (kind == boxes) {
        const Data box = theme.table("mount_box_price")[id];
        const bool isOver = theme.now() >= theme.event["shop1"]["end"].number();
        if (!box || !count || count > mostBoxes || isOver) return notAllowed();
        if (!theme.pay(Data::map({{"D", box["buy_price"]["D"]["price"]}}), double(count))) return tooPoor();
        // Both parts may name the same code, so the numbers are added up. With 10 received and 2
        // as a gift, 3 boxes give 36.
        Data received = Data::map();
        for (const char* part : {"item_receive", "gift"})
            for (const auto& [code, number] : box[part].entries())
                received.set(code, received[code].number() + number.number() * double(count));
        theme.give(received);
        return theme.answer(Data::map({{"reward_list", received}}));
    }
    // Goods of the two shops are sold one at a time, and any other kind is refused.
    if ((kind != shop && kind != mountShop) || count != 1) return notAllowed();
    const Data good = theme.table(kind == shop ? "store" : "mount_store")[id];
    // Each shop counts its purchases in a map of its own, by the id of the good, and compares them
    // with the limit of that good.
    Data bought = mapAt(theme.own, kind == shop ? "shop" : "shop2");
    if (!good || bought[id].whole() >= good["limit"].whole()) return notAllowed();
    if (!theme.pay(good["consume_item"])) return tooPoor();
    // Counted only after the payment went through, so a failed purchase doesn't use up the limit.
    bought.set(id, bought[id].whole() + 1);
    theme.give(good["sell_item"]);
    return theme.answer(Data::map({{"reward_list", good["sell_item"].clone()}}));
});

const Action takeRankReward("FeedAction.getThemeRankReward", [](Caller& caller, const Data&) -> Answer {
    Theme theme(caller);
    const Data time = theme.event["rank_time"];
    // Both ends of the time belong to it.
    const bool isDue =
        theme.now() >= time["reward_time"].number() && theme.now() <= time["end_time"].number();
    const std::int64_t place = theme.place();
    // The place is that of the moment of asking. A reward other than 0 means that it has been
    // collected.
    if (!isDue || place > rankedPlaces || theme.own["reward"].whole()) return notAllowed();
    theme.own.set("reward", taken);
    theme.give(theme.table("rank")[place]["reward"]);
    return theme.answer();
});

const Action like("FeedAction.getLikeReward", [](Caller& caller, const Data& fields) -> Answer {
    Theme theme(caller);
    const std::int64_t given = theme.own["likes"].whole();
    // A handle into the shared event, so the like added below shows in the ranking afterwards.
    Data lord = theme.event["lords"][fields["uid_w"].text()];
    // Likes begin only after the end of the time for rank rewards; at end_time itself
    // takeRankReward still works and this doesn't. The limit holds for all the player's likes
    // together, not for each lord.
    if (!lord || theme.now() <= theme.event["rank_time"]["end_time"].number() ||
        given >= theme.table("time")["like_limit"].whole())
        return notAllowed();
    lord.set("like", lord["like"].whole() + 1);
    theme.own.set("likes", given + 1);
    // The reward for a like stands in the row of the first place, whichever lord gets it.
    theme.give(theme.table("rank")["1"]["like_reward"]);
    return theme.answer(Data::map({{"like_num", given + 1}}));
});

const Action spin("FeedAction.themeLottery", [](Caller& caller, const Data&) -> Answer {
    Theme theme(caller);
    const Data slots = theme.table("lottery");
    // The price stands in slot 1 and holds for every spin, whatever slot comes up.
    if (!theme.pay(slots["1"]["consume"])) return tooPoor();
    // Slots are numbered from 1 without gaps. With 8 slots, a chance of 0.5 gives 1 + 4, slot 5;
    // the chance has to stay below 1 for the index to exist.
    const auto index = 1 + static_cast<std::int64_t>(chance(caller) * double(slots.size()));
    theme.give(slots[index]["reward"]);
    return theme.answer(Data::map({{"index", index}, {"reward_list", slots[index]["reward"].clone()}}));
});

const Action smashedEggs("FeedAction.eggLog", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"log", Theme(caller).event["eggs"].clone()}});
});

const Action smash("FeedAction.themeEgg", [](Caller& caller, const Data& fields) -> Answer {
    constexpr std::int64_t golden = 2;
    constexpr int hammers = 5;
    constexpr std::size_t listedEggs = 20;
    const std::int64_t type = fields["type"].whole();
    Theme theme(caller);
    // The prizes are gathered before the payment, so an unknown type of egg is refused without
    // costing hammers.
    std::vector<Data> prizes;
    for (const Data& row : theme.table("new_lottery").values())
        if (row["type"].whole() == type) prizes.push_back(row);
    if (prizes.empty() || theme.now() >= theme.event["eggs_end"].number()) return notAllowed();
    // Silver hammers are taken from the event's coins, where the constructor has entered them.
    if (!theme.pay(Data::map({{type == golden ? "G_HAMMER" : silverHammer, hammers}}))) return tooPoor();

    const Data reward = prizes[std::size_t(chance(caller) * double(prizes.size()))]["reward"];
    Data eggs = theme.event["eggs"];
    // The newest egg goes in at position 1. As the log grows by one at a time, clearing entry 21
    // is enough to keep it at 20.
    eggs.insert(1, Data::map({{"type", type}, {"reward", reward.clone()}}));
    if (eggs.size() > listedEggs) eggs.set(std::int64_t(listedEggs) + 1, {});
    // The client doesn't book the prizes of eggs itself, so they go through separate Goods, whose
    // own answer is sent instead of the one that theme gives with the money.
    Goods won(caller);
    won.addAll(reward);
    return won.answer(Data::map({{"reward", reward.clone()}}));
});

}  // namespace

}  // namespace localserver
