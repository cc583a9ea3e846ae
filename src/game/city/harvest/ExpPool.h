#pragma once

#include "base/Data.h"
#include "base/Scope.h"

#include <functional>
#include <optional>
#include <string>

class CityRequests;

/// Experience that the altar gathers, for heroes to draw from.
class ExpPool {
public:
    explicit ExpPool(CityRequests& requests) : requests_(requests) {}

    /// Bound: `produce` is what it holds, `hero_list` has the heroes by their ids.
    const Data& getUnitingInfo() const { return info_; }
    void setUnitingInfo(const Data& info) { info.updateTo(info_); }
    void requestView();

    /// `done` gets what is left in the pool, or nothing when the server refuses.
    using Poured = std::function<void(std::optional<double> left)>;
    void pour(const std::string& hero_idu, int cost, Poured done);

private:
    CityRequests& requests_;
    Data info_ = Data::map({{"hero_list", Data::map()}, {"produce", ""}});
    Scope scope_;
};
