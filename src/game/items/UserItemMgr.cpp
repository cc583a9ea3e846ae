/*
 * Keeps the bag's counts in the user's module record and changes them for other features, which
 * come in directly or through `ItemCount` and `AddItem`. `onLogin` rebuilds the record from the
 * server's sections; afterwards `setItem` and `addItem` go through `write`, while `removeItem`
 * writes by itself. A count of zero is stored as empty `Data`, which observers of the record take
 * for an item that is gone. Currencies lie in `gUser` instead and are reached by `addMoney`.
 */
#include "game/items/UserItemMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "game/items/ItemActions.h"
#include "game/items/ItemsMessages.h"
#include "game/redtips/RedTipChecks.h"
#include "ui/rewards/HarvestView.h"

#include <algorithm>

namespace {

const ModuleRow<UserItemMgr> row{5, "itemMgr", "app.Mgr.UserItemMgr", AtLogin::Yes};

constexpr int neverInBag = 99;

struct SellItems {
    static constexpr auto action = "ItemAction.sellItems";
    ItemCounts counts;
    Data fields() const { return Data::map({{"item_json", writeCounts(counts)}}); }
    struct Answer {};
};

}  // namespace

void UserItemMgr::init() {
    if (!bag()) gUser->updateModuleData("bagItemList", Data::map());
    gQuestions->answer<ItemCount>(scope(), [this](const ItemCount& item) { return getItemById(item.id); });
    gQuestions->obey<AddItem>(scope(), [this](const AddItem& item) { addItem(item.id, item.count); });
}

void UserItemMgr::onLogin(const LoginData& login, Done done) {
    const Data view = login.sections["bagView"];
    Data counts = Data::map();
    view["item_list"].each([&](std::string_view id, const Data& count) { counts.set(id, count.number()); });
    // A copy of its own, or an empty map when the section is no container.
    equipList_ = view["equip"].isContainer() ? view["equip"].clone() : Data::map();
    gUser->updateModuleData("bagItemList", counts);
    done();
    checkGemData();
    checkLordNeedChangeName();
}

void UserItemMgr::follow(const Scope& owner, std::string item, std::function<void()> changed) {
    bag().bindUpdate(owner,
                     [item = std::move(item), changed = std::move(changed)](const auto& id, const Data&) {
                         if (id == item) changed();
                     });
}

void UserItemMgr::followAll(const Scope& owner, const std::function<void()>& changed) {
    for (const Data& owned : {bag(), gUser->getUserInfo()["score"]})
        owned.bindUpdate(owner, [changed](const auto&, const Data&) { changed(); });
}

void UserItemMgr::setItem(const std::string& id, double count) {
    if (items[id].pack != neverInBag) write(id, count);
}

void UserItemMgr::addItem(const std::string& id, double count) {
    // `noteBooking` is asked only for items that may lie in the bag, and a false answer leaves the
    // count as it is.
    if (items[id].pack != neverInBag && gNetwork->counts.noteBooking(id)) write(id, getItemById(id) + count);
}

void UserItemMgr::write(const std::string& id, double count) {
    if (id.empty()) return;
    bag().set(id, count != 0 ? Data(count) : Data());
    const ITEM_TYPE type = items[id].type;
    if (type == ITEM_TYPE::MR) gEvent->dispatchTaskEvent(ADD_NEW_MR_ITEM{});
    if (type == ITEM_TYPE::MRIT) gEvent->dispatchTaskEvent(ADD_NEW_MRIT_ITEM{});
    doCheckItemChange(id);
}

void UserItemMgr::removeItem(const std::string& id, double count, bool silent) {
    if (const Data present = bag()[id]; present && gNetwork->counts.noteBooking(id)) {
        // Removing 5 of 3 gives -2, which clears the entry instead of storing a negative count.
        const double left = present.number() - count;
        bag().set(id, left > 0 ? Data(left) : Data());
    }
    if (!silent) doCheckItemChange(id);
}

// The sum is held at zero or above: 30 and an amount of -50 leave 0.
void UserItemMgr::addMoney(const std::string& code, double amount) {
    if (gNetwork->counts.noteBooking(code))
        gUser->setItem(code, std::max(0.0, gUser->getItem(code) + amount));
}

void UserItemMgr::sellItems(const ItemCounts& counts) {
    for (const auto& [id, count] : counts)
        if (getItemById(id) < count) return;
    // Noted before the request, because the view shows the gold gained as a difference: 100 before
    // and 160 on the answer show 60.
    const double before = gUser->getItem("G");
    gNetwork->request(scope(), SellItems{counts}, [this, before](const Reply<SellItems>& reply) {
        if (!reply) return;
        const auto middle = [] { return engine().screen().at(anchor::centre); };
        gSceneMgr->addTopView(std::make_unique<HarvestView>("G", gUser->getItem("G") - before, middle));
        // The sold items leave the bag only now, so a refused sale changes nothing here.
        for (const auto& [id, count] : reply.asked.counts) removeItem(id, count);
    });
}
