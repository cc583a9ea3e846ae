#pragma once

#include <map>
#include <string>

struct Composition {
    double time = 0;  ///< its end on the server's clock; 0 when none runs or waits to be collected
    int type = 0;     ///< the number of the recipe
    int get = 0;      ///< gifts received today
};

/// A gift that waits to be received.
struct FactoryGift {
    std::string name, img, head;  ///< of the sender
};

struct FactoryFriend {
    std::string fname, img, head;
    int send = 0;  ///< 1 when a gift may be sent now
};
/// By the friends' ids.
using FactoryFriends = std::map<std::string, FactoryFriend>;
