/*
 * Keeps which random chests the player has bought and which position the window shows. Both the
 * login's record and each later reply can fill the set of bought chests; getItemData filters the
 * packages by it and by the super-VIP level, and the position counts within that filtered list. A
 * purchase adds to the set at once, without waiting for the server.
 */
#include "game/gifts/sales/RandomBoxMgr.h"

#include "base/Clock.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "game/gifts/sales/SaleActions.h"
#include "game/shop/ShopMessages.h"
#include "net/http/GrantedRequest.h"

namespace {

const ModuleRow<RandomBoxMgr> row{39, "RandomBoxMgr", "app.Mgr.RandomBoxMgr"};

const SessionStart answers("random chests", {[](const Scope& session) {
                               gQuestions->answer<CanBuyRandomBox>(
                                   session, [](const auto&) { return gRandomBoxMgr->bolCanBuyBox(); });
                           }});

Data actorInfo() { return gUser->getModuleData("actorInfo"); }

}  // namespace

RandomBoxMgr::RandomBoxMgr()
    : SaleMgr("random"),
      boughtChests_(readBoughtChests(actorInfo()["rand_gift_data"]).value_or(std::set<std::string>())),
      random_(static_cast<std::uint64_t>(engine().clock().now())) {}

void RandomBoxMgr::getDataHandle(Scoped<std::optional<double>> arrived) {
    gNetwork->request(scope(), ViewSales{}, [this, arrived](const Reply<ViewSales>& reply) {
        if (isGranted(reply)) noteEnd(reply.answer.chestsEnd);
        // A reply that doesn't tell of bought chests leaves the known set as it is.
        if (reply.answer.boughtChests) boughtChests_ = *reply.answer.boughtChests;
        // Drawn after the set is renewed and before the caller is told, so that the position fits
        // the list the caller then reads.
        getChooseId();
        arrived(reply.answer.chestsEnd);
    });
}

std::vector<SalePackage> RandomBoxMgr::getItemData() {
    if (!svip_lv_) svip_lv_ = static_cast<int>(actorInfo()["svip_lv"].whole());
    std::vector<SalePackage> offer = packages();
    // Both bounds are inclusive: a package for levels 2 to 4 stays for 2, 3 and 4 and goes for 1
    // and 5.
    std::erase_if(offer, [this](const SalePackage& package) {
        return checkHaveBought(package.key) || package.row.need_svip_lv_min > *svip_lv_ ||
               package.row.need_svip_lv_max < *svip_lv_;
    });
    return offer;
}

int RandomBoxMgr::getChooseId() { return chooseId_ = random_.upTo(static_cast<int>(getItemData().size())); }

void RandomBoxMgr::onBought(const SalePackage& package) {
    // The chest must be in the set before bolCanBuyBox filters by it; otherwise the last purchase
    // would still find one left.
    boughtChests_.insert(package.key);
    if (!bolCanBuyBox()) refreshButtons();
}
