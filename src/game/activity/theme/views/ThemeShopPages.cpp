// The two shops of a theme event that sell goods so many times each: for the theme's coin, and for badges
// that lie in the bag.

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "game/items/UserItemMgr.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/PriceButton.h"

namespace {

// Shows the goods of a theme shop on tiles with a price button and the number still on sale. The
// kind given at construction decides which goods table, which purchase counts and which currency
// are used. The tiles are built once in the constructor, and refresh() later rewrites just the
// owned amount and the numbers left. A click hands the purchase to the theme manager and changes
// nothing on the page itself: new numbers come in through the manager's signal or through a change
// in the bag.
class LimitedShopPage : public Node {
public:
    explicit LimitedShopPage(ThemePurchase::Kind kind)
        : kind_(kind),
          page_(add(Layout::load("themeShop.layout"))),
          goods_(addListIn(page_.part("goods"), {5, 5})) {
        const ThemeTimeRow texts = gThemeActivityMgr->config().getTimeData();
        showThemeBanner(page_, isForCoins() ? Words::key(texts.store_picture) : "mount_pic_1");
        if (isForCoins()) page_.part<Label>("description").setText(Words::key(texts.store_describe));
        countThemeTime(page_);
        // The table key serves as the list key too, since refresh() gets nothing else from the
        // list to find the good again.
        for (const auto& [id, good] : table()) goods_.addBindNode(id, createTile(id, good));
        goods_.layout();
        gThemeActivityMgr->changed.connect(scope(), [this] { refresh(); });
        // The badges lie in the bag and not in the theme's state, so a change in their number is
        // followed separately.
        UserItemMgr::follow(scope(), theme::mountCoin, [this] { refresh(); });
        refresh();
    }

private:
    bool isForCoins() const { return kind_ == ThemePurchase::Shop; }
    const ConfigTable<ThemeGood>& table() const {
        const themeActivityConfig& config = gThemeActivityMgr->config();
        return isForCoins() ? config.getStoreData() : config.getMountStoreData();
    }

    std::unique_ptr<Node> createTile(const std::string& id, const ThemeGood& good) const {
        auto tile = Layout::load("themeGood.layout");
        tile->setName("good" + id);
        for (const auto& [code, count] : good.sell_item) {
            tile->part("icon")
                .add(createIcon({.id = code, .num = count}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
                .align(anchor::centre, {});
            tile->part<Label>("name").setText(item::getNameById(code));
        }
        auto& button = tile->part<PriceButton>("btnBuy");
        button.setPrice(good.consume_item);
        // The handler holds copies of the kind and the number, so it depends neither on the page
        // nor on the table row.
        button.onClicked([kind = kind_, place = int(Data(id).whole())] {
            gThemeActivityMgr->buyItem({.type = kind, .id = place});
        });
        return tile;
    }

    void refresh() {
        const ThemeState& state = gThemeActivityMgr->info().state;
        if (isForCoins()) {
            const std::string coin = theme::coinOf(state.coins);
            // Without a coin the amount is 0, because at() would throw for a key that the map
            // lacks.
            showThemeCount(page_, "own", _TC("word_CurrentOwned"), coin,
                           coin.empty() ? 0 : state.coins.at(coin));
        } else {
            showThemeCount(page_, "own", _TC("word_current"), theme::mountCoin,
                           gItemMgr->getItemById(theme::mountCoin));
        }
        const auto& counts = isForCoins() ? state.shop : state.shop2;
        for (const auto& [id, value, tile] : goods_.getAllBindItems()) {
            const auto bought = counts.find(int(Data(id).whole()));
            // A good not bought yet has no entry and counts as 0. With a limit of 5 and 2 bought
            // the label reads "3/5", without an entry "5/5".
            const int limit = table()[id].limit, left = limit - (bought == counts.end() ? 0 : bought->second);
            // The cast holds because the list is filled from createTile() alone, which returns
            // layouts.
            static_cast<Layout*>(tile)->part<Label>("left").setText(Finished{text::of(left, "/", limit)});
        }
    }

    const ThemePurchase::Kind kind_;
    // Must stay declared before goods_, whose initializer already looks up a part of this page.
    Layout& page_;
    QVScrollList& goods_;
};

}  // namespace

std::unique_ptr<Node> createThemeShopPage() { return std::make_unique<LimitedShopPage>(ThemePurchase::Shop); }
std::unique_ptr<Node> createMountShopPage() {
    return std::make_unique<LimitedShopPage>(ThemePurchase::MountShop);
}
