/*
 * Reads the decorations of the battle maps from a config table, picks a map that the client can
 * show and lists the sheets to load for it.
 */
#include "game/stage/BattleMapTable.h"

#include "game/update/Updater.h"

template <>
Fields<MapDecoration> fieldsOf() {
    return {{"name", &MapDecoration::name, required},
            {"x", &MapDecoration::x, required},
            {"y", &MapDecoration::y, required}};
}

const ConfigTable<std::vector<MapDecoration>> battleBgEffect{"BattleBgEffect"};

std::string chooseMap(const std::optional<std::string>& wanted) {
    constexpr int packOfEarlyMaps = 2;
    const std::string id = wanted.value_or(fallbackMap);
    const bool isOfCamelot = id == "BR2" || id == "BR3";
    const bool isEarly = id == "BR4" || id == "BR5" || id == "BR6" || id == "BR7";
    // Either the map's own pack or the whole package will do. With only the early pack there,
    // "BR5" stays "BR5" while "BR12" becomes "BR26".
    const bool isThere = (isOfCamelot && !gUpdater->isNeedDownloadCamelotPackage()) ||
                         (isEarly && !gUpdater->isNeedPredownload(packOfEarlyMaps)) ||
                         !gUpdater->isNeedDownloadPackage();
    return isThere && !id.empty() ? id : fallbackMap;
}

std::vector<std::string> sheetsOfMap(const std::string& mapId) {
    std::vector<std::string> sheets{mapId};
    // A map without a row needs only its own sheet.
    if (const auto* decorations = battleBgEffect.find(mapId))
        for (const MapDecoration& decoration : *decorations) sheets.push_back(decoration.name);
    return sheets;
}
