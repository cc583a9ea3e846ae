#pragma once

/// Tells the scenes apart; the tutorial tables hold these numbers.
enum class SceneId {
    CityScene = 1,
    MiniCamelotScene = 2,
    LoginScene,
    LoginStoryScene,
    TransitionScene,
    WorldScene,
    BattleScene,
    BattleDebugScene,
    FormationScene,
    WorldBossScene,
    CamelotScene,
};
