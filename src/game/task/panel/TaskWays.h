#pragma once

#include "base/Log.h"

#include <string>

struct GrowthCondition;

/// Steps towards the places where tasks are done. Which task takes which is a table of each screen.
namespace taskWay {

/// Opens the campaign's map, at the stage that a main or branch task asks for.
void toStage(const std::string& id);
/// The same by way of the dungeon portal, in scenes that have one.
void throughPortal(const std::string& id);
void toArena(const std::string& id);

/// What happens at the building that the camera has found.
enum class AtBuilding { Arrow, Buttons };
// These lead to a free place where the building doesn't stand yet. In the city only.
/// To a building that is still below the level that a main or branch task asks for.
void toLowBuilding(const std::string& id, AtBuilding arrival);
/// To the barracks that train the soldiers of a main or branch task.
void toBarracks(const std::string& id);
/// To the building of a growth task.
void toGrowthBuilding(const GrowthCondition& condition, AtBuilding arrival);
/// Whether the key of a growth condition names a soldier, "S1" to "S20".
bool isSoldier(const std::string& key);

void toHeroes(const std::string& id);
void toLord(const std::string& id);
void toEquipment(const std::string& id);

/// The entry of a screen's table that holds a type of task.
template <class Type>
struct Entry {
    Type type;
    void (*go)(const std::string& id);
};
/// Takes the way that a table gives for a type. Returns false, and goes nowhere, if it has none.
template <class Table, class Type>
bool followIfAny(const Table& table, Type type, const std::string& id) {
    for (const Entry<Type>& entry : table) {
        if (entry.type != type) continue;
        entry.go(id);
        return true;
    }
    return false;
}
/// The same with a table that needs one for each type that a player can meet there.
template <class Table, class Type>
void follow(const Table& table, Type type, const std::string& id) {
    if (!followIfAny(table, type, id)) log::error("no way leads to the task ", id);
}

}  // namespace taskWay
