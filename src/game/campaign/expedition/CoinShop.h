#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "game/campaign/expedition/ExpeditionShopMessages.h"

#include <optional>
#include <vector>

class Data;
struct ShopKind;
struct StoreGoodsRow;

/// A good that the server has drawn for the player.
struct ShopOffer {
    int id = 0;     ///< a row of the store's goods
    int b_num = 0;  ///< purchases since it was drawn; one is allowed
};

/// The client's copy of one coin store, with its actions. Coins are counted down here between two views. A
/// refusal is shown and changes nothing.
class CoinShop {
public:
    explicit CoinShop(ShOPTYPE type) : type_(type) {}

    const ShopKind& kind() const;
    /// Without those that the table lacks.
    const std::vector<ShopOffer>& offers() const { return offers_; }
    const StoreGoodsRow& goodsOf(const ShopOffer& offer) const;
    int getEXPCoinNum() const { return ed_gold; }
    /// Seconds from the last view until the server draws new goods.
    int getLastTime() const { return last_time.value_or(0); }
    /// Two views in a row have had no time left, so a third is not worth asking for.
    bool isStalled() const { return isStalled_; }
    int getResetShopTime() const { return r_num; }
    int resetsLeft() const;
    /// Nothing when no reset is left.
    std::optional<int> resetPrice() const;

    Signal<> viewed;        ///< a view has arrived: everything is new
    Signal<> goodsChanged;  ///< by a view or a reset
    Signal<> coinsChanged;  ///< or the count of resets

    void view(Scoped<> arrived = {});
    /// Takes the answer to a view.
    void handelShowExpeditionShop(const Data& info);
    /// Puts the good into the bag.
    void buy(ShopOffer offer, Scoped<> bought = {});
    /// Has new goods drawn, for coins.
    void reset();

private:
    bool canPay(int price) const;
    void takeGoods(const Data& store_id_list);

    const ShOPTYPE type_;
    std::vector<ShopOffer> offers_;
    int ed_gold = 0, r_num = 0;
    std::optional<int> last_time;
    bool isStalled_ = false;
    Scope scope_;
};
