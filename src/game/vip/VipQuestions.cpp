// What other features ask the VIP manager, and tell it.

#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/shop/ShopMessages.h"
#include "game/vip/VipItemMessages.h"
#include "game/vip/VipMessages.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"

namespace {

// The handlers capture nothing and reach the manager through `gVipMgr` when they are called.
// Questions return a value, while the orders further down only pass something on.
void answerOthers(const Scope& session) {
    Questions& questions = *gQuestions;
    questions.answer<VipEffect>(session,
                                [](const VipEffect& asked) { return gVipMgr->getVipEffect(asked.name); });
    questions.answer<CanTakeVipGift>(session, [](const auto&) { return gVipMgr->bolCanGetVipGiftReward(); });
    questions.answer<CanDrawVipLottery>(session, [](const auto&) { return gVipMgr->bolCanLottery(); });

    // The message carries the seconds left from now, which the manager turns into an end time.
    questions.obey<RefreshVipTime>(session,
                                   [](const RefreshVipTime& left) { gVipMgr->refreshVipTime(left.seconds); });
    // No way of paying is passed, so the default `Pay::Item` holds and the item comes out of the
    // bag.
    questions.obey<RequestAddVipTime>(
        session, [](const RequestAddVipTime& used) { gVipMgr->requestAddVipTime(used.item_id, used.num); });
    questions.obey<RequestAddVipScore>(
        session, [](const RequestAddVipScore& used) { gVipMgr->requestAddVipScore(used.item_id, used.num); });
}

// Nothing refers to this object; it is there for what its constructor does with `answerOthers`.
const SessionStart vip("vip", {answerOthers});

}  // namespace
