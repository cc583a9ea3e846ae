/*
 * Answers questions about the wall's heroes, durability and traps, and checks the player's orders
 * before they go to the server. It keeps no state: figures come from HCityWallCommand and limits
 * from the building table, while orders leave through HCityWallProxy. The speed-up methods only
 * open an item list for the work in question.
 */
#include "game/wall/CityWallMgr.h"

#include "core/ServerClock.h"
#include "game/city/BuildingTable.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/wall/HCityWallCommand.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

HCityWallCommand& command() { return *_GPHC<HCityWallCommand>(); }
const HCityWallProxy& proxy() { return *_GPHP<HCityWallProxy>(); }
// Looked up on each call, so the limits follow the wall's level.
Data effect() { return building::getEffect(building::wall, command().getLv()); }

// The member pointer chooses which count is summed over all kinds of traps.
WallFigure countTraps(int TrapsDataStruct::*count) {
    WallFigure figure{.limit = effect()["trap_num"].number()};
    for (const auto& [id, traps] : command().getData().haveTraps) figure.value += traps.*count;
    return figure;
}

void offerSpeedUps(ITEM_TYPE type, const std::string& object, double end) {
    _GSN(SHOW_USE_ITEM_LIST_VIEW{
        .item_type = type, .work = {.build_idu = object}, .need_num = end - getServerTime()});
}

}  // namespace

WallFigure CityWallMgr::heroes() const {
    return {double(command().getData().formation.size()), effect()["def_hero"].number()};
}

WallFigure CityWallMgr::durability() const {
    const auto& state = command().getStateData();
    return {state.useHp, state.max_hp};
}

WallFigure CityWallMgr::readyTraps() const { return countTraps(&TrapsDataStruct::currentCanUseNum); }
WallFigure CityWallMgr::damagedTraps() const { return countTraps(&TrapsDataStruct::hurt); }

WallFigure CityWallMgr::allTraps() const {
    const WallFigure ready = readyTraps();
    // With 80 ready, 15 damaged and a limit of 100 this gives 95 of 100, and
    // getCanTrainTrapsMaxNums() gives 5.
    return {ready.value + damagedTraps().value, ready.limit};
}

int CityWallMgr::readyOf(const std::string& trap) const {
    const auto& stock = command().getData().haveTraps;
    const auto found = stock.find(trap);
    return found == stock.end() ? 0 : found->second.currentCanUseNum;
}

int CityWallMgr::getCanTrainTrapsMaxNums() const {
    const WallFigure traps = allTraps();
    return static_cast<int>(traps.limit - traps.value);
}

bool CityWallMgr::checkHaveTrapsInTraining() const {
    // Otherwise a training that is over would block the next one until new data arrives.
    command().dropEndedTraining();
    return command().getData().trainData.has_value();
}

bool CityWallMgr::isTrainable(const std::string& trap) const {
    return std::ranges::any_of(effect()["trap_id"].values(),
                               [&](const Data& id) { return id.text() == trap; });
}

// A running training also refuses a quick order. A count of 0 or less sends nothing and shows a
// message, yet still returns true.
bool CityWallMgr::trainTraps(const std::string& trap, int count, bool quick) const {
    if (checkHaveTrapsInTraining()) {
        showMsg("Maincity_193");
        return false;
    }
    if (count > 0)
        proxy().requestTrainTraps(trap, count, quick);
    else
        showMsg("Maincity_192");
    return true;
}

void CityWallMgr::cancelTraining() const {
    if (!checkHaveTrapsInTraining()) return;
    proxy().requestCancleTrainTraps();
    proxy().requestCityWallData();
}

void CityWallMgr::requestRecovery(const TrapCounts& selection, bool quick) const {
    // Catches an empty selection as well as one whose counts are all 0.
    if (totalOf(selection) <= 0) return showMsg("wall_choose_traps");
    proxy().requestRecoveryTraps(selection, quick);
}

void CityWallMgr::hurryWall() const {
    offerSpeedUps(ITEM_TYPE::SPDW, command().getIdu(), command().getStateData().recovery_end_time);
}

// Does nothing without a training. The name passed as the object is the one by which
// HCityWallCommand::hurry() finds the work again.
void CityWallMgr::hurryTraining() const {
    if (const auto& work = command().getData().trainData)
        offerSpeedUps(ITEM_TYPE::SPDP, WorkToHurry::trapTraining, work->end_time);
}

void CityWallMgr::hurryRepair() const {
    if (const auto& work = command().getData().recoveryData)
        offerSpeedUps(ITEM_TYPE::SPD, WorkToHurry::trapRepair, work->end_time);
}

int totalOf(const TrapCounts& counts) {
    int total = 0;
    for (const auto& [id, count] : counts) total += count;
    return total;
}
