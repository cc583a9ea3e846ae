/*
 * Shows two pages of rewards behind a tab bar. A page is built when its tab is first shown and is
 * then kept, so that changing tabs only hides one and shows the other. The window opens on the
 * first tab and asks for the activities. The first `changed` after that brings up the tab that the
 * opener asked for.
 */
#include "game/activity/ActivityMgr.h"
#include "game/activity/hub/HubMessages.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <array>
#include <utility>

/// Two pages of the reward centre in a window of their own.
class ActivityMainView : public QVCommonFrame {
public:
    explicit ActivityMainView(const ActivityMain& options)
        : QVCommonFrame({.title = "word_reward", .style = FRAME_STYLE::eBig, .hasBackground = false}),
          asked_(options.idx) {}

private:
    static constexpr float tabHeight = 45;

    void createBase() override {
        const Size room = content().size();
        tabs_ =
            &content().add(createTabBar<QVTabBarEx>({.data = {{"word_landingBonus"}, {"word_growthReward"}},
                                                     .size = {room.width, tabHeight},
                                                     .itemWidth = 160}));
        tabs_->align(anchor::leftTop, {0, room.height});
        // Connected before the first tab is clicked below, or the window would open without a
        // page.
        tabs_->tabClicked.connect(scope(), [this](int tab) { show(tab); });
        tipsLabel_ = &content().add(createLabel({.text = "signIn_reward_tips1",
                                                 .color = QVColor::ricewhite,
                                                 .box = {room.width - 20, 30},
                                                 .align = Align::Centre,
                                                 .verticalAlign = VerticalAlign::Middle}));
        tipsLabel_->align(anchor::centre, {room.width / 2, room.height - tabHeight - 25});
        // The exchange empties `asked_`, so the jump happens once and later changes leave the
        // player on his tab. With an `idx` of 2 the window starts on tab 1, goes to tab 2 at the
        // first change and stays under the player's control from then on.
        gActivityMgr->changed.connect(scope(), [this] {
            if (const auto tab = std::exchange(asked_, {})) tabs_->onTabBtnClicked(*tab);
        });
        tabs_->onTabBtnClicked(1);
        // Asked last, when the listener for `changed` is in place and can't miss the answer.
        gActivityMgr->viewActivity();
    }

    void show(int tab) {
        constexpr std::array functions{"LODIN", "LEVEL_GIFT"};
        const Size room = content().size();
        // Tabs count from 1 and the arrays from 0, so tab 2 is `pages_[1]` and "LEVEL_GIFT". It is
        // a reference to the slot, so the new page below is stored for the next time. `at` throws
        // for a tab outside 1 and 2.
        Node*& page = pages_.at(tab - 1);
        if (!page) {
            const auto create = RewardCentreTabs::find(functions.at(tab - 1))->create;
            page = &content().add(create({{room.width, room.height - tabHeight}, [this] { onClose(); }}));
        }
        // A page whose tab hasn't been shown yet is still null and is passed over.
        for (Node* each : pages_)
            if (each) each->setVisible(each == page);
        tipsLabel_->setVisible(tab == 1);  // it tells of the logins
    }

    // The tab to go to, from 1; empty once it has been used.
    std::optional<int> asked_;
    QVTabBar* tabs_ = nullptr;
    Node* tipsLabel_ = nullptr;
    std::array<Node*, 2> pages_{};
};

static const ViewRow<ActivityMainView> row{"app.Activity.view.ActivityMainView", ActivityMain{.idx = 1}};
