/*
 * Lists the gifts of the VIP levels, with a button on each row that claims the gift or leads to
 * where the missing points or time can be had. The list is built once the gift data has been
 * answered, and from then on changes in VipMgr renew the buttons while a timer renews the
 * remaining times. After building and after a claim, the list scrolls to the next gift of
 * interest.
 */
#include "game/vip/views/VipGiftPage.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "game/activity/ActivityMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/update/MissingPackage.h"
#include "game/vip/VipMessages.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"
#include "game/vip/VipViewMessages.h"
#include "game/vip/views/VipRewardRow.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"

namespace {

void showVip() {
    // When a package download is opened instead, the VIP window stays shut.
    if (!openPackageDownload()) gVipMgr->openView(VipEntry{});
}

/// To where VIP time and points come from. The window with the gifts closes, whichever it is.
void leaveFor(VipActive::Tab tab) {
    gVipMgr->removeView<VipGift>();
    gVipMgr->removeView<ActivitySets>();
    gVipMgr->openView(VipActive{tab});
}

}  // namespace

VipGiftPage::VipGiftPage(Size room) {
    setSize(room);
    auto& head = add(Layout::load("vipGiftHead.layout"));
    head.align(anchor::top, {room.width / 2, room.height});
    head.part("viewVip").onTap(showVip);

    gVipMgr->initVip();
    const Size view{room.width - 15, room.height - head.size().height};
    // Until the answer comes, just the heading is there. The request is tied to the page's scope,
    // as the callback uses the page itself.
    gVipMgr->requestVipGiftData({scope(), [this, view] { createScroll(view); }});
}

void VipGiftPage::createScroll(Size view) {
    list_ = &make<QVScrollList>(ScrollListOptions{.viewSize = view, .stacked = true});
    list_->setPosition({7, view.height});
    // Level 0 has no row in this list. The loop ends at the first level that the table doesn't
    // know.
    for (int level = 1; const VipLevelRow* row = payment_vip_effect::find(level); ++level) {
        auto cell =
            createVipRewardRow({"usually_transparent_black_normal.png", "word_vip.png", level, row->item});
        // The pointer is taken before the move hands the cell to the list, which owns it from then
        // on.
        rows_[level] = cell.get();
        list_->addBindNode(std::to_string(level), std::move(cell));
    }
    list_->layout();
    refresh();
    pointGetableItem();
    // Connected after the rows exist, since refresh() works on rows_ and the list.
    for (Signal<>* signal : {&gVipMgr->changed, &gVipMgr->vipChanged})
        signal->connect(scope(), [this] { refresh(); });
    every(1, [this] { showTimes(); });
}

void VipGiftPage::refresh() {
    const bool isRunning = gVipMgr->checkVipEnabled();
    // Drops the taps of the previous refresh. Otherwise a button would keep its former actions and
    // run them along with the new one.
    taps_.end();
    for (const auto& [number, row] : rows_) {
        const int level = number;
        auto& button = row->part<QVButton>("button");
        const auto make = [&](const char* text, const char* colour, const std::function<void()>& act) {
            button.setText(text);
            const ButtonImages plate = ButtonImages::plate(colour);
            button.setImage(PushButton::State::Normal, plate.normal);
            button.setImage(PushButton::State::Pressed, plate.pressed);
            button.clicked.connect(taps_, [act](const auto&) { act(); });
        };
        const VipGiftRecord gift = gVipMgr->vipGift(level);
        // Just the claim case below may disable a button, so a row that leaves that case has to be
        // enabled again.
        button.setIsEnabled(true);
        // The order matters: missing points come before missing time, so a level not yet reached
        // offers the upgrade even while VIP is inactive.
        if (level > gVipMgr->getVipLv()) {
            make("word_upgrade", "green_127_44", [] { leaveFor(VipActive::Points); });
        } else if (!isRunning) {
            make("word_activation", "red_127_44", [] { leaveFor(VipActive::Time); });
        } else {
            make("word_receive", "red_127_44", [this, level] {
                gVipMgr->getVipGift(level, {scope(), [this] { pointGetableItem(); }});
            });
            // A claim is possible when the gift waits, or when its state is still NON but its time
            // is running. A gift that is taken disables the button.
            button.setIsEnabled(gift.fn == VIP_RWD_STATE::NOR ||
                                (gift.fn == VIP_RWD_STATE::NON && gift.timeLeft().value_or(0) > 0));
        }
    }
    // Sets the times at once instead of leaving them until the timer's next tick.
    showTimes();
}

void VipGiftPage::showTimes() {
    for (const auto& [level, row] : rows_) {
        const VipGiftRecord gift = gVipMgr->vipGift(level);
        const double left = gift.timeLeft().value_or(0);
        // Needs a limit that the server has told: a gift without one has 0 left here as well, but
        // hasn't expired.
        const bool isOver = gift.last_time && left <= 0 && gift.fn == VIP_RWD_STATE::NON;
        row->part<Label>("caption").setText(left > 0 ? "remaining_time" : Words());
        row->part<Label>("time").setText(left > 0 ? Finished{getTimeString(left)}
                                         : isOver ? "word_Expired"
                                                  : Words());
    }
}

// The map runs from the lowest level up, so the first match is the lowest. At VIP level 3, a
// waiting gift of level 2 wins; with 1 to 3 taken, level 4 comes to the top. Without a match the
// list stays where it is.
void VipGiftPage::pointGetableItem() {
    for (const auto& [level, row] : rows_)
        if (level > gVipMgr->getVipLv() || gVipMgr->vipGift(level).fn == VIP_RWD_STATE::NOR)
            return list_->scrollToItem(std::to_string(level), QVScrollList::Place::Top);
}
