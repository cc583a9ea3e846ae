/*
 * Claims the one-time reward for the download and reads from the player's "actorInfo" whether it
 * was taken. After a granted request the record is marked and the bag updated before the caller is
 * told.
 */
#include "game/update/DownloadReward.h"

#include "core/player/User.h"
#include "game/hud/HudMessages.h"
#include "game/login/LoginMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/screens/NotificationCenter.h"

#include <utility>

namespace {

constexpr int wasTaken = 2;

struct ClaimDownloadReward {
    static constexpr auto action = "FeedAction.getDownloadReward";
    struct Answer {
        Data reward_list;  ///< counts by their codes
    };
    static Answer read(const Data& info) { return {info["reward_list"]}; }
};

Data record() { return gUser->getModuleData("actorInfo"); }

}  // namespace

bool isDownloadRewardTaken() { return record()["download"].whole() == wasTaken; }

void claimDownloadReward(std::function<void()> taken) {
    // The request hangs on the login manager's scope, so `taken` can run after the screen is gone
    // and must not rely on it.
    requestGranted(gLoginMgr->scope(), ClaimDownloadReward{}, [taken = std::move(taken)](const auto& answer) {
        record().set("download", wasTaken);
        gUser->updateBagItem(answer.reward_list);
        _GSN(UPDATE_MAINUI_BUTTON{});
        taken();
    });
}
