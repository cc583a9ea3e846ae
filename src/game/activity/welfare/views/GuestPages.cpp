// Pages of the reward centre that have windows of their own elsewhere.

#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/redtips/RedTips.h"
#include "game/task/daily/DailyTaskMgr.h"
#include "game/task/daily/views/DailyTaskPage.h"
#include "game/vip/views/VipGiftPage.h"

namespace {

// Written out because createCentrePage would hand over the size alone, while this page takes the
// centre's close function. The task manager is called before the page is made.
std::unique_ptr<Node> createDailyTasks(const RewardCentreRoom& room) {
    gDailyTaskMgr->getDailyTaskView();
    return std::make_unique<DailyTaskPage>(DailyTaskPageOptions{.isWideShow = true, .close = room.close});
}

// The dot is a function, so gRedTips is read when a tab asks for it and not while this static
// entry is set up. With isWanted left out, findTabs doesn't filter the page out.
const RewardCentreTabs::Entry dailyTasks{"TASK_DAILY", {"word_TASK_DAILY", createDailyTasks, []() -> RedTip& {
                                                            return gRedTips->welfare.taskDaily;
                                                        }}};
const RewardCentreTabs::Entry vipGifts{
    "VIPGIFT",
    {"word_VIPGIFT", createCentrePage<VipGiftPage>, []() -> RedTip& { return gRedTips->welfare.vipGift; }}};

}  // namespace
