/*
 * Shows the state of the ordinary month card in a cell and opens the month card page on a click.
 * Both signals of the activity manager lead to refresh(), which fills the cell from the card's
 * data. Whether the card has an end time decides between the offer to buy and the remaining time.
 */
#include "game/activity/welfare/views/ActivityMonthCardItem.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

ActivityMonthCardItem::ActivityMonthCardItem() : cell_(&add(Layout::load("monthCardCell.layout"))) {
    setSize(cell_->size());
    setName("monthCard");
    cell_->part<QVButton>("button").onClicked([] {
        // The activity view is removed first and then opened anew on the month card tab.
        gActivityMgr->removeView<ActivitySets>();
        gActivityMgr->openView(ActivitySets{"MONTH_CARD"});
    });
    gActivityMgr->changed.connect(scope(), [this] { refresh(); });
    gActivityMgr->cardsRefreshed.connect(scope(), [this] { refresh(); });
    // Comes after the connections, so that its result is not missed.
    gActivityMgr->refreshMonthCard();
}

void ActivityMonthCardItem::refresh() {
    const MonthCard* card = gActivityMgr->getMonthCardData(MonthCardKind::Ordinary);
    // The cell is filled once the data of both cards are there, although just the ordinary one is
    // shown.
    if (card && gActivityMgr->getMonthCardData(MonthCardKind::Vip)) buttonStatus(*card);
}

void ActivityMonthCardItem::buttonStatus(const MonthCard& card) {
    cell_->part("content").setVisible(true);
    cell_->part("offer").setVisible(!card.end_time);
    cell_->part("validity").setVisible(card.end_time.has_value());
    constexpr double day = 86400;
    // Seconds become whole days: 2592000 / 86400 = 30.
    cell_->part<Label>("number").setText(Finished{text::of(std::lround(card.list.duration_time / day))});
    const std::string days = text::of("day_", gLanguage->getNowLang(), ".png");
    // A language without a picture of its own gets the common one.
    cell_->part<Sprite>("days").setPicture(engine().pictures().has(days) ? days : "day.png");
    if (card.end_time) {
        auto& left = cell_->part<Label>("timeLeft");
        countDownTo(left, *card.end_time,
                    {.days = CountDownDays::Always,
                     .ended = {scope(), [&left] { left.setText("word_NotPurchase"); }}});
    }
    auto& button = cell_->part<QVButton>("button");
    button.setText(!card.end_time ? "word_buy" : card.isRewardWaiting() ? "word_receive" : "word_aReceive");
    // The button is off in one case: the card is owned and no reward waits. Without a card it
    // serves for buying.
    button.setIsEnabled(!card.end_time || card.isRewardWaiting());
}
