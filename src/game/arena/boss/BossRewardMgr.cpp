/*
 * Asks the server about world boss rewards and opens a screen with each answer. Each request is a
 * small type that carries its action, its fields and the type of its answer, and `send` handles
 * them alike. Nothing is stored between calls, so opening a screen again asks again.
 */
#include "game/arena/boss/BossRewardMgr.h"

#include "core/language/LangManager.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/guild/GuildMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

// The shared part of requests about one boss. The inner braces in `ViewRanking{{boss}}` fill this
// base.
struct OfBoss {
    int game_num = 0;
    Data fields() const { return Data::map({{"game_num", game_num}}); }
};
struct ViewRanking : OfBoss {
    static constexpr auto action = "WorldBossAction.ranking";
    using Answer = BossFight;
};
struct ViewReward : OfBoss {
    static constexpr auto action = "WorldBossAction.rewardView";
    using Answer = BossDistribution;
};
struct ViewRewardLog {
    static constexpr auto action = "WorldBossAction.rewardLog";
    using Answer = BossAllotments;
};

struct AllotReward {
    static constexpr auto action = "WorldBossAction.rewardAllot";
    int game_num = 0;
    std::string uid_w, box_id;
    Data fields() const { return Data::map({{"uid_w", uid_w}, {"box_id", box_id}, {"game_num", game_num}}); }
    // Empty, as only the success matters.
    struct Answer {};
};

}  // namespace

template <class Action>
void BossRewardMgr::send(Action action, std::function<void(const typename Action::Answer&)> granted) {
    gNetwork->request(scope(), std::move(action), [granted](const Reply<Action>& reply) {
        if (reply)
            granted(reply.answer);
        else if (!reply.msg.empty())
            showMsg(_T("world_boss_" + reply.msg));
    });
}

void BossRewardMgr::openFightLog(int boss) {
    send(ViewRanking{{boss}}, [=, this](const BossFight& fight) {
        // The number is captured because the answer doesn't repeat it, yet the screen needs it.
        openView(WorldBossFightLog{boss, fight});
    });
}

void BossRewardMgr::openDistribution(int boss) {
    send(ViewReward{{boss}}, [=, this](const BossDistribution& won) {
        openView(WorldBossDistribution{boss, won});
    });
}

void BossRewardMgr::openDistributionLog() {
    send(ViewRewardLog{},
         [this](const BossAllotments& log) { openView(WorldBossDistributionLog{log.allot_log}); });
}

bool BossRewardMgr::mayHandOut() const {
    return gGuildMgr->isGuildPresident() || gGuildMgr->isGuildVicePresident();
}

void BossRewardMgr::handOut(int boss, const std::string& member, const std::string& box) {
    // Member and box are both strings, so the compiler won't notice if their order no longer
    // matches the members of `AllotReward`. The notice appears only once the server has agreed.
    send(AllotReward{boss, member, box}, [](const auto&) { showMsg("WB_tips37"); });
}
