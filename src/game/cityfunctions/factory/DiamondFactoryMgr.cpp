/*
 * Keeps the client's copy of the diamond factory's state and sends the requests that change it.
 * updateData() fetches materials, gifts, friends and composition together and replaces them all;
 * starting or collecting a composition and receiving a gift lead to it too. takeComposition() sets
 * compositionTime_ and starts the matching timer, and hasDiamondsWaiting() relies on the two
 * agreeing. Listeners learn of new state through changed().
 */
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"

#include "base/Log.h"
#include "core/Timer.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "game/city/CityMessages.h"
#include "game/cityfunctions/factory/FactoryActions.h"
#include "game/cityfunctions/factory/FactoryTables.h"
#include "game/general/JobTimer.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "net/side/SocketBase.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"

#include <algorithm>
#include <utility>

namespace {

const ModuleRow<DiamondFactoryMgr> row{34, "DiamondFactoryMgr", "app.Mgr.DiamondFactoryMgr", AtLogin::Yes};

/// Null for a number without a recipe, which is logged.
const FactoryRecipe* recipeOf(int type) {
    const FactoryRecipe* recipe = factoryRecipes.find(text::of(type));
    if (!recipe) log::warn("the diamond factory has no recipe ", type);
    return recipe;
}

}  // namespace

void DiamondFactoryMgr::init() {
    gQuestions->answer<DiamondFactoryEnd>(scope(), [this](const auto&) { return compositionTime_.time; });
}

void DiamondFactoryMgr::onLogin(const LoginData&, Done done) {
    // done() is not tied to the answer, so login goes on even if this request is not granted.
    updateData();
    registerGiftStatus();
    done();
}

void DiamondFactoryMgr::registerGiftStatus() {
    gSocketClient->addEventListener(scope(), SOCKET_STP{"COM_REFRESH_INF"}, [this](const Data& message) {
        if (COM_REFRESH_TYPE(message["info"]["type"].whole()) == COM_REFRESH_TYPE::GIFT_SENDER_INFO)
            updateData();
    });
}

// --- The state

int DiamondFactoryMgr::countOf(const std::string& material) const {
    const auto found = materialList_.find(material);
    return found == materialList_.end() ? 0 : found->second;
}

bool DiamondFactoryMgr::hasMaterialsFor(int recipe) const {
    return std::ranges::all_of(factoryRecipes[recipe].item,
                               [this](const auto& need) { return countOf(need.first) >= need.second; });
}

bool DiamondFactoryMgr::hasDiamondsWaiting() const {
    // A time above 0 says that there is a composition; once its timer no longer runs, the diamonds
    // can be collected.
    return compositionTime_.time > 0 && !gTimer->isRunning(TIMER_ID_COMPOSITE);
}

bool DiamondFactoryMgr::mayReceiveGifts() const { return compositionTime_.get < dailyGiftLimit(); }

void DiamondFactoryMgr::takeComposition(const Composition& composition) {
    compositionTime_ = composition;
    // A recipe that the table lacks has no duration or needs to show, so its composition is
    // treated as none and hasDiamondsWaiting() stays false.
    if (composition.time > 0 && !recipeOf(composition.type)) compositionTime_.time = 0;
    startJobTimer({TIMER_ID_COMPOSITE, compositionTime_.time}, scope(), [this] { changed(); });
}

// --- The requests

void DiamondFactoryMgr::updateData(Scoped<> stored) {
    requestGranted(scope(), ViewFactory{}, [this, stored = std::move(stored)](const auto& answer) {
        materialList_ = answer.my_gift;
        giftList_ = answer.gift_list;
        friendList_ = answer.friends_list;
        // sentGiftTo() and the readers of the friend list rely on this: only friends with send 1
        // remain.
        std::erase_if(friendList_, [](const auto& entry) { return entry.second.send != 1; });
        takeComposition(answer.composition);
        changed();
        tell(PushNotice{PN_ID::D_FACTORY_F});
        // Called last, so the receiver finds the new state in place and changed() already fired.
        stored();
    });
}

void DiamondFactoryMgr::compositionDiamond(int recipe, Scoped<> begun) {
    // The grant itself brings no composition, so begun travels on to updateData() and runs after
    // the second answer.
    requestGranted(scope(), CombineDiamond{recipe}, [this, begun = std::move(begun)] { updateData(begun); });
}

void DiamondFactoryMgr::getCompositionDiamond(Scoped<> collected) {
    const auto answered = [this, collected = std::move(collected)](const auto& reply) {
        if (!reply) return;
        // An unknown recipe adds no diamonds and opens no window, but the composition is cleared
        // all the same.
        if (const FactoryRecipe* recipe = recipeOf(reply.answer.type)) {
            gItemMgr->addMoney("D", recipe->d);
            openView(GainReward{Data::map({{"D", recipe->d}})});
        }
        // Only the day's gift count survives: time 5000, type 2, get 3 becomes time 0, type 0, get
        // 3.
        takeComposition({.get = compositionTime_.get});
        changed();
        collected();
        updateData();
    };
    gNetwork->request(scope(), GetCombineDiamond{}, answered);
}

void DiamondFactoryMgr::getGift() {
    gNetwork->request(scope(), GetFriendGift{}, [this](const Reply<GetFriendGift>& reply) {
        if (!reply) return;
        if (const auto& held = reply.answer.item_list; !held.empty())
            openView(GainReward{Data::map({{held.back().first, held.back().second}})});
        updateData();
        showMsg("copy_tips3");
    });
}

void DiamondFactoryMgr::sentGiftTo(const std::set<std::string>& friends, Scoped<> sent) {
    SendFriendGift action{friends};
    // The request and the callback use this same filtered copy, so exactly the ids that were sent
    // leave friendList_.
    std::erase_if(action.friends, [this](const std::string& id) { return !friendList_.contains(id); });
    requestGranted(scope(), action, [this, action, sent = std::move(sent)] {
        for (const std::string& id : action.friends) friendList_.erase(id);
        changed();
        sent();
    });
}
