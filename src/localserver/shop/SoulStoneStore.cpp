// Soul stones of three heroes, each purchase dearer than the one before. The client books items.

#include "base/Text.h"
#include "localserver/shop/StorePeriods.h"
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

constexpr std::size_t slots = 3;

class SoulStoneStore : public PeriodicStore {
public:
    explicit SoulStoneStore(Caller& caller)
        : PeriodicStore(caller, "soulStoneStore",
                        caller.world.tables.row("f_store_general", "refresh_time")) {
        if (!hasChanged()) return;
        record_.set("reset", 0);
        draw();
    }

    Data soulStone(std::int64_t slot) const {
        return caller_.world.tables.row("f_stonestore_item", record_["list"][slot].text());
    }
    /// The row of the slot's next purchase; nothing when it is sold out.
    Data next(std::int64_t slot) const {
        return caller_.world.tables.row("f_stonestore_general",
                                        text::of(record_["bought"][slot].whole() + 1));
    }
    /// Nothing when it is sold out.
    Data price(std::int64_t slot) const { return next(slot)[soulStone(slot)["quality"].text()]; }
    std::int64_t left(std::int64_t slot) const {
        const auto most = caller_.world.tables.rows("f_stonestore_general").size();
        return static_cast<std::int64_t>(most) - record_["bought"][slot].whole();
    }
    void countPurchase(std::int64_t slot) {
        record_["bought"].set(slot, record_["bought"][slot].whole() + 1);
    }

    /// Nothing after the last one.
    Data resetPrice() const {
        return caller_.world.tables.row("f_stonestore_reset",
                                        "reset")[text::of(resets() + 1)]["consume_diamond"];
    }
    void reset() {
        record_.set("reset", resets() + 1);
        draw();
    }

    Data answer() const {
        Data left = Data::list(), prices = Data::map();
        for (std::int64_t slot = 1; slot <= std::int64_t(slots); ++slot) {
            left.append(this->left(slot));
            prices.set(text::of(slot), price(slot));
        }
        return Data::map({{"list", record_["list"].clone()},
                          {"can_buy_arr", left},
                          {"price_arr", prices},
                          {"next_ref_time", period_.end},
                          {"reset", resets()}});
    }

private:
    std::int64_t resets() const { return record_["reset"].whole(); }

    void draw() {
        std::vector<Data> rows;
        for (const auto& [number, row] : caller_.world.tables.rows("f_stonestore_item").entries())
            rows.push_back(Data(number).whole());
        record_.set("list", Data::list(chooseGoods(rows, slots, period_, resets())));
        record_.set("bought", Data::list({0, 0, 0}));
    }
};

const Action view("ShopAction.soulStoneView",
                  [](Caller& caller, const Data&) -> Answer { return SoulStoneStore(caller).answer(); });

const Action buy("ShopAction.buySoulStone", [](Caller& caller, const Data& fields) -> Answer {
    SoulStoneStore store(caller);
    const std::int64_t slot = fields["type"].whole();
    const Data price = store.price(slot);
    if (store.hasChanged() || !price) return notAllowed();
    Goods money(caller);
    if (!money.pay(Data::map({{"D", price}}))) return tooPoor();
    const Data stones = Data::map({{store.soulStone(slot)["item"].text(), store.next(slot)["item_num"]}});
    Goods(caller).addAll(stones);
    store.countPurchase(slot);
    return money.answer(Data::map(
        {{"can_buy_num", store.left(slot)}, {"next_diamond", store.price(slot)}, {"item_list", stones}}));
});

const Action reset("ShopAction.refSoulShop", [](Caller& caller, const Data&) -> Answer {
    SoulStoneStore store(caller);
    const Data price = store.resetPrice();
    if (store.hasChanged()) return notAllowed();
    if (!price) return Answer::refusal("msg_code_1293");
    Goods money(caller);
    if (!money.pay(Data::map({{"D", price}}))) return tooPoor();
    store.reset();
    return money.answer(store.answer());
});

}  // namespace

}  // namespace localserver
