#pragma once

#include "core/tables/Cost.h"
#include "game/army/SoldierStock.h"

/// The resources and the seconds for training so many, before any effect on the time.
Cost trainingCost(const SoldierRow& row, int count);
/// What the player's buffs leave of a training's time.
double spedUpTraining(double need_time);

/// The resources and the seconds for curing these wounded.
Cost cureCost(const SoldierCounts& wounded);
/// Of each kind as many as the player can pay to cure in so many beds, once the kinds before it are paid for.
SoldierCounts affordableCure(SoldierCounts wounded, int beds);
