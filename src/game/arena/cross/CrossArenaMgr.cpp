/*
 * Runs the arena of all servers on top of the shared ArenaMgr, which it sets up with its own kind.
 * The record is fetched at login and on a new day without opening a screen, and other modules
 * reach it through questions. The red dot follows the record: it is worked out anew when a view
 * arrives or the lord gains a level, and cleared when the reward is granted.
 */
#include "game/arena/cross/CrossArenaMgr.h"

#include "core/LorwickConfig.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/LoginStep.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "game/activity/ActivityStateMessages.h"
#include "game/arena/ArenaMessages.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/lord/LordMessages.h"
#include "game/redtips/RedTips.h"
#include "game/stage/UserBattleMgr.h"
#include "game/update/MissingPackage.h"
#include "net/http/GrantedRequest.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/NextScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

const ModuleRow<CrossArenaMgr> row{42, "CrossArenaMgr", "app.CrossArena.CrossArenaMgr"};

const LoginStep fetchRecord{LoginOrder::CrossArena, "cross arena",
                            [](const Data&) { gCrossArenaMgr->openCrossArenaView({}, /*noOpen=*/true); }};

void answerOthers(const Scope& session) {
    gQuestions->obey<OpenCrossArenaView>(session, [](const auto&) { gCrossArenaMgr->openCrossArenaView(); });
    gQuestions->answer<WasAdmired>(
        session, [](const auto& asked) { return arenaMgrOf(asked.allServers).bolAdmiredTimes(); });
}
const SessionStart answers("cross arena", {answerOthers});

struct GetRankReward {
    static constexpr auto action = "ArenaAction.getRankReward";
    struct Answer {};
};

/// From the start of the loading until he is back in another scene.
bool isInBattleOf(const ArenaKind& kind) {
    // The type of battle is compared too, so a fight of another kind doesn't hold back the new
    // day.
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    return (scene == SceneId::BattleScene || scene == SceneId::TransitionScene) &&
           gBattleMgr->getBattleType() == kind.battleType;
}

}  // namespace

// Both managers come back as their common base, so callers needn't tell them apart.
ArenaMgr& arenaMgrOf(bool allServers) {
    if (allServers) return *gCrossArenaMgr;
    return *gArenaMgr;
}

CrossArenaMgr::CrossArenaMgr() : ArenaMgr(arenaKind(true)) {
    // A new level may unlock the arena, and with it the dot for a reward that is already waiting.
    gEvent->addTaskListener<LORD_LVUP>(scope(), [this](const auto&) { tookView(); });
    // Who looks at the arena gives up his battle there.
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
        if (!functions::bolUnlockByLordLv("CROSS_ARENA")) return;
        const auto look = [this] { openArenaView({}, /*noOpen=*/true, /*mask=*/false); };
        // During such a battle the look is put off until the city scene opens; otherwise it
        // happens at once.
        if (!isInBattleOf(kind())) return look();
        gNextScene->openViewInNextScene(SceneId::CityScene, look);
    });
}

void CrossArenaMgr::enterRankList() {
    // The list opens from the callback, after the arena has arrived.
    openCrossArenaView({scope(), [this] { openRankList(); }});
}

/// The lists of opponents and players need the pictures of the full package.
void CrossArenaMgr::openMain() const {
    // When the download opens, the main screen stays shut.
    if (!openPackageDownload()) openView(CrossArenaMain{});
}

void CrossArenaMgr::tookView() {
    // No dot while the arena is still locked.
    const bool isRewarded = info_ && info_->reward_fn && functions::bolUnlockByLordLv("CROSS_ARENA");
    gRedTips->activity.arenaNums.set(isRewarded);
}

void CrossArenaMgr::getRankReward() {
    // Runs once the request is granted. The record is corrected here without fetching it again,
    // and standingChanged() lets open screens follow, such as the main view, which hides its
    // button by reward_fn.
    requestGranted(scope(), GetRankReward{}, [this] {
        if (info_) info_->reward_fn = false;
        gRedTips->activity.arenaNums.set(0);
        standingChanged();
    });
}

// Clears the mark for which bolAdmiredTimes() looks: that one needs a value of exactly 1.
void CrossArenaMgr::countAdmiration() const { gUser->getModuleData("actorInfo").set("cross_arena_red", 0); }

bool CrossArenaMgr::bolAdmiredTimes() const {
    return OPEN_CROSS_ARENA && functions::boolUnlock("CROSS_ARENA") &&
           ask(ActivityEntryState{"CROSS_ARENA"}).value_or(ActivityEntryState::Answer{}).isOpen &&
           gUser->getModuleData("actorInfo")["cross_arena_red"].whole() == 1;
}
