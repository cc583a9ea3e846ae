/*
 * Claims the reward for an installed update when the login data says that one waits. A good reply
 * marks it as taken, adds the items and lists them in a message box; closing the box then shows
 * the gain.
 */
#include "game/login/UpdateReward.h"

#include "core/Edition.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "game/login/Login.h"
#include "net/http/GameNetwork.h"
#include "ui/dialogs/QVMsgBox.h"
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

}  // namespace

void getUpdateReward() {
    if (gLogin->getUpdRewardType() != Waits) return log::info("no reward for an update");
    const Scope& scene = gSceneMgr->getScene().scope();
    gNetwork->request(scene, ClaimUpdateReward{}, [](const Reply<ClaimUpdateReward>& reply) {
        if (!reply) return;
        // Set only after a good reply: a failed claim leaves the state at Waits, and a later call
        // can ask again.
        gLogin->setUpdRewardType(Taken);
        MsgBoxOptions options{.text = "system_tips8", .type = MsgBoxType::eUpdateFinish};
        for (const auto& [item, count] : reply.answer.reward.entries()) {
            tell(AddItem{item, count.number()});  // at once, since a change of scene takes the box with it
            options.reward_list.emplace_back(item, count.number());
        }
        QVMsgBox& box = *createMsgBox(std::move(options));
        // The handler keeps its own copy of the reward, because the reply is only a reference and
        // the box closes later.
        box.closed.connect(box.scope(), [reward = reply.answer.reward] { tell(ShowGain{reward}); });
    });
}
