#include "game/cityfunctions/prison/HPrisonCommand.h"

#include "core/ServerClock.h"
#include "core/tables/ServerRecord.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/UserLordMgr.h"
#include "net/CommandRows.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HPrisonCommand, HPrisonProxy> row{16};

constexpr const char* refershPrisonerNums = "refershPrisonerNums";

/// The player's own lord is free and lives.
void freeOwnLord() {
    gLordMgr->getLordInfo(true);
    _GPHC<HLordCommand>()->freeLord();
}

}  // namespace

Prison_View_Data::Answer Prison_View_Data::read(const Data& info) {
    if (const Data list = info["jailList"]) return {readServerRecords<PrisonCellDataStrcut>(list)};
    return {};
}

HPrisonCommand::HPrisonCommand() { bindData_.set(refershPrisonerNums, false); }

void HPrisonCommand::setPrisonerNums(int num) {
    data_.prisonerNums = num;
    bindData_.set(refershPrisonerNums, true);
}

const PrisonCellDataStrcut* HPrisonCommand::findPrisoner(const std::string& uid) const {
    const auto found = data_.prisonViewData.find(uid);
    return found == data_.prisonViewData.end() ? nullptr : &found->second;
}

void HPrisonCommand::askAfterEnd() {
    bool isNews = false;
    for (const auto& [uid, prisoner] : data_.prisonViewData) {
        if (prisoner.endTime > getServerTime()) continue;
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
    data_.prisonViewData.clear();
    for (const PrisonCellDataStrcut& prisoner : *prisoners) data_.prisonViewData[prisoner.uid] = prisoner;
    setPrisonerNums(static_cast<int>(prisoners->size()));
    _GSN(SC_PERSION_VIEW_DATA{});
}

void HPrisonCommand::handleMsg(const Reply<Prison_Release_Lord>&) {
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

void HPrisonCommand::handleMsg(const Reply<Prison_Set_Reward>&) { gLordMgr->getLordInfo(true); }
void HPrisonCommand::handleMsg(const Reply<Prison_Eat_Poison>&) { gLordMgr->getLordInfo(true); }
void HPrisonCommand::handleMsg(const Reply<Prison_Deliver_Ransom>&) { freeOwnLord(); }
void HPrisonCommand::handleMsg(const Reply<Prison_Resurrection>&) { freeOwnLord(); }

void HPrisonProxy::requestPrisonViewData() const { sendMsg(Prison_View_Data{}); }
void HPrisonProxy::requestPrisonReleaseLord(const std::string& uid) const {
    sendMsg(Prison_Release_Lord{uid});
}
void HPrisonProxy::requestPrisonSetReward(const std::string& uid, double num) const {
    sendMsg(Prison_Set_Reward{uid, num});
}
void HPrisonProxy::requestPrisonSetRansom(const std::string& uid, double num) const {
    sendMsg(Prison_Set_Ransom{uid, num});
}
void HPrisonProxy::requestPrisonDeliverRansom() const { sendMsg(Prison_Deliver_Ransom{}); }
void HPrisonProxy::requestPrisonExecuted(const std::string& uid) const { sendMsg(Prison_Executed{uid}); }
void HPrisonProxy::requestEatPoison() const { sendMsg(Prison_Eat_Poison{}); }
void HPrisonProxy::requestPrisonResurrection(bool free) const { sendMsg(Prison_Resurrection{free}); }
