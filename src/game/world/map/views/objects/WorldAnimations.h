#pragma once

#include "core/tables/ConfigTable.h"
#include "engine/nodes/Animations.h"
#include "game/world/WorldEnums.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

struct CreepsAnimationRow {
    std::vector<std::string> frame;  ///< pictures of the monster's sheet
    float interval = 0.12f;          ///< seconds a frame
};
/// By `CreepsType`, and then by `CreepsActionState`.
extern const ConfigTable<std::map<std::string, CreepsAnimationRow>> CreepsAnimationConfigs;

/// Without frames for an unknown monster or action.
std::shared_ptr<const Animation> getCreepsAnimation(CreepsType type, const std::string& state);
