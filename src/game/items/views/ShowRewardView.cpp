/*
 * Puts the rewards of a message into a scrolling list, one cell with an icon for each. The close
 * button doesn't remove the screen itself but sends REMOVE_SHOW_REWARD_VIEW, the message that the
 * mediator in the row below is tied to.
 */
#include "engine/layout/Layout.h"
#include "game/items/ShowRewardMessages.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

// The cell is 90 by 90 with the icon at its centre. The icon is named after the reward's id, so
// two rewards with the same id have icons of the same name.
std::unique_ptr<Node> createCell(const SHOW_SHOW_REWARD_VIEW::Reward& reward) {
    auto cell = std::make_unique<Node>();
    cell->setSize({90, 90});
    Node& icon = cell->add(createIcon({.id = reward.id, .num = reward.num}, {.tips = ShowTips{}}));
    icon.setPosition(cell->size().at(anchor::centre));
    icon.setName(reward.id);
    return cell;
}

}  // namespace

/// Lists rewards with their counts; a tap on one explains it.
class ShowRewardView : public UiScreen<SHOW_SHOW_REWARD_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("MiniFrame.layout"));
        auto& frame = page.part<FrameLayout>("frame");
        // The frame claims the touches on it instead of leaving them to what lies behind.
        frame.onTouch([](const Touch&) { return TouchAnswer::Claim; });
        frame.title().setText("word_reward");
        frame.closeButton().onClicked([] { _GSN(REMOVE_SHOW_REWARD_VIEW{}); });
        page.part("list")
            .make<QVScrollList>(ScrollListOptions{.viewSize = {460, 230}})
            .initWithArray(options().list, createCell);
    }
};

static const ScreenRow<Mediator<ShowRewardView, REMOVE_SHOW_REWARD_VIEW>> row{
    ScreenTable::Common,
    89,
    {{{"G", 500}, {"PW2", 1}, {"SPD2", 3}, {"RESR2", 2}, {"EXPH3", 5}, {"EN1", 1}, {"MRRB1", 1}}}};
