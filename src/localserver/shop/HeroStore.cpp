// Soul stones and other goods for the heroes' coins. A refresh card or coins bring others before their time.
// The client books items.

#include "base/Text.h"
#include "localserver/shop/StorePeriods.h"
#include "localserver/state/Goods.h"

#include <set>

namespace localserver {

namespace {

constexpr std::size_t goodsOfEachKind = 3;
constexpr std::int64_t soulStones = 2;  ///< the `type` of their rows

/// What a refresh is paid with, and the counts of those that were paid so.
struct Payment {
    const char *item, *prices;  ///< rows of the rules
};
constexpr Payment payments[] = {{"store__refresh__first_item", "store_refresh_first_num"},
                                {"store__refresh__second_item", "store_refresh_second_num"}};

class HeroStore : public PeriodicStore {
public:
    explicit HeroStore(Caller& caller)
        : PeriodicStore(caller, "heroStore", caller.world.tables.row("hero_store_rule", "refresh_time")),
          rules_(caller.world.tables.rows("hero_store_rule")) {
        if (!hasChanged()) return;
        for (const Payment& payment : payments) record_.set(payment.prices, 0);
        draw();
    }

    Data bought() const { return record_["buy_arr"]; }
    /// Nothing for a good that is not on offer.
    Data good(const std::string& id) const {
        for (const Data& offered : record_["list"].values())
            if (offered.text() == id) return caller_.world.tables.row("hero_store_item", id);
        return {};
    }

    std::int64_t refreshes() const {
        return record_[payments[0].prices].whole() + record_[payments[1].prices].whole();
    }
    /// A player with cards pays with them, whatever else he has.
    Answer refresh() {
        if (refreshes() >= rules_["store_refresh_limit"].whole()) return notAllowed();
        Goods goods(caller_);
        const Payment& payment = payments[goods.count(rules_[payments[0].item].text()) > 0 ? 0 : 1];
        const std::int64_t number = record_[payment.prices].whole() + 1;
        if (!goods.pay(Data::map({{rules_[payment.item].text(), rules_[payment.prices][number]}})))
            return tooPoor();
        record_.set(payment.prices, number);
        draw();
        return answer();
    }

    Data answer() const { return withNextChange(); }

private:
    /// No two of them sell the same item.
    void draw() {
        std::vector<Data> soul, others;
        std::set<std::string> items;
        for (const auto& [number, row] : caller_.world.tables.rows("hero_store_item").entries())
            if (items.insert(row["item"].text()).second)
                (row["type"].whole() == soulStones ? soul : others).push_back(Data(number).whole());
        Data list = Data::list();
        for (const auto& kind : {soul, others})
            for (const Data& good : chooseGoods(kind, goodsOfEachKind, period_, refreshes()))
                list.append(good);
        record_.set("list", list);
        record_.set("buy_arr", Data::map());
    }

    Data rules_;
};

const Action view("ShopAction.heroStoreView",
                  [](Caller& caller, const Data&) -> Answer { return HeroStore(caller).answer(); });

const Action buy("ShopAction.heroStoreBuy", [](Caller& caller, const Data& fields) -> Answer {
    const HeroStore store(caller);
    const std::string id = fields["id"].text();
    const Data good = store.good(id);
    if (store.hasChanged() || !good || store.bought().has(id)) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{good["res_type"].text(), good["price"]}}))) return tooPoor();
    const Data items = Data::map({{good["item"].text(), good["num"]}});
    goods.addAll(items);
    store.bought().set(id, 1);
    return goods.answerWithMoney(Data::map({{"item_list", items}}));
});

const Action refresh("ShopAction.heroStoreRefresh", [](Caller& caller, const Data&) -> Answer {
    HeroStore store(caller);
    return store.hasChanged() ? notAllowed() : store.refresh();
});

}  // namespace

}  // namespace localserver
