/*
 * Keeps the lord's peerage in step with the server and passes changes on to gLordMgr. At login it
 * asks for the present state and starts listening for pushed gains of prestige. Screens use it to
 * load the record, to switch the display of the rank and to buy goods.
 */
#include "game/lord/peerage/PeerageMgr.h"

#include "core/LorwickConfig.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/peerage/PeerageMessages.h"
#include "game/lord/peerage/PrestigeTables.h"
#include "net/http/GrantedRequest.h"
#include "net/side/SocketBase.h"

namespace {

const ModuleRow<PeerageMgr> row{27, "PeerageMgr", "app.Mgr.PeerageMgr", AtLogin::Yes};

struct NobilityView {
    static constexpr auto action = "LordAction.nobilityView";
    using Answer = Nobility;
    /// A lord who has gained no prestige yet has an empty record.
    static Answer read(const Data& info) {
        const Data nobility = info["nobility"];
        // A missing rank is read as 1, the lowest that the peerage messages start from.
        return {nobility["exp"].number(), static_cast<int>(nobility["lv"].number(1)),
                nobility["show"].number() == 1};
    }
};

struct ShowNobility {
    static constexpr auto action = "LordAction.showNobility";
    bool show = false;
    Data fields() const { return Data::map({{"show", int(show)}}); }
    using Answer = Data;
};

struct NobilityShopping {
    static constexpr auto action = "LordAction.nobilityShopping";
    int id = 0;
    Data fields() const { return Data::map({{"id", id}}); }
    using Answer = Data;  ///< counts by items
    // The answer is cut down to its item list, which nobilityShop() walks as pairs of item and
    // count.
    static Answer read(const Data& info) { return info["item_list"]; }
};

}  // namespace

void PeerageMgr::onLogin(const LoginData&, Done done) {
    getNobilityView(scope(), [](const Nobility& nobility) {
        gLordMgr->setPeerageInfo({.isShow = nobility.show, .peerageLv = nobility.lv});
    });
    gSocketClient->addEventListener(scope(), SOCKET_STP{"COM_REFRESH_INF"}, [this](const Data& message) {
        const Data info = message["info"];
        // The event carries other kinds of refresh too, and these are ignored here.
        if (COM_REFRESH_TYPE(info["type"].whole()) == COM_REFRESH_TYPE::PEERAGE_ADD) takePush(info);
    });
    // Called outside the answer's callback, so the login doesn't wait for the peerage to arrive.
    done();
}

// Bound to the scope of the caller, unlike the two requests below, since the answer matters only
// to him.
void PeerageMgr::getNobilityView(const Scope& owner, std::function<void(const Nobility&)> answered) const {
    requestGranted(owner, NobilityView{}, std::move(answered));
}

void PeerageMgr::showNobility(const Scope& owner, bool show, std::function<void()> done) const {
    // Runs in the manager's own scope, so the new setting is stored even if the asking screen has
    // closed. The watch on the owner then only decides whether done is called.
    requestGranted(scope(), ShowNobility{show},
                   [show, asker = owner.watch(), done = std::move(done)](const Data&) {
                       // The current record is copied and one field changed, so that the rank is
                       // kept.
                       PeerageInfo peerage = gLordMgr->getPeerageInfo();
                       peerage.isShow = show;
                       gLordMgr->setPeerageInfo(peerage);
                       if (asker) done();
                   });
}

void PeerageMgr::nobilityShop(const Scope& owner, int good, std::function<void(const Data&)> done) const {
    requestGranted(scope(), NobilityShopping{good},
                   [asker = owner.watch(), done = std::move(done)](const Data& bought) {
                       // The goods are added to the bag before the asker is told, and also when he
                       // is already gone.
                       for (const auto& [item, count] : bought.entries())
                           gItemMgr->addItem(item, count.number());
                       if (asker) done(bought);
                   });
}

void PeerageMgr::takePush(const Data& info) {
    const double total = info["exp"].number(), gain = info["add_exp"].number();
    // The push gives the new total, so the old one is worked out: a total of 120 with a gain of 30
    // looks for a rank reached between 90 and 120. If none was reached, the known rank is kept.
    const auto reached = prestige::reachedBetween(total - gain, total);
    gLordMgr->setPeerageInfo({.isShow = info["show"].number() == 1,
                              .peerageLv = reached.value_or(gLordMgr->getPeerageInfo().peerageLv)});
    const PrestigeGain news{static_cast<int>(info["lv"].number(1)), gain, reached.has_value()};
    // Listeners hear of the gain even without a scene; only the view needs one.
    gained(news);
    if (gSceneMgr->hasScene())
        gSceneMgr->getScene().openViewSeq(AddPeerageValue{news.lv, news.addExp, news.isNewTitle});
}
