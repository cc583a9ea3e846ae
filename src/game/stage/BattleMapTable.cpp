#include "game/stage/BattleMapTable.h"

template <>
Fields<MapDecoration> fieldsOf() {
    return {{"name", &MapDecoration::name, required},
            {"x", &MapDecoration::x, required},
            {"y", &MapDecoration::y, required}};
}

const ConfigTable<std::vector<MapDecoration>> battleBgEffect{"BattleBgEffect"};

std::vector<std::string> sheetsOfMap(const std::string& mapId) {
    std::vector<std::string> sheets{mapId};
    if (const auto* decorations = battleBgEffect.find(mapId))
        for (const MapDecoration& decoration : *decorations) sheets.push_back(decoration.name);
    return sheets;
}
