/*
 * Joins the tabs, the grid, the detail panel and the two buttons into one screen. A tab button
 * calls `showTab`, the grid selects its first cell and reports it, and `showSelection` then
 * updates the panel and the buttons. `use` leads from the selected item to the lord's screen, the
 * amount dialog or straight to `useItem`. `onOpened` notes the lord's level and sword for
 * `onClose`, which checks whether the level has risen.
 */
#include "game/items/bag/views/BagView.h"

#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/items/ItemAmountMessages.h"
#include "game/items/ItemRules.h"
#include "game/items/ItemsMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/items/bag/views/BagDetail.h"
#include "game/items/bag/views/BagGrid.h"
#include "game/lord/UserLordMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

const ViewRow<BagView> row{"app.View.Bag.BagView", Bag{}};

/// The keys of the third and the fourth tab are crossed in the language packs.
constexpr const char* titles[lastBagTab] = {"pack_type_1", "pack_type_2", "pack_type_4", "pack_type_3",
                                            "pack_type_5"};

}  // namespace

void BagView::createBase() {
    setCloseBtnFun([this] { onClose(); });
    page_ = &add(Layout::load("bagView.layout"));
    page_->align(anchor::top, {0, 246});
    page_->onTouch([](const Touch&) { return TouchAnswer::Claim; });
    closeButton().setOrder(1);
    setCloseBtnClickSize();
    createTabs();
    grid_ = &page_->part("grid").make<BagGrid>();
    detail_ = &page_->part("detail").make<BagDetail>();
    // Connected before `showTab` below, or the first selection would reach neither the panel nor
    // the buttons.
    grid_->selectionChanged.connect(scope(), [this] { showSelection(); });
    page_->part<QVButton>("btnUse").onClicked([this] { use(); });
    page_->part<QVButton>("btnSell").onClicked([this] {
        gItemMgr->openView(ResolveAction{});
        onClose();
    });
    // Removes the view directly and not by `onClose`, so no level-up view opens on this way out.
    gItemMgr->equipmentWanted.connect(scope(), [this] {
        if (isVisible()) gSceneMgr->getScene().removeView(*this, false);
    });
    showTab(typeIndex_);
}

void BagView::createTabs() {
    for (int tab = 1; tab <= lastBagTab; ++tab)
        page_->part<QVButton>(text::of("tab", tab)).onClicked([this, tab] {
            // A tap on the current tab shows nothing new, except in the last one, which is laid
            // out again from the top.
            if (tab != typeIndex_ || tab == lastBagTab) showTab(tab);
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
}

void BagView::showTab(int tab) {
    typeIndex_ = tab;
    setTitleLabel(Words::key(titles[tab - 1]));
    for (int each = 1; each <= lastBagTab; ++each)
        page_->part<QVButton>(text::of("tab", each)).setIsSelected(each == tab);
    grid_->showTab(tab);
}

void BagView::showSelection() {
    const BagEntry& selected = grid_->selection();
    detail_->show(selected);
    page_->part<QVButton>("btnSell").setIsEnabled(items[selected.id].type == ITEM_TYPE::MR);
    page_->part<QVButton>("btnUse").setIsEnabled(items[selected.id].useable);
}

void BagView::use() {
    const std::string id = grid_->selection().id;
    const ItemRow& item = items[id];
    if (item.type == ITEM_TYPE::EQ) {
        onClose();
        gLordMgr->createLordView(LordMain{});
    } else if (item.type == ITEM_TYPE::PW) {
        // The dialog is capped at the fitting number; at 0 a message takes its place.
        const int fitting = getFittingPotions(id);
        fitting > 0 ? askCount(id, fitting) : showMsg("boss_tips9");
    } else if (item.batch_use && gItemMgr->getItemById(id) > 1) {
        askCount(id, {});
    } else {
        gItemMgr->useItem(id, 1);
    }
}

void BagView::askCount(const std::string& id, std::optional<int> most) {
    // An empty `count` uses nothing. The callback holds the id alone and not the view, so it
    // doesn't depend on the bag staying open.
    gItemMgr->openView(UseItemAmount{id, most, [id](std::optional<int> count) {
                                         if (count) gItemMgr->useItem(id, *count);
                                     }});
}

void BagView::onOpened() {
    openViewLordLv_ = gLordMgr->getLordLv();
    openViewLordSword_ = gLordMgr->getLordSword();
}

void BagView::onClose() {
    gSceneMgr->getScene().removeView(*this);
    // Opened at level 10 and left at 12, the level-up view gets 10 and the sword of that time; an
    // unchanged level opens nothing.
    if (gLordMgr->getLordLv() > openViewLordLv_)
        gLordMgr->openLordLvUpView(openViewLordLv_, openViewLordSword_);
}
