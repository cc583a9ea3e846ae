/*
 * Declares the alchemist's table, in which the change time is a required column, and looks up that
 * time by item.
 */
#include "game/cityfunctions/alchemy/AlchemyTable.h"

#include "base/Log.h"

template <>
Fields<AlchemyRow> fieldsOf() {
    return {{"change_time", &AlchemyRow::change_time, required}};
}

const ConfigTable<AlchemyRow> alchemyItems{"brannock_lair_de"};

double getChangeTimeById(const std::string& item) {
    const AlchemyRow* row = alchemyItems.find(item);
    if (!row) log::warn("the alchemist doesn't know the item ", item);
    return row ? row->change_time : 0;
}
