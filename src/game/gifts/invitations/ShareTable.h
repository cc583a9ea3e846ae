#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// The texts with which a player is asked to invite friends, by the occasion; all are text keys.
struct ShareRow {
    std::string title, content;
    std::string btn_key;
    std::string share_key;  ///< for the friends
    int replace = 0;        ///< nobody reads it
};
extern const ConfigTable<ShareRow> share_FB;
