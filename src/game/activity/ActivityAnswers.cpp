// What the activities answer to the features before them.

#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/activity/ActivityStateMessages.h"
#include "game/gifts/NewServerMessages.h"
#include "game/shop/ShopMessages.h"

#include <algorithm>

namespace {

ActivityEntryState::Answer stateOf(const ActivityEntryState& asked) {
    const auto& rows = gActivityMgr->events.getEntryData();
    // Until the entries are known, this calls enterActivity() and gives an empty answer at once;
    // whoever asked has to ask again.
    if (!rows) {
        gActivityMgr->events.enterActivity();
        return {};
    }
    // The entry may be a number or a name: "12" is looked up under 12, and a name counts as 0. If
    // nothing stands there, the rows are searched by the text itself.
    const auto slot = rows->data.find(static_cast<int>(text::toWhole(asked.entry).value_or(0)));
    const ActivityRow* entry = slot == rows->data.end() ? rows->find(asked.entry) : &slot->second;
    if (!entry) return {};
    // last_time counts from the moment `since`. With 600 received at 1000, 450 are left at 1150,
    // and at 1700 the answer is 0 rather than -100.
    const double left = entry->last_time.value_or(0) - (getServerTime() - rows->since);
    return {entry->open == 1, static_cast<int>(std::max(0.0, left)), entry->lv, entry->time.time_part};
}

void answerOthers(const Scope& session) {
    // These answers last as long as the session's scope.
    gQuestions->answer<ActivityEntryState>(session, stateOf);
    gQuestions->obey<ShowRewardPanel>(
        session, [](const auto& rise) { gActivityMgr->showRewardPanel(rise.newLv, rise.oldLv); });

    gQuestions->answer<CanBuyMonthCard>(
        session, [](const auto& asked) { return gActivityMgr->canBuyMonthCard(MonthCardKind(asked.card)); });
    gQuestions->answer<CanTakeMonthCardReward>(session, [](const auto& asked) {
        return gActivityMgr->canGetMonthCardReward(MonthCardKind(asked.card));
    });
    gQuestions->obey<RefreshMonthCard>(session, [](const auto&) { gActivityMgr->refreshMonthCard(); });
    gQuestions->obey<SetMonthCardData>(session,
                                       [](const auto& order) { gActivityMgr->setMonthCardData(order.card); });
}
const SessionStart start("activities", {answerOthers});

}  // namespace
