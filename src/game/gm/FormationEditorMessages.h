#pragma once

/// Opens `FormationView`, in which developers arrange the two camps of a test fight.
struct FormationEditor {
    int mode = 0;          ///< 1 edits the formation against players, all else that against the game
    bool isEnemy = false;  ///< the other camp
};
