/*
 * Shows the gift for the first purchase and leads to paying or to claiming, depending on the state
 * that `GiftMgr` reports. `createBase` fills the page, and `offer` gives the action button one
 * role for the window's whole life; later news from the manager only closes the window, once the
 * gift is taken. The buttons close through `onClose`, which flies the panel to the main screen's
 * button and leaves the real closing to the base class.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMessages.h"
#include "game/gifts/GiftMgr.h"
#include "game/gifts/LoginGiftTables.h"
#include "game/hero/HeroMgr.h"
#include "game/hud/HudMessages.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/effects/AnimationManager.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// The hero and the items that come once with the first purchase.
class FirstPayGiftView : public QVPanelBase {
public:
    FirstPayGiftView() : QVPanelBase({.size = Size{860, 520}, .maskAlpha = 125}) {}

    /// Shrinks into the main screen's button for this gift, where there is one.
    void onClose() override {
        // While the flight runs, a second call must not start another; without a parent there is
        // no space to fly in.
        if (isLeaving_ || !parent()) return;
        // No answer and an answer whose button is gone both end in an empty pointer, and the
        // window closes without the flight.
        const auto button = ask(MainUIButton{"GIFT"}).value_or(Weak<Node>());
        if (!button) return QVPanelBase::onClose();
        constexpr float seconds = 0.8f, end = 0.05f;
        isLeaving_ = true;
        removeMask();
        for (const char* name : {"btnAct", "btnClose"}) page_->part<QVButton>(name).setIsEnabled(false);
        // The move counts in the parent's coordinates, so the button's centre gets there by way of
        // the screen.
        const Vec2 place = parent()->fromScreen(button->toScreen(button->size().at(anchor::centre)));
        run(act::sequence({act::together({act::moveTo(seconds, place), act::scaleTo(seconds, end)}),
                           act::call([this] { QVPanelBase::onClose(); })}));
    }

private:
    void createBase() override {
        constexpr std::size_t columns = 6;
        constexpr float step = 85, icon = 76;
        page_ = &add(Layout::load("firstPayGift.layout"));
        page_->part<Sprite>("title").setPicture(_S("first_pay_title_%s.png"));
        page_->part<Sprite>("subtitle").setPicture(_S("first_pay_reward1_%s.png"));
        page_->part<Label>("caption").setText(Finished{_T("FP_tips2").text + "："});
        engine().pictures().loadSheet("first_pay_hero");
        page_->part("hero").add(gAnimation->getPlayingAnimation("first_pay_hero")).onTap([] {
            gHeroMgr->createHeroNoOwnView(getFirstPayGift().getHeroItem());
        });
        const Amounts<double> items = getFirstPayGift().getRewardItem();
        // `min` keeps the iterator within the list: 8 items give rows of 6 and 2, while 4 give one
        // row and an empty second.
        const auto middle = items.begin() + std::ptrdiff_t(std::min(columns, items.size()));
        const RewardIconsOptions look{.iconSize = icon, .gap = step - icon};
        page_->part("row1").add(createRewardIcons({items.begin(), middle}, look));
        page_->part("row2").add(createRewardIcons({middle, items.end()}, look));

        page_->part<QVButton>("btnClose").onClicked([this] { onClose(); });
        offer();
        gGiftMgr->changed.connect(scope(), [this] {
            // Straight to the base class, so a claimed gift closes without the flight.
            if (gGiftMgr->firstPayState() == GiftState::Taken) QVPanelBase::onClose();
        });
    }

    /// The window keeps the state in which it was opened: who goes to pay leaves it.
    void offer() {
        auto& button = page_->part<QVButton>("btnAct");
        switch (gGiftMgr->firstPayState()) {
            case GiftState::NotReached:
                button.setText("FP_tips1");
                button.onClicked([this] {
                    // Connected before closing, because `onClose` may close at once; after a
                    // flight the payment view waits for its end.
                    closed.connect(scope(), [] { _GSN(SHOW_PAYMENT_VIEW{}); });
                    onClose();
                });
                break;
            case GiftState::Claimable:
                button.onClicked([] { gGiftMgr->requestGetFirstPayReward(); });
                break;
            case GiftState::Taken:
                button.setText("word_aReceive");
        }
    }

    Layout* page_ = nullptr;
    bool isLeaving_ = false;
};

const ViewRow<FirstPayGiftView> row{"app.View.Gift.FirstPayGiftView", FirstPayGift{}};

}  // namespace
