/*
 * Sends the three requests of the soul-stone store and turns the answers into records. Viewing and
 * resetting both answer with a whole SoulStoneStore, so a caller can show either in the same way;
 * buying answers with the purchases left, the next price and the items. The requests run in the
 * manager's scope, while the callbacks carry that of the caller.
 */
#include "game/shop/soulstones/SoulStoneMgr.h"

#include "base/Log.h"
#include "core/tables/ServerRecord.h"
#include "game/items/ReceivedItems.h"
#include "game/shop/soulstones/SoulStoneTables.h"
#include "net/http/GrantedRequest.h"

template <>
Fields<SoulStoneStore> fieldsOf() {
    // The slots aren't listed here, because read puts them together from three parts of the
    // answer.
    return {{"next_ref_time", &SoulStoneStore::next_ref_time}, {"reset", &SoulStoneStore::reset}};
}
template <>
Fields<SoulStonePurchase> fieldsOf() {
    return {{"can_buy_num", &SoulStonePurchase::can_buy_num},
            {"next_diamond", &SoulStonePurchase::next_diamond},
            {"item_list", &SoulStonePurchase::item_list}};
}

SoulStoneStore SoulStoneStore::read(const Data& info) {
    auto store = readServerRecord<SoulStoneStore>(info);
    for (const auto& [place, good] : info["list"].entries()) {
        const int slot = int(Data(place).whole());
        // An unknown good is logged and left out, so slots may have fewer entries than the
        // server's list. The others keep the server's number in slot, which buySoulStone needs;
        // the index in the vector is not that number.
        if (stoneStoreItems.find(good.text()))
            store.slots.push_back({.slot = slot,
                                   .good = int(good.whole()),
                                   .left = int(info["can_buy_arr"][slot].whole()),
                                   .price = info["price_arr"][place].number()});
        else
            log::info("the soul-stone store sells an unknown good: ", good.text());
    }
    return store;
}

namespace {

struct ViewSoulStones {
    static constexpr auto action = "ShopAction.soulStoneView";
    using Answer = SoulStoneStore;
    static Answer read(const Data& info) { return SoulStoneStore::read(info); }
};
struct ResetSoulStones : ViewSoulStones {
    static constexpr auto action = "ShopAction.refSoulShop";
};
struct BuySoulStone {
    static constexpr auto action = "ShopAction.buySoulStone";
    int slot = 1;
    Data fields() const { return Data::map({{"type", slot}}); }
    using Answer = SoulStonePurchase;
};

}  // namespace

void SoulStoneMgr::getSoulStoneStoreView(const StoreArrived& arrived) const {
    requestGranted(scope(), ViewSoulStones{}, arrived);
}
void SoulStoneMgr::refreshSoulStone(const StoreArrived& arrived) const {
    requestGranted(scope(), ResetSoulStones{}, arrived);
}
void SoulStoneMgr::buySoulStone(int slot, const Scoped<const SoulStonePurchase&>& bought) const {
    // receiveItems stays outside bought, whose scope may have ended with the caller's view, so the
    // items are received either way.
    requestGranted(scope(), BuySoulStone{slot}, [bought](const SoulStonePurchase& purchase) {
        bought(purchase);
        receiveItems(purchase.item_list);
    });
}
