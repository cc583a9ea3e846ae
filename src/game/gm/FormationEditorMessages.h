#pragma once

/// Opens `FormationView`, in which developers arrange a camp of the test battles.
struct FormationEditor {
    int mode = 0;          ///< 1 edits the formations against players, all else that against the game
    bool isEnemy = false;  ///< the other camp's formation, which only battles against players have
};

/// Opens `BattleRuleSetting`, the developers' settings of the battle, over the editor.
struct BattleRules {};
