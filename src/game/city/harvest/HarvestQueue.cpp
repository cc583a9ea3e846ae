/*
 * Gathers harvested slots and sends them to the server in one request. push adds a slot and
 * restarts a timer, and send runs when that timer ends or when the game goes to the background
 * with slots still waiting. The player's counts have been raised before the answer comes, so the
 * request carries an Undo that asks for the true counts unless a reply calls it off.
 */
#include "game/city/harvest/HarvestQueue.h"

#include "base/Undo.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/city/CityRequests.h"
#include "game/task/TaskMessages.h"
#include "net/NetMessages.h"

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

HarvestQueue::HarvestQueue(CityRequests& requests) : requests_(requests) {
    engine().machine().phone.listen(scope_, Phone::toBackground, [this](const std::string&) {
        if (!waiting_.empty()) send();
    });
}

void HarvestQueue::push(int build_idu, const std::string& resId) {
    waiting_.push_back(build_idu);
    resource_ = resId;
    // Restarting the wait is what joins the harvests: pushes at 0, 0.5 and 0.9 seconds go out
    // together at 1.9.
    engine().cancel(timer_);
    timer_ = engine().after(scope_, delay, [this] { send(); });
}

void HarvestQueue::send() {
    // Needed when the background sends early, or the timer would later send an empty list.
    engine().cancel(timer_);
    const Undo counts(scope_, [] { tell(RequestCounts{}); });  // they hold the harvest already
    // The list is emptied as it is handed over, so a harvest made while this request is under way
    // goes into the next one.
    requests_.send(HarvestBuildings{std::exchange(waiting_, {})},
                   [resId = resource_, counts](const auto&) {
                       counts.forget();
                       gEvent->dispatchTaskEvent(HarvestResources{resId});
                       gEvent->dispatchTaskEvent(COLLECT_RES{});
                   },
                   {.mask = false});
}
