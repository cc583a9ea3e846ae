/*
 * Declares the scene of the shared boss fight, which overrides the base's hooks for entering,
 * leaving and moving and reacts to the signals of a fight it doesn't own.
 */
#pragma once

#include "game/arena/boss/WorldBossFight.h"
#include "game/arena/boss/views/ActorMoveSceneBase.h"

class BossFigure;
class QVEnquireTipsView;
class WorldBossMapView;
class WorldBossReviveView;

/// The map on which the players of a server fight the world boss together.
class WorldBossScene : public ActorMoveSceneBase {
public:
    WorldBossScene();

protected:
    void onEnter() override;
    void onExit() override;
    void onEnterForeground() override;
    void onEnterBackground() override;
    void actorMove(const GridPath& path) override;

private:
    void initUI();
    void follow();
    void enterFight();
    void showPlayer(const MapPlayer& player);
    void updateBosses();
    void showRevive();
    void forceQuite(bool bigBossFell);
    void quitScene();

    // Belongs to the manager; the scene just refers to it.
    WorldBossFight& fight_;
    // Null until initUI() has built the HUD that holds the node.
    WorldBossMapView* mapView_ = nullptr;
    // Figures by BossId. They live in the actor layer, so the pointers are weak.
    std::map<std::string, Weak<BossFigure>> mBoss_;
    Weak<WorldBossReviveView> mRevivePanel_;
    Weak<QVEnquireTipsView> endPrompt_;
};
