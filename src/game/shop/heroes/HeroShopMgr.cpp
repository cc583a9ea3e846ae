/*
 * Sends the hero shop's three requests and settles the bag when they are granted. The manager
 * keeps no offer: `ViewHeroShop::read` turns an answer into a `HeroShopOffer`, which goes to the
 * caller's callback. Purchases and refreshes change the bag first and call back after it, so the
 * caller finds the new counts.
 */
#include "game/shop/heroes/HeroShopMgr.h"

#include "base/Log.h"
#include "game/items/ReceivedItems.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/heroes/HeroShopTables.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

const ModuleRow<HeroShopMgr> row{31, "HeroShopMgr", "app.Mgr.HeroShopMgr"};

struct ViewHeroShop {
    static constexpr auto action = "ShopAction.heroStoreView";
    using Answer = HeroShopOffer;
    static Answer read(const Data& info) {
        HeroShopOffer offer{.firstRefreshes = int(info["store_refresh_first_num"].whole()),
                            .secondRefreshes = int(info["store_refresh_second_num"].whole()),
                            .next_ref_time = info["next_ref_time"].number()};
        for (const Data& good : info["list"].values()) {
            // Ids without a row are left out, so each id in `list` can be looked up in `heroShop`.
            if (heroShop.find(good.text()))
                offer.list.push_back(good.text());
            else
                log::info("the hero shop sells an unknown good: ", good.text());
        }
        // The key alone marks a good as bought; its value is not looked at.
        for (const auto& [good, mark] : info["buy_arr"].entries()) offer.bought.insert(good);
        return offer;
    }
};
// Inherits `read` as well, since a refresh is answered with a whole offer.
struct RefreshHeroShop : ViewHeroShop {
    static constexpr auto action = "ShopAction.heroStoreRefresh";
};
struct BuyHeroGood {
    static constexpr auto action = "ShopAction.heroStoreBuy";
    std::string id;
    Data fields() const { return Data::map({{"id", id}}); }
    struct Answer {
        Data item_list;  ///< the one item, with its count
    };
    static Answer read(const Data& info) { return {info["item_list"]}; }
};

void takeFromBag(const Amounts<double>& price) {
    for (const auto& [item, count] : price) gItemMgr->removeItem(item, count);
}

}  // namespace

// With a limit of 10, 2 refreshes paid the first way and 3 the second leave 5.
int HeroShopOffer::refreshesLeft() const {
    return std::max(0, hero_store_rule::refreshLimit() - firstRefreshes - secondRefreshes);
}

Amounts<double> HeroShopOffer::refreshPrice(Refresh refresh) const {
    using enum hero_store_rule::Payment;
    const bool hasCard = gItemMgr->getItemById(hero_store_rule::itemOf(First)) >= 1;
    const auto payment = hasCard ? First : Second;
    // The counts hold the refreshes already made: after 2 by card, `Next` prices number 3 and
    // `Last` number 2.
    const int number = (hasCard ? firstRefreshes : secondRefreshes) + (refresh == Refresh::Next ? 1 : 0);
    return {{hero_store_rule::itemOf(payment), hero_store_rule::priceOf(payment, number)}};
}

void HeroShopMgr::getShopView(const OfferArrived& arrived) const {
    requestGranted(scope(), ViewHeroShop{}, arrived);
}

void HeroShopMgr::buyMys(const std::string& good, const Scoped<>& bought) const {
    requestGranted(scope(), BuyHeroGood{good}, [good, bought](const auto& answer) {
        const HeroShopRow& row = heroShop[good];
        // Coins are taken from the bag here, a price in diamonds is not.
        if (row.currency() != "D") takeFromBag({{row.currency(), row.price}});
        receiveItems(answer.item_list);
        bought();
    });
}

void HeroShopMgr::refreshStore(const OfferArrived& arrived) const {
    requestGranted(scope(), RefreshHeroShop{}, [arrived](const auto& answer) {
        // Priced while the bag is still unchanged, because `refreshPrice` chooses card or coins by
        // whether a card is there.
        takeFromBag(answer.refreshPrice(HeroShopOffer::Refresh::Last));
        arrived(answer);
    });
}
