#include "game/cityfunctions/alchemy/AlchemyTable.h"

template <>
Fields<AlchemyRow> fieldsOf() {
    return {{"change_time", &AlchemyRow::change_time, required}};
}

const ConfigTable<AlchemyRow> alchemyItems{"brannock_lair_de"};
