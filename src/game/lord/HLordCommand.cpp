/*
 * Holds name, level, state and prison record of the player's lord and tells the screens when they
 * are set. `takeLord` passes the server's record through the setters, which send messages or, for
 * the prison record, change the bound values. Ransom and resurrection also set the state to normal
 * here, while the other two answers only call for his info.
 */
#include "game/lord/HLordCommand.h"

#include "core/tables/ServerRecord.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTipChecks.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HLordCommand, HLordProxy> row{2};

constexpr const char* refershUIIndex = "refershUIIndex";
constexpr const char* removeJailUI = "removeJailUI";

}  // namespace

HLordCommand::HLordCommand() {
    // `setJailData` adds to the count, so it needs a value from the start.
    bindData_.set(refershUIIndex, 0);
    bindData_.set(removeJailUI, false);
}

void HLordCommand::setLordName(const std::string& name) {
    lordName_ = name;
    _GSN(UPDATE_LORD_NAME{1});
    checkLordNeedChangeName();
}

void HLordCommand::setLordNickName(const std::string& name) {
    nickName_ = name;
    _GSN(UPDATE_LORD_NAME{2});
}

void HLordCommand::setLordLv(int lv) {
    lordLv_ = lv;
    _GSN(UPDATE_LORD_NAME{1});
}

void HLordCommand::setLordState(LordState state) {
    lordState_ = state;
    // The record goes before the message is sent, so whoever hears of the free lord no longer
    // finds it.
    if (state == LordState::LORD_STATE_NORMAL && jailData_) setJailData({});
    _GSN(REFERSH_LORD_STATE{});
}

void HLordCommand::freeLord() {
    gLordMgr->getLordInfo(true);
    setLordState(LordState::LORD_STATE_NORMAL);
}

void HLordCommand::setJailData(const Data& record) {
    jailData_.reset();
    if (record.size()) jailData_ = readServerRecord<LordJailDataStruct>(record);
    bindData_.set(removeJailUI, !jailData_);
    // When one record replaces another, `removeJailUI` stays false; the count is what changes
    // then.
    if (jailData_) bindData_.set(refershUIIndex, bindData_[refershUIIndex].whole() + 1);
}

void HLordCommand::takeLord(const Data& lord) {
    // A missing state counts as normal. The prison record comes after it and has the last word,
    // and a missing one clears the old. Name, nickname and level stay as they were when they are
    // missing.
    setLordState(static_cast<LordState>(lord["lordState"].whole(int(LordState::LORD_STATE_NORMAL))));
    setJailData(lord["jail"]);
    if (const auto name = lord["name"].asText()) setLordName(*name);
    if (const auto name = lord["nickName"].asText()) setLordNickName(*name);
    if (const auto lv = lord["lv"].asWhole()) setLordLv(static_cast<int>(*lv));
}

void HLordCommand::handleMsg(const Reply<Prison_Set_Reward>&) { gLordMgr->getLordInfo(true); }
void HLordCommand::handleMsg(const Reply<Prison_Eat_Poison>&) { gLordMgr->getLordInfo(true); }
void HLordCommand::handleMsg(const Reply<Prison_Deliver_Ransom>&) { freeLord(); }
void HLordCommand::handleMsg(const Reply<Prison_Resurrection>&) { freeLord(); }

void HLordProxy::requestPrisonSetReward(const std::string& uid, double num) const {
    sendMsg(Prison_Set_Reward{uid, num});
}
void HLordProxy::requestPrisonDeliverRansom() const { sendMsg(Prison_Deliver_Ransom{}); }
void HLordProxy::requestEatPoison() const { sendMsg(Prison_Eat_Poison{}); }
void HLordProxy::requestPrisonResurrection(bool free) const { sendMsg(Prison_Resurrection{free}); }
