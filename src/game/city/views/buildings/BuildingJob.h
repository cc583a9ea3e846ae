#pragma once

#include "base/Words.h"
#include "core/tables/ItemTable.h"

#include <functional>
#include <optional>
#include <string>

/// What a building's ring offers for ending a job sooner: items and diamonds.
struct JobHurrying {
    ITEM_TYPE item_type{};
    int build_idu = 0;      ///< the building on which the server books the job
    std::string promptKey;  ///< of the diamond confirmation
    /// Sends the order once the price is confirmed. The node may be gone by then.
    std::function<void()> finish;
    Words itemText = "castle_acceleration";
    Words finishText = "castle_cImmediately";
    std::function<void()> onFinishTapped;
    bool itemsLeaveRingOpen = false;
};

/// Something that takes its time in a building: a training, a cure, a research. Its owner runs the timer, see
/// `startJobTimer`; the node only shows it. A building class names it and says when it has changed:
///
///     std::optional<BuildingJob> job() const override { return BuildingJob{"MILL_TIMER", "flour.png"}; }
///     void init() override { mill().changed.connect(scope(), [this] { refreshState(); }); }
struct BuildingJob {
    std::string timer_id;  ///< the job runs as long as this timer does
    std::string icon;      ///< beside the bar
    /// A job that can be hurried takes the upgrade out of the ring.
    std::optional<JobHurrying> hurrying;
};
