/*
 * Shows a list of the shops that take their own coins, with a page for the chosen one.
 * `createBase` makes an entry for every listed shop and selects the first; `select` builds a page
 * when it is first chosen and afterwards only switches visibility. `shops_`, `entries_` and
 * `pages_` run parallel, so one index serves all three. The button on an unlocked shop's page
 * leads on through `goTo`.
 */
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/layout/Layout.h"
#include "game/arena/ArenaMgr.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/expedition/ExpeditionShopMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/exchange/ExchangeTable.h"
#include "game/update/MissingPackage.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// These stay open behind the shop. An unknown key leads nowhere.
void goTo(const std::string& shop) {
    if (shop == "ARENASTORE") gArenaMgr->enterShop(1, /*overArena=*/false);
    if (shop == "UNIONSTORE") gJumpEntryMgr->goTo("guild_shop");
    if (shop != "DUNGEONSTORE") return;
    // The dungeon shop is requested only if `openPackageDownload` returns false.
    if (!openPackageDownload()) gExpeditionMgr->requestShowExpeditionShop(ShOPTYPE::DUNGEON);
}

/// In the middle of the box, side by side.
void showIcons(Node& box, const std::vector<std::string>& ids) {
    constexpr float step = 95;
    // Centres the row: two icons in a box 400 wide stand at 152.5 and 247.5, a single one at 200.
    // Without ids the loop adds nothing and this value goes unused.
    const float first = box.size().width / 2 - step * float(ids.size() - 1) / 2;
    for (std::size_t i = 0; i < ids.size(); ++i)
        box.add(createIcon({.id = ids[i]}, {.tips = ShowTips{}}))
            .align(anchor::centre, {first + step * float(i), box.size().height / 2});
}

std::unique_ptr<Layout> createPage(const ListedShop& shop) {
    auto page = Layout::load("exchangeShopPage.layout");
    showIcons(page->part("rewards"), shop.row.reward);
    showIcons(page->part("coins"), shop.row.coin_type);
    page->part<Label>("rewardCaption").setText(_TC("shop_integration_tips1"));
    page->part<Label>("aboutCaption").setText(_TC("shop_integration_tips3"));
    page->part<Label>("about").setText(Words::key(shop.row.describe_key));
    // Settles, when the page is built, whether it shows the button or the level that unlocks the
    // shop.
    const bool isOpen = functions::bolUnlockByLordLv(shop.row.entrance_id);
    page->part("btnGo").setVisible(isOpen);
    page->part("locked").setVisible(!isOpen);
    page->part<Label>("locked").setText(
        _T("word_unlockL", functions::getLordLvByItemType(shop.row.entrance_id)));
    // The key is copied, so the handler does not depend on the `shop` reference.
    page->part<QVButton>("btnGo").onClicked([key = shop.key] { goTo(key); });
    return page;
}

}  // namespace

/// Lists the shops that take coins of their own, tells what they have, and leads there.
class ExchangeShopView : public QVCommonFrame {
public:
    ExchangeShopView()
        : QVCommonFrame({.title = "word_EXCHANGE_STORE",
                         .style = FRAME_STYLE::eBig,
                         .hasBackground = false,
                         .dialog = {.needScale = false}}),
          shops_(listedShops()) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("exchangeShop.layout"));
        // Null until chosen: by this `select` tells which pages still have to be built.
        pages_.resize(shops_.size());
        Node& list = page_->part("shops");
        for (std::size_t i = 0; i < shops_.size(); ++i) {
            constexpr float step = 74;
            auto entry = Layout::load("exchangeShopEntry.layout");
            entry->setName("shop_" + shops_[i].key);
            entry->part<Label>("name").setText(Words::key(shops_[i].row.panel_key));
            entry->onTap([this, i] { select(i); });
            // Entries go down from the top edge: in a list 300 high the first hangs at 300 and the
            // second at 226.
            entry->align(anchor::leftTop, {0, list.size().height - step * float(i)});
            // The list takes ownership; `entries_` only points to the nodes it holds.
            entries_.push_back(&list.add(std::move(entry)));
        }
        // Follows the loop, since `select` touches the entry of every shop. Without shops there is
        // no index 0 to select.
        if (!shops_.empty()) select(0);
    }

    void select(std::size_t chosen) {
        if (!pages_[chosen]) pages_[chosen] = &page_->part("page").add(createPage(shops_[chosen]));
        for (std::size_t i = 0; i < shops_.size(); ++i) {
            entries_[i]->part("selected").setVisible(i == chosen);
            if (pages_[i]) pages_[i]->setVisible(i == chosen);
        }
    }

    const std::vector<ListedShop> shops_;
    Layout* page_ = nullptr;
    std::vector<Layout*> entries_, pages_;
};

static const ViewRow<ExchangeShopView> row{"app.View.store.ExchangeShopView", ExchangeShop{}};
