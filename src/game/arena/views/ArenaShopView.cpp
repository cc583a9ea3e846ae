/*
 * Shows the shop of one arena as a dialog with a tab for each kind that belongs to it. createBase
 * collects those kinds, makes the tabs from them and selects the first one to show; a clicked tab
 * goes to select, which hides the other pages and builds the chosen one if it is still absent.
 * kinds_ and pages_ share their indexes, and a null page means not built yet.
 */
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/arena/views/ArenaShopPage.h"
#include "game/update/MissingPackage.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>
#include <vector>

namespace {

/// A tab for each page of goods, which is built when it is first looked at.
class ArenaShopView : public QVCommonFrame {
public:
    explicit ArenaShopView(const ArenaShop& shop)
        : QVCommonFrame(
              {.title = shop.allServers ? "arena_shop_1" : "arena_shop", .style = FRAME_STYLE::eBig}),
          shop_(shop) {}

    void onClose() override {
        closed();
        arenaMgrOf(shop_.allServers).removeView<ArenaShop>();
    }

private:
    void createBase() override {
        constexpr float tabHeight = 45, margin = 4;
        TabBarOptions options{.size = {content().size().width, tabHeight}};
        for (const ArenaShopKind& kind : arenaShopKinds)
            if (kind.allServers == shop_.allServers) {
                kinds_.push_back(&kind);
                options.data.push_back({.text = kind.tab});
            }
        // All pages start as null, and this must be done before select can index them.
        pages_.resize(kinds_.size());
        auto& tabs = content().add(createTabBar<QVTabBarEx>(std::move(options)));
        tabs.align(anchor::leftTop, {margin, content().size().height});
        for (std::size_t i = 0; i < kinds_.size(); ++i)
            tabs.getBtnByIndex(int(i) + 1).setName(kinds_[i]->tab);
        // Tabs count from 1, the vectors from 0: tab 2 arrives in select as 1.
        tabs.tabClicked.connect(scope(), [this](int tab) { select(std::size_t(tab) - 1); });
        // With two kinds, a wish for tab 5 gives 2, and 0 or none gives 1. At least one kind is
        // needed, as clamp must not get an upper bound below the lower.
        tabs.setSelectIndex(std::clamp(shop_.tab_index.value_or(1), 1, int(kinds_.size())));
        gEvent->addTaskListener<NewDay>(
            scope(), [this](const auto&) { arenaMgrOf(shop_.allServers).loadPurchases(); });
    }

    /// The later ones need the pictures of the full package.
    void select(std::size_t chosen) {
        for (std::size_t i = 0; i < pages_.size(); ++i)
            if (pages_[i]) pages_[i]->setVisible(i == chosen);
        if (pages_[chosen]) return;
        // When the download opens instead, the page stays null, so the next click on this tab asks
        // again.
        if (chosen > 0 && openPackageDownload()) return;
        pages_[chosen] = &content().make<ArenaShopPage>(*kinds_[chosen]);
    }

    const ArenaShop shop_;
    std::vector<const ArenaShopKind*> kinds_;
    std::vector<ArenaShopPage*> pages_;
};

const ViewRow<ArenaShopView> row{"app.arena.view.ArenaShopView", ArenaShop{}};

}  // namespace
