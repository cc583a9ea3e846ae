#pragma once

#include "core/LorwickConfig.h"
#include "core/tables/CommonEnums.h"

// Notices that the phone shows while the game isn't running. The settings feature obeys.

struct PushNotice {
    PN_ID id{};
    int tag = 0;  ///< tells notices of one kind apart, such as those of the build queues
};
struct CancelNotice {
    PN_ID id{};
    int tag = 0;
};
struct CancelAllNotices {};
