/*
 * Puts the items of a score reward into the bag at once, while the pop-up that shows the whole
 * reward may wait for other views to close.
 */
#include "game/task/ScoreRewards.h"

#include "game/items/UserItemMgr.h"
#include "game/lord/LordViewMessages.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/scenes/WhenClosed.h"

#include <algorithm>
#include <array>

Data bookRewardItems(const Amounts<double>& reward) {
    static constexpr std::array<std::string_view, 6> comeWithAnswer{"D", "G", "R", "W", "S", "EXP"};
    Data shown = Data::map();
    for (const auto& [code, count] : reward) {
        if (std::ranges::count(comeWithAnswer, code) == 0) gItemMgr->addItem(code, count);
        shown.set(code, count);
    }
    return shown;
}

void queueScoreReward(const Amounts<double>& reward) {
    // bookRewardItems runs while the lambda is being made, not when the views close.
    whenClosed<LordLvUp, NewFunctions>([shown = bookRewardItems(reward)] { queueReward(shown); });
}
