/*
 * Switches one layout between a button, a remaining time and a tick. show stores the state that
 * the tap handler reads later, so the handler is connected just once, in the constructor.
 */
#include "game/activity/welfare/views/WelfareButton.h"

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

WelfareButton::WelfareButton(std::function<void()> claim)
    : parts_(&add(Layout::load("welfareButton.layout"))) {
    parts_->part<QVButton>("button").onClicked([this, claim = std::move(claim)] {
        // While the reward is waiting the button is visible too, and a tap brings a message in
        // place of the claim.
        state_ == WelfareState::Claimable ? claim() : showMsg("msg_code_702");
    });
}

void WelfareButton::show(WelfareState state, double seconds, bool isRunning) {
    state_ = state;
    const bool isWaiting = state == WelfareState::Waiting;
    auto& button = parts_->part<QVButton>("button");
    button.setVisible(isWaiting || state == WelfareState::Claimable);
    button.setText(isWaiting ? Words() : "word_receive");
    parts_->part("tick").setVisible(state == WelfareState::Taken);

    auto& time = parts_->part<Label>("timeLeft");
    time.setVisible(isWaiting);
    // show can come again while a countdown runs; the old one must end before this label gets
    // another time or a fixed text.
    stopCountDown(time);
    if (isWaiting && isRunning)
        countDownTo(time, getServerTime() + seconds);
    else
        time.setText(Finished{getTimeString(seconds)});
}
