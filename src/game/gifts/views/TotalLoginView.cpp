/*
 * Shows the gifts for many days of login as markers along a progress bar, with the chosen gift
 * below. `createBase` makes the markers and picks the row to begin with; after that `choose`
 * redraws the lower part for one row, and `showDays` the bar and the markers' glow. `row_` holds
 * the choice, so that signals from `GiftMgr` and `VipMgr` can redraw it and the hero and claim
 * buttons act on the row in sight. The rows of `payment_login` count from 1, the entries of
 * `markers_` from 0.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMessages.h"
#include "game/gifts/GiftMgr.h"
#include "game/gifts/LoginGiftTables.h"
#include "game/hero/HeroMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/update/MissingPackage.h"
#include "game/vip/VipMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/effects/AnimationManager.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVProgressBar.h"

#include <vector>

namespace {

/// The gifts for many days of login: a bar with a marker for each, and below it the chosen one.
class TotalLoginView : public QVCommonFrame {
public:
    TotalLoginView()
        : QVCommonFrame({.title = "word_TOTALLOGIN", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        // Loaded before the animations of the same names are played.
        for (const char* sheet : {"first_pay_frame_light", "login_total_get"})
            engine().pictures().loadSheet(sheet);
        page_ = &content().add(Layout::load("totalLogin.layout"));
        page_->part("glow").add(gAnimation->getPlayingAnimation("login_total_get"));
        page_->part<QVButton>("btnHero").onClicked(
            [this] { gHeroMgr->createHeroNoOwnView(payment_login[row_].giving_hero); });
        page_->part<QVButton>("btnClaim").onClicked([this] { claim(); });
        for (int row = 1; row <= rows(); ++row) addMarker(row);
        showDays();

        gGiftMgr->dayCounted.connect(scope(), [this] {
            showDays();
            choose(row_);
        });
        // On to the next row, and from the last back to the first: with 5 rows, 2 gives 3, and 5
        // gives 5 % 5 + 1 = 1.
        gGiftMgr->totalLoginTaken.connect(scope(), [this](int row) { choose(row % rows() + 1); });
        // A VIP level can open a gift too, so the state of the chosen row is asked again.
        for (Signal<>* signal : {&gVipMgr->changed, &gVipMgr->vipChanged})
            signal->connect(scope(), [this] { choose(row_); });
        // The loop stops at the last row without having asked about it, which the next line does:
        // if that one is taken as well, all are, and the view begins at row 1.
        int first = 1;
        while (first < rows() && gGiftMgr->isTotalLoginTaken(first)) ++first;
        choose(gGiftMgr->isTotalLoginTaken(first) ? 1 : first);
    }

    static int rows() { return int(payment_login.size()); }

    void addMarker(int row) {
        Node& track = page_->part("markers");
        const int day = payment_login[row].condition_day;
        Layout& marker = track.add(Layout::load("totalLoginMarker.layout"));
        marker.setName(text::of("row", row));
        // Evenly spread by row, not by day, and clear of both ends: 4 rows on a track of 500 stand
        // at 100, 200, 300 and 400.
        marker.setPosition({track.size().width * float(row) / float(rows() + 1), 0});
        auto& button = marker.add(createButton(
            {.images = {text::of("login_", day, "_normal.png"), text::of("login_", day, "_press.png")}}));
        button.onClicked([this, row] { choose(row); });
        markers_.push_back(&button);
    }

    void showDays() {
        const int days = gGiftMgr->loginDays();
        page_->part<Label>("days").setText(Finished{text::of(_TC("TOTALLOGIN_tips2"), " ", days)});
        page_->part<QVProgressBar>("bar").updateSale(gGiftMgr->totalLoginProgress());
        // This glow goes by the login days alone, whether or not the gift has been taken.
        for (int row = 1; row <= rows(); ++row)
            page_->part(text::of("row", row, ".glow")).setVisible(payment_login[row].condition_day <= days);
    }

    void choose(int number) {
        row_ = number;
        const TotalLoginRow& row = payment_login[number];
        const bool hasHero = !row.giving_hero.empty(), isTaken = gGiftMgr->isTotalLoginTaken(number);
        for (int i = 0; i < rows(); ++i) markers_[i]->setIsSelected(i + 1 == number);
        page_->part("btnHero").setVisible(hasHero);
        page_->part<Sprite>("picture").setPicture(hasHero ? "hero_img_" + row.giving_hero + ".png"
                                                          : "pic_big_box.png");
        page_->part<Sprite>("title").setPicture(_S(text::of(row.condition_day, "_days_title_%s.png")));
        page_->part<Sprite>("desc1").setPicture(
            _S(hasHero ? row.giving_hero + "_desc1_%s.png" : "reward_desc_%s.png"));
        page_->part("desc2").setVisible(hasHero);
        if (hasHero) page_->part<Sprite>("desc2").setPicture(_S(row.giving_hero + "_desc2_%s.png"));
        showRewards(row.reward);

        auto& button = page_->part<QVButton>("btnClaim");
        button.setText(isTaken ? "word_aReceive" : "word_receive");
        // Enabled even before the gift is reached, because `claim` then offers the way by VIP
        // level.
        button.setIsEnabled(!isTaken);
        page_->part("glow").setVisible(!isTaken && gGiftMgr->isTotalLoginReached(number));
        page_->part("hint").setVisible(!isTaken);
        page_->part<Label>("hint").setText(_T("YD_tips9", row.condition_vip.value_or(0)));
    }

    void showRewards(const Amounts<double>& rewards) {
        constexpr float iconSize = 80, step = 100;
        Node& place = page_->part("rewards");
        place.removeChildren();
        // The gap is what the icon leaves of the step, 100 - 80 = 20.
        Node& icons = place.add(createRewardIcons(rewards, {.iconSize = iconSize, .gap = step - iconSize}));
        icons.align(anchor::centre, {});
        for (const auto& icon : icons.children())
            icon->add(gAnimation->getPlayingAnimation("first_pay_frame_light"))
                .align(anchor::centre, icon->size().at(anchor::centre));
    }

    /// Who hasn't logged in for so long may raise his VIP level instead.
    void claim() {
        if (gGiftMgr->isTotalLoginReached(row_)) return gGiftMgr->requestGetTotalLoginReward(row_);
        const TotalLoginRow& row = payment_login[row_];
        const std::string svip = row.condition_svip ? text::of(*row.condition_svip) : "{3}";
        const std::string hero = row.giving_hero.empty() ? "" : _T("hero_name_" + row.giving_hero).text;
        // The first value is the number of days still missing: 30 needed and 12 logged in leave
        // 18.
        const Finished text = _TM("YD_tips6", row.condition_day - gGiftMgr->loginDays(),
                                  row.condition_vip.value_or(0), svip, hero);
        createMsgBox(scope(),
                     {.text = text, .type = MsgBoxType::eLvUpVip, .textType = MsgBoxTextType::eRichText},
                     [](const MsgBoxAnswer& answer) {
                         // `openPackageDownload` is called only after a yes, and the VIP view
                         // opens only if it returns false; the box closes in either case.
                         if (answer.confirmed && !openPackageDownload()) gGiftMgr->openView(VipEntry{});
                         answer.close();
                     });
    }

    Layout* page_ = nullptr;
    std::vector<QVButton*> markers_;
    int row_ = 1;
};

const ViewRow<TotalLoginView> row{"app.View.Gift.TotalLoginView", TotalLogin{}};

}  // namespace
