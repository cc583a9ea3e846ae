/*
 * Holds what the windows of both sales share: the page, the offer of one package, the buy button
 * and the count-down. createBase loads the layout and ends with the derived load, which asks the
 * server and then calls showOffer and showEnd. The package last shown is the one the button buys.
 * When the manager reports a purchase, the reward is queued and the derived onBought decides
 * whether the window goes on.
 */
#include "game/gifts/sales/views/SaleDialog.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "ui/icons/QVIcons.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/widgets/QVButton.h"

namespace {

// Takes the row's items only; the diamonds of the package aren't added here.
Data asRewards(const PaymentRow& package) {
    Data rewards = Data::list();
    for (const auto& [id, num] : package.item) rewards.append(Data::map({{"id", id}, {"num", num}}));
    return rewards;
}

std::unique_ptr<Node> createItemCell(const std::string& id, double count) {
    auto cell = Layout::load("saleItem.layout");
    cell->setName("item_" + id);
    cell->part("icon")
        .add(createIcon({.id = id, .num = count}, {.size = 66, .tips = ShowTips{}}))
        .align(anchor::centre, {});
    auto& name = cell->part<Label>("name");
    name.setText(item::getNameById(id));
    name.setColor(QVColor::getColorByQuality(items[id].quality));
    return cell;
}

}  // namespace

SaleDialog::SaleDialog(SaleMgr& sale, const char* layout)
    : QVPanelBase({.size = Size{860, 520}}), sale_(sale), layout_(layout) {
    sale_.bought.connect(scope(), [this](const SalePackage& package) {
        // Queued before onBought, which may close the window.
        queueReward(asRewards(package.row));
        onBought();
    });
}

void SaleDialog::createBase() {
    // Must come first: page_ is null until then, and both the lines below and the derived load use
    // it.
    page_ = &add(Layout::load(layout_));
    page_->part<QVButton>("btnClose").onClicked([this] { onClose(); });
    // shown_ is read at the click, so after paging the button buys the package that is on show by
    // then.
    page_->part<QVButton>("btnBuy").onClicked([this] { sale_.buy(shown_); });
    page_->part<Label>("limit").setText(
        Finished{_T("word_Purchase").text + " " + _T("company_power_time", 1).text});
    page_->part("offer").setVisible(false);
    load();
}

void SaleDialog::showOffer(const SalePackage& package) {
    // A copy, so that the button doesn't depend on the caller's list, which a reload replaces.
    shown_ = package;
    const PaymentRow& row = package.row;
    page_->part("offer").setVisible(true);
    page_->part<Label>("diamonds").setText(Finished{text::of(row.diamond)});
    page_->part<Label>("bonus").setText(Finished{text::of(row.usual_giving_diamond.value_or(0))});
    page_->part<LayoutBox>("diamondLine").layOut();
    // The worth counts the bonus in: 500 diamonds with 50 extra are told as 550.
    page_->part<Label>("worth").setText(_T("D_payment_tips5", package.diamonds(), row.item_diamond_value));

    auto& oldPrice = page_->part<Label>("oldPrice");
    oldPrice.setText(Finished{row.shownOriginalPrice()});
    constexpr float overhang = 4, thickness = 3;
    // Measured after the text is set, as the line follows the price's width: a price 60 wide gets
    // a line of 68, 4 more on either side.
    oldPrice.child("strike")->setSize({oldPrice.size().width + 2 * overhang, thickness});
    oldPrice.child("strike")->setPosition(oldPrice.size().at(anchor::centre));
    page_->part<LayoutBox>("oldPriceLine").layOut();

    page_->part<QVButton>("btnBuy").setText(Finished{row.shownPrice()});
    showItems(row);
}

void SaleDialog::showItems(const PaymentRow& package) {
    auto& line = page_->part<LayoutBox>("items");
    // The offer is shown anew with each step or reload, so the last package's cells have to go
    // first.
    line.removeChildren();
    for (const auto& [id, count] : package.rewards())
        if (items.find(id)) line.add(createItemCell(id, count));
    line.layOut();
}

void SaleDialog::showEnd(double end) {
    // At the end the server is asked again, and its reply decides whether the window shows an
    // offer or closes.
    clock_.start(page_->part<Label>("timeLeft"), end, {scope(), [this] { load(); }});
}
