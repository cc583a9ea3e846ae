/*
 * Joins the state of the boss fight to the map on which it is seen. Signals of the fight create,
 * move and remove the figures and keep the marks on the small map in step, while the player's own
 * steps and taps on bosses go to the manager. The connection is open while the scene is in front:
 * it is closed on leaving or going into the background, and a new login follows the return.
 */
#include "game/arena/boss/views/WorldBossScene.h"

#include "engine/drawing/Shader.h"
#include "game/arena/boss/WorldBossMessages.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "game/arena/boss/WorldBossTables.h"
#include "game/arena/boss/views/BossFigure.h"
#include "game/arena/boss/views/WorldBossHud.h"
#include "game/arena/boss/views/WorldBossMapView.h"
#include "game/arena/boss/views/WorldBossReviveView.h"
#include "game/camelot/avatars/ActorAnimationManager.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/scenes/Scenes.h"
#include "ui/sound/MusicManager.h"

namespace {

const SceneRow<WorldBossScene> row;

}  // namespace

WorldBossScene::WorldBossScene()
    : ActorMoveSceneBase(SceneId::WorldBossScene, gWorldBossMgr->ground(), WorldBossMgr::pictureAt),
      fight_(gWorldBossMgr->fight) {}

void WorldBossScene::onEnter() {
    // The order matters: follow() connects handlers that use mapView_, which initUI() sets, and
    // both are done before the socket opens, so that the first messages find their listeners.
    initUI();
    follow();
    ActorMoveSceneBase::onEnter();
    lookAtGird(0, 0);
    gWorldBossMgr->openSocket();
    gMusic->playMusic("worldmap_theme.mp3");
}

void WorldBossScene::onExit() {
    gWorldBossMgr->closeSocket();
    gActorAnimation->releaseAll();
    ActorMoveSceneBase::onExit();
}

void WorldBossScene::onEnterBackground() { gWorldBossMgr->closeSocket(); }
void WorldBossScene::onEnterForeground() { gWorldBossMgr->reLogin(); }

void WorldBossScene::initUI() {
    auto& hud = add(std::make_unique<WorldBossHud>(), 1);
    hud.quit.connect(scope(), [this] { quitScene(); });
    mapView_ = &hud.mapView();
    mapView_->bossTapped.connect(scope(), [this](const std::string& bossId) {
        // A tap on a mark sends the player to the cell of that boss. An id without a figure is
        // ignored.
        if (const auto boss = mBoss_.find(bossId); boss != mBoss_.end())
            playerRunTo(pixel2Gird(boss->second->position()));
    });
}

void WorldBossScene::follow() {
    fight_.entered.connect(scope(), [this] { enterFight(); });
    fight_.playerCame.connect(scope(), [this](const MapPlayer& player) { showPlayer(player); });
    fight_.playerMoved.connect(scope(), [this](const CamelotMove& move) { onActorMove(move); });
    // An actor and his mark are kept in two places and have to go together.
    fight_.playerLeft.connect(scope(), [this](const std::string& uid) {
        removeActor(uid);
        mapView_->removeActor(uid);
    });
    fight_.bossesChanged.connect(scope(), [this] { updateBosses(); });
    fight_.wasHit.connect(scope(), [this](const BossHit& hit) {
        // A hit is drawn when both the attacker and the boss are known here. Otherwise it is
        // passed over.
        const MapActor* actor = getActor(hit.u);
        if (const auto boss = mBoss_.find(hit.BossId); actor && boss != mBoss_.end())
            boss->second->showHit(actor->mName(), hit.harm);
    });
    fight_.reviveChanged.connect(scope(), [this] { showRevive(); });
    fight_.ended.connect(scope(), [this](bool bigBossFell) { forceQuite(bigBossFell); });
}

// --- Who is there

void WorldBossScene::enterFight() {
    // The fight can be entered more than once, so the figures of the last time go first. The
    // pointers are weak, and a figure may already be gone.
    for (const auto& [id, boss] : mBoss_)
        if (boss) boss->remove();
    mBoss_.clear();
    for (const MapBoss& boss : fight_.bosses()) {
        // A position without an entry in the tables falls back to the origin before the flip.
        const Vec2 place = getFlipY(worldBossRules::placeOf(boss.BossPos).value_or(Vec2{}));
        auto& figure = BossFigure::enterMap(getActorLayer(), boss.BossId, place);
        // Figures are ordered by their grid row.
        figure.setOrder(pixel2Gird(place).y);
        figure.onTap([id = boss.BossId] { gWorldBossMgr->attackBoss(id); });
        mBoss_[boss.BossId] = figure;
    }
    // Needs the figures made above: it gives them their health and puts the bosses on the small
    // map.
    updateBosses();

    MapActor& own = initPlayer(fight_.ownPlace());
    const auto mark = [this](const GridPoint& cell) { mapView_->updatePlayer(gird2Pixel(cell.x, cell.y)); };
    own.moved.connect(scope(), mark);
    // moved reports later steps, so the starting cell is marked by hand.
    mark(own.getGirdPos());
}

void WorldBossScene::showPlayer(const MapPlayer& player) {
    // Has to be asked before createActor. The answer keeps a player who is reported twice from
    // being connected twice, while his mark is renewed either way.
    const bool isNew = !getActor(player.u);
    MapActor& actor = createActor(player);
    const auto mark = [this, uid = player.u](const GridPoint& cell) {
        mapView_->updateActor(uid, gird2Pixel(cell.x, cell.y));
    };
    if (isNew) actor.moved.connect(scope(), mark);
    mark(actor.getGirdPos());
}

// A hidden boss vanishes from both maps. A fallen one loses its figure here but keeps its mark,
// which the small map draws in grey.
void WorldBossScene::updateBosses() {
    for (const MapBoss& boss : fight_.bosses()) {
        const auto figure = mBoss_.find(boss.BossId);
        if (figure == mBoss_.end()) continue;
        const bool isHidden = fight_.isHidden(boss);
        figure->second->show(!isHidden && !boss.isFallen(), boss.share());
        mapView_->updateBoss(boss, figure->second->position(), !isHidden);
    }
}

// --- The player

void WorldBossScene::actorMove(const GridPath& path) { gWorldBossMgr->actorMove(path); }

// May be called repeatedly during one wait: the panel is made when there is none and removed once
// the time is up. The own actor may not exist yet, hence the check.
void WorldBossScene::showRevive() {
    const bool waits = fight_.reviveTime() > 0;
    if (MapActor* own = mActor()) waits ? own->setFilter(Shader::grey()) : own->clearFilter();
    if (waits && !mRevivePanel_) mRevivePanel_ = getUILayer().make<WorldBossReviveView>();
    if (!waits && mRevivePanel_) mRevivePanel_->remove();
}

/// Either way the prompt leads back to the selection. A newer one replaces it.
void WorldBossScene::forceQuite(bool bigBossFell) {
    if (endPrompt_) endPrompt_->remove();
    endPrompt_ =
        createEnquiry(scope(), {.text = bigBossFell ? "msg_code_239" : "msg_code_238", .hasCancel = false},
                      [this](bool) { openView(BossSelect{}); });
}

void WorldBossScene::quitScene() {
    // With no boss left or no time remaining there is nothing to lose, and the scene is left
    // without a question.
    if (!fight_.isAnyBossLeft() || gWorldBossMgr->getLeftTime() <= 0) return gSceneMgr->enterMainCity();
    createMsgBox(scope(), {.text = "WB_tips15"}, [](const MsgBoxAnswer& answer) {
        // The box closes on either answer; only a yes leads to the city.
        answer.close();
        if (answer.confirmed) gSceneMgr->enterMainCity();
    });
}
