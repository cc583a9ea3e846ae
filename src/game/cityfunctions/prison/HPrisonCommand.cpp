/*
 * Keeps the list of prisoners and sends the requests about them. A full list from the server
 * replaces the stored one, after which the count and a notice tell the building and the screens.
 * Release, ransom and execution don't edit the stored list; their replies ask for it again.
 */
#include "game/cityfunctions/prison/HPrisonCommand.h"

#include "core/ServerClock.h"
#include "core/tables/ServerRecord.h"
#include "game/city/BuildingTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "net/CommandRows.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HPrisonCommand, HPrisonProxy> row{16};

constexpr const char* refershPrisonerNums = "refershPrisonerNums";

}  // namespace

Prison_View_Data::Answer Prison_View_Data::read(const Data& info) {
    // A missing list differs from an empty one: the first leaves the stored prisoners alone, the
    // second clears them.
    if (const Data list = info["jailList"]) return {readServerRecords<PrisonCellDataStrcut>(list)};
    return {};
}

HPrisonCommand::HPrisonCommand() : BuildingCommand(building::prison) {
    bindData_.set(refershPrisonerNums, false);
}

void HPrisonCommand::setPrisonerNums(int num) {
    data_.prisonerNums = num;
    // The flag tells listeners that the count was written, so the count has to be stored first.
    bindData_.set(refershPrisonerNums, true);
}

const PrisonCellDataStrcut* HPrisonCommand::findPrisoner(const std::string& uid) const {
    const auto found = data_.prisonViewData.find(uid);
    return found == data_.prisonViewData.end() ? nullptr : &found->second;
}

void HPrisonCommand::askAfterEnd() {
    bool isNews = false;
    for (const auto& [uid, prisoner] : data_.prisonViewData) {
        // An end equal to the server's time counts as over.
        if (prisoner.endTime > getServerTime()) continue;
        // For an end of 100, the first call at or after 100 asks and notes 100, and later calls
        // skip it. If the server then gives 200, that end differs from the note and is asked about
        // once it has passed. Several ends in one call share one request.
        const auto asked = askedEnds_.find(uid);
        if (asked != askedEnds_.end() && asked->second == prisoner.endTime) continue;
        askedEnds_[uid] = prisoner.endTime;
        isNews = true;
    }
    if (isNews) _GPHP<HPrisonProxy>()->requestPrisonViewData();
}

void HPrisonCommand::handleMsg(const Reply<Prison_View_Data>& reply) {
    const auto& prisoners = reply.answer.jailList;
    if (!prisoners) return;
    // Pointers from findPrisoner don't outlive this, so callers look the prisoner up again after
    // an answer.
    data_.prisonViewData.clear();
    for (const PrisonCellDataStrcut& prisoner : *prisoners) data_.prisonViewData[prisoner.uid] = prisoner;
    setPrisonerNums(static_cast<int>(prisoners->size()));
    // Sent last, so that screens which react to it read the new list and count.
    _GSN(SC_PERSION_VIEW_DATA{});
}

void HPrisonCommand::handleMsg(const Reply<Prison_Release_Lord>&) {
    // Both dialogs may still show the released lord, so they close before the new list is asked
    // for.
    _GSN(REMOVE_PERSION_SET_RANSOM_VIEW{});
    _GSN(REMOVE_PERSION_DETAIL_VIEW{});
    _GPHP<HPrisonProxy>()->requestPrisonViewData();
}

void HPrisonCommand::handleMsg(const Reply<Prison_Set_Ransom>&) {
    _GPHP<HPrisonProxy>()->requestPrisonViewData();
}

void HPrisonCommand::handleMsg(const Reply<Prison_Executed>&) {
    showMsg("execution_now");
    _GPHP<HPrisonProxy>()->requestPrisonViewData();
}

void HPrisonProxy::requestPrisonViewData() const { sendMsg(Prison_View_Data{}); }
void HPrisonProxy::requestPrisonReleaseLord(const std::string& uid) const {
    sendMsg(Prison_Release_Lord{uid});
}
void HPrisonProxy::requestPrisonSetRansom(const std::string& uid, double num) const {
    sendMsg(Prison_Set_Ransom{uid, num});
}
void HPrisonProxy::requestPrisonExecuted(const std::string& uid) const { sendMsg(Prison_Executed{uid}); }
