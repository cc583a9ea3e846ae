/*
 * Takes a battle from its request through the battle scene to the verdict and the way back.
 * Battles from the server, kept ones and local records all pass through `enterBattle`, which loads
 * the sheets before `run` creates the running battle. Its end arrives in `endHandling`, which
 * shows a replay's outcome or has a fought battle reported and its verdict booked. `type_`,
 * `kept_` and `last_` carry the request and its results between these steps, while `running_`
 * holds the way back until the scene changes.
 */
#include "game/stage/UserBattleMgr.h"

#include "base/Guard.h"
#include "base/Json.h"
#include "core/DebugSwitches.h"
#include "core/MyApp.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "game/arena/ArenaBattleMessages.h"
#include "game/campaign/CampaignBattleMessages.h"
#include "game/general/HManagerCommand.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/lord/LordMessages.h"
#include "game/stage/BattleKinds.h"
#include "game/stage/BattleMapTable.h"
#include "game/stage/BattlePreparation.h"
#include "game/stage/RunningBattle.h"
#include "game/stage/result/ResultMessages.h"
#include "game/task/TaskMessages.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/NextScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/sound/MusicManager.h"

#include <utility>

namespace {

const ModuleRow<UserBattleMgr> row{4, "battle", "app.battle.UserBattleMgr"};

/// Without the task manager the server's word holds.
void markGuide(battle::BattleRecord& record) {
    // An unanswered `IsGuideTaskOver` counts as over, so the battle is then no guide.
    if (const auto task = ask(NowMQTaskId{}))
        record.guide = !task->empty() && !ask(IsGuideTaskOver{}).value_or(true);
}

/// False when nobody takes the player there.
bool returnToStory() {
    constexpr int stepAfterBattle = 5;
    // The login story is ended only once somebody has taken the order. Otherwise the caller goes
    // on to its other destinations.
    if (!tell(EnterPreGuidScene{stepAfterBattle})) return false;
    tell(EndLoginStoryBattle{});
    tell(SetReturnCityFlag{.source = "BattleScene", .brId = "0"});
    return true;
}

}  // namespace

// Both are defined here because `running_` needs the complete `RunningBattle` to destroy it.
UserBattleMgr::UserBattleMgr() = default;
UserBattleMgr::~UserBattleMgr() = default;

void UserBattleMgr::init() {
    gQuestions->answer<LeaveBattle>(scope(), [this](const LeaveBattle& order) {
        // Asked before the quit, since a change of scene drops `running_`, on which the answer
        // rests.
        const bool isThere = mayLeave();
        if (isThere) quitBattleScene(order.opens);
        return isThere;
    });
    // From here on `runningBattle` gives null, and `completed` starts from the current scene
    // again.
    gEvent->addTaskListener<SceneReplaceTransitionDidStart>(scope(),
                                                            [this](const auto&) { running_.reset(); });
}

// --- Starting

void UserBattleMgr::startBattleToServer(BattleStartOptions options, Accepted accepted) {
    // The way back is taken out before `kept_` copies the options, so no callback stays behind in
    // there. It is completed now because the player may be in another scene when the answer comes.
    const WayBack wayBack = completed(std::exchange(options.wayBack, {}));
    kept_ = options;
    setBattleType(options.battle_type);
    gEvent->dispatchTaskEvent(PreEnterBattle{});
    gNetwork->request(scope(), AttackPreInfo{std::move(options)}, [=, this](const auto& reply) {
        // `takeRecord` reports success itself, before it enters the battle, so `accepted` is
        // called once for each answer.
        if (!takeCommon(reply) || !takeRecord(reply.answer, wayBack, accepted)) accepted(false);
    });
}

bool UserBattleMgr::handleMsg(const Reply<CAttackPreInfo>& reply) {
    return takeCommon(reply) && takeRecord(reply.answer, completed({}), {});
}

void UserBattleMgr::autoBattle(AutoAttack attack, WayBack wanted, BATTLE_TYPE battle_type) {
    setBattleType(battle_type);
    gNetwork->request(scope(), std::move(attack),
                      [this, wayBack = completed(std::move(wanted))](const auto& reply) {
                          if (!takeCommon(reply)) return;
                          // The verdict is booked first, and instead of the result the replay
                          // starts. For a `PVE_BOSS` battle `endHandling` shows the result when
                          // that replay ends. The references hold, since `takeVerdict` calls this
                          // before it returns.
                          takeVerdict(reply.answer, [&] { replayBossBattle(reply.answer, wayBack); });
                      });
}

void UserBattleMgr::pkPlayBack(const PlayBackOptions& options, Accepted accepted) {
    if (!options.pk_key) return accepted(false);
    // Options without a type leave the previous one in force, and that is what the request sends.
    setBattleType(options.battle_type);
    const WayBack wayBack = completed(options.wayBack);
    gNetwork->request(scope(), PlayBack{type_, options}, [=, this](const auto& reply) {
        const Data record = takeCommon(reply) ? reply.answer.info["pk_data"] : Data();
        const auto data = record ? readBattleData(record) : std::nullopt;
        // A refusal, an answer without `pk_data` and an unreadable record all count as not
        // accepted.
        accepted(data.has_value());
        if (!data) return;
        last_.data = data;
        last_.resultData = data->given;
        enterBattle(*data, {.is_replay = true}, wayBack);
    });
}

bool UserBattleMgr::startBattle(const Data& record, bool isReplay) {
    Data whole = record.isMap() ? record.clone() : Data::map();
    const auto campOr = [&](int camp, const LocalFormation& local) {
        // Each camp falls back on its own: a record with only camp 1 is fought against the stored
        // enemy formation.
        return whole["campList"][camp] ? whole["campList"][camp] : local.getBattleFormation();
    };
    whole.set("campList", Data::map({{"1", campOr(1, testFights.formation)},
                                     {"2", campOr(2, testFights.enemyFormation)}}));
    auto data = readBattleData(whole);
    if (!data) return false;
    if (!isReplay) markGuide(data->record);
    // `last_` is left alone, so the kept battle can still be replayed after a test fight.
    enterBattle(std::move(*data), {.is_replay = isReplay}, completed({}));
    return true;
}

void UserBattleMgr::replayLastBattle() {
    if (!last_.data) return;
    // `INSTANT` makes `endHandling` show the kept verdict again, if there is one, instead of the
    // damage analysis.
    enterBattle(*last_.data, {.is_replay = true, .replay_type = BATTLE_REPLAY_TYPE::INSTANT}, completed({}));
}

/// The steps that all answers share. False for a refusal.
template <class Action>
bool UserBattleMgr::takeCommon(const Reply<Action>& reply) {
    if (!reply) {
        showMsg(_T(reply.msg.empty() ? "battle_noVerdict" : reply.msg));
        if (reply.msg == "msg_code_817") gEvent->dispatchTaskEvent(msg_code_817{});
        return false;
    }
    tell(SetHeroLvUpInfo{});
    // The ranking belongs to an earlier battle. `getBattleHarm` stores its own answer after this
    // step, so that one survives.
    harmRank_.reset();
    return true;
}

/// Starts the battle that the server has offered. False for a bad record.
bool UserBattleMgr::takeRecord(const BattleResult& answer, const WayBack& wayBack, const Accepted& accepted) {
    auto data = readBattleData(answer.info);
    if (!data) return false;
    // The server's type outranks the requested one. It must be set before `enterBattle`, which
    // writes `type_` into the record.
    if (answer.pk_type) setBattleType(answer.pk_type);
    markGuide(data->record);
    // Replaces the whole, so the result and the statistics of the battle before don't mix with the
    // new one.
    last_ = {.data = data};
    accepted(true);
    enterBattle(std::move(*data), {}, wayBack);
    return true;
}

WayBack UserBattleMgr::completed(WayBack wanted) const {
    // A battle begun from a battle inherits that one's way back. If it names only what to open,
    // the player still returns to the scene from which the first was started, not to the battle
    // scene.
    WayBack way = running_ ? running_->wayBack() : WayBack{gSceneMgr->getScene().getSceneId()};
    if (wanted.scene) way.scene = wanted.scene;
    if (wanted.opens) way.opens = std::move(wanted.opens);
    return way;
}

void UserBattleMgr::enterBattle(BattleData data, ReplayInfo info, const WayBack& wayBack) {
    info.battle_id = kept_.b_id;
    // Done before `info` takes the type, so that record and info agree. `endHandling` chooses its
    // path by the one in `info`.
    if (type_) data.record.pk_type = type_;
    info.battle_type = data.record.pk_type;
    replayInfo_ = info;

    if (gSceneMgr->getScene().getSceneId() == SceneId::WorldScene) {
        _GSN(REMOVE_WORLDMAPUIVIEW{});
        _GSN(REMOVE_WORLDMAP_KERNEL{});
    }
    const BattleStart start{std::move(data), info, kept_.map_id, kept_.dc_lv,
                            kept_.autoFightLock.value_or(false)};
    // The callback owns copies of the start and the way back, since the locals may be gone when
    // the sheets are loaded.
    const Scoped<> loaded(scope(), [=, this] { run(start, wayBack); });
    gSceneMgr->enterNextScene(resourcesOf(start.data.record, chooseMap(kept_.map_id)), loaded);
}

void UserBattleMgr::run(const BattleStart& start, const WayBack& wayBack) {
    gMusic->loadBattleMusic();
    auto running = std::make_unique<RunningBattle>(
        start, wayBack,
        [this, start](const battle::Statistics& statistics) { endHandling(start, statistics); });
    tell(ShowBattleScene{{start, running->battle()}});
    running_ = std::move(running);  // only now: every change of scene drops it
}

// --- Ending

void UserBattleMgr::endHandling(const BattleStart& start, const battle::Statistics& statistics) {
    const ReplayInfo& info = start.extInfo;
    const auto is = [&](BATTLE_TYPE type) { return info.battle_type == type; };
    // The battle may have run faster, and the screens that follow should not.
    engine().setPlaySpeed(1);
    lastStatistics_ = statistics;
    // A test fight leaves the casts of the kept battle alone.
    const bool isKept = last_.data && last_.data->given.info.isSame(start.data.given.info);
    // The casts of a fought battle go into its kept record, so that a replay can repeat them. A
    // replay must not overwrite them.
    if (isKept && !info.is_replay) setReplayData(statistics.replay);

    const bool hasResult = is(BATTLE_TYPE::PVE_BOSS) || info.replay_type == BATTLE_REPLAY_TYPE::INSTANT;
    // The order of these exits matters. A replay with a verdict to show goes to the result, and
    // other replays except those of `PVP_WORLD_BOSS` go to the analysis. Only the rest announce
    // `PreBattleEnd`, after which a replay quits, a guide battle leaves unreported and a fought
    // one is reported.
    if (info.is_replay && hasResult && verdict_) return showBattleEndResult();
    if (info.is_replay && !is(BATTLE_TYPE::PVP_WORLD_BOSS)) return showDamageAnalysis({}, statistics);

    gEvent->dispatchTaskEvent(PreBattleEnd{.result = statistics.winner.value_or(0)});
    if (info.is_replay) return quitBattleScene();
    if (is(BATTLE_TYPE::PVP_GUIDE)) return leaveWithoutResult();
    battleEnd(statistics);
}

void UserBattleMgr::battleEnd(const battle::Statistics& statistics) {
    last_.endData = statistics;
    if ((*gDebug)["direct_fight"]) return quitBattleScene();
    if (type_ == BATTLE_TYPE::PVE_DUNGEON) tell(RequestBattleEndData{kept_.b_id.value_or("")});
    const auto judged = [this](const Reply<AttackReport>& reply) {
        // Without a verdict no result screen will settle the battle, so the way out is opened
        // here.
        if (!takeCommon(reply)) return leaveWithoutResult();
        takeVerdict(reply.answer, [this] { showBattleEndResult(); });
        // After the events: the city's daily tasks have counted this battle already.
        _GPHC<HManagerCommand>()->setCombienMainCityInBattleEnd(reply.answer.info["city_data"], reply.time);
    };
    // Failed requests must reach `judged` too. Otherwise the battle would stay unsettled, and
    // `mayLeave` would refuse every exit.
    gNetwork->request(scope(), AttackReport{type_, kept_, statistics.getData()}, judged,
                      {.hearsFailure = true});
}

/// No result will lead out of the scene. The player gets time to see how the battle has ended, or to read
/// why.
void UserBattleMgr::leaveWithoutResult() {
    constexpr float readingTime = 2;
    // Settled at once, so a `LeaveBattle` is granted during the wait as well.
    settle();
    const auto leave = [this] {
        // Asked again after the delay: if the player has left by then, `running_` is empty and no
        // second change of scene starts.
        if (mayLeave()) quitBattleScene();
    };
    gSceneMgr->performWithDelay(leave, readingTime);
}

bool UserBattleMgr::mayLeave() const {
    // A battle may be left while it is fought, and again once it is settled. In between its
    // outcome is still on the way, and leaving would cut that off.
    return running_ && (running_->isSettled() || !running_->battle()->checkEnd());
}

void UserBattleMgr::settle() {
    if (running_) running_->settle();
}

void UserBattleMgr::takeVerdict(const BattleResult& verdict, const std::function<void()>& show) {
    // Stored before `show`, because the result screen and the analysis read the verdict from here.
    last_.resultData = verdict_ = verdict;
    const BattleKind& kind = kindOfBattle(type_);
    guarded("the booking of a verdict", [&] { kind.book(verdict, kept_); });
    show();
    if (kind.announce) kind.announce(verdict.info);
}

void UserBattleMgr::replayBossBattle(const BattleResult& verdict, const WayBack& wayBack) {
    const Data record = verdict.info["replay_data"];
    const auto data = record ? readBattleData(record) : std::nullopt;
    if (!data) return;
    // Only the data is replaced: `takeVerdict` has just stored this battle's verdict in `last_`.
    last_.data = data;
    enterBattle(*data, {.is_replay = true}, wayBack);
    // The ranking is fetched while the replay goes on. The result screen gets it if the answer is
    // there by then.
    getBattleHarm();
}

void UserBattleMgr::getBattleHarm() {
    gNetwork->request(scope(), GroupBossOutputRank{}, [this](const auto& reply) {
        if (takeCommon(reply)) harmRank_ = reply.answer;
    });
}

void UserBattleMgr::showBattleEndResult() {
    if (!verdict_) return;
    const auto open = [this] {
        if (!gSceneMgr->hasScene()) return;  // the session has ended while the tutorial held the result back
        // Settled only now, so that leaving stays refused while listeners hold the result back.
        settle();
        gSceneMgr->getScene().openView(BattleResultScreen{*verdict_, kept_.b_id, type_, harmRank_});
    };
    // `open` travels with the event and runs when its listeners are done. A verdict without `win`
    // is announced as 0.
    gEvent->dispatchTaskEvent(BattleEnd{.result = verdict_->win.value_or(0)}, {scope(), open});
}

void UserBattleMgr::showDamageAnalysis(std::optional<BattleResult> result,
                                       std::optional<battle::Statistics> statistics) {
    // Statistics mean that a replay has just ended: they are kept and the battle is settled.
    // Without them this only opens the analysis.
    const bool endsReplay = statistics.has_value();
    if (endsReplay) {
        last_.endData = std::move(statistics);
        settle();
    }
    // Falls back on the last verdict, then on an empty one.
    if (!result) result = last_.resultData;
    gSceneMgr->getScene().openViewEx(DamageAnalysis{result.value_or(BattleResult{}), endsReplay});
}

void UserBattleMgr::quitBattleScene(std::function<void()> opens) {
    // Completed before any change of scene starts, since that drops the running battle and its way
    // back.
    const auto [scene, act] = completed({.opens = std::move(opens)});
    // Must be handed over before the change of scene, which is to open it.
    if (act) gNextScene->openViewInNextScene(*scene, act);
    if (scene == SceneId::WorldScene) return gSceneMgr->enterWorld();
    // An order that nobody takes falls through to the main city, as does a scene without a case
    // here.
    if (scene == SceneId::WorldBossScene && tell(EnterWorldBossScene{})) return;
    if (scene == SceneId::LoginStoryScene && returnToStory()) return;
    if (scene == SceneId::LoginScene) return gApp->returnToLogin();
    if (scene == SceneId::BattleDebugScene) return testFights.enterScene();
    gSceneMgr->enterMainCity();
}

// --- What is kept

void UserBattleMgr::setBattleType(std::optional<BATTLE_TYPE> type) {
    if (type) type_ = type;
    // Stage data is kept only from one `PVE_DUNGEON` battle to the next. Any other type, or none,
    // resets it.
    if (type_ != BATTLE_TYPE::PVE_DUNGEON) tell(SetLastStageBattleData{});
}

battle::BattleBase* UserBattleMgr::runningBattle() const {
    // The pointer is borrowed from `running_` and must not be kept across a change of scene.
    return running_ ? running_->battle().get() : nullptr;
}

void UserBattleMgr::setPressFastPass(bool pressed) {
    if (running_) running_->battle()->setPressFastPass(pressed);
}

void UserBattleMgr::setReplayData(std::vector<battle::RecordedCast> casts) {
    if (last_.data) last_.data->record.replay = std::move(casts);
}

void UserBattleMgr::reportBattleMoive() const {
    constexpr int movieLevel = 10;
    if (!last_.data || !running_) return;
    // The movie goes into a clone, so the kept record stays as the server sent it.
    Data record = last_.data->given.info.clone();
    record.set("movie", running_->battle()->statistics().getData());
    gNetwork->sendErrorMsgToServer(writeJson(record), movieLevel);
}
