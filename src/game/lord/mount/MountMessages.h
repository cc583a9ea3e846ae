#pragma once

#include <string>

struct REMOVE_LORDMOUNTVIEW {};

/// Offers a special mount for its shards, on the older screen.
struct MountExchange {
    std::string mount_id;
};
