/*
 * Turns the records of the city, the wall and the world into entries for the queue panel. Each
 * kind has a function that reads its owner's data anew and returns entries with a key, an end
 * time, a text and mostly a press; an empty result means that nothing of the kind runs. The table
 * at the end joins these functions with the rules for when strips leave, wait or give way to an
 * idle strip. Nothing is cached here, so an entry is true only for the moment of the call.
 */
#include "game/army/queues/views/QueueKinds.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/HAlchemyCommand.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/guild/GuildMassMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMessages.h"
#include "game/wall/HCityWallCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "game/world/orders/OrdersToMarches.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

using Entries = std::vector<QueueEntry>;
using Press = std::function<void()>;

bool isOver(double endTime) { return endTime <= getServerTime(); }

/// Opens the list of speed-ups. It has a bar only in the city, and only for a work that names its timer.
Press speedUp(ITEM_TYPE type, WorkToHurry work, double endTime) {
    return [=]() mutable {
        using List = SHOW_USE_ITEM_LIST_VIEW;
        if (gSceneMgr->getScene().getSceneId() != SceneId::CityScene) work.timer_id.clear();
        // Computed at the press and not when the entry was made, so the seconds needed are those
        // still left.
        _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = work.timer_id.empty() ? List::Plain : List::UnderCountDown,
                                     .item_type = type,
                                     .work = work,
                                     .need_num = endTime - getServerTime()});
    };
}

// --- The city

Entries constructions() {
    Entries entries;
    for (const auto& [queue, record] : gCityMgr->queues.getQueueInfo()) {
        const Building* building = gCityMgr->buildings.getBuildingById(record.build_idu);
        // A record counts only if its building exists and names the same queue; otherwise it
        // yields no strip.
        if (!building || building->queue_id != queue) continue;
        const std::string idu = text::of(record.build_idu);
        QueueEntry entry{idu, record.time,
                         _TM("queue_info_3", building->lv, buildingName(building->build_id).text)};
        // The press depends on this moment: with 300 free seconds, 300 left can be finished for
        // free, while 300.4 rounds up to 301 and still opens the speed-ups.
        entry.isFree = entry.secondsLeft() <= BuildQueues::getFreeColdTime();
        entry.press = entry.isFree ? [building] { gCityMgr->orders.finishForFree(*building); }
                                   : speedUp(ITEM_TYPE::SPDB, {BuildQueues::timerOf(*building), idu, queue},
                                             record.time);
        entries.push_back(std::move(entry));
    }
    return entries;
}

// The key is the kind of soldier, which is also what REMOVE_QUEUE_CELL names for a training.
Entries trainings() {
    Entries entries;
    for (const auto& [id, training] : _GPHC<HBarracksCommand>()->getData().soldierTrainQueue) {
        const std::string& idu = training.buildingIdu;
        // An id that is no whole number is looked up as 0; a training whose building isn't found
        // is left out.
        if (!gCityMgr->buildings.getBuildingById(int(text::toWhole(idu).value_or(0)))) continue;
        const Press collect = [idu] { _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh(idu, false); };
        // Once the time is up the press collects the soldiers. The kind waits at its end, so the
        // strip stays for that press.
        entries.push_back(
            {id, training.endTime, _TM("queue_info_4", _T("arms_name_" + id).text, training.num),
             isOver(training.endTime) ? collect
                                      : speedUp(ITEM_TYPE::SPDS, {.build_idu = idu}, training.endTime)});
    }
    return entries;
}

// All hospitals together make one entry: it ends with the latest of them and counts the wounded of
// all kinds. With hospitals ending at 500 and 800 the entry ends at 800.
Entries cure() {
    double end = 0;
    for (const Building* hospital : gCityMgr->buildings.getAllBuildingsByBuildId(building::hospital))
        end = std::max(end, hospital->curetime);
    int cureNums = 0;
    for (const auto& [id, soldier] : _GPHC<HBarracksCommand>()->getData().soldierData)
        cureNums += soldier.currentCureNums;
    // Both are needed: an end without wounded, or wounded without an end, is no cure in progress.
    if (end <= 0 || cureNums <= 0) return {};

    const WorkToHurry work{gHospitalCure->getTimerID(),
                           text::of(gHospitalCure->getUsedHospital()->build_idu)};
    return {{"", end, _TM("queue_info_2", cureNums),
             isOver(end) ? [] { gHospitalCure->finishCure(); } : speedUp(ITEM_TYPE::TAP, work, end)}};
}

Entries research() {
    const TechnolohyQueueDataStruct* running = _GPHC<HTechnologyCommand>()->getResearch();
    const Building* institute = gCityMgr->buildings.getBuildingByBuildId(building::institute);
    // The institute is needed besides the record, because the speed-up has to name a building.
    if (!running || !institute) return {};
    const WorkToHurry work{HTechnologyCommand::getTimerID(running->tech_id), text::of(institute->build_idu)};
    return {{"", running->endTime,
             _TM("queue_info_5", running->tech_lv, _T("technology_name_" + running->tech_id).text),
             speedUp(ITEM_TYPE::SPDR, work, running->endTime)}};
}

Entries shelter() {
    const auto& shelter = _GPHC<HSanctuaryCommand>()->getData();
    // An end time of 0 or less stands for no shelter at all, not for one that has ended.
    if (!shelter || shelter->endTime <= 0) return {};
    return {{"", shelter->endTime, _TM("queue_info_6"), [] { _GSN(SHOW_SANCTUARYINFOVIEW{}); }}};
}

Entries alchemy() {
    constexpr std::size_t idPrefix = 3;  // what follows is the level: the 2 of "ORE2"
    const auto& change = _GPHC<HAlchemyCommand>()->getData().alchemyQueue;
    if (!change || change->endTime <= 0) return {};
    const std::string& id = change->item_id;
    return {{"", change->endTime,
             id.size() > idPrefix ? _TM("queue_info_7", id.substr(idPrefix)) : Finished{},
             [] { _GSN(SHOW_ALCHEMY_VIEW{}); }}};
}

/// To the lowest building that can be raised at once, else to the castle, which tells what it lacks. Those
/// that stand there from the start are left out: a tap on most of them opens a screen of their own.
void toBuilders() {
    const Building* next = nullptr;
    // The strict comparison keeps the first of several buildings with the same level.
    for (const auto& [slot, building] : gCityMgr->buildings.getBuildings())
        if (building::getConfigById_Lv(building->build_id, 1).type != "stable" &&
            gCityMgr->canUpgrade(*building) && (!next || building->build_lv() < next->build_lv()))
            next = building.get();
    if (!next) next = gCityMgr->buildings.getBuildingById(1);
    if (!next) return;
    // The id and level are copied, so the jump doesn't depend on the building's record still being
    // there. A building at level 3 is passed on with 4 as the bound.
    gJumpEntryMgr->inCity("builders", [id = next->build_id, below = next->build_lv() + 1] {
        ask(LeadToBuilding{.build_id = id, .belowLv = below, .selects = true});
    });
}

// Without an institute the player is led to a free place for one instead of to the research
// screen.
void toInstitute() {
    gJumpEntryMgr->inCity("research", [] {
        if (gCityMgr->buildings.hasBuilding(building::institute))
            _GSN(SHOW_RESEARCHINSTITUTEVIEW{});
        else
            tell(LeadToFreePlace{building::institute});
    });
}

// --- The wall

HCityWallCommand& wall() { return *_GPHC<HCityWallCommand>(); }

/// The name and the count of a work's first kind of traps.
std::pair<std::string, int> firstTraps(const TrapWork& work) {
    // No list and an empty list both give an empty name and a count of 0.
    if (!work.traps_list || work.traps_list->empty()) return {};
    const auto& [id, count] = *work.traps_list->begin();
    return {_T("arms_name_" + id).text, count};
}

// The object is a building's id or one of the marks in WorkToHurry that stand for work on traps;
// it travels in the same field.
Entries wallWork(const std::string& object, double endTime, Finished info) {
    return {{"", endTime, std::move(info), speedUp(ITEM_TYPE::SPD, {.build_idu = object}, endTime)}};
}

Entries trapTraining() {
    const auto& work = wall().getData().trainData;
    if (!work || work->end_time <= 0) return {};
    const auto [name, count] = firstTraps(*work);
    return wallWork(WorkToHurry::trapTraining, work->end_time, _TM("queue_info_8", name, count));
}

// A burning wall has no recovery to show. Otherwise an entry is returned even when its end has
// passed; since this kind leaves at its end, shows() then gives it no strip.
Entries wallRecovery() {
    if (wall().isBurning()) return {};
    return wallWork(wall().getIdu(), wall().getData().stateData.recovery_end_time, _TM("queue_info_9"));
}

Entries trapRepair() {
    const auto& work = wall().getData().recoveryData;
    if (!work) return {};
    return wallWork(WorkToHurry::trapRepair, work->end_time, _TM("queue_info_10", firstTraps(*work).second));
}

// --- The world

Press pressOf(const MarchQueueDataStruct& march) {
    // A lord on his way back gets no press, and so his strip has no button.
    if (march.type == March_Type::MARCH_TP_LORD_BACK) return {};
    if (march.type != March_Type::MARCH_TP_RALLY_ATK)
        return [id = march.marchId] { marchAccelerate({.marchId = id}); };
    // The guild's screen is asked for first, then the one of its rallies.
    return [] {
        _GSN(SHOW_GUILD_VIEW{});
        _GSN(SHOW_GUILD_MASS_VIEW{});
    };
}

Entries marches() {
    const SWorldCommand* world = _GPSC<SWorldCommand>();
    if (!world) return {};
    Entries entries;
    for (const auto& [id, march] : world->marchQueueData()) {
        if (march->state != March_State::Go && march->state != March_State::Back) continue;
        // A march on its way home shows the place where it began, since that is where it is
        // heading.
        const MeshId goal = march->state == March_State::Back ? march->beginMeshId() : march->endMeshId();
        entries.push_back({id, march->endTime, _TM("queue_info_1", goal.x, goal.y), pressOf(*march)});
    }
    return entries;
}

void showRally(const MassDataStruct& rally) {
    const std::string& guild = _GPHC<HGuildCommand>()->getGid();
    // The player's guild decides which side of the rally is shown, the publisher's first. With
    // neither guild the press does nothing.
    if (guild == rally.publisher.guildId)
        _GSN(SHOW_PARTAKEMASSVIEW{SHOW_PARTAKEMASSVIEW::Publisher, rally});
    else if (guild == rally.assailant.guildId)
        _GSN(SHOW_PARTAKEMASSVIEW{SHOW_PARTAKEMASSVIEW::Attacked, rally});
}

Entries rallies() {
    const SWorldCommand* world = _GPSC<SWorldCommand>();
    if (!world) return {};
    const std::string& self = _GPHC<HWorldCommand>()->getUserUidk();
    Entries entries;
    // A rally counts if the player called it, is its target or takes part.
    for (const auto& [id, rally] : world->massData())
        if (rally->publisher.uid == self || rally->assailant.uid == self || rally->participant.contains(self))
            entries.push_back({id, rally->endTime, _TM("queue_info_12"), [rally] { showRally(*rally); }});
    return entries;
}

using enum QueueKind::AtEnd;
using enum QueueKind::Dropped;

// A row that stops early takes the defaults of QueueKind: its strips may go at a tick or a
// refresh, leave when the time is up, and have no idle strip. A kind with an idle text needs
// toWork as well. The kinds marked AtTick are not dropped by a refresh that finds their record
// gone.
constexpr QueueKind kinds[] = {
    {EnumQueue::march, "QueueViewMarchCell", marches, AtTick},
    {EnumQueue::training, "QueueViewTrainSoldierCell", trainings, AtTick, Waits, "queue_complete_4"},
    {EnumQueue::build, "QueueViewBuildUpCell", constructions, AtTick, Leaves, nullptr, "Maincity_252",
     toBuilders},
    {EnumQueue::hospital, "QueueViewHospitalCell", cure, AtEither, Waits, "queue_complete_2"},
    {EnumQueue::tech, "QueueViewTechCell", research, AtEither, Leaves, nullptr, "Maincity_253", toInstitute},
    {EnumQueue::shelter, "QueueViewSanctuaryCell", shelter},
    {EnumQueue::buildTraps, "QueueViewTrapsBuildCell", trapTraining},
    {EnumQueue::fixWall, "QueueViewCityWallRecoveryCell", wallRecovery},
    {EnumQueue::fixTraps, "QueueViewTrapsRecoveryCell", trapRepair},
    {EnumQueue::rally, "QueueViewMassCell", rallies},
    // The alchemist's building drops the record when the change ends, while the item still waits.
    {EnumQueue::transform, "QueueViewAlchemyCell", alchemy, AtRefresh, Waits},
};

}  // namespace

std::span<const QueueKind> queueKinds() { return kinds; }

// 0.2 seconds left give 1 and 3 seconds past the end give 0, so the result is 0 exactly when the
// end is reached.
double QueueEntry::secondsLeft() const { return std::max(0.0, std::ceil(endTime - getServerTime())); }

std::optional<QueueEntry> QueueKind::find(const std::string& key) const {
    // The kind's entries are read afresh, and the list belongs to this call, so the match can be
    // moved out.
    for (QueueEntry& entry : entries())
        if (entry.key == key) return std::move(entry);
    return {};
}
