#include "game/shop/heroes/views/MonthCardPanel.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/activity/ActivityMessages.h"
#include "game/gifts/MonthCardMessages.h"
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
    tell(GetHeroMonthCardData{{scope(), [this](const HeroMonthCard& card) { showCard(card); }}});
}

void MonthCardPanel::showCard(const HeroMonthCard& card) {
    page_.part("daily").setVisible(true);
    Node& rewards = page_.part("rewards");
    rewards.add(createRewardIcons(card.item, {.iconSize = 64, .maxWidth = rewards.size().width}))
        .align(anchor::centre, rewards.size().at(anchor::centre));
    hasCard_ = card.end_time.has_value();
    if (!hasCard_) return;

    const bool isWaiting = card.next_time == 0;
    button_.setText(isWaiting ? "word_receive" : "word_aReceive");
    button_.setIsEnabled(isWaiting);
    Node& validity = page_.part("validity");
    validity.setVisible(true);
    page_.part<Label>("caption").setText(_TC("word_validityPeriod"));
    countDownTo(
        page_.part<Label>("timeLeft"), *card.end_time,
        {.days = CountDownDays::Always, .ended = {scope(), [&validity] { validity.setVisible(false); }}});
}

void MonthCardPanel::act() {
    if (hasCard_)
        return void(tell(ClaimHeroMonthCard{{scope(), [this] {
                                                 button_.setText("word_aReceive");
                                                 button_.setIsEnabled(false);
                                             }}}));
    BaseScene& scene = gSceneMgr->getScene();
    if (scene.openView(ActivitySets{"MONTH_CARD"})) scene.removeView<Store>();
}
