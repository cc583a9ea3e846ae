/*
 * Keeps the client's record of the city wall: its durability and fire, the traps, and the training
 * and repair under way. Data from login and from the server's replies goes through
 * setCityWallData(), which stores it, sets timers for the works and tells the views. When a timer
 * runs out, the wall's data is requested again, so finished works are settled by the server.
 * Speed-ups arrive as HurryWall orders and move the end times, after which the timers must be set
 * anew.
 */
#include "game/wall/HCityWallCommand.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/hud/HudMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/wall/WallMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

// The fire_type that counts as burning; with another one the wall doesn't burn, whatever the end
// time.
constexpr int burns = 2;

const HttpRow<HCityWallCommand, HCityWallProxy> row{12};

const LoginStep state{LoginOrder::Wall, "wall", [](const Data& info) {
                          if (info["wall_data"]) _GPHC<HCityWallCommand>()->setCityWallData(info);
                      }};

void refreshQueues() {
    _GSN(SC_CITY_WALL_DATA{});
    for (const EnumQueue queue : {EnumQueue::buildTraps, EnumQueue::fixWall, EnumQueue::fixTraps})
        _GSN(UPDATE_QUEUE_VIEW{queue});
}

// An empty record from the server means that no work is under way.
std::optional<TrapWork> readWork(const Data& work) {
    return work.size() ? std::optional(readServerRecord<TrapWork>(work)) : std::nullopt;
}

}  // namespace

HCityWallCommand::HCityWallCommand() : BuildingCommand(building::wall) {
    // The wall's figures depend on its level, so a level-up asks for them again.
    gEvent->addTaskListener<BUILDING_LVUP>(scope(), [](const BUILDING_LVUP& raised) {
        if (raised.build_id == building::wall) _GPHP<HCityWallProxy>()->requestCityWallData();
    });
    gQuestions->obey<HurryWall>(scope(),
                                [this](const HurryWall& order) { hurry(order.object, order.end_time); });
}

bool HCityWallCommand::isBurning() const {
    return data_.stateData.fire_type == burns && data_.stateData.fire_end_time > getServerTime();
}

// Works the durability out backwards from the end of the recovery, so nothing has to count it up.
// With max_hp 1000, a rate of 2 and 100 seconds left it is 1000 - 200 = 800, never below 0. Once
// the end has passed it is max_hp, and while the wall burns before that, useHp stays as it is. The
// result is written into the record too.
const HCityWallCommand::State& HCityWallCommand::getStateData() {
    State& state = data_.stateData;
    const double now = getServerTime();
    if (state.recovery_end_time <= now) {
        state.useHp = state.max_hp;
    } else if (!isBurning()) {
        const double perSecond = building::getEffect(building::wall, getLv())["auto_recovery"].number();
        state.useHp = std::max(0.0, std::floor(state.max_hp - perSecond * (state.recovery_end_time - now)));
    }
    return state;
}

void HCityWallCommand::setCityWallData(const Data& info) {
    if (const Data wall = info["wall_data"]) {
        // Without wall_info the old state stays, whereas the formation and both works are replaced
        // each time.
        if (const Data state = wall["wall_info"]) takeState(state);
        data_.formation = wall["formation"];
        takeTraps(wall["traps_list"]);
        data_.trainData = readWork(wall["train_data"]);
        const Data repair = wall["repair_data"];
        // A repair counts only with both its traps and their number; otherwise the old record is
        // cleared.
        data_.recoveryData = repair["traps_list"] && repair["num"] ? readWork(repair) : std::nullopt;
        awaitWorks();
    }
    refreshQueues();
}

void HCityWallCommand::takeState(const Data& wall_info) {
    State& state = data_.stateData;
    state.hp = state.useHp = wall_info["hp"].number();
    state.max_hp = wall_info["max_hp"].number();
    state.wall_def = wall_info["wall_def"].number();
    state.fire_type = static_cast<int>(wall_info["fire_type"].whole());
    state.fire_end_time = wall_info["fire_time"].number();
    state.recovery_end_time = wall_info["end_time"].number();
    const double now = getServerTime();
    // The begin isn't read from the data but noted when a fire is first seen. Later data about a
    // fire still burning keeps it, and the end of the fire resets it to 0.
    if (state.fire_end_time <= now)
        state.fire_begin_time = 0;
    else if (state.fire_begin_time == 0)
        state.fire_begin_time = now;
    tell(CheckIsFire{});
    // While a recovery runs, the value worked out by time replaces the hp just read.
    if (state.recovery_end_time > now) getStateData();
}

// Merges by id: the kinds in the list are overwritten and the others stay, so a list of only some
// traps drops nothing.
void HCityWallCommand::takeTraps(const Data& traps_list) {
    for (auto& [id, traps] : readServerMap<TrapsDataStruct>(traps_list)) {
        traps.trapId = id;
        data_.haveTraps[id] = traps;
    }
}

// The second of each pair refers to the member itself, which lets hurry() change the end time in
// the record.
HCityWallCommand::Works HCityWallCommand::works() {
    return {{{WorkToHurry::trapTraining, data_.trainData}, {WorkToHurry::trapRepair, data_.recoveryData}}};
}

void HCityWallCommand::awaitWorks() {
    for (const auto& [name, work] : works()) {
        const std::string timer = text::of("TRAPS_", name);
        // Rounded up, so that the request doesn't go out before the work has ended: 12.3 seconds
        // left give a count of 13.
        const double left = work ? std::ceil(work->end_time - getServerTime()) : 0;
        // Stopped even when nothing is left to wait for, so no timer remains from a work that was
        // cancelled or hurried.
        gTimer->stop(timer);
        if (left <= 0) continue;
        gTimer->start(timer, {.count = left, .endsAtZero = true}, scope(), [](const Timer::Tick& tick) {
            if (tick.counts <= 0) _GPHP<HCityWallProxy>()->requestCityWallData({.isWaitedFor = false});
        });
    }
}

void HCityWallCommand::hurry(const std::string& object, double end_time) {
    // `object` is either the wall's own id or the name of a work. The check for an empty id keeps
    // an empty object from matching a wall that has none yet.
    if (!getIdu().empty() && object == getIdu()) data_.stateData.recovery_end_time = end_time;
    for (const auto& [name, work] : works()) {
        if (object != name || !work) continue;
        work->end_time = end_time;
        // Asked for here because awaitWorks() sets no timer for a work that has already ended.
        if (end_time <= getServerTime()) _GPHP<HCityWallProxy>()->requestCityWallData();
    }
    awaitWorks();
}

// Only the local record goes; nothing is sent to the server.
void HCityWallCommand::dropEndedTraining() {
    if (data_.trainData && data_.trainData->end_time <= getServerTime()) data_.trainData.reset();
}

void HCityWallCommand::handleMsg(const Reply<City_Wall_View_Data>& reply) {
    // Wrapped in the same shape as the login data, so both take the same path.
    setCityWallData(Data::map({{"wall_data", reply.answer.wall_data}}));
}

void HCityWallCommand::handleMsg(const Reply<Train_Traps>& reply) {
    // A quick order brings the traps themselves and leaves the training record alone; otherwise
    // the reply holds the training that has begun.
    if (reply.asked.quick == 1)
        takeTraps(reply.answer.traps_list);
    else
        data_.trainData = reply.answer.train_data;
    awaitWorks();
    _GSN(REMOVE_CITY_WALL_TRAIN_TRAP_VIEW{});
    _GSN(SC_CITY_WALL_DATA{reply.asked.id});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::buildTraps});
}

void HCityWallCommand::handleMsg(const Reply<Recovery_Traps>& reply) {
    if (reply.asked.quick == 1) {
        _GPHP<HCityWallProxy>()->requestCityWallData();
    } else if (const auto& repair = reply.answer.repair_data) {
        data_.recoveryData = repair;
        awaitWorks();
        // A total time of 0 leaves nothing to wait for, so the record is dropped and the wall's
        // data fetched.
        if (repair->total_time == 0) {
            data_.recoveryData.reset();
            _GPHP<HCityWallProxy>()->requestCityWallData();
        } else {
            _GSN(UPDATE_QUEUE_VIEW{EnumQueue::fixTraps});
        }
    }
    _GSN(SC_CITY_WALL_DATA{});
}

// The content of this reply, like that of the two cancellations below, isn't read; the whole wall
// is requested instead.
void HCityWallCommand::handleMsg(const Reply<Destroy_Traps>&) {
    _GPHP<HCityWallProxy>()->requestCityWallData();
}
void HCityWallCommand::handleMsg(const Reply<Cancle_Train_Traps>&) {
    _GPHP<HCityWallProxy>()->requestCityWallData();
}
void HCityWallCommand::handleMsg(const Reply<Cancle_Recovery_Traps>&) {
    _GPHP<HCityWallProxy>()->requestCityWallData();
}

void HCityWallProxy::requestCityWallData(RequestOptions options) const {
    sendMsg(City_Wall_View_Data{}, options);
}
void HCityWallProxy::requestTrainTraps(const std::string& id, int num, bool quick) const {
    // `quick` travels as 1 or 0, and the reply's handler tests the same field in `asked`.
    sendMsg(Train_Traps{id, num, quick ? 1 : 0});
}
void HCityWallProxy::requestRecoveryTraps(const TrapCounts& traps_list, bool quick) const {
    sendMsg(Recovery_Traps{traps_list, quick ? 1 : 0});
}
void HCityWallProxy::requestDestoryTraps(const std::string& id, int num) const {
    sendMsg(Destroy_Traps{id, num});
}
void HCityWallProxy::requestCancleTrainTraps() const { sendMsg(Cancle_Train_Traps{}); }
void HCityWallProxy::requestCancleRecoveryTraps() const { sendMsg(Cancle_Recovery_Traps{}); }
