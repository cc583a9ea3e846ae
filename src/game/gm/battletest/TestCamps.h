#pragma once

#include "base/Data.h"
#include "game/gm/formation/TestFormation.h"

#include <string>

class Random;

/// What is drawn anew before each battle.
struct Shuffles {
    bool formation = false, heros = false, level = false, soldier = false;
};
/// The drawn values replace those of the formation.
void shuffle(TestFormation& formation, const Shuffles& drawn, Random& random);

// --- Camp lists of a battle record
/// A hero without a row is logged, and the battle refuses him.
Data makeCamp(const TestFormation& formation);
/// The enemy of a stage of the campaign.
Data makeCampOfStage(const std::string& stage);
