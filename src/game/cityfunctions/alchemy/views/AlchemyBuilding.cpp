/*
 * Shows the alchemist's state on the city map: a job while an item changes, and a marker when a
 * result waits. The state is read from the queue of HAlchemyCommand, which ShowAlchemyTimer
 * announces and the timer ends. At the end the building clears the queue itself and shows the
 * marker without waiting for the server. A tap on the marker asks for a new list and opens the
 * workshop.
 */
#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/HAlchemyCommand.h"
#include "game/update/MissingPackage.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

namespace {

HAlchemyCommand& alchemy() { return *_GPHC<HAlchemyCommand>(); }

void showResult() {
    _GPHP<HAlchemyProxy>()->requestAlchemyViewData();
    _GSN(SHOW_ALCHEMY_VIEW{});
}

}  // namespace

/// Shows whether the alchemist rests, changes an item or has finished.
class AlchemyBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        gQuestions->obey<ShowAlchemyTimer>(scope(), [this](const auto&) { setTimer(); });
        gTimer->addEventListener(HAlchemyCommand::timer, scope(), [this](const Timer::Tick& tick) {
            // Ticks with time left change nothing here; only the end of the count does.
            if (tick.counts > 0) return;
            // The queue has to be forgotten before refreshState(), since job() reports a change as
            // long as the queue holds one.
            alchemy().forgetQueue();
            finished_.show(true);
            refreshState();
        });
        // The message may have been sent before this building existed, so the present state is
        // taken over once here.
        setTimer();
    }

    /// The marker of an earlier change stays while the next one runs.
    void setTimer() {
        // With no job running, a change still in the queue is one to collect, and the marker
        // shows. Once it is collected, the next list leaves the queue empty and the marker goes.
        if (!runningJob()) finished_.show(alchemy().getData().alchemyQueue.has_value());
        refreshState();
    }

    std::optional<BuildingJob> job() const override {
        const auto& change = alchemy().getData().alchemyQueue;
        if (!change) return {};
        return BuildingJob{HAlchemyCommand::timer, items[change->item_id].iconName + "_80_80.png"};
    }
    // A result that waits to be collected counts as work, so the building rests only without job
    // and marker.
    bool isIdle() const override { return !runningJob() && !finished_.button(); }

    bool hasRing() const override { return false; }
    void onClicked() override {
        // The workshop opens only if no package download was opened instead.
        if (!openPackageDownload()) _GSN(SHOW_ALCHEMY_VIEW{});
    }

    Marker finished_{*this, {.name = "collect", .sign = "icon_build_desc.png", .action = showResult}};
};

static const BuildingClass<AlchemyBuilding> row{
    "B29", {.picture = {-5, 5}, .ambients = {{"alchemy_light", {3, -12}}}}};
