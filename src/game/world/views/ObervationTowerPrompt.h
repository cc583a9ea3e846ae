#pragma once

#include "core/tables/CommonEnums.h"
#include "engine/nodes/Node.h"

#include <memory>

/// The blinking sign of what the watchtower has seen. A tap tells more.
std::unique_ptr<Node> newObervationTowerPrompt(ObservationTower_Type type);
