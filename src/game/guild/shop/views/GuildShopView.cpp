#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/shop/GuildShop.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <array>

namespace {

/// The tabs, for the pages 1 to 4 of the goods.
constexpr std::array<const char*, 4> tabs{"specialBtn", "resourcesBtn", "battleBtn", "accelerateBtn"};

}  // namespace

/// Sells goods for the guild gold that a member earns by helping others.
class GuildShopView : public GuildScreen<SHOW_GUILD_SHOP_VIEW> {
public:
    void showPurchase(const Data& bought) const {
        for (const auto& item : goods_->getAllBindItems()) showOwned(item.key, *item.node);
        gSceneMgr->getScene().openView(GainReward{bought});
    }

private:
    void build() override {
        page_ = &add(Layout::load("guildShop.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { closeByButton(); });
        page_->part<QVButton>("btnAdd").onClicked([] {
            _GSN(SHOW_GUILD_GOD_HELP_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        const auto showBalance = [this] { page_->part<Label>("gold").setText(_N(guildStore::balance())); };
        showBalance();
        _GPHC<HGuildCommand>()->changed.connect(contentScope(), showBalance);

        goods_ = &addListIn(page_->part("goods"), {9, 0.5f});
        for (std::size_t tab = 0; tab < tabs.size(); ++tab)
            page_->part<QVButton>(tabs[tab]).onClicked([this, tab] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                showPage(tab);
            });
        showPage(0);
    }

    void showPage(std::size_t chosen) {
        for (std::size_t tab = 0; tab < tabs.size(); ++tab)
            page_->part<QVButton>(tabs[tab]).setIsEnabled(tab != chosen);
        goods_->clearBindItem();
        for (const GuildGoodsRow& row : guildStore::getConfigByType(static_cast<int>(chosen) + 1))
            goods_->addBindNode(row.item, createCell(row));
        goods_->layout();
    }

    static std::unique_ptr<Node> createCell(const GuildGoodsRow& row) {
        auto cell = Layout::load("guildShopLayout.layout");
        cell->setName("goods_" + row.item);
        auto& name = cell->part<Label>("name");
        name.setText(Words::key("item_name_" + row.item));
        name.setColor(QVColor::getColorByQuality(items[row.item].quality));
        cell->part("icon")
            .add(createIcon({.id = row.item}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
            .align(anchor::centre, {});
        cell->part<Label>("price").setText(_N(row.need_score));
        cell->part<QVButton>("btnBuy").onClicked([row] { guildStore::buy(row); });
        showOwned(row.item, *cell);
        return cell;
    }
    static void showOwned(const std::string& item, Node& cell) {
        dynamic_cast<Layout&>(cell).part<Label>("owned").setText(
            Finished{text::of(_TC("hero_shop_tips6"), " ", _N(gUser->getOwnedNum(item)))});
    }

    Layout* page_ = nullptr;
    QVScrollList* goods_ = nullptr;
};

namespace {

class GuildShopMediator : public Mediator<GuildShopView, REMOVE_GUILD_SHOP_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<REFRESH_GUILD_SHOP_VIEW>(
            [this](const REFRESH_GUILD_SHOP_VIEW& purchase) { getView().showPurchase(purchase.bought); });
    }
};

const ScreenRow<GuildShopMediator> row{ScreenTable::Common, 55};

}  // namespace
