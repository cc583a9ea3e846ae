/*
 * Carries out the views, purchases and resets of a coin store and keeps the client's counts in
 * step. The store's type selects a `ShopKind`, which supplies the action names, goods, reset
 * prices and texts. A view replaces the goods and counts; a purchase or reset is first checked
 * against the coins, and is counted here once the server has granted it.
 */
#include "game/campaign/expedition/CoinShop.h"

#include "core/language/LangManager.h"
#include "game/campaign/expedition/ShopKinds.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

namespace {

using ActionName = const char* ShopKind::*;

// `name` points to the member of `ShopKind` that holds the action, so one template covers viewing,
// buying and resetting.
template <ShOPTYPE type, ActionName name>
struct ShopAction {
    static constexpr auto action = shopKind(type).*name;
    Data given;
    Data fields() const { return given; }
    using Answer = Data;
};

/// Sends one of a kind's three actions. `take` gets the `info` of a success.
template <ActionName name>
void send(const Scope& owner, ShOPTYPE type, Data fields, std::function<void(const Data&)> take) {
    using enum ShOPTYPE;
    const auto answered = [take = std::move(take)](const auto& reply) {
        if (!isGranted(reply)) return;
        take(reply.answer);
    };
    // The type is known only at run time, but the action's name is part of the request's type, so
    // each kind is instantiated by itself. A kind without a case here would send nothing.
    switch (type) {
        case EXPEDITION:
            return gNetwork->request(owner, ShopAction<EXPEDITION, name>{fields}, answered);
        case DUNGEON:
            return gNetwork->request(owner, ShopAction<DUNGEON, name>{fields}, answered);
        case UNIONWAR:
            return gNetwork->request(owner, ShopAction<UNIONWAR, name>{fields}, answered);
    }
}

}  // namespace

const ShopKind& CoinShop::kind() const { return shopKind(type_); }

const StoreGoodsRow& CoinShop::goodsOf(const ShopOffer& offer) const { return (*kind().goods)[offer.id]; }

// The list has one price per reset, so its length is the limit: with 3 prices and 2 resets made, 1
// is left.
int CoinShop::resetsLeft() const { return std::max(0, int(kind().getStoreRefreshPrice().size()) - r_num); }

std::optional<int> CoinShop::resetPrice() const {
    // `r_num` is a valid index here: a remaining reset means that it is below the list's length,
    // and a view does not let it fall below 0.
    return resetsLeft() > 0 ? std::optional(kind().getStoreRefreshPrice()[r_num]) : std::nullopt;
}

void CoinShop::view(Scoped<> arrived) {
    send<&ShopKind::viewShop>(scope_, type_, Data::map(), [this, arrived](const Data& info) {
        handelShowExpeditionShop(info);
        arrived();
    });
}

void CoinShop::handelShowExpeditionShop(const Data& info) {
    const int seconds = std::max(0, int(info["last_time"].number()));
    // Must come before `last_time` is overwritten. At the first view `last_time` is still empty,
    // which does not equal 0, so it takes a second view without time left to stall the store.
    isStalled_ = seconds == 0 && last_time == 0;
    last_time = seconds;
    r_num = std::max(0, int(info["r_num"].whole()));
    // A kind may name no such field, and its coin count then stays as it was.
    if (kind().coinsField) ed_gold = int(info[kind().coinsField].whole());
    takeGoods(info["store_id_list"]);
    viewed();
}

void CoinShop::buy(ShopOffer offer, Scoped<> bought) {
    if (!canPay(goodsOf(offer).price)) return;
    const Data fields = Data::map({{"id", std::to_string(offer.id)}});
    send<&ShopKind::buyItem>(scope_, type_, fields, [this, offer, bought](const Data&) {
        const StoreGoodsRow& goods = goodsOf(offer);
        // Matches by id in the present list, as a view may have replaced the offers while the
        // request ran. The comparison adds 1 to the good bought and 0 to the others.
        for (ShopOffer& each : offers_) each.b_num += each.id == offer.id;
        ed_gold -= goods.price;
        gItemMgr->addItem(goods.item, goods.num);
        coinsChanged();
        bought();
        showMsg("word_PS");
    });
}

void CoinShop::reset() {
    const std::optional<int> price = resetPrice();
    if (!price || !canPay(*price)) return;
    // The price is captured beforehand, since after `++r_num` the same question would give the
    // price of the next reset.
    send<&ShopKind::resetShop>(scope_, type_, Data::map(), [this, price](const Data& info) {
        ++r_num;
        ed_gold -= *price;
        takeGoods(info["store_id_list"]);
    });
}

bool CoinShop::canPay(int price) const {
    if (price > ed_gold) showMsg(_T(kind().tooFewCoins));
    return price <= ed_gold;
}

void CoinShop::takeGoods(const Data& store_id_list) {
    offers_.clear();
    // Goods that the table lacks are dropped here, because `goodsOf` looks up its row without a
    // check.
    for (const Data& entry : store_id_list.values())
        if (kind().goods->find(entry["id"].text()))
            offers_.push_back({int(entry["id"].whole()), int(entry["b_num"].whole())});
    goodsChanged();
    coinsChanged();
}
