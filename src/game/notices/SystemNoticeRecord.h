#pragma once

#include "base/Data.h"

#include <string>
#include <vector>

/// Something that the server wants everybody to hear. `systemNotices` tells how it is shown.
struct SystemNoticeDataStruct {
    int tpId = 0;                   ///< row of that table
    std::vector<std::string> data;  ///< the arguments of its text, ready to be shown
};

/// A notice whose arguments can't be read throws a `DataError`.
SystemNoticeDataStruct readSystemNotice(const Data& push);
