#include "game/stage/views/BattleScene.h"

#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "game/lord/LordMessages.h"

void BattleScene::onEnter() {
    constexpr int fastFromLevel = 15;
    if (ask(IsDirectFight{}).value_or(false)) closeGuideMask();
    tell(EnterBattleStage{.start = start_, .selfPos = playerSide()});
    if (ask(IsBattleFast{}).value_or(false) && ask(LordLevel{}).value_or(0) >= fastFromLevel)
        engine().setPlaySpeed(2);
    GameScene::onEnter();
}

void BattleScene::onExit() {
    engine().setPlaySpeed(1);
    GameScene::onExit();
}

/// A replay may show the player as the attacked.
int BattleScene::playerSide() const {
    const auto second = start_.lord["2"]["uid"].asText();
    return second && second == ask(LordUid{}) ? 2 : 1;
}
