/*
 * Shows the training order of one barracks and lets the player hurry, buy off or collect it.
 * refresh does all the drawing: a timer calls it at a short interval and it reads the record anew
 * each time, so the panel keeps no state of the order itself.
 */
#include "game/army/barracks/views/TrainingPanel.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMgr.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/barracks/views/TrainingProgress.h"
#include "game/city/Costs.h"
#include "game/items/lists/ItemListMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

TrainingPanel::TrainingPanel(std::string build_idu)
    : build_idu_(std::move(build_idu)), page_(add(Layout::load("trainSoldierNode.layout"))) {
    // Makes the handler for both finishing buttons. The inner lambda copies atOnce, which is a
    // parameter and gone by the time of a click.
    const auto finish = [this](bool atOnce) {
        return [this, atOnce] { _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh(build_idu_, atOnce); };
    };
    page_.part<QVButton>("btnImmediatelyTrain").onClicked(finish(true));
    page_.part<QVButton>("btnFinish").onClicked(finish(false));
    page_.part<QVButton>("btnSpeedUp").onClicked([this] { speedUp(); });
    every(progressInterval, [this] { refresh(); });
}

void TrainingPanel::refresh() {
    const SoldierTrainQueueDataStruct* training = _GPHC<HBarracksCommand>()->getTrainInfo(build_idu_);
    setVisible(training);
    if (!training) return;
    // Taken once, so that the price and the choice of buttons below agree even if the last second
    // ends in between.
    const double left = secondsLeft(*training);
    showProgress(page_, *training, _T("Maincity_154", training->num));
    // The order's whole length, which buffs have shortened already.
    page_.part<Label>("btnSpeedUp.originLabel").setText(Finished{getTimeString(training->totalTime)});
    // The price covers the remaining time alone and so has to be worked out again on each refresh.
    page_.part<Label>("btnImmediatelyTrain.label")
        .setText(Finished{text::of(getNeedDiamond({.need_time = left}))});
    // Either these two show or btnFinish does: at 1 second left the order can be hurried, at 0
    // only collected.
    for (const char* button : {"btnSpeedUp", "btnImmediatelyTrain"}) page_.part(button).setVisible(left > 0);
    page_.part("btnFinish").setVisible(left <= 0);
}

void TrainingPanel::speedUp() const {
    const SoldierTrainQueueDataStruct* training = _GPHC<HBarracksCommand>()->getTrainInfo(build_idu_);
    const auto timer = gSoldierMgr->getTrainTimerIdByIdu(build_idu_);
    // The order may have gone since the last refresh, and the message needs both its record and
    // its timer.
    if (!training || !timer) return;
    _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderCountDown,
                                 .item_type = ITEM_TYPE::SPDS,
                                 .work = {.timer_id = *timer, .build_idu = build_idu_},
                                 .need_num = secondsLeft(*training)});
}
