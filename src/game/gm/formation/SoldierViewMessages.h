#pragma once

/// Opens `FormationSoldierView`, where developers choose the soldiers of each hero.
struct FormationSoldiers {
    bool isEnemy = false;
};
