/*
 * Puts the reward centre's "LOGINNOVICE" page into a separate window, below a bar with a single
 * tab. createBase builds everything once, and the page closes the window through the callback it
 * receives.
 */
#include "game/activity/ActivityMessages.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

namespace {

/// A window of its own for the newcomers' page of the reward centre. It was meant for more pages.
class newLoginAndTotalLoginView : public QVCommonFrame {
public:
    newLoginAndTotalLoginView()
        : QVCommonFrame({.title = "item_name_RES", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        constexpr float barHeight = 45, sideGap = 13;
        const Size room = content().size();
        auto& tabs = content().make<QVTabBar>(
            TabBarOptions{.data = {{"ac01"}}, .size = {room.width - 2 * sideGap, barHeight}});
        // The bar starts where the page ends: in a room 600 high, the page gets 555 and the bar
        // sits at 555.
        tabs.setPosition({sideGap, room.height - barHeight});
        tabs.setSelectIndex(1);
        // The result of find is used at once, so a tab of this name has to be registered.
        content().add(
            RewardCentreTabs::find("LOGINNOVICE")->create({{room.width, room.height - barHeight}, [this] {
                                                               onClose();
                                                           }}));
    }
};

const ViewRow<newLoginAndTotalLoginView> row{"app.View.Gift.newLoginAndTotalLoginView",
                                             NewLoginAndTotalLogin{}};

}  // namespace
