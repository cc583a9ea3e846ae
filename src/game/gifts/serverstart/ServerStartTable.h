#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

/// What a new server gives its players on some of its first days.
struct ServerStartRow {
    int day = 0;  ///< days since the server opened
    Amounts<double> reward;
};

/// By the number that the server knows the reward by, from 1.
extern const ConfigTable<ServerStartRow> server_start;
