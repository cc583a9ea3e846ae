/*
 * Sets up a battle's shared state and seeds its generator for frame 0.
 */
#include "battle/fight/Fight.h"

#include "battle/figures/BattleHuman.h"
#include "battle/teams/TeamBase.h"

namespace battle {

Fight::Fight(const BattleTables& tables, const BattleRecord& record) : tables(tables), record(record) {
    reseed();
}

// Defined here because the owning pointers need the complete team and figure types to delete them.
Fight::~Fight() = default;

}  // namespace battle
