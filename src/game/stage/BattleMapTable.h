#pragma once

#include "core/tables/ConfigTable.h"

#include <optional>
#include <string>
#include <vector>

/// For a battle without a map of its own.
inline constexpr const char* fallbackMap = "BR26";
/// The map that is shown: the wanted one if the client has its pack, else the fallback.
std::string chooseMap(const std::optional<std::string>& wanted);

/// An animation that loops on a battle's map, at a point of the map.
struct MapDecoration {
    std::string name;  ///< of the animation and of its sheet
    float x = 0;
    float y = 0;
};
/// By map id: "BR7".
extern const ConfigTable<std::vector<MapDecoration>> battleBgEffect;

/// The sheets of a map's tiles and decorations, to be loaded together with those of the figures.
std::vector<std::string> sheetsOfMap(const std::string& mapId);
