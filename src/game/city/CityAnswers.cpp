#include "game/city/CityAnswers.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/buffs/IncreaseTable.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/CityShowMessages.h"
#include "game/city/construction/BuildingItems.h"

namespace {

std::set<std::string> uncountedBuffs() {
    constexpr int group = 5;
    std::set<std::string> items;
    for (const auto& [entry, rows] : increases[group])
        for (const IncreaseRow& row : rows) items.insert(row.item);
    return items;
}

}  // namespace

void answerAboutCity(CityMgr& city) {
    gQuestions->answer<BuildingLevel>(city.scope(), [&city](const BuildingLevel& asked) {
        const Building* building = city.buildings.getBuildingByBuildId(asked.build_id);
        return building ? building->build_lv() : 0;
    });
    gQuestions->answer<BuildQueueEnds>(city.scope(), [&city](const auto&) {
        std::map<int, double> ends;
        for (const auto& [queue, record] : city.queues.getQueueInfo())
            if (record.start_time != record.time) ends[queue] = record.time;
        return ends;
    });
    gQuestions->obey<UseBuildingItem>(city.scope(), useBuildingItem);
    gQuestions->answer<HurryBuildQueue>(city.scope(), [&city](const HurryBuildQueue& order) {
        const auto number = text::toWhole(order.queue);
        Building* building = number ? city.queues.getBuildingByQueueId(static_cast<int>(*number)) : nullptr;
        if (building) city.queues.setEnd(*building, order.end_time, getServerTime());
        return building != nullptr;
    });
    gQuestions->answer<UncountedBuffs>(city.scope(), [](const auto&) { return uncountedBuffs(); });
}
