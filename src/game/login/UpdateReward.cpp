#include "game/login/UpdateReward.h"

#include "core/Edition.h"
#include "core/player/User.h"
#include "game/login/Login.h"
#include "net/http/GameNetwork.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

enum State { Waits = 1, Taken = 2 };

struct ClaimUpdateReward {
    static constexpr auto action = "FeedAction.getUpdateReward";
    Data fields() const { return Data::map({{"mb_version", gEdition->PKG_VERSION}}); }

    struct Answer {
        Data reward;  ///< counts by items
    };
    static Answer read(const Data& info) { return {info["reward"]}; }
};

/// The money of the answer has been counted already.
void grant(const Data& reward) {
    gLogin->setUpdRewardType(Taken);
    gUser->updateBagItem(reward);
}

}  // namespace

void getUpdateReward() {
    if (gLogin->getUpdRewardType() != Waits) return log::info("no reward for an update");
    const Scope& scene = gSceneMgr->getScene().scope();
    gNetwork->request(scene, ClaimUpdateReward{}, [](const Reply<ClaimUpdateReward>& reply) {
        if (!reply) return;
        MsgBoxOptions options{.text = "system_tips8", .type = MsgBoxType::eUpdateFinish};
        for (const auto& [item, count] : reply.answer.reward.entries())
            options.reward_list.emplace_back(item, count.number());
        QVMsgBox& box = *createMsgBox(std::move(options));
        // By the button or by the frame: the reward is the player's.
        box.closed.connect(box.scope(), [reward = reply.answer.reward] { grant(reward); });
    });
}
