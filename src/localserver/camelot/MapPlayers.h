#pragma once

#include "localserver/Actions.h"
#include "localserver/PackedRecord.h"

#include <string>

namespace localserver {

/// A cell of a shared map.
struct MapCell {
    int x = 0, y = 0;
};

/// A player as the records of all shared maps describe him.
packed::Fields mapPlayerFields();
/// The same as data: any lord in his present look; nothing for an unknown uid.
Data mapPlayer(Caller& caller, const std::string& uid, MapCell cell);
/// The number of a mount by its id: 501 for "MT2_501", 0 for none.
int mountNumber(const std::string& mount);

}  // namespace localserver
