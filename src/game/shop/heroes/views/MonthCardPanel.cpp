/*
 * Fills the month card panel from the activity manager's data and gives its one button two uses:
 * it collects the reward for a player who has a card, and otherwise opens the activity that sells
 * it. The constructor asks for the data and showCard() runs when it is there; until then hasCard_
 * is false and a tap leads to the activity.
 */
#include "game/shop/heroes/views/MonthCardPanel.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/shop/ShopMessages.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

MonthCardPanel::MonthCardPanel()
    : page_(add(Layout::load("heroShopMonthCard.layout"))), button_(page_.part<QVButton>("btnMonthCard")) {
    setSize(page_.size());
    page_.part<Label>("days").setText(_T("hero_shop_tips2", 30));
    button_.onClicked([this] { act(); });
    gActivityMgr->refreshMonthCard({scope(), [this] { showCard(); }});
}

void MonthCardPanel::showCard() {
    const MonthCard* card = gActivityMgr->getMonthCardData(MonthCardKind::Ordinary);
    if (!card) return;
    page_.part("daily").setVisible(true);
    Node& rewards = page_.part("rewards");
    rewards.add(createRewardIcons(card->list.item, {.iconSize = 64, .maxWidth = rewards.size().width}))
        .align(anchor::centre, rewards.size().at(anchor::centre));
    // A set end time is what marks an owned card. Without one the button keeps its look from the
    // layout.
    hasCard_ = card->end_time.has_value();
    if (!hasCard_) return;

    // 0 means that the reward can be taken now; with any other value the button is disabled.
    const bool isWaiting = card->next_time == 0;
    button_.setText(isWaiting ? "word_receive" : "word_aReceive");
    button_.setIsEnabled(isWaiting);
    Node& validity = page_.part("validity");
    validity.setVisible(true);
    page_.part<Label>("caption").setText(_TC("word_validityPeriod"));
    countDownTo(
        page_.part<Label>("timeLeft"), *card->end_time,
        {.days = CountDownDays::Always, .ended = {scope(), [&validity] { validity.setVisible(false); }}});
}

void MonthCardPanel::act() {
    const auto showTaken = [this] {
        button_.setText("word_aReceive");
        button_.setIsEnabled(false);
    };
    if (hasCard_) return gActivityMgr->getMonthCardReward(MonthCardKind::Ordinary, {scope(), showTaken});
    BaseScene& scene = gSceneMgr->getScene();
    // The store closes only if the activity has opened, so the player is never left without
    // either.
    if (scene.openView(ActivitySets{"MONTH_CARD"})) scene.removeView<Store>();
}
