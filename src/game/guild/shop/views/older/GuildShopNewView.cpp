/*
 * Shows the guild's store as three tabs of goods and a fourth with the daily lottery. Selecting a
 * tab leads to showPage(), which creates the page on first use and afterwards just switches
 * visibility. Each row of goods can be bought or, if the player owns the item, used. The balance
 * follows changes of the guild, the owned number those of the bag.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/hunt/views/GuildDailyActivityView.h"
#include "game/guild/shop/GuildShop.h"
#include "game/guild/views/GuildFrame.h"
#include "game/items/UserItemMgr.h"
#include "ui/icons/ItemTexts.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVTabBar.h"

#include <map>

namespace {

// Also the number of tabs, as the naming loop in createBase() runs up to it. Another page of goods
// means raising it and adding a caption to the bar.
constexpr int dailyLottery = 4;  ///< the tab after those of the goods

/// The guild's store in the older frame.
class GuildShopNewView : public GuildFrame {
public:
    GuildShopNewView()
        : GuildFrame({.title = "word_gStore", .style = FRAME_STYLE::eBig, .subContSize = {0, 40}}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("guildShopNew.layout"));
        page_->part("goldIcon").onTap([this] {
            gTips->show({.data = ItemTips{"UPHN"}, .obj = page_->part("goldIcon"), .isButton = true});
        });
        const auto showBalance = [this] { page_->part<Label>("gold").setText(_N(guildStore::balance())); };
        // Sets the first figure; the signal connected next brings the later ones.
        showBalance();
        guild().changed.connect(scope(), showBalance);
        page_->part<QVButton>("btnAdd").onClicked([] { _GSN(SHOW_GUILD_GOD_HELP_VIEW{}); });

        auto& tabs = page_->part("tabs").add(createTabBar(
            {.data = {{"word_special"}, {"gm_content_tips4"}, {"战斗类"}, {"每日抽奖"}}, .size = {560, 45}}));
        // The bar's buttons count from 1, so the names run from "tab1" to "tab4".
        for (int tab = 1; tab <= dailyLottery; ++tab) tabs.getBtnByIndex(tab).setName(text::of("tab", tab));
        // Connected before the first tab is selected below, since no other line opens a page.
        tabs.tabClicked.connect(scope(), [this](int tab) { showPage(tab); });
        tabs.setSelectIndex(1);
    }

    /// Each page is made when it is first shown.
    void showPage(int chosen) {
        // A page is kept once made, so coming back to a tab finds it as it was left.
        if (!pages_.contains(chosen)) pages_[chosen] = &createPage(chosen);
        // After tabs 1 and 3 have been opened, choosing 1 again shows that page and hides the
        // other. Tabs never opened have no entry.
        for (const auto& [tab, page] : pages_) page->setVisible(tab == chosen);
    }

    // The page is placed under "goods", which owns it; the caller keeps just the address.
    Node& createPage(int tab) const {
        Node& place = page_->part("goods");
        if (tab == dailyLottery) return place.make<GuildDailyActivityView>();
        QVScrollList& list = addListIn(place);
        // The tab's number is also the type of the goods, so 1 to 3 need no conversion.
        list.initWithArray(guildStore::getConfigByType(tab), [](const auto& row) { return createRow(row); });
        return list;
    }

    static std::unique_ptr<Node> createRow(const GuildGoodsRow& goods) {
        auto row = Layout::load("guildShopNewItem.layout");
        // A reference into goods, but the lambdas below capture it by value and so hold their own
        // string.
        const std::string& item = goods.item;
        row->setName("goods_" + item);
        row->part("icon")
            .add(createIcon({.id = item}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
            .align(anchor::centre, {});
        row->part<Label>("name").setText(Words::key("item_name_" + item));
        row->part<Label>("about").setText(describeItem(item));
        row->part<Label>("price").setText(_N(goods.need_group_gold));
        // Copies the goods, because the row outlives the reference it was made from.
        row->part<QVButton>("btnBuy").onClicked([goods] { guildStore::buy(goods); });
        row->part<QVButton>("btnUse").onClicked([item] { gItemMgr->useItem(item, 1); });
        // Refers to the layout itself and not to the pointer row, which is moved away on returning
        // while the layout stays where it is.
        const auto showOwned = [&page = *row, item] {
            const double owned = gItemMgr->getItemById(item);
            page.part<Label>("itemNum").setText(Finished{text::of(_TC("hero_shop_tips6"), " ", _N(owned))});
            // An item must be both in the bag and useable, so buying the first one can enable the
            // button.
            page.part<QVButton>("btnUse").setIsEnabled(owned > 0 && items[item].useable);
        };
        showOwned();
        // Bound to the row's scope, because showOwned writes to that row's parts.
        UserItemMgr::follow(row->scope(), item, showOwned);
        return row;
    }

    Layout* page_ = nullptr;
    // The nodes belong to the page's "goods" part; the map does not delete them.
    std::map<int, Node*> pages_;  ///< by their tabs
};

const ViewRow<GuildShopNewView> row{"app.View.Guild.GuildShopNewView", GuildShopNew{}};

}  // namespace
