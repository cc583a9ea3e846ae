/*
 * Handles two pushes from the server. `Ack_Item_Num` lists changed items, which go one by one to
 * `HItemsCommand`; if nothing in the push went down, the gains also fly across the scene.
 * `Ack_Purchase_Success` carries JSON in `msg`, from which items and money are merged into one
 * list and applied together. The constructor ties each push to its handler, and both handlers
 * leave the writing of counts to `HItemsCommand`.
 */
#include "game/items/SItemCommand.h"

#include "base/Guard.h"
#include "base/Json.h"
#include "core/messages/Questions.h"
#include "game/items/HItemsCommand.h"
#include "game/shop/ShopMessages.h"
#include "net/CommandRows.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <string>
#include <vector>

namespace {

const SocketRow<SItemCommand> row{6};

struct ChangedItem : SyncItem {
    double diff = 0;
};
struct Ack_Item_Num {
    static constexpr STPCODE code{"Ack_Item_Num"};
    std::vector<ChangedItem> resItem;
    static Ack_Item_Num read(const Data& body) {
        Ack_Item_Num push;
        // Entries that `readServerEntry` can't turn into a `SyncItem` are dropped.
        for (const Data& item : body["resItem"].values())
            if (const auto changed = readServerEntry<SyncItem>(item))
                push.resItem.push_back({*changed, item["diff"].number()});
        return push;
    }
};
struct Ack_Purchase_Success {
    static constexpr STPCODE code{"Ack_Purchase_Success"};
    static constexpr auto needs = PushBody::None;
    std::string msg;  ///< JSON
};

/// Whatever rises flies to its place, unless something is taken, too.
void takeItems(const Ack_Item_Num& push) {
    Data gains = Data::map();
    for (const ChangedItem& item : push.resItem) {
        _GPHC<HItemsCommand>()->updateItemNum({item});
        if (item.diff > 0) gains.set(item.itemId, item.diff);
    }
    // One loss suppresses the whole show: diffs of +5 and -2 open nothing, while +5 and 0 show the
    // 5.
    const bool onlyGains = std::all_of(push.resItem.begin(), push.resItem.end(),
                                       [](const auto& item) { return item.diff >= 0; });
    if (onlyGains && gains.size())
        gSceneMgr->getScene().openView(GainReward{.rewards = gains, .flyOnly = true});
}

void takePurchase(const Ack_Purchase_Success& push) {
    // Cleared before the body is read, so that a `msg` that can't be parsed doesn't leave the
    // purchase pending.
    gProxyManager->setPurchasePending(false);
    guarded("purchase", [&] {
        const Data info = readJson(push.msg).data["info"];
        auto counts = readSyncItems(info["syncItem"]);
        const auto money = readCounts(info["money"]);
        counts.insert(counts.end(), money.begin(), money.end());
        _GPHC<HItemsCommand>()->updateItemNums(counts);
    });
    tell(RequestPaymentViewData{});
}

}  // namespace

template <>
Fields<Ack_Purchase_Success> fieldsOf() {
    return {{"msg", &Ack_Purchase_Success::msg}};
}

SItemCommand::SItemCommand() {
    on<Ack_Item_Num>(takeItems);
    on<Ack_Purchase_Success>(takePurchase);
}
