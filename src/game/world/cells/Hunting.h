#pragma once

struct MonsterRow;

/// Whether the player may attack such a monster. If not, says which technology he lacks, or offers items for
/// the missing action power.
bool checkCanHunt(const MonsterRow& monster);
