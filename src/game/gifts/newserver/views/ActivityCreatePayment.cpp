/*
 * Adds a tab to the reward centre that shows the goals for buying diamonds, with the manager as
 * the source of both the page's goals and the tab's condition.
 */
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/gifts/newserver/views/GoalsPage.h"

namespace {

/// The rewards for the diamonds that the player buys in the first fourteen days of his server.
std::unique_ptr<Node> createPage(const RewardCentreRoom& room) {
    // The goals are passed as a function, since the manager's pointer is null without them and
    // their content changes with newer views.
    return std::make_unique<GoalsPage>(
        GoalsPageOptions{.layout = "fourteenDays.layout",
                         .goalLayout = "fourteenDaysGoal.layout",
                         .kind = newServerActivityMgr::purchases,
                         .goals = [] { return gNewServerActivityMgr->getFourteenPayData(); },
                         .takenLast = true,
                         .close = room.close});
}

const RewardCentreTabs::Entry tab{"FOURTEEN_PAYMENT",
                                  {.title = "D_payment", .create = createPage, .isWanted = [] {
                                       // Missing goals give 0 seconds just as ended ones do, so
                                       // neither shows the tab.
                                       return gNewServerActivityMgr->isActivityEnd() > 0;
                                   }}};

}  // namespace
