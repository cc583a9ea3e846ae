/*
 * Sells boxes with mounts for diamonds, in two steps. The page makes a tile for each usable row of
 * the theme's box table, and a tile's button opens the amount dialog with a BuyMountBox order. The
 * dialog multiplies price by count, checks the diamonds and hands the purchase to the theme
 * manager, which books what the box brings.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/ThemeMessages.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "game/items/views/ItemAmountView.h"
#include "game/shop/Purchase.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <utility>

namespace {

std::unique_ptr<Node> createBox(const std::string& id, const MountBoxRow& row) {
    auto tile = Layout::load("themeMountBox.layout");
    tile->setName("box" + id);
    // The row must have an entry in item_receive, since front() on an empty list is undefined.
    // MountBoxPage leaves out rows without one before it calls this.
    const auto& [code, count] = row.item_receive.front();
    tile->part("icon")
        .add(createIcon({.id = code, .num = count}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
        .align(anchor::centre, {});
    tile->part<Label>("name").setText(item::getNameById(code));
    tile->part<Label>("price.value").setText(Finished{text::of(row.buy_price.D.price)});
    tile->part<LayoutBox>("price").layOut();
    auto& former = tile->part<LayoutBox>("former");
    tile->part<Label>("former.value").setText(Finished{text::of(row.buy_price.D.original_price)});
    // The box has to be laid out after its text is set and before its width is read, or the stroke
    // through the former price wouldn't match the number's length.
    former.layOut();
    Node& stroke = tile->part("stroke");
    stroke.setSize({former.size().width, stroke.size().height});
    // The label holds one gift: with several entries the last would replace the others, and with
    // none the label isn't touched.
    for (const auto& [gift, number] : row.gift)
        tile->part<Label>("gift").setText(
            Finished{_T("theme_boxGift").text + " " + item::getNameById(gift).text});
    tile->part<QVButton>("btnBuy").onClicked(
        [order = BuyMountBox{
             .item_key = int(Data(id).whole()), .id = code, .num = count, .price = row.buy_price.D.price}] {
            gSceneMgr->getScene().openView(order);
        });
    return tile;
}

/// Boxes for diamonds, with a gift in each.
class MountBoxPage : public Node {
public:
    MountBoxPage() {
        auto& page = add(Layout::load("themeMountBoxes.layout"));
        showThemeBanner(page, "mt3_pic_1");
        countThemeTime(page);
        // The tiles are only collected in the loop; layout() runs once after the last.
        auto& list = addListIn(page.part("boxes"), {5, 5});
        for (const auto& [id, row] : gThemeActivityMgr->config().getMountBoxData())
            if (!row.item_receive.empty()) list.addBindNode(id, createBox(id, row));
        list.layout();
    }
};

/// How many boxes. It stays open when the server refuses.
class BuyMountBoxFrame : public ItemAmountView {
public:
    explicit BuyMountBoxFrame(BuyMountBox order)
        : ItemAmountView("word_buy", "buyMountBox.layout", order.id, order.done), order_(std::move(order)) {}

private:
    ItemCountOptions countOptions() const override {
        return {.most = order_.maxBuyNum,
                .priceOf = [price = order_.price](int count) { return price * count; },
                .countCaption = "castle_number"};
    }
    void bindParts() override {
        page().part<Label>("unitPrice.caption").setText(_TC("word_price"));
        page().part<Label>("unitPrice.value").setText(Finished{text::of(order_.price)});
        page().part<LayoutBox>("unitPrice").layOut();
        page().part<Label>("boxSize").setText(Finished{text::of(order_.num)});
        page().part<Label>("priceLine.caption").setText(Finished{"="});
        page().part<LayoutBox>("priceLine").layOut();
    }
    void confirm(int count) override {
        // The sum is the one that priceOf shows. When the check fails, nothing is sent from here
        // and the dialog stays as it is.
        if (!hasDiamondsOrTopsUp(scope(), order_.price * count, [this] { finish(); })) return;
        // The dialog closes in the handler for a successful purchase, which is tied to its own
        // scope. The count goes out as num, in boxes and not in items: 2 boxes of 5 are sent as 2.
        gThemeActivityMgr->buyItem({.type = ThemePurchase::MountBox, .id = order_.item_key, .num = count},
                                   {scope(), [this] { onClose(); }});
    }

    const BuyMountBox order_;
};

const ViewRow<BuyMountBoxFrame> row{"app.View.ThemeActivity.BuyMountBoxFrame",
                                    BuyMountBox{.id = "MTIT2_501", .num = 5, .price = 300}};

}  // namespace

std::unique_ptr<Node> createMountBoxPage() { return std::make_unique<MountBoxPage>(); }
