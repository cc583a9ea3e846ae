#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/shop/StorePeriods.h"
#include "localserver/state/Goods.h"

#include <map>

namespace localserver {

namespace {

const Action buy("Diamond_Shop_Buy", [](Caller& caller, const Data& fields) -> Answer {
    constexpr std::int64_t leadersOnly = 1;
    const bool isPartner = caller.account->channel == "ZINTPasko";
    const Data row =
        caller.world.tables.row(isPartner ? "diamond_store_PA" : "diamond_store_FB", fields["id"].text());
    const auto num = double(countOf(fields["num"]));
    const bool isForHim =
        row["leader_see"].whole() != leadersOnly || Guilds(caller).status() == grade::leader;
    if (!row || num <= 0 || !isForHim) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", row["need_diamond"]}}), num)) return tooPoor();
    goods.add(row["item"].text(), row["num"].number() * num);
    return goods.answer();
});

/// The goods of the day: one of each kind, for two prices, each of which sells once.
class DailyStore : public PeriodicStore {
public:
    explicit DailyStore(Caller& caller)
        : PeriodicStore(caller, "dailyShop", Data::list({changeTime(caller)})),
          rules_(caller.world.tables.rows("daily_store_rule")) {
        if (!hasChanged()) return;
        record_.set("free_reset", 0);
        draw();
    }

    /// What the good costs that way; nothing when it is not on offer.
    Data price(const std::string& id, const std::string& way) const {
        for (const Data& offered : record_["list"].values())
            if (offered.text() == id && !record_["buy_arr"][id].has(way))
                return caller_.world.tables.row("daily_store_item", id)["type_price"][way];
        return {};
    }
    void markSold(const std::string& id, const std::string& way) {
        Data bought = record_["buy_arr"];
        if (!bought.has(id)) bought.set(id, Data::map());
        bought[id].set(way, 1);
    }

    bool canRefresh() const {
        return record_["free_reset"].whole() < rules_["store_free_refresh_num"].whole();
    }
    void refresh() {
        record_.set("free_reset", record_["free_reset"].whole() + 1);
        draw();
    }

    Data answer() const { return withNextChange(); }

private:
    /// The table has the hour.
    static std::string changeTime(const Caller& caller) {
        return text::of(caller.world.tables.row("daily_store_rule", "store_refresh_time").whole(), ":00:00");
    }

    void draw() {
        std::map<std::int64_t, std::vector<Data>> kinds;
        for (const auto& [id, row] : caller_.world.tables.rows("daily_store_item").entries())
            kinds[row["type"].whole()].push_back(Data(id).whole());
        Data list = Data::list();
        for (const auto& [kind, ids] : kinds)
            list.append(chooseGoods(ids, 1, period_, record_["free_reset"].whole()).front());
        record_.set("list", list);
        record_.set("buy_arr", Data::map());
    }

    Data rules_;
};

const Action daily("Daily_Shop_View_Data",
                   [](Caller& caller, const Data&) -> Answer { return DailyStore(caller).answer(); });

/// The client adds what it has bought, and takes the coins out of the bag.
const Action buyDaily("Daily_Shop_Buy", [](Caller& caller, const Data& fields) -> Answer {
    DailyStore store(caller);
    const std::string id = fields["id"].text(), way = fields["buy_type"].text();
    const Data price = store.price(id, way);
    if (store.hasChanged() || !price) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(price)) return tooPoor();
    const Data good = caller.world.tables.row("daily_store_item", id);
    const Data items = Data::map({{good["item"].text(), good["num"]}});
    goods.addAll(items);
    store.markSold(id, way);
    return goods.answerWithMoney(Data::map({{"item_list", items}}));
});

const Action refresh("Daily_Shop_Refresh", [](Caller& caller, const Data&) -> Answer {
    DailyStore store(caller);
    if (store.hasChanged() || !store.canRefresh()) return notAllowed();
    store.refresh();
    return store.answer();
});

/// A partner's shop has vouched for the player: the token is his account.
const Action partner(
    "SDK_Login_Pasko",
    [](Caller&, const Data& fields) -> Answer {
        const std::string token = fields["token"].text();
        if (token.empty()) return Answer::refusal("word_LoginFailed");
        return Data::map({{"uid", "pasko_" + token}, {"name", "Pasko"}});
    },
    Login::NotNeeded);

}  // namespace

}  // namespace localserver
