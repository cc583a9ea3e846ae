#pragma once

#include "base/Scope.h"

#include <cstdint>
#include <string>
#include <vector>

class CityRequests;

/// Tells the server what was harvested: everything that the player collects in one go in one request. None
/// waits while the game is in the background, since the city is read anew afterwards.
class HarvestQueue {
public:
    static constexpr float delay = 1;  ///< seconds after the last harvest

    explicit HarvestQueue(CityRequests& requests);

    /// The slot of a producer, and the code of what it makes.
    void push(int build_idu, const std::string& resId);

private:
    void send();

    CityRequests& requests_;
    std::vector<int> waiting_;
    std::string resource_;  ///< of the last one
    std::uint64_t timer_ = 0;
    Scope scope_;
};
