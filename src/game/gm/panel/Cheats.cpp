/*
 * Sends the developers' gift requests to the server and books what comes back. Props and soldiers
 * each have a request struct; the two `GmMgr` methods send it, show the server's message if it
 * fails, and otherwise update the local managers before they run the caller's callback. `orders`
 * lets other code ask for diamonds with a `GiveDiamonds` order, which takes the same path as a
 * gift from the panel.
 */
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/gm/GmMessages.h"
#include "game/gm/GmMgr.h"
#include "game/gm/OpenTool.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

struct Qwtas {
    static constexpr auto action = "CheatAction.qwtas";
    std::string item_id;
    double num = 0;
    Data fields() const { return Data::map({{"item_id", item_id}, {"num", num}}); }
    using Answer = Data;
};

struct Rshadf {
    static constexpr auto action = "CheatAction.rshadf";
    std::string soldier_id;
    double soldier_num = 0;
    Data fields() const { return Data::map({{"soldier_id", soldier_id}, {"soldier_num", soldier_num}}); }
    using Answer = Data;
};

/// The answer's `money` needs no booking: `gNetwork` applies it.
void book(const Reply<Qwtas>& reply) {
    // Equipment comes as a map and is booked entry by entry under its key. The plain item is
    // looked at only when there is no such map, so one answer is never booked both ways.
    if (const Data pieces = reply.answer["equips"]) {
        for (const auto& [idu, piece] : pieces.entries())
            gLordMgr->equipment.setLordEquipInBag(idu, LordEquip::BagChange::Gained, piece["id"].text());
    } else if (reply.answer.has("item_id")) {
        // The amount is that of the request, not of the answer: who asked for 50 gets 50 booked.
        gItemMgr->addItem(reply.asked.item_id, reply.asked.num);
    }
}

const SessionStart orders("developers' diamonds", {[](const Scope& session) {
                              gQuestions->obey<GiveDiamonds>(session, [](const GiveDiamonds& order) {
                                  // The count is copied into the callback, which runs only after
                                  // the server has answered, when the order may be gone.
                                  gGmMgr->addProps("D", order.count, [count = order.count] {
                                      showMsg(Finished{text::of("windows快速加钱通道+", count)});
                                  });
                              });
                          }});

}  // namespace

void GmMgr::addProps(const std::string& item, double count, std::function<void()> added) {
    gNetwork->request(scope(), Qwtas{item, count}, [added = std::move(added)](const Reply<Qwtas>& reply) {
        // A failed reply ends here: nothing is booked and `added` doesn't run.
        if (!reply) return showMsg(Words::key(reply.msg), toolLevel);
        book(reply);
        added();
    });
}

void GmMgr::addSoldier(const std::string& soldier, double count, std::function<void()> added) {
    gNetwork->request(scope(), Rshadf{soldier, count},
                      [added = std::move(added)](const Reply<Rshadf>& reply) {
                          if (!reply) return showMsg(Words::key(reply.msg), toolLevel);
                          const Data& given = reply.answer;
                          // Unlike in `book`, both the id and the number come from the answer, so
                          // the server's figure counts even if it differs from the one asked for.
                          _GPHC<HBarracksCommand>()->addSoldierNumById(given["soldier_id"].text(),
                                                                       int(given["soldier_num"].whole()));
                          added();
                      });
}
