/*
 * Rents the second build queue for diamonds. openBuyQueueView checks that the function is unlocked
 * and that the city's maximum is still below two queues, takes price and duration from the offer's
 * table row, and hands buy to the diamond dialog as its callback. The reply's end time is stored
 * with the city's queues as a span of seconds, from which the countdown in the dialog is built.
 */
#include "game/city/construction/SecondQueue.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "game/city/CityMgr.h"
#include "game/city/CityTables.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/CountDown.h"

#include <cmath>

namespace {

constexpr const char* offer = "1";  ///< there is only one
constexpr double day = 24 * 3600;

struct BuySecondQueue {
    static constexpr auto action = "BuildingAction.buySecondQueue";
    Data fields() const { return Data::map({{"id", offer}}); }
    struct Answer {
        double end_time;
    };
    static Answer read(const Data& info) { return {info["end_time"].number()}; }
};

void buy() {
    gCityMgr->requests.send(BuySecondQueue{}, [](const Reply<BuySecondQueue>& reply) {
        // Stores a span, not a moment: an end at 1000 in a reply of time 400.7 becomes 600
        // seconds.
        gCityMgr->queues.setQueueFinishTime(reply.answer.end_time - std::floor(reply.time));
    });
}

/// What is left of the present rent.
void addTimeLeft(Node& box) {
    auto& label = box.add(createLabel({.color = QVColor::green}), 3);
    label.setPosition({275, 158});
    countDownTo(label, getServerTime() + gCityMgr->queues.getQueueFinishTime(),
                {.caption = _TC("remaining_time").text});
}

}  // namespace

void openBuyQueueView(bool extend) {
    if (!functions::getOpenByItemType("SECOND_QUEUE")) return;
    if (gCityMgr->queues.getMaxQueueNum() >= 2) return showMsg("castle_name_B3");
    const SecondQueueRow& row = secondQueues[offer];
    // The row holds seconds and the text gives days, so 172800 becomes 2.
    const Words text = extend ? Words("queue_tips2") : _T("queue_tips1", row.duration_time / day);
    QVMsgBox* box =
        spendDiamonds(gCityMgr->scope(),
                      {.price = double(row.price), .text = text, .promptKey = "build_second_queue"}, buy);
    // The box can be null, and then there is nothing to put the countdown on.
    if (box && extend) addTimeLeft(*box);
}
