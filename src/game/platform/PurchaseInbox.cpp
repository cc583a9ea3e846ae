#include "game/platform/PurchaseInbox.h"

#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "game/login/LoginMgr.h"
#include "ui/scenes/BaseScene.h"

PurchaseInbox::PurchaseInbox() {
    gEvent->addTaskListener<EnterScene>(scope_, [this](const EnterScene& entered) {
        if (!entered.scene || entered.scene->getSceneId() != SceneId::CityScene) return;
        player_ = gLoginMgr->scope().watch();
        for (const auto& [deliver, claim] : std::exchange(waiting_, {})) deliver(claim);
    });
}

void PurchaseInbox::take(const std::string& purchase, Deliver deliver) {
    if (granted_.contains(purchase) || isUnderWay(purchase))
        return log::info("the phone has told of a purchase again");
    const Claim claim = std::make_shared<char>();
    claims_[purchase] = claim;
    if (player_)
        deliver(claim);
    else
        waiting_.emplace_back(std::move(deliver), claim);
}

bool PurchaseInbox::isUnderWay(const std::string& purchase) const {
    const auto found = claims_.find(purchase);
    return found != claims_.end() && !found->second.expired();
}
