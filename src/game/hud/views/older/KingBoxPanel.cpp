/*
 * Runs the panel through two phases on one count-down: waiting for the boxes, then the time in
 * which they can be picked up. The end of the first phase starts the second, and the end of the
 * second hides the panel. The counts are written anew whenever `gKingGiftMgr` reports a change.
 */
#include "game/hud/views/older/KingBoxPanel.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/text/Label.h"
#include "game/camelot/KingGiftMgr.h"
#include "game/camelot/KingGiftTables.h"
#include "ui/widgets/CountDown.h"

KingBoxPanel::KingBoxPanel(UIViewHelp::KingBoxState state) : page_(add(Layout::load("olderKingBox.layout"))) {
    showCounts();
    gKingGiftMgr->changed.connect(scope(), [this] { showCounts(); });
    show(state);
}

void KingBoxPanel::showCounts() {
    const auto taken = gUser->getModuleData("actorInfo")["king_box_get"].whole();
    page_.part<Label>("boxCount")
        .setText(Finished{text::of(_TC("kingGift_tips14"), " ", gKingGiftMgr->getBoxesData().size())});
    page_.part<Label>("pickedUp")
        .setText(Finished{text::of(_TC("M_box_tips26"), " ", taken, "/", kingBoxesADay())});
}

void KingBoxPanel::show(UIViewHelp::KingBoxState state) {
    page_.part<Label>("kingTitle").setText(state.isBeforeStart ? "kingGift_tips12" : "kingGift_tips13");
    page_.part("kingCounts").setVisible(!state.isBeforeStart);
    auto& time = page_.part<Label>("kingTime");
    // After the start the label is hidden, but its count-down goes on, since its end is what
    // closes the panel.
    time.setVisible(state.isBeforeStart);
    countDownTo(time, getServerTime() + state.seconds,
                {.ended = {scope(), [this, state] { onTimeOver(state); }}});
}

void KingBoxPanel::onTimeOver(UIViewHelp::KingBoxState state) {
    if (!state.isBeforeStart) return setVisible(false);
    gKingGiftMgr->updateBoxStatus();
    // The wait carried the second phase's duration along: with `seconds` 300 and `length` 900, the
    // panel counts 300 seconds and then 900.
    show({.seconds = state.length});
}
