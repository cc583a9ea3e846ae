/*
 * Builds the page that sells goods for hero coins. An offer arrives from load() or from a paid
 * refresh; showOffer() copies it into offer_, rebuilds both lines of cards and sets the refresh
 * button, and showBag() then prints the coin counts and the refresh price. An update of the bag
 * runs showBag() alone, so a changed count doesn't rebuild the cards. The cards, the shown price
 * and the payment for a refresh all read offer_, so it has to be replaced before any of them is
 * drawn.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/hero/HeroMgr.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/Purchase.h"
#include "game/shop/heroes/HeroShopMgr.h"
#include "game/shop/heroes/HeroShopTables.h"
#include "game/shop/heroes/views/MonthCardPanel.h"
#include "game/shop/soulstones/views/SoulStoneProgress.h"
#include "game/shop/stores/views/GoodsCard.h"
#include "game/shop/stores/views/GoodsClock.h"
#include "game/shop/stores/views/StorePages.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// Soul stones and other goods for the heroes' coins, beside an advertisement for the month card.
class HeroShopView : public Node {
public:
    HeroShopView() : page_(add(Layout::load("heroShop.layout"))) {
        setSize(page_.size());
        page_.part("monthCard").make<MonthCardPanel>();
        for (const char* coin : {"SF", "FCARD"}) {
            page_.part(text::of("icon", coin))
                .add(createIcon({.id = coin, .num = -1}, {.size = ICON_SIZE::S40_40, .tips = ShowTips{}}))
                .align(anchor::centre, {});
            page_.part<Label>(text::of("name", coin)).setText(_TC(text::of("item_name_", coin)));
        }
        page_.part<QVButton>("btnAdd").onClicked(
            [] { gHeroShopMgr->openView(ItemAccess{.item = "SF", .isClose = true}); });
        page_.part<QVButton>("btnRefresh").onClicked([this] { refresh(); });
        UserItemMgr::bag().bindUpdate(scope(), [this](auto&&...) { showBag(); });
        // Runs before the first offer has come, so showBag() works on a default HeroShopOffer
        // here. Its refreshPrice() must hold an entry even then, because showBag() takes the front
        // one.
        showBag();
        load();
    }

private:
    void load() {
        // The clock calls load() again when it runs out, so a page that stays open fetches the
        // next offer and starts the clock anew with that offer's time.
        gHeroShopMgr->getShopView({scope(), [this](const HeroShopOffer& offer) {
                                       clock_.start(page_.part<Label>("timeLeft"), offer.next_ref_time,
                                                    {scope(), [this] { load(); }});
                                       showOffer(offer);
                                   }});
    }

    void showOffer(const HeroShopOffer& offer) {
        offer_ = offer;
        page_.part("offer").setVisible(true);
        // Both lines must be empty before the loop, since a card's position follows from the
        // number of children already in its line.
        for (const char* line : {"soulStones", "otherGoods"}) page_.part(line).removeChildren();
        for (const std::string& good : offer.list) {
            Node& line = page_.part(heroShop[good].isSoulStone() ? "soulStones" : "otherGoods");
            // Counted before the card is added, so the first card gets place 0. With cards 100
            // wide, the third has place 2 and stands at 2 * (100 + 6) = 212.
            const auto place = float(line.children().size());
            auto& card = line.add(createCard(good));
            card.setPosition({place * (card.size().width + 6), 0});
        }
        const int left = offer.refreshesLeft();
        auto& button = page_.part<QVButton>("btnRefresh");
        button.setText(left > 0 ? refreshesLeftText(left) : _T("word_refresh"));
        button.setIsEnabled(left > 0);
        // The refresh price comes from offer_, which has just changed, so it is printed again
        // although the bag is the same.
        showBag();
    }

    /// What a refresh costs depends on the cards that the player has.
    void showBag() {
        for (const char* coin : {"SF", "FCARD"})
            page_.part<Label>(text::of("count", coin)).setText(_N(gItemMgr->getItemById(coin)));
        page_.part("refreshCost").setVisible(offer_.refreshesLeft() > 0);
        const auto [item, count] = offer_.refreshPrice().front();
        page_.part<Sprite>("refreshIcon").setPicture(getItemIconPath(item, 40));
        page_.part<Label>("refreshPrice").setText(Finished{text::of(count)});
    }

    std::unique_ptr<Layout> createCard(const std::string& id) const {
        const HeroShopRow& good = heroShop[id];
        PurchaseTerms terms{.price = {{good.currency(), good.price}}, .promptKey = "hero_buy_no_promt"};
        if (good.currency() != "D") {
            terms.promptKey = "hero_SF_buy_no_promt";
            terms.question = "hero_shop_tips4";
        }
        // Whether the card shows as bought is looked up in offer_, which is why showOffer() stores
        // the offer before it creates cards. The handler keeps its own copy of the id for a later
        // tap.
        auto card = createGoodsCard("heroGood.layout",
                                    {good.item, double(good.num), offer_.bought.contains(id), terms,
                                     [id](const Scoped<>& sold) { gHeroShopMgr->buyMys(id, sold); }});
        card->setName("good" + id);
        auto& tips = card->part<QVButton>("btnTips");
        auto& light = card->part("light");
        for (Node* part : {&light, static_cast<Node*>(&tips)}) part->setVisible(good.isSoulStone());
        tips.onClicked([&tips, item = good.item] { showSoulStoneTips(item, tips); });
        light.run(act::forever(act::sequence({act::fadeIn(0.5f), act::fadeOut(0.5f)})));
        return card;
    }

    /// Tells what the hero still needs. Nothing for one whom soul stones can't bring.
    static void showSoulStoneTips(const std::string& item, Node& button) {
        const std::string hero = hero::getHeroIDBySoulId(item);
        const SoulStoneProgress stones(hero);
        if (!stones.own && std::ranges::count(gHeroMgr->store.purchase(), hero) == 0) return;
        // With 30 needed and 12 held, 18 are missing; with 45 held the result is 0, not -15. An
        // owned hero with all stars needs nothing.
        const double missing =
            stones.own && stones.hasAllStars ? 0 : std::max(0.0, stones.need - stones.held);
        const char* goal = stones.own ? "hero_shop_tips8" : "hero_shop_tips7";
        gTips->show({.data = LabelTips{.label = Finished{text::of(_TC("hero_shop_tips6"), " ", stones.held,
                                                                  "\n", _TC(goal), " ", missing)}},
                     .obj = button});
    }

    void refresh() {
        // The price is worked out anew at the tap, so it fits the cards that the player has by
        // then.
        purchase(scope(), {.price = offer_.refreshPrice()}, [this] {
            engine().touches().restAfterTap();  // its second half would pay again
            gHeroShopMgr->refreshStore({scope(), [this](const HeroShopOffer& offer) { showOffer(offer); }});
        });
    }

    Layout& page_;
    HeroShopOffer offer_;
    GoodsClock clock_;
};

static const StorePageRow<HeroShopView> row{"HEROSTORE"};
