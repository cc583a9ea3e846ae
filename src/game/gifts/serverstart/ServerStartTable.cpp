/*
 * Binds the config table `server_start` to its row type, with both columns required.
 */
#include "game/gifts/serverstart/ServerStartTable.h"

template <>
Fields<ServerStartRow> fieldsOf() {
    return {{"day", &ServerStartRow::day, required}, {"reward", &ServerStartRow::reward, required}};
}

const ConfigTable<ServerStartRow> server_start{"server_start"};
