/*
 * Shows the contents of one payment package as icons. build() looks the package up by the id in
 * the screen's options, copies its items, drops the diamonds, sorts the rest by the item table and
 * hands them to a list that asks for one cell per item.
 */
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/shop/PaymentTable.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// The items in a package of the ship. Its diamonds are not among them.
class SpecialRewardView : public UiScreen<SHOW_SPECIAL_REWARD_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("SpecialRewardView.layout"));
        page.part<QVButton>("btnClose").onClicked([] { _GSN(REMOVE_SPECIAL_REWARD_VIEW{}); });

        const auto& content = getPaymentConfig()[options().id].item;
        // Copied into a vector because entries are erased and reordered, while the payment table
        // has to stay as it is.
        std::vector<std::pair<std::string, int>> rewards(content.begin(), content.end());
        std::erase_if(rewards, [](const auto& reward) { return reward.first == "D"; });
        // Stable, so that items with an equal sort value keep the package's order.
        std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return items[reward.first].sort; });

        Node& place = page.part("items");
        auto& list = place.make<QVScrollList>(ScrollListOptions{.viewSize = place.size()});
        list.align(anchor::leftTop, place.size().at(anchor::leftTop));
        list.initWithArray(rewards, [](const auto& reward) {
            // The cell's size is fixed, so the spacing doesn't depend on the icon inside.
            constexpr Size pitch{85, 85};
            auto cell = std::make_unique<Node>();
            cell->setSize(pitch);
            cell->add(createIcon({.id = reward.first, .num = double(reward.second)}, {.tips = ShowTips{}}))
                .align(anchor::centre, pitch.at(anchor::centre));
            return cell;
        });
    }
};

static const ScreenRow<Mediator<SpecialRewardView, REMOVE_SPECIAL_REWARD_VIEW>> row{
    ScreenTable::City, 18, {801}};
