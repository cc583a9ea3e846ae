/*
 * Times the steps of one record group from the start of their action to their end, and sends both
 * clock readings to the server.
 */
#include "game/guide/GuideStatisticsMgr.h"

#include "base/Clock.h"
#include "engine/Engine.h"
#include "game/general/HManagerCommand.h"
#include "game/guide/GuideStep.h"
#include "net/ProxyManager.h"

static constexpr int reportedRecord = 71;

void GuideStatisticsMgr::addGuideStepExcute(const GuideStep& step) {
    if (step.row().record == reportedRecord) excute_[step.id()] = engine().clock().now();
}

void GuideStatisticsMgr::addGuideStepOver(const GuideStep& step) {
    // Taking the entry out reports a start once. Steps of other groups, or those ended without an
    // action, have no entry and send nothing.
    const auto started = excute_.extract(step.id());
    if (!started) return;
    _GPHP<HManagerProxy>()->setGuideStatistics(Data::map(
        {{"stepId", step.id()}, {"send_time", started.mapped()}, {"recv_time", engine().clock().now()}}));
}
