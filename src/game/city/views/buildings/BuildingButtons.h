#pragma once

#include "game/city/views/buildings/BuildControlView.h"
#include "game/city/views/buildings/BuildingJob.h"

#include <memory>

class Building;

/// A building's ring: the explanation; the upgrade, or the ways to hurry a construction; the buttons of its
/// class; the ways to hurry its job.
std::vector<BuildingBtn> ringButtons(const std::shared_ptr<Building>& building, std::vector<BuildingBtn> own,
                                     const std::optional<BuildingJob>& job);
