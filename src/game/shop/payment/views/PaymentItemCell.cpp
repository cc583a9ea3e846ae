/*
 * Builds the two kinds of cards in the payment window: large ones for packages on offer, small
 * ones for plain diamonds. Both fill a layout from the package's row, take their size from it and
 * call payInStore on a tap of btnBuy. The large card leaves price and clock to showTerms and opens
 * the detail view with the same id and end time, so both count down to the same moment.
 */
#include "game/shop/payment/views/PaymentItemCell.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ShapeClip.h"
#include "engine/nodes/Sprite.h"
#include "game/shop/payment/PaymentMessages.h"
#include "game/shop/payment/StorePurchase.h"
#include "game/shop/payment/views/PackageParts.h"
#include "ui/icons/Busts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

bool hasPicture(const std::string& file) {
    if (engine().pictures().has(file)) return true;
    log::info("there is no picture ", file);
    return false;
}

/// The hero's id ends the name of his package: "hero_pack_H7".
std::string heroOf(const PaymentRow& package) {
    // Names of up to 10 characters give an empty id. The check also matters because substr throws
    // when it starts beyond the end.
    constexpr std::size_t prefix = 10;
    return package.name.size() > prefix ? package.name.substr(prefix) : "";
}

}  // namespace

PaymentItemCell::PaymentItemCell(const std::string& id, double end_time)
    : page_(add(Layout::load("payment_item_node.layout"))) {
    const PaymentRow& package = packageOf(id);
    setName("package_" + id);
    setSize(page_.size());
    showPicture(package);
    page_.part<Label>("title").setText(Words::key(package.name));
    page_.part<Label>("description").setText(Words::key(package.desc_key1));
    page_.part<Label>("name").setText(Words::key(package.desc_key2));
    page_.part<Label>("effect").setText(Words::key(package.desc_key3));
    page_.part("once").setVisible(package.limit);
    showRewards(package);
    page_.part<QVButton>("btnMore").onClicked([id, end_time] {
        _GSN(SHOW_PAYMENT_DETAIL_VIEW{id, end_time});
    });
    showTerms(page_, id, end_time);
}

void PaymentItemCell::showPicture(const PaymentRow& package) {
    auto& picture = page_.part<Sprite>("picture");
    const std::string file = "payment_" + package.background_key + ".png";
    if (hasPicture(file)) picture.setPicture(file);
    if (package.type != "hero") return;
    Node& place = page_.part("hero");
    auto& clip = place.make<ShapeClip>();
    // The hero is cut to the outline of the picture behind him, so the shape repeats that picture
    // at the same spot. Its position is converted to the coordinates of place: a picture at x 20
    // and a place at x 50 give -30.
    clip.shape().make<Sprite>(picture.picture()).setPosition(picture.position() - place.position());
    clip.make<Sprite>(getTextureFileById(heroOf(package)));
}

/// Month cards show the items of each day; the others begin with the diamonds on top. What has extra ones for
/// the first purchase is offered here until then.
void PaymentItemCell::showRewards(const PaymentRow& package) {
    const int bonus = package.bonusAfter(0);
    // A month card has the bonus counted in here, since it gets no bonus line below: 300 and 60
    // show +360. Otherwise the top shows +300 and the 60 take the first slot, which leaves two
    // slots for items.
    const int diamonds = package.diamond + (package.isMonthCard() ? bonus : 0);
    page_.part<Label>("diamonds").setText(Finished{text::of(_T("word_D").text, " +", diamonds)});

    std::vector<PackageReward> rewards;
    if (!package.isMonthCard()) rewards.push_back({"D", double(bonus), PackageReward::Bonus});
    for (const auto& [item, count] : package.rewards()) rewards.push_back({item, count});
    constexpr std::size_t slots = 3;
    // Rewards beyond the three slots are left to the detail view.
    for (std::size_t i = 0; i < std::min(slots, rewards.size()); ++i)
        page_.part(text::of("slot", i + 1)).add(createRewardLine("payment_reward.layout", rewards[i]));
}

NormalItemCell::NormalItemCell(const std::string& id) {
    const PaymentRow& package = getPaymentConfig()[id];
    Layout& page = add(Layout::load("normal_item_node.layout"));
    setName("package_" + id);
    setSize(page.size());
    page.part<Label>("title").setText(_T("recharge_tips4", package.diamond));
    page.part<Label>("diamonds").setText(Finished{text::of(package.diamond)});
    explainOnTap(page.part("diamond"), "D");
    auto& chest = page.part<Sprite>("chest");
    // The chest stands for the first entry of package.item. Without an entry it keeps the layout's
    // picture and gets no tap.
    if (!package.item.empty()) {
        const std::string& item = package.item.begin()->first;
        if (const std::string file = item + "_close.png"; hasPicture(file)) chest.setPicture(file);
        explainOnTap(chest, item);
    }
    auto& button = page.part<QVButton>("btnBuy");
    button.setText(Finished{package.shownPrice()});
    button.onClicked([id, package] { payInStore(id, package); });
}
