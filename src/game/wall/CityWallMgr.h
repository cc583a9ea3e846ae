#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/wall/WallRecords.h"

#include <string>

/// The rules of the city wall and its traps. The state is that of `HCityWallCommand`.
class CityWallMgr : public ModuleBase {
public:
    // --- The figures of the wall
    WallFigure heroes() const;
    WallFigure durability() const;
    WallFigure readyTraps() const;
    WallFigure damagedTraps() const;
    /// Damaged traps take up room too.
    WallFigure allTraps() const;
    int readyOf(const std::string& trap) const;

    // --- Building traps
    /// How many more traps the wall takes; below 0 when it holds too many.
    int getCanTrainTrapsMaxNums() const;
    /// Also drops the record of a training that has ended.
    bool checkHaveTrapsInTraining() const;
    bool isTrainable(const std::string& trap) const;
    /// With `quick` they are there at once, for diamonds. False when a training runs already.
    bool trainTraps(const std::string& trap, int count, bool quick) const;
    /// Does nothing when the training has ended.
    void cancelTraining() const;

    void requestRecovery(const TrapCounts& selection, bool quick) const;

    // --- The lists of speed-up items
    void hurryWall() const;
    void hurryTraining() const;
    void hurryRepair() const;
};

inline constexpr Module<CityWallMgr> gCityWallMgr;

int totalOf(const TrapCounts& counts);
