#pragma once

#include "game/city/views/buildings/BuildControlView.h"

#include <memory>

class Building;

/// What nearly every building offers: an explanation, and the upgrade, or ways to hurry the work on it.
std::vector<BuildingBtn> usualButtons(const std::shared_ptr<Building>& building);
