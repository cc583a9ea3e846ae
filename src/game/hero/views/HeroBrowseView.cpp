/*
 * Lists the player's heroes and those still to be had, filtered by type. A tap on a filter or a
 * change in the data ends in refreshView, which gathers the requests of one frame into a single
 * rebuild. That reads the heroes again and fills the list, item by item after a change of filter
 * and at once otherwise. Tutorial controls are registered after the items exist, since they point
 * at the items' nodes.
 */
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "game/guide/GuideMessages.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/views/HeroListItem.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/hud/HudMessages.h"
#include "game/items/UserItemMgr.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <utility>

namespace {

/// The type of hero that each filter keeps; the first keeps all.
constexpr std::string_view filterTypes[] = {"", "DPS", "T", "SP", "BALAN"};
constexpr float itemInterval = 0.01f, itemGap = 4;
// Marks the growing of the list, so that refreshView can stop it halfway.
constexpr int growTag = 10;
// Shares the list's keys with the hero ids, so no hero may have this id.
constexpr const char* separator = "separator";

struct Listing {
    std::vector<std::string> had, purchase;
};

// Negated numbers sort the highest first. Without a filter the order is quality, rank, star,
// level, then the hero's number; with one it is level, then number, and zeros fill the array to
// the same length. Level 30 with number 5 comes before level 20 with number 1. The heroes to
// purchase keep the order of the store.
Listing getOneTypeHeroList(std::string_view type) {
    auto [had, purchase] = gHeroMgr->store.getSortHeroData(type);
    std::ranges::sort(had, {}, [isAll = type.empty()](const HeroRecord* hero) {
        const int number = hero::numberOf(hero->id);
        return isAll ? std::array{-hero->quality, -hero->military_lv, -hero->star, -hero->lv, number}
                     : std::array{-hero->lv, number, 0, 0, 0};
    });
    Listing listing{.purchase = std::move(purchase)};
    for (const HeroRecord* hero : had) listing.had.push_back(hero->id);
    return listing;
}

/// All heroes of the game, those of the player first, with a filter by type.
class HeroBrowseView : public QVCommonFrame {
public:
    HeroBrowseView() : QVCommonFrame(heroView::frame({.needScale = false})) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("heroBrowse.layout"));
        Node& room = page_->part("listRoom");
        list_ = &room.make<QVScrollList>(
            ScrollListOptions{.viewSize = room.size(), .gridSpace = {itemGap, itemGap}});
        list_->setName("heroList");
        list_->setPosition(room.size().at(anchor::leftTop));
        // Filters count from 1, as their names in the layout do, so that 0 can mean that none is
        // chosen yet.
        for (int index = 1; index <= std::ssize(filterTypes); ++index)
            filter(index).onTap([this, index] { clickOneItem(index); });
        gHeroMgr->events.updateBrowseView.connect(scope(), [this] { refreshView(); });
        // Soul stones can be bought in a dialog that lies over the list.
        UserItemMgr::bag().bindUpdate(scope(), [this](const std::string& item, const Data&) {
            // Other items of the bag leave the list alone; only the soul stones of a listed hero
            // who is still to be had matter.
            if (std::ranges::count(listing_.purchase, hero::getHeroIDBySoulId(item))) refreshView();
        });
        // Differs from the initial 0, so it passes the test in clickOneItem and starts the first
        // build.
        clickOneItem(1);
    }

    /// `EnterView` waits until the items are there, at which the tutorial points.
    void onEnter() override {}

    void onExit() override {
        QVCommonFrame::onExit();
        _GSN(LORD_SWORD_CHANGE{});
        tell(ClickExitBtnInHeroListView{});
    }

    Node& filter(int index) const { return page_->part(text::of("filter", index)); }

    void clickOneItem(int chosen) {
        // A tap on the filter that is already chosen changes nothing.
        if (std::exchange(curIndex_, chosen) == chosen) return;
        for (int index = 1; index <= std::ssize(filterTypes); ++index)
            filter(index).child("chosen")->setVisible(index == chosen);
        refreshView();
    }

    /// Builds the list on the next frame, once for all the changes of this one.
    void refreshView() {
        // A list that is still growing is stopped here, or its remaining steps would go on adding
        // old items before the rebuild.
        if (std::exchange(isStale_, true)) return;
        stop(growTag);
        after(0, [this] { rebuild(); });
    }

    void rebuild() {
        isStale_ = false;
        // True for the first build and after a change of filter. A refresh under the same filter
        // fills the list at once and keeps its place.
        const bool isOpening = std::exchange(shownIndex_, curIndex_) != curIndex_;
        listing_ = getOneTypeHeroList(filterTypes[curIndex_ - 1]);
        std::vector<std::string> keys = listing_.had;
        // The separator stands between two groups, so it is left out when either is empty.
        if (!listing_.had.empty() && !listing_.purchase.empty()) keys.push_back(separator);
        keys.insert(keys.end(), listing_.purchase.begin(), listing_.purchase.end());

        list_->clearBindItem();
        if (isOpening) return grow(keys);
        for (const std::string& key : keys) append(key);
        list_->layout(QVScrollList::Then::Stay);
        if (!listing_.purchase.empty()) registerControls();
    }

    /// Lets the items of another filter appear one by one.
    void grow(const std::vector<std::string>& keys) {
        // Each step adds one item, lays the list out and then lets the item appear, 0.01 s after
        // the one before. The separator is skipped for the last part, as it isn't a HeroListItem.
        list_->layout();
        std::vector<Action> steps;
        for (const std::string& key : keys) {
            steps.push_back(act::call([this, key] {
                append(key);
                list_->layout(QVScrollList::Then::Stay);
                if (key != separator) itemOf(key).appear();
            }));
            steps.push_back(act::wait(itemInterval));
        }
        // Comes as the last step, because itemOf needs the items to be in the list.
        if (!listing_.purchase.empty()) steps.push_back(act::call([this] { registerControls(); }));
        run(act::sequence(std::move(steps)), growTag);
    }

    void append(const std::string& key) {
        if (key == separator) return list_->addBindNode(key, Layout::load("heroListSeparator.layout"));
        list_->addBindNode(key, std::make_unique<HeroListItem>(key));
    }

    // The id must be that of a hero in the list: neither the result of the search nor the cast is
    // checked, and the separator is a node of another type.
    HeroListItem& itemOf(const std::string& id) const {
        return static_cast<HeroListItem&>(*list_->find(id)->node);
    }

    /// After every build, because the earlier targets have gone with their items.
    void registerControls() {
        registerHead("btn_hero_list_head", "lv_up_skl");
        registerHead("btn_hero_list_head_2", "lv_up_star");
        for (const std::string& id : listing_.had)
            gControls->registerControlID("btn_hero_list_" + id, {itemOf(id)});
        // The position counts heroes without a button too. If the second of three has none, the
        // names end in 1 and 3.
        for (int position = 1; const std::string& id : listing_.purchase) {
            if (Node* button = itemOf(id).btnBeckon())
                gControls->registerControlID(text::of("btn_hero_summon_", position), {*button});
            ++position;
        }
        // The close button outlives the rebuilds, so it is registered once, and the entering is
        // told once, after the first list is complete.
        if (std::exchange(registered_, true)) return;
        gControls->registerControlID("btn_hero_list_close", {closeButton()});
        tellEntered();
    }

    /// Names the hero who can do this, else the first one.
    void registerHead(const std::string& control, std::string_view deed) {
        // The hero who can do it may be hidden by the filter; then the first of the player's
        // heroes in the list stands in.
        if (listing_.had.empty()) return;
        const auto able = hero::bolEixtHeroCanDo(deed);
        gControls->registerControlID(control,
                                     {itemOf(able && list_->find(*able) ? *able : listing_.had.front())});
    }

    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    Listing listing_;
    int curIndex_ = 0, shownIndex_ = 0;  ///< the chosen filter, and that of the list
    // True from the first request until the rebuild starts, so further requests in between are
    // dropped.
    bool isStale_ = false;
    bool registered_ = false;
};

const ViewRow<HeroBrowseView> row{"app.hero.view.HeroBrowseView", HeroBrowse{}};

}  // namespace
