/*
 * Reads the story city's data from the table "startConfig": `info` hands out its "info" entry, and
 * `soldiers` builds a new map from the soldier list there, under the list's own keys.
 */
#include "game/guide/story/StartConfig.h"

#include "core/tables/ConfigTable.h"

namespace startConfig {

namespace {

const ConfigTable<Data> answer{"startConfig"};

}  // namespace

const Data& info() { return answer["info"]; }

std::map<std::string, SoldierDataStruct> soldiers() {
    std::map<std::string, SoldierDataStruct> stock;
    for (const auto& [key, entry] : info()["soldier_list"].entries()) {
        SoldierDataStruct& soldier = stock[std::string(key)];
        soldier.soldierId = entry["soldier_id"].text();
        soldier.sum = static_cast<int>(entry["curnum"].whole());
    }
    return stock;
}

}  // namespace startConfig
