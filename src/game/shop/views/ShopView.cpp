/*
 * Runs the diamond shop's window. build wires up the frame, requests the daily goods and opens the
 * first page; the tab buttons lead to showPage, which has createPage make a page when it is first
 * chosen and afterwards only switches visibility. Tabs and pages count from 1, so the arrays are
 * indexed by the number less one.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/guild/HGuildCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/HShopCommand.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/ShopTables.h"
#include "game/shop/daily/views/DailyShopNode.h"
#include "game/shop/views/ShopItemCell.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <array>

namespace {

/// The tabs, for the pages 1 to 5.
constexpr std::array tabs{"specialBtn", "resourcesBtn", "accelerateBtn", "battleBtn", "saleBtn"};
constexpr int dailyPage = int(tabs.size());

// False as well while there is no guild data.
bool isGuildLeader() {
    const auto& guild = _GPHC<HGuildCommand>()->selfGuild().data;
    return guild && guild->status == G_M_Status::Leader;
}

void leadToPayment() {
    _GSN(SHOW_PAYMENT_VIEW{});
    _GSN(PLAY_DEFAULT_MUSIC{});
}

}  // namespace

/// Sells items for diamonds, on four pages by their use, and the goods of the day on a fifth.
class ShopView : public UiScreen<SHOW_SHOP_VIEW> {
private:
    void build() override {
        // Pointers left from an earlier build would make showPage take its pages for existing
        // ones.
        pages_ = {};
        page_ = &add(Layout::load("shopView.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([] {
            _GSN(REMOVE_SHOP_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page_->part<QVButton>("btnAdd").onClicked(leadToPayment);
        // Takes any arguments, so that it serves as the callback of an update and for the plain
        // call below.
        const auto showDiamonds = [this](auto&&...) {
            page_->part<Label>("diamonds").setText(Finished{text::of(gUser->getItem("D"))});
        };
        gUser->getUserInfo()["score"].bindUpdate(contentScope(), showDiamonds);
        showDiamonds();
        for (int tab = 1; tab <= dailyPage; ++tab)
            page_->part<QVButton>(tabs[tab - 1]).onClicked([this, tab] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                showPage(tab);
            });
        _GPHP<HShopProxy>()->requestDailyShopViewData();
        // An index of 9 opens page 5, and 0 or a missing one opens page 1.
        showPage(std::clamp(options().index.value_or(1), 1, dailyPage));
    }

    void showPage(int chosen) {
        if (!pages_[chosen - 1]) pages_[chosen - 1] = &createPage(chosen);
        for (int tab = 1; tab <= dailyPage; ++tab) {
            // The chosen tab's button is disabled, so the open page can't be chosen again.
            page_->part<QVButton>(tabs[tab - 1]).setIsEnabled(tab != chosen);
            if (pages_[tab - 1]) pages_[tab - 1]->setVisible(tab == chosen);
        }
    }

    Node& createPage(int number) {
        Node& area = page_->part("goods");
        if (number == dailyPage) return area.make<DailyShopNode>();
        auto& list = addListIn(area, {9, 0.5f});
        // The player's rank in the guild is read when the page is made; a later change doesn't
        // alter a page that already exists.
        list.initWithArray(getDataByPage(number, isGuildLeader()), createShopItemCell);
        return list;
    }

    Layout* page_ = nullptr;
    std::array<Node*, dailyPage> pages_{};
};

static const ScreenRow<Mediator<ShopView, REMOVE_SHOP_VIEW>> row{ScreenTable::Common, 75};
