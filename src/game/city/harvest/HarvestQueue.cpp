#include "game/city/harvest/HarvestQueue.h"

#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "game/city/CityRequests.h"
#include "game/task/TaskMessages.h"

namespace {

/// Collects what these producers hold. The answer has the player's true counts.
struct HarvestBuildings {
    static constexpr auto action = "BuildingAction.win";
    std::vector<int> slots;

    Data fields() const {
        return Data::map({{"build_list", Data::list(std::vector<Data>(slots.begin(), slots.end()))}});
    }
    using Answer = CityAnswer;
    static Answer read(const Data& info) { return Answer::read(info); }
};

}  // namespace

void HarvestQueue::push(int build_idu, const std::string& resId) {
    waiting_.push_back(build_idu);
    engine().cancel(timer_);
    timer_ = engine().after(scope_, delay, [this, resId] { send(resId); });
}

void HarvestQueue::send(const std::string& resId) {
    requests_.send(HarvestBuildings{std::exchange(waiting_, {})},
                   [resId](const auto&) {
                       gEvent->dispatchTaskEvent(HarvestResources{resId});
                       gEvent->dispatchTaskEvent(COLLECT_RES{});
                   },
                   {.mask = false});
}
