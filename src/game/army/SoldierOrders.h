#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "game/army/SoldierStock.h"

#include <functional>
#include <optional>
#include <string>

class CityRequests;
class HospitalCure;

/// What the player orders in his barracks and hospitals. They show what comes of it when the city is there.
class SoldierOrders {
public:
    SoldierOrders(CityRequests& requests, HospitalCure& cure) : requests_(requests), cure_(cure) {}

    /// With `quick` they are there at once, for diamonds.
    void train(int build_idu, const std::string& soldier_id, int num, bool quick);
    /// `atOnce`: before the time is over.
    void finishTraining(int build_idu, bool atOnce);

    static constexpr int ofTheWounded =
        1;  ///< the `type` of a dismissal; without one it takes those standing by
    /// Hears how many are left of those from whom the dismissal took.
    using Fired = std::function<void(const std::string& soldier_id, int left)>;
    /// Does nothing while another dismissal is under way.
    void fire(const std::string& soldier_id, int num, std::optional<int> type, Fired fired = {});

    /// Begins a cure in the highest hospital; nothing is sent without one. `atOnce`: for diamonds.
    void cure(const SoldierCounts& wounded, bool atOnce, std::function<void()> accepted = {});

    /// What research and the like add to soldiers.
    void requestAddition();
    Data getAddition(const std::string& soldier_id) const { return additions_[soldier_id]["property"]; }

private:
    CityRequests& requests_;
    HospitalCure& cure_;
    Data additions_;
    bool isFiring_ = false;
    Scope scope_;
};
