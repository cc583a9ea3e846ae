/*
 * Sells guild goods on four tabbed pages above which the player's guild gold stands. build()
 * connects the buttons and opens the first page, and showPage() refills one shared list for each
 * tab. Buying goes through guildStore::buy(), and the balance follows the guild's changed signal.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/shop/GuildShop.h"
#include "game/guild/views/GuildScreen.h"
#include "game/shop/views/ShopCell.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <array>

namespace {

/// The tabs, for the pages 1 to 4 of the goods.
constexpr std::array<const char*, 4> tabs{"specialBtn", "resourcesBtn", "battleBtn", "accelerateBtn"};

}  // namespace

/// Sells goods for the guild gold that a member earns by helping others.
class GuildShopView : public GuildScreen<SHOW_GUILD_SHOP_VIEW> {
    void build() override {
        page_ = &add(Layout::load("guildShop.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { closeByButton(); });
        page_->part<QVButton>("btnAdd").onClicked([] {
            _GSN(SHOW_GUILD_GOD_HELP_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        const auto showBalance = [this] { page_->part<Label>("gold").setText(_N(guildStore::balance())); };
        // The signal reports later changes, so the first balance is set by hand.
        showBalance();
        _GPHC<HGuildCommand>()->changed.connect(contentScope(), showBalance);

        goods_ = &addListIn(page_->part("goods"), {9, 0.5f});
        for (std::size_t tab = 0; tab < tabs.size(); ++tab)
            page_->part<QVButton>(tabs[tab]).onClicked([this, tab] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                showPage(tab);
            });
        // Comes last, as showPage() needs page_, goods_ and the tabs.
        showPage(0);
    }

    void showPage(std::size_t chosen) {
        for (std::size_t tab = 0; tab < tabs.size(); ++tab)
            page_->part<QVButton>(tabs[tab]).setIsEnabled(tab != chosen);
        // The pages share one list, so the former goods go before the new ones come.
        goods_->clearBindItem();
        // Tabs count from 0 and pages from 1: "specialBtn" is tab 0 and page 1, "accelerateBtn" is
        // tab 3 and page 4.
        for (const GuildGoodsRow& row : guildStore::getConfigByType(static_cast<int>(chosen) + 1))
            goods_->addBindNode(row.item, createCell(row));
        // Arranges the cells once after the whole page has been added.
        goods_->layout();
    }

    static std::unique_ptr<Node> createCell(const GuildGoodsRow& row) {
        auto cell = createShopCell("guildShopLayout.layout", row.item);
        cell->part<Label>("price").setText(_N(row.need_score));
        // The handler keeps its own copy of the row, so it does not depend on the reference passed
        // in.
        cell->part<QVButton>("btnBuy").onClicked([row] { guildStore::buy(row); });
        return cell;
    }

    // Both pointers are null until build() and point to nodes that the view's content holds.
    Layout* page_ = nullptr;
    QVScrollList* goods_ = nullptr;
};

static const ScreenRow<Mediator<GuildShopView, REMOVE_GUILD_SHOP_VIEW>> row{ScreenTable::Common, 55};
