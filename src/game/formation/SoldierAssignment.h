#pragma once

#include "game/army/ArmyRecords.h"
#include "game/formation/FormationKinds.h"
#include "game/formation/FormationRecords.h"

/// The soldiers from which squads are filled.
struct SoldierSupply {
    std::map<std::string, SoldierDataStruct> barracks;  ///< by soldier id
    int expedition = 0;                                 ///< the ancient expedition's stock, of any kind

    /// How many of a kind stand by in the barracks.
    int canUse(const std::string& soldier) const;
};

namespace formation {

/// Gives each hero without soldiers the barracks' best of his first soldier type, if there are any.
void giveDefaultSoldiers(HeroRecords& records, const SoldierSupply& supply);

/// Fills the squads of the placed heroes. Where the stock counts, the lower places are served first. The
/// arena's kinds assign nothing.
void assignSoldiers(HeroRecords& records, const FormationOrder& order, SoldierSupply supply,
                    const FormationKind& kind);

}  // namespace formation
