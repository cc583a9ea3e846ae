/*
 * Shows a window with two tabs, one for items that give VIP time and one for items that give VIP
 * points. Selecting a tab builds its page on first use and afterwards just switches visibility. An
 * ItemPage holds what differs between the tabs, so that one row class serves both. Each row
 * watches the bag and offers to use the item or, when none is held, to buy it for diamonds, and
 * both ways end in the same VipMgr request.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/items/UserItemMgr.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipViewMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"
#include "ui/widgets/QVUseDiamondBtn.h"

#include <algorithm>
#include <map>

namespace {

constexpr float tabHeight = 40, tabMargin = 13;

// What sets one tab apart: where its offers come from, which VipMgr request spends an item, and
// the text key for paying with diamonds.
struct ItemPage {
    std::vector<VipItemOffer> (*offers)();
    void (VipMgr::*use)(const std::string& item, int count, VipMgr::Pay pay);
    const char* promptKey;
};
// Any tab number other than Points gets the page for VIP time.
ItemPage pageOf(int tab) {
    if (tab == VipActive::Points)
        return {VipMgr::getVipPointConfig, &VipMgr::requestAddVipScore, "vip_point_use_diamond_promt_key"};
    return {VipMgr::getVipActivationConfig, &VipMgr::requestAddVipTime,
            "vip_activation_use_diamond_promt_key"};
}

/// An item that is used when the bag holds one, and otherwise bought and used at once.
class ItemRowCell : public Node {
public:
    ItemRowCell(const VipItemOffer& offer, const ItemPage& page)
        : offer_(offer), page_(page), cell_(add(Layout::load("vipItemRow.layout"))) {
        const auto& [row, price] = offer;
        setSize(cell_.size());
        setName(row->id);
        icon_ = &cell_.part("icon").add(
            createIcon({.id = row->id}, {.tips = ShowTips{}, .isBgNotSwallow = true}));
        cell_.part<Label>("name").setText(Words::key(row->name));
        cell_.part<Label>("description").setText(Words::key(row->describe));
        // An item that comes or goes is added to the bag or removed from it, not only changed.
        UserItemMgr::bag().bindUpdate(scope(), [this](const auto&, const auto&) { refresh(); });
        refresh();
    }

private:
    // Runs at construction and on changes of the bag. It has two early exits: an unchanged count
    // does nothing, and a count that stays above zero, such as 3 to 2, updates the number on the
    // icon but keeps the button.
    void refresh() {
        const int held = static_cast<int>(gItemMgr->getItemById(offer_.row->id));
        if (std::exchange(held_, held) == held) return;
        icon_->data().num = held;
        if (std::exchange(isHeld_, held > 0) == (held > 0)) return;
        // Reached when the item changes between held and not held, and on the first run. The old
        // button has to go first, as both kinds share this place.
        Node& place = cell_.part("buttonPlace");
        place.removeChildren();
        Node& button = held > 0 ? place.add(createUseButton()) : place.add(createBuyButton());
        button.setName("btnUse");
        // The button is a new node after each swap, so the control's id must be registered again.
        if (offer_.row->id == "VIPA1") gControls->registerControlID("btn_use_vip", {.ctrl = button});
    }

    // Calls the request of this row's tab through the member pointer, for a single item. Pay tells
    // whether it comes out of the bag or is bought.
    void request(VipMgr::Pay pay) { ((*gVipMgr).*page_.use)(offer_.row->id, 1, pay); }

    std::unique_ptr<Node> createUseButton() {
        auto button = createButton({.images = ButtonImages::green(), .text = "word_use"});
        button->onClicked([this] { request(VipMgr::Pay::Item); });
        return button;
    }

    std::unique_ptr<Node> createBuyButton() {
        // An offer without a diamond price is shown with 0.
        const double price = offer_.diamond.value_or(0);
        return std::make_unique<QVUseDiamondBtn>(
            UseDiamondOptions{.num = price,
                              .promt_key = page_.promptKey,
                              .tips = _T("notice_buy_item", _T(offer_.row->name), price, _T("item_name_D")),
                              .ensureCallback = [this] { request(VipMgr::Pay::Diamonds); }});
    }

    // Both are copies because the row outlives their sources: the list of offers is local to
    // createPage, and the page description is a temporary in showPage.
    const VipItemOffer offer_;
    const ItemPage page_;
    const Layout& cell_;
    Icon<ItemIconData>* icon_ = nullptr;
    // No bag holds -1 items, so the first refresh gets past the comparison even with a count of 0.
    int held_ = -1;
    // Empty until the first refresh, which makes it differ from both true and false and so forces
    // a button to be built.
    std::optional<bool> isHeld_;
};

/// Turns items into VIP time and points.
class VipActiveView : public QVCommonFrame {
public:
    explicit VipActiveView(const VipActive& wanted)
        : QVCommonFrame({.title = "VIP", .style = FRAME_STYLE::eBig, .subContSize = {0, tabHeight}}),
          wanted_(wanted) {}

private:
    void createBase() override {
        const auto [width, height] = content().size();
        const auto caption = [](const char* what) { return Finished{text::of("VIP ", _T(what))}; };
        tabs_ = &content().add(
            createTabBar<QVTabBarEx>({.data = {{caption("word_activation")}, {caption("word_point")}},
                                      .size = {width - 2 * tabMargin, tabHeight},
                                      .itemWidth = 160}));
        tabs_->setPosition({tabMargin, height - tabHeight});
        tabs_->getBtnByIndex(VipActive::Time).setName("tabTime");
        tabs_->getBtnByIndex(VipActive::Points).setName("tabPoints");
        tabs_->tabClicked.connect(scope(), [this](int tab) { showPage(tab); });
    }

    void onEnter() override {
        QVCommonFrame::onEnter();
        // showPage is reached through tabClicked alone, so the first page depends on this
        // selection. The connection is made in createBase, which must have run by now.
        tabs_->setSelectIndex(wanted_.idx);
    }

    void onScaleOver() override {
        gEvent->dispatchTaskEvent(ViewTabBarChange{*this, tabs_->getSelectIndex()});
    }

    void showPage(int tab) {
        // Pages stay alive once built, so the rows of a hidden page go on following the bag.
        if (!pages_.contains(tab)) pages_[tab] = &createPage(pageOf(tab));
        for (const auto& [number, page] : pages_) page->setVisible(number == tab);
    }

    Node& createPage(const ItemPage& page) {
        gVipMgr->initVip();
        std::vector<VipItemOffer> offers = page.offers();
        // The highest sort value comes first, and offers with equal values keep the order in which
        // VipMgr gave them.
        std::ranges::stable_sort(offers, std::greater(),
                                 [](const VipItemOffer& offer) { return offer.row->sort; });
        QVScrollList& list = addListIn(*contentBackground());
        list.initWithArray(offers, [&page](const VipItemOffer& offer) {
            return std::make_unique<ItemRowCell>(offer, page);
        });
        return list;
    }

    const VipActive wanted_;
    QVTabBarEx* tabs_ = nullptr;
    std::map<int, Node*> pages_;
};

const ViewRow<VipActiveView> row{"app.vip.view.VipActiveView", VipActive{}};

}  // namespace
