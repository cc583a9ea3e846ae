#pragma once

#include <string>

// VIP items from the bag. The VIP manager sends the request and takes them out of the bag.

struct RequestAddVipTime {
    std::string item_id;
    int num = 1;
};
struct RequestAddVipScore {
    std::string item_id;
    int num = 1;
};
