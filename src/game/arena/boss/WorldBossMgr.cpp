/*
 * Runs the event's world bosses for the player: it loads them by request, brings him to the map
 * and holds the socket to the map's server. `enterScene` looks for a running fight and `enterMap`
 * notes its end and loads the pictures. `openSocket` then starts afresh and `reLogin` connects,
 * with the host and port of `view_`, which must be loaded by then. Records pass through `on` to
 * `fight`, except for battles, which go to `playBattle`. The listeners and the timer hang on
 * `connection_` and end with it.
 */
#include "game/arena/boss/WorldBossMgr.h"

#include "base/Json.h"
#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "game/arena/ArenaBattleMessages.h"
#include "game/arena/boss/WorldBossTables.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/AssetManager.h"
#include "ui/scenes/NextScene.h"
#include "ui/scenes/Scenes.h"

#include <algorithm>
#include <utility>

namespace {

// Begins the names of both the ground file and the pictures, which have to fit each other.
constexpr const char* mapId = "20002";

struct ViewWorldBosses {
    static constexpr auto action = "WorldBossAction.view";
    using Answer = WorldBossView;
    static Answer read(const Data& info) { return WorldBossView::read(info); }
};
struct InspireAgainstBosses {
    static constexpr auto action = "WorldBossAction.inspire";
    struct Answer {};
};
struct ReviveOnBossMap {
    static constexpr auto action = "WorldBossAction.revive";
    struct Answer {};
};

const SessionStart returning("world bosses", {[](const Scope& session) {
                                 gQuestions->obey<EnterWorldBossScene>(
                                     session, [](const auto&) { gWorldBossMgr->enterScene(); });
                             }});

}  // namespace

// --- The event

void WorldBossMgr::loadView(Scoped<bool> arrived) {
    // A failed request leaves the old view in place. `arrived` is called either way, and after
    // `viewChanged`, so the screens are up to date when the caller goes on.
    gNetwork->request(scope(), ViewWorldBosses{},
                      [this, arrived](const auto& reply) {
                          if (reply) {
                              view_ = reply.answer;
                              viewChanged();
                          } else if (!reply.msg.empty()) {
                              showMsg(_T("world_boss_" + reply.msg));
                          }
                          arrived(bool(reply));
                      },
                      {.hearsFailure = true});
}

void WorldBossMgr::followTimes() {
    constexpr double rounding = 1;  // the server tells whole seconds
    bool hasEnded = false;
    for (auto& [number, boss] : view_.boss_list)
        if (boss.end > 0 && getServerTime() > boss.end + rounding) {
            // With 0 the same boss does not ask again at the next call. An end at 1000 leads to
            // one request at the first call after 1001, and several bosses ending together share
            // it.
            boss.end = 0;
            hasEnded = true;
        }
    if (hasEnded) loadView();
}

void WorldBossMgr::inspire() {
    // Checked before the question, so that nobody pays for a bonus that is already full.
    if (worldBossRules::inspireBonus(view_.inspire_num) >= 100) return showMsg("WB_fullyInspired");
    spendDiamonds(scope(),
                  {.price = double(worldBossRules::inspirePrice(view_.inspire_num)),
                   .text = "WB_tips13",
                   .promptKey = "BossSelectViewInspire"},
                  [this] {
                      requestGranted(scope(), InspireAgainstBosses{}, [this] {
                          // Counted here without loading the view again; the next price and bonus
                          // are worked out from this number.
                          ++view_.inspire_num;
                          viewChanged();
                          showMsg("WB_tips23");
                      });
                  });
}

// --- The way to the map

void WorldBossMgr::enterScene() {
    // A fight that is already known needs no request. Otherwise the view may be out of date, and
    // the decision waits for a new one.
    if (const WorldBossEntry* boss = view_.running()) return enterMap(*boss);
    loadView({scope(), [this](bool isKnown) {
                  if (const WorldBossEntry* boss = view_.running()) return enterMap(*boss);
                  // If the server has answered, no fight runs and the player is told so. If the
                  // request failed, `loadView` has dealt with the message, and a second one would
                  // mislead him.
                  stayAway(isKnown);
              }});
}

/// From a battle there is no other way than to the city, where he reads the reason.
void WorldBossMgr::stayAway(bool isOver) {
    const auto tell = [isOver] {
        if (isOver) showMsg("msg_code_238");
    };
    if (gSceneMgr->getScene().getSceneId() != SceneId::BattleScene) return tell();
    // The message is handed over before the scene changes, since it belongs to the city and not to
    // the battle that is being left.
    gNextScene->openViewInNextScene(SceneId::CityScene, tell);
    gSceneMgr->enterMainCity();
}

void WorldBossMgr::enterMap(const WorldBossEntry& boss) {
    constexpr int guidePicture = 1;
    const auto* make = Scenes::find("WorldBossScene");
    // `hasGround` also fills `ground_`, which is read below without another check.
    if (!hasGround() || !make) return gSceneMgr->enterMainCity();
    // Copied, because `followTimes` and `loadView` change or replace the entry while the player is
    // on the map. Resetting `hasEnded_` lets the timer announce the end of this fight.
    fightEnd_ = boss.end;
    hasEnded_ = false;

    std::vector<std::string> pictures = gAsset->getCamelotRes();
    const Size size = ground_->size();
    // Pictures that the map fills only in part count too: a height of 1300 with a side of 512
    // needs rows 0, 1 and 2, as 1024 is still below 1300.
    for (int row = 0; float(row) * ground_->tile() < size.height; ++row)
        for (int column = 0; float(column) * ground_->tile() < size.width; ++column)
            pictures.push_back(pictureAt(column, row));
    gSceneMgr->enterNextScene(
        std::move(pictures), [make] { gSceneMgr->replaceScene((*make)()); }, guidePicture);
}

bool WorldBossMgr::hasGround() {
    // Read at the first need and then kept. After a failed read it stays empty, and the next call
    // tries again.
    if (!ground_) ground_ = GridMap::read(text::of(mapId, "_map.mpt"));
    return ground_.has_value();
}

const GridMap& WorldBossMgr::ground() {
    hasGround();
    return ground_.value();
}

std::string WorldBossMgr::pictureAt(int column, int row) {
    return text::of(mapId, "_", column, "_", row, ".png");
}

double WorldBossMgr::getLeftTime() const { return std::max(0.0, fightEnd_ - getServerTime()); }

// --- What the player does there

void WorldBossMgr::attackBoss(const std::string& bossId) {
    // One strike at a time: while the flag is set, further calls send nothing. Everything that
    // ends a strike has to clear it, or the player could attack no more.
    if (std::exchange(isStriking_, true)) return;
    socket_.sendMsg(
        Data::map({{"stp", gProtocolNames->valueOf(SOCKET_STP{"WBOSS_ATTACK"})}, {"boss_id", bossId}}));
}

void WorldBossMgr::actorMove(const GridPath& path) {
    Data points = Data::list();
    for (const GridPoint& point : path) points.append(Data::map({{"x", point.x}, {"y", point.y}}));
    socket_.sendMsg(Data::map({{"stp", gProtocolNames->valueOf(SOCKET_STP{"WBOSS_MOVE"})}, {"pt", points}}));
}

void WorldBossMgr::reviveNow() {
    spendDiamonds(scope(),
                  {.price = double(worldBossRules::revivePrice()),
                   .text = "WB_tips16",
                   .promptKey = "world_boss_revive_immed"},
                  [this] {
                      // The waiting ends only when the server agrees; `setReviveTime` then tells
                      // the listeners. After a refusal it runs on.
                      gNetwork->request(scope(), ReviveOnBossMap{}, [this](const auto& reply) {
                          if (!reply) return showMsg(_T("world_boss_" + reply.msg));
                          fight.setReviveTime(0);
                          showMsg("WB_tips26");
                      });
                  });
}

/// The server has fought the battle, and the client shows it.
void WorldBossMgr::playBattle(const BossBattle& battle) {
    const Data record = readJson(battle.attackinfo).data;
    // A battle needs two camps. Without them none is shown, and the flag is cleared so that he can
    // strike again.
    if (record["campList"].size() < 2) {
        isStriking_ = false;
        return showMsg("battle_badRecord");
    }
    gBattleMgr->setBattleType(battle::BATTLE_TYPE::PVP_WORLD_BOSS);
    // The flag stays set only if the battle has started; then the login on the way back clears it.
    isStriking_ = gBattleMgr->startBattle(record, true);
}

// --- The connection

void WorldBossMgr::openSocket() {
    // Both resets come before `reLogin`, which derives from `hasEntered_` how much of the next
    // answer counts. Here this is all of it.
    fight.clear();
    hasEntered_ = false;
    reLogin();
}

void WorldBossMgr::reLogin() {
    // Ends the old listeners and the old timer first; otherwise each reconnection would add
    // another set and records would be handled twice.
    closeSocket();
    // True only if an entry has arrived since the map was opened. If the connection breaks before
    // that, the next answer is still taken in full.
    onlyPlayers_ = hasEntered_;
    socket_.init(view_.host, view_.port, true);
    socket_.connected.connect(connection_, [this] { login(); });
    // The listeners stand before the connection is made, so that no early record is missed.
    registerRecords();
    socket_.connect();
    engine().every(connection_, 0.5f, [this] {
        fight.passTime();
        // The exchange runs only once the time is up, so `ended(false)` goes out a single time
        // although the timer goes on.
        if (getLeftTime() <= 0 && !std::exchange(hasEnded_, true)) fight.ended(false);
    });
}

void WorldBossMgr::closeSocket() {
    connection_.end();
    socket_.close();
}

void WorldBossMgr::login() {
    // The answer to a strike may have been lost with the former connection; it must not block the
    // next one.
    isStriking_ = false;
    socket_.sendMsg(Data::map({{"stp", gProtocolNames->valueOf(SOCKET_STP{"WBOSS_ENTER"})},
                               {"a", gUser->getModuleData("actorInfo")["app_id"]},
                               {"u", gLordMgr->getLordUid()},
                               {"access_token", gNetwork->getToken()}}));
}

// --- Records

/// A record that carries a `langid` other than 0 is a refusal, which the player reads.
template <class Record>
void WorldBossMgr::on(SOCKET_STP code, std::vector<Protocol::Field> fields,
                      std::function<void(const Record&)> callback) {
    // The form is built once for each registration and lives in the listener, as does the
    // callback.
    const auto arrived = [this, form = mapRecord(std::move(fields)),
                          callback = std::move(callback)](ByteBuffer& buffer) {
        const Data record = form.readStream(buffer);
        log::info("the boss map tells ", writeJson(record));
        // The records of `onFight` declare no `langid` and pass here like those with 0.
        if (record["langid"].whole() == 0) return callback(readServerRecord<Record>(record));
        // Only entering and attacking can be refused. After either no strike is under way, so the
        // next may be sent.
        isStriking_ = false;
        showMsg(_T(record["langid"].text()));
    };
    socket_.addRecordListener(connection_, code, arrived);
}

template <class Record>
void WorldBossMgr::onFight(SOCKET_STP code, std::vector<Protocol::Field> fields) {
    // The type of the record picks the overload of `take`. A new kind of record needs such an
    // overload and its own `fieldsOf`.
    on<Record>(code, std::move(fields), [this](const Record& record) { fight.take(record); });
}

void WorldBossMgr::registerRecords() {
    const Protocol::Field langid = defineDesc("langid", PT_UShort, {}, false, 0);
    std::vector<Protocol::Field> actorFields = mapPlayerFields();
    actorFields.push_back(defineDesc("gf", PT_MiniString));
    const Protocol actor(std::move(actorFields));
    const Protocol boss{{defineDesc("BossId", PT_MiniString), defineDesc("BossLv", PT_UShort),
                         defineDesc("BossHp", PT_Int), defineDesc("BossHpMax", PT_Int),
                         defineDesc("BossPos", PT_UChar)}};
    const Protocol rank{{defineDesc("rank", PT_UShort), defineDesc("name", PT_MiniString),
                         defineDesc("harm", PT_MiniString)}};
    const auto u = defineDesc("u", PT_MiniString), bossId = defineDesc("BossId", PT_MiniString);

    on<BossMapEntry>(
        SOCKET_STP{"WBOSS_ENTER"},
        {langid, defineDesc("actorList", PT_Array(actor)), defineDesc("bossList", PT_Array(boss)),
         defineDesc("x", PT_UShort), defineDesc("y", PT_UShort), defineDesc("reviveTime", PT_UShort)},
        [this](const BossMapEntry& entry) {
            hasEntered_ = true;
            // The exchange limits just the first answer after a reconnection; any later one counts
            // in full again.
            fight.take(entry, std::exchange(onlyPlayers_, false));
        });
    // `win` is declared because it stands in the record before `attackinfo`, though `BossBattle`
    // does not keep it.
    on<BossBattle>(SOCKET_STP{"WBOSS_ATTACK"},
                   {langid, defineDesc("win", PT_UChar), defineDesc("attackinfo", PT_String)},
                   [this](const BossBattle& battle) { playBattle(battle); });
    onFight<CamelotPlayer>(SOCKET_STP{"WBOSS_ACTOR_ENTER"}, {defineDesc("player", actor)});
    onFight<CamelotMove>(SOCKET_STP{"WBOSS_ACTOR_MOVE"},
                         {u, defineDesc("list", PT_MiniArray(mapPointProtocol()))});
    onFight<CamelotLeave>(SOCKET_STP{"WBOSS_LEAVE"}, {u});
    onFight<BossHealth>(SOCKET_STP{"WBOSS_UPD_BOSSHP"}, {bossId, defineDesc("BossHp", PT_Int)});
    onFight<BossHit>(SOCKET_STP{"WBOSS_PUSH_ATT"}, {u, bossId, defineDesc("harm", PT_Int)});
    onFight<BossRankings>(
        SOCKET_STP{"WBOSS_UPD_RANK"},
        {defineDesc("personalRank", PT_Array(rank)), defineDesc("guildRank", PT_Array(rank)),
         defineDesc("myRank", rank), defineDesc("myGuildRank", rank)});
    onFight<BossRevival>(SOCKET_STP{"WBOSS_BIGBOSS_REVIVE"}, {bossId});
}
