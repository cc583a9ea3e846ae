/*
 * Tells the table reader which keys of "npc" fill an NpcRow; a place needs both coordinates, the
 * row's own keys are optional.
 */
#include "game/hero/NpcTable.h"

template <>
Fields<NpcRow::Place> fieldsOf() {
    return {{"x", &NpcRow::Place::x, required}, {"y", &NpcRow::Place::y, required}};
}
template <>
Fields<NpcRow> fieldsOf() {
    return {{"castle", &NpcRow::castle},
            {"model", &NpcRow::model},
            {"title", &NpcRow::title},
            {"pos", &NpcRow::pos},
            {"funtion", &NpcRow::funtion}};
}
const ConfigTable<NpcRow> npcs{"npc"};
