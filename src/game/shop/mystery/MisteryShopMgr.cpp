/*
 * Reads the mystery shop's records from server data and sends its requests to view, refresh and
 * buy. Viewing and refreshing pass a whole MysteryStore to the caller, while a purchase tells the
 * server nothing but the good's index, so that number has to come through reading intact.
 */
#include "game/shop/mystery/MisteryShopMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/tables/ItemTable.h"
#include "core/tables/ServerRecord.h"
#include "game/items/ReceivedItems.h"
#include "game/task/DeedMessages.h"
#include "net/http/GrantedRequest.h"

template <>
Fields<MysteryGood> fieldsOf() {
    return {{"item", &MysteryGood::item, required}, {"num", &MysteryGood::num},
            {"price", &MysteryGood::price},         {"res_type", &MysteryGood::res_type},
            {"discount", &MysteryGood::discount},   {"fn", &MysteryGood::fn}};
}
template <>
Fields<MysteryStore> fieldsOf() {
    return {{"ref_times", &MysteryStore::ref_times},
            {"next_price", &MysteryStore::next_price},
            {"end_time", &MysteryStore::end_time}};
}

/// A good that this game doesn't know is left out, and the others keep their numbers.
MysteryStore MysteryStore::read(const Data& info) {
    auto store = readServerRecord<MysteryStore>(info);
    for (const auto& [place, data] : info["list"].entries()) {
        auto good = readServerEntry<MysteryGood>(data);
        if (!good) continue;
        // The server's keys count from 1 and index from 0, so the key "3" gives 2. It is taken
        // from the key and not from the position in the list, which shifts when a good is left
        // out.
        good->index = int(Data(place).whole()) - 1;
        if (items.find(good->item))
            store.list.push_back(std::move(*good));
        else
            log::info("the mystery shop sells an unknown item: ", good->item);
    }
    return store;
}

namespace {

const ModuleRow<MisteryShopMgr> row{24, "MisteryShopMgr", "app.Mgr.MisteryShopMgr"};

struct ViewMysteryStore {
    static constexpr auto action = "FeedAction.mysStore";
    using Answer = MysteryStore;
    static Answer read(const Data& info) { return MysteryStore::read(info); }
};
// Inherits the answer type and read(), so both requests are read alike; only the action is
// replaced.
struct RefreshMysteryStore : ViewMysteryStore {
    static constexpr auto action = "FeedAction.refreshMysList";
};
struct BuyMysteryGood {
    static constexpr auto action = "FeedAction.buyMys";
    int index = 0;
    Data fields() const { return Data::map({{"index", index}}); }
    struct Answer {};
};

}  // namespace

void MisteryShopMgr::getShopView2(const StoreArrived& arrived) const {
    requestGranted(scope(), ViewMysteryStore{}, arrived);
}
void MisteryShopMgr::refreshStore(const StoreArrived& arrived) const {
    requestGranted(scope(), RefreshMysteryStore{}, arrived);
}
void MisteryShopMgr::buyMys(const MysteryGood& good, const Scoped<>& bought) const {
    // The answer comes later, so good and bought are captured as copies. The request runs in the
    // manager's scope, not in the view's, which lets the items arrive after the view is gone.
    requestGranted(scope(), BuyMysteryGood{good.index}, [good, bought](const auto&) {
        bought();
        receiveItems(Data::map({{good.item, good.num}}));
        gEvent->dispatchTaskEvent(MYS_SHOP_BUY_ITEM{});
    });
}
