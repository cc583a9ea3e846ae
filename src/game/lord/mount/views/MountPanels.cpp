/*
 * Fills the list beside the mounts with the totals of their effects and, below them, a panel of
 * actions. `showNormal` and `showSpecial` clear the list and build it anew, ending with a panel
 * that `start` loads and keeps in `actions_`. `showAdvanceItems` and `fillExchange` then change
 * only that panel, so each of them needs its own page to have been shown first. Costs and totals
 * come from `riding`, and orders go out through `HLordFashionProxy`.
 */
#include "game/lord/mount/views/MountPanels.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/mount/Riding.h"
#include "game/lord/views/StatisticsList.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

enum class Totals { Now, Next };

/// Only the totals of the next grade list what stays at 0.
void addTotals(ListView& list, const char* title, const EffectTotals& totals, Totals kind) {
    const float width = list.size().width;
    list.addRow(createListHeading(width, title));
    for (const auto& [target, effects] : totals)
        for (const auto& [effect, share] : effects) {
            if (kind == Totals::Now && share <= 0) continue;
            const std::string value = withOneDecimal(share);
            auto line = createListLine(width, _T(text::of("buff_name_", target, "_", effect)),
                                       {kind == Totals::Now ? "+" + value : value});
            // The title in the name keeps the lines of the present and the next grade apart, since
            // both list the same effects.
            line->setName(text::of(title, "_", target, "_", effect));
            static_cast<Label&>(*line->child("name")).setColor(QVColor::yellow);
            static_cast<Label&>(*line->child("value"))
                .setColor(kind == Totals::Now ? QVColor::yellow : QVColor::green);
            list.addRow(std::move(line));
        }
}

void buyAdvanceItems(int count) {
    _GSN(SHOW_BATCHBUYVIEW{.item_id = riding::advanceItem, .item_num = count, .max_num = count});
}

/// How many items the lord lacks for the next grade.
int missingItems(const LordMountDataStruct& mounts) {
    if (mounts.grade >= riding::topGrade()) return 0;
    // Goes below 0 when he has more than enough: a cost of 10 with 14 in the bag gives -4. Callers
    // therefore test for more than 0 or take a minimum.
    return riding::advanceCost(mounts) - int(gItemMgr->getItemById(riding::advanceItem));
}

}  // namespace

void MountPanels::start(const char* actions) {
    auto panel = Layout::load(actions);
    // The pointer is taken before the list becomes the owner. It holds until `removeRows`, after
    // which `start` must set it again.
    actions_ = panel.get();
    list_.addRow(std::move(panel));
}

void MountPanels::showNormal(const LordMountDataStruct& mounts) {
    list_.removeRows();
    addTotals(list_, "Maincity_108", riding::totalsOfGrade(mounts.grade), Totals::Now);
    const bool canRise = mounts.grade < riding::topGrade();
    // Both blocks are full sums, not differences: at grade 3 the first covers grades 1 to 3 and
    // the second 1 to 4.
    if (canRise) addTotals(list_, "Maincity_109", riding::totalsOfGrade(mounts.grade + 1), Totals::Next);
    start("mountAdvance.layout");

    // At the top grade there is no price to show, and the advance button is disabled as well.
    for (const char* part : {"costTitle", "costIcon", "labelUseNum", "btnAdd"})
        actions_->part(part).setVisible(canRise);
    actions_->part<Label>("costTitle").setText(_TC("word_advancedConsumption"));
    actions_->part<Label>("labelUseNum").setText(Finished{text::of(riding::advanceCost(mounts))});
    actions_->part<Label>("haveTitle").setText(_TC("word_CurrentOwned"));
    auto& advance = actions_->part<QVButton>("btnAdvance");
    advance.setIsEnabled(canRise);
    advance.onClicked([mounts] {
        // The record is the one from when the page was filled, but the bag is counted at the
        // click. If items are lacking, the click offers to buy exactly those and sends no order.
        if (const int missing = missingItems(mounts); missing > 0) return buyAdvanceItems(missing);
        _GPHP<HLordFashionProxy>()->upOrder();
    });
    heroView::showDot(advance, gRedTips->lord.canLevelUp);
    actions_->part<QVButton>("btnAdd").onClicked(
        [mounts] { buyAdvanceItems(std::max(1, missingItems(mounts))); });
    showAdvanceItems(mounts);
}

void MountPanels::showAdvanceItems(const LordMountDataStruct& mounts) {
    auto& owned = actions_->part<Label>("labelHaveNum");
    owned.setText(Finished{text::ofNumber(gItemMgr->getItemById(riding::advanceItem))});
    owned.setColor(missingItems(mounts) > 0 ? QVColor::red : QVColor::ricewhite);
}

void MountPanels::showSpecial(const LordMountDataStruct& mounts) {
    list_.removeRows();
    addTotals(list_, "word_additionalAttributes", riding::totalsOfSpecial(mounts), Totals::Now);
    start("mountExchange.layout");
    actions_->part<Label>("offerTitle").setText(_TC("mount_tips18"));
    auto& exchange = actions_->part<QVButton>("btnExchange");
    // `offered_` is read at the click, so the button follows whichever mount was chosen last.
    exchange.onClicked([this] { _GPHP<HLordFashionProxy>()->exchangeMassage(offered_); });
    heroView::showDot(exchange, gRedTips->lord.canExchange);
    actions_->part<QVButton>("btnAdd").onClicked([this] {
        if (const auto shards = riding::shardsFor(offered_))
            gLordMgr->openView(
                ItemAccess{.item = shards->item, .asker = offered_, .typeId = ACCESS_WAY::lordMountStreng});
    });
    // The button above leads to a shop, beneath which the screen stays open.
    UserItemMgr::bag().bindUpdate(
        actions_->scope(), [this, mounts](const auto&, const Data&) { fillExchange(offered_, mounts); });
}

void MountPanels::fillExchange(const std::string& ride, const LordMountDataStruct& mounts) {
    // `ride` can be `offered_` itself, when the bag has changed; assigning it to itself leaves it
    // as it was.
    offered_ = ride;
    const auto shards = riding::shardsFor(ride);
    // An owned mount and one without a price get the label instead of the offer. Past the return
    // below, `shards` is sure to hold a value.
    const bool isForExchange = shards && !mounts.special.has(ride);
    actions_->part<Sprite>("picture").setPicture(ride + "_80_80.png");
    actions_->part("offer").setVisible(isForExchange);
    actions_->part("labelNeedHave").setVisible(!isForExchange);
    if (!isForExchange) return;

    const double owned = gItemMgr->getItemById(shards->item);
    actions_->part<Label>("itemName").setText(item::getNameById(shards->item));
    actions_->part<Label>("have").setText(Finished{text::of(_TC("castle_have"), " ", owned)});
    actions_->part<Label>("cost").setText(Finished{text::of(_TC("word_consumption"), " ", shards->count)});
    // With 30 of 50 shards the button is disabled; a change in the bag runs this again and enables
    // it at 50.
    actions_->part<QVButton>("btnExchange").setIsEnabled(riding::canPay(*shards));
}
