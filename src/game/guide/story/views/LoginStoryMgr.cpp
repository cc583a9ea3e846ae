/*
 * Directs the intro story on top of a LoginStoryScene. Entering that scene leads to `start`, which
 * remembers the scene and runs the stage with the given number. The stages move the city map's
 * camera, send events to the tutorial or set up the battle, while four questions, answered for the
 * session, let other code open the scene or call the next part. Since the story goes on by such
 * calls, `scene_` has to be set by `start` before the parts that use the scene.
 */
#include "game/guide/story/views/LoginStoryMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/city/views/map/CityView.h"
#include "game/guide/Conversation.h"
#include "game/guide/FunnelMessages.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/guide/GuideStoryMessages.h"
#include "game/guide/story/views/LoginStoryScene.h"
#include "game/guide/story/views/LordChoice.h"
#include "game/guide/story/views/StoryCamera.h"
#include "game/login/SetTask.h"
#include "game/stage/UserBattleMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/AssetManager.h"

namespace {

// The stage number is captured by value, so the callback can run after this call has returned.
void enterPreGuidScene(int stageId) {
    gSceneMgr->enterNextScene(gAsset->getLoginStoryResource(), [stageId] {
        gSceneMgr->replaceScene(std::make_unique<LoginStoryScene>(stageId));
    });
}

const SessionStart story("loginStory", {[](const Scope& session) {
                             Questions& others = *gQuestions;
                             others.obey<EnterPreGuidScene>(
                                 session, [](const auto& order) { enterPreGuidScene(order.step); });
                             others.obey<StartBoomAtkAndMoveMap>(
                                 session, [](auto&) { gLoginStoryMgr->startBoomAtkAndMoveMap(); });
                             others.obey<StartStoryBattle>(session, [](auto&) { gLoginStoryMgr->stage6(); });
                             others.obey<SelectHero>(session, [](auto&) { gLoginStoryMgr->selectHero(); });
                         }});

void announceArrival() { gEvent->dispatchTaskEvent(PreCityMoveComplete{}); }

}  // namespace

void LoginStoryMgr::start(LoginStoryScene& scene, int stageId) {
    using Self = LoginStoryMgr;
    // `stage1` needs the lambda because a member pointer can't supply its default argument `done`.
    const std::function<void(Self&)> stages[] = {[](Self& self) { self.stage1(); },
                                                 &Self::stage2,
                                                 &Self::stage3,
                                                 &Self::stage4,
                                                 &Self::stage5,
                                                 &Self::stage6};
    // Kept before the range check, so a scene entered with a number that is no stage is still
    // known to `startBoomAtkAndMoveMap`.
    scene_ = scene;
    // Stages count from 1 and the array from 0: stage 5 runs stages[4], while 0 and 7 run nothing.
    if (stageId >= 1 && stageId <= std::ssize(stages)) stages[stageId - 1](*this);
}

// --- Before the battle

void LoginStoryMgr::stage1(std::function<void()> done) {
    isAttack_ = false;
    CityView& map = scene_->cityView();
    map.forceLookAt({1550, 1500}, {.scale = 0.5f});
    // `done` may be empty, and calling an empty std::function throws, hence the test.
    const auto arrive = [done = std::move(done)] {
        if (done) done();
        announceArrival();
    };
    const auto pan = [&map, arrive] {
        map.run(act::sequence({storyCamera::panToGate(), act::call(arrive)}), storyCamera::tag);
    };
    // The pan is handed over with the event instead of being run here; the camera keeps the view
    // set above until that callback is called.
    gEvent->dispatchTaskEvent(EnterPreStCity{}, {map.scope(), pan});
}

void LoginStoryMgr::startBoomAtkAndMoveMap() {
    // The siege is null from stage 5 on. Without a scene or a siege nothing moves, and no
    // PreCityMoveComplete follows.
    Siege* siege = scene_ ? scene_->siege() : nullptr;
    if (!siege) return;
    isAttack_ = true;
    siege->startAttack();
    // The catapults start after 2 + 0.6 = 2.6 seconds, when the camera has closed in on them, and
    // the sweep begins 1.2 seconds later. The plain `siege` pointer will do because the scene owns
    // both the siege and the map that runs this.
    scene_->cityView().run(
        act::sequence({act::wait(2), storyCamera::closeOnCatapults(), act::call([siege] { siege->Boom(); }),
                       act::wait(1.2f), storyCamera::sweep(), act::call(announceArrival)}),
        storyCamera::tag);
}

void LoginStoryMgr::stage2() {
    talk({{"H31", "H31", "Turn back. This city is under my guard.", "right"},
          {"CH11", "CH100007", "Then it will fall with you!", "right"},
          {"10015", "10015", "Hold them off. We need time to get the people out.", "right"}});
}

void LoginStoryMgr::stage3() { stage4(); }

// No camera moves here, so the arrival is announced at once, before the battle is asked for.
void LoginStoryMgr::stage4() {
    announceArrival();
    stage6();
}

void LoginStoryMgr::talk(std::vector<SpokenLine> lines, std::function<void()> done) {
    if (lines.empty()) return;
    playLines(scope(), std::move(lines),
              {.style = ConversationOptions::Band, .level = SceneMgr::MASK_LEVEL + 1, .canSkip = false},
              std::move(done));
}

// --- The battle, and after it

void LoginStoryMgr::stage6() {
    // Number and type are set before the request, because the reply goes to the same battle
    // manager.
    gBattleMgr->setBattleId("1");
    gBattleMgr->setBattleType(battle::BATTLE_TYPE::PVP_GUIDE);
    gNetwork->request(scope(), CAttackPreInfo{},
                      [](const Reply<CAttackPreInfo>& reply) { gBattleMgr->handleMsg(reply); });
    // Told right after the request is made, not from its reply handler.
    tell(EnterLoginStoryBattle{});
}

void LoginStoryMgr::stage5() {
    isAttack_ = false;
    scene_->cityView().forceLookAt({2250, 1200}, {.scale = 0.6f});
    // The event goes without a callback here, so no pan follows the fixed view.
    scene_->after(1, [] { gEvent->dispatchTaskEvent(EnterPreStCity{}); });
}

void LoginStoryMgr::selectHero() {
    // The reply has no handler, and the choice of lord opens without waiting for it.
    gNetwork->request(scope(), SetTask{"MQ_2"}, {}, {.mask = false});
    gSceneMgr->addTopView(std::make_unique<LordChoice>(), SceneMgr::MASK_LEVEL);
}
