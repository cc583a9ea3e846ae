// Ten goods that change at their times; a refresh for diamonds brings others. The client books items.

#include "localserver/shop/StorePeriods.h"
#include "localserver/state/Goods.h"

#include <algorithm>

namespace localserver {

namespace {

/// Every lord sees the goods of the first section.
constexpr const char* section = "1";

class MysteryStore : public PeriodicStore {
public:
    explicit MysteryStore(Caller& caller)
        : PeriodicStore(caller, "mysteryStore", caller.world.tables.row("f_store_general", "refresh_time")),
          rules_(caller.world.tables.rows("f_store_general")) {
        if (!hasChanged()) return;
        record_.set("refreshes", 0);
        draw();
    }

    Data list() const { return record_["list"]; }

    std::int64_t refreshesLeft() const { return rules_["refresh_num"].whole() - refreshes(); }
    double refreshPrice() const {
        return std::min(rules_["a"].number() + rules_["b"].number() * double(refreshes()),
                        rules_["price_max"].number());
    }
    void refresh() {
        record_.set("refreshes", refreshes() + 1);
        draw();
    }

    Data answer() const {
        return Data::map({{"list", list().clone()},
                          {"ref_times", refreshesLeft()},
                          {"next_price", refreshPrice()},
                          {"end_time", period_.end}});
    }

private:
    std::int64_t refreshes() const { return record_["refreshes"].whole(); }

    void draw() {
        const Data counts = caller_.world.tables.row("f_store_section", section);
        Data list = Data::list();
        for (const auto& [group, goods] : caller_.world.tables.row("f_store_item", section).entries())
            for (const Data& good : chooseGoods(goods.values(), counts[group].whole(), period_, refreshes()))
                list.append(good.clone());
        record_.set("list", list);
    }

    Data rules_;
};

const Action view("FeedAction.mysStore",
                  [](Caller& caller, const Data&) -> Answer { return MysteryStore(caller).answer(); });

const Action buy("FeedAction.buyMys", [](Caller& caller, const Data& fields) -> Answer {
    const MysteryStore store(caller);
    Data good = store.list()[fields["index"].whole(-1) + 1];
    if (store.hasChanged() || !good || good.has("fn")) return notAllowed();
    Goods money(caller);
    if (!money.pay(Data::map({{good["res_type"].text(), good["price"]}}))) return tooPoor();
    good.set("fn", 1);
    Goods(caller).add(good["item"].text(), good["num"].number());
    return money.answer();
});

const Action refresh("FeedAction.refreshMysList", [](Caller& caller, const Data&) -> Answer {
    MysteryStore store(caller);
    if (store.hasChanged() || store.refreshesLeft() <= 0) return notAllowed();
    Goods money(caller);
    if (!money.pay(Data::map({{"D", store.refreshPrice()}}))) return tooPoor();
    store.refresh();
    return money.answer(store.answer());
});

}  // namespace

}  // namespace localserver
