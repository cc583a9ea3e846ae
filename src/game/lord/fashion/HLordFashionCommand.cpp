/*
 * Takes in the answers about the lord's fashions and mounts, stores what they change and then
 * tells the views. Clothes go on to gLordMgr->fashion, while the mounts are kept here in
 * lordMount_. The answer to View_Mounts fills that record, and the other mount answers are dropped
 * with a warning until it's there. Whatever changes the mount he rides goes through ride(), so the
 * record and the lord's figure stay in step. The proxy's methods at the end send the requests.
 */
#include "game/lord/fashion/HLordFashionCommand.h"

#include "base/Log.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/mount/Riding.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HLordFashionCommand, HLordFashionProxy> row{29};

/// False, and a line in the log, for an answer about something that the player doesn't know yet.
template <class Record>
bool isKnown(const std::optional<Record>& record, const std::string& action) {
    if (!record) log::warn(action, " answers before there is anything to change");
    return record.has_value();
}

}  // namespace

// Joins the pieces that gLordMgr holds with the lord's own record, and gives nothing while there
// is no such record. The handlers for saving and buying call it just to learn whether there is
// one.
std::optional<LordFashionDataStruct> HLordFashionCommand::getLordFashion() const {
    const Data lord = lordInfo();
    if (!lord) return {};
    const LordDress& worn = gLordMgr->fashion;
    return LordFashionDataStruct{
        .fashion = worn.getLordFashionClothes(),
        .wing = worn.getLordFashionWing(),
        .weapon = worn.getLordFashionSword(),
        .dress = lord["dress"],
        .dressOn = lord["dressOn"],
        .uid = lord["uid"].text(),
        .uidk = lord["uidk"].text(),
        .lordState = _GPHC<HLordCommand>()->getLordState(),
        .nickName = lord["nickName"].text(),
    };
}

void HLordFashionCommand::handleMsg(const Reply<Save_Fashion>& reply) {
    if (!isKnown(getLordFashion(), reply.action)) return;
    showMsg("word_saveComplete");
    gLordMgr->fashion.takeDressOn(reply.answer.dressOn);
}

void HLordFashionCommand::handleMsg(const Reply<Buy_Fashion>& reply) {
    if (!isKnown(getLordFashion(), reply.action)) return;
    showMsg("word_PS");
    // Stored before the message goes out, so that a view that redraws on it finds the new pieces.
    gLordMgr->fashion.takeDress(reply.answer.dress);
    _GSN(UPDATE_LORDFASHIONVIEW{1});
}

void HLordFashionCommand::handleMsg(const Reply<View_Mounts>& reply) {
    lordMount_ = riding::readMounts(reply.answer);
    _GSN(SHOW_LORDMOUNTVIEW{});
}

void HLordFashionCommand::handleMsg(const Reply<Ride_Mount>& reply) {
    if (!isKnown(lordMount_, reply.action)) return;
    // The answer has no contents, so the new state is taken from the request. A graded mount is
    // sent by its grade alone, yet its mount_id must be filled in, because it's read here.
    ride(reply.asked.type == Ride_Mount::GetOff ? "0" : reply.asked.mount_id);
    _GSN(UPDATESAMLLDATA_LORDMOUNTVIEW{});
}

// The record stays as it was; the views just learn that the request was refused.
void HLordFashionCommand::handleRefusal(const Reply<Ride_Mount>&) {
    _GSN(UPDATESAMLLDATA_LORDMOUNTVIEW{.isRefused = true});
}

void HLordFashionCommand::handleMsg(const Reply<Advance_Mount>& reply) {
    if (!isKnown(lordMount_, reply.action)) return;
    // The grade must be in the record before ride(), which rebuilds the record from its present
    // contents.
    lordMount_->grade = reply.answer.grade;
    ride(reply.answer.on);
    _GSN(UPDATE_LORDMOUNTVIEW{});
}

/// The mount has the number of the item that was given for it.
void HLordFashionCommand::handleMsg(const Reply<Exchange_Mount>& reply) {
    if (!isKnown(lordMount_, reply.action) || !reply.answer.itemId) return;
    const std::string& item = *reply.answer.itemId;
    // The last three characters of the item's id make the mount's id: an item ending in "012"
    // gives "MT2_012". The min() keeps the subtraction from wrapping round when the id is shorter
    // than that.
    const std::string id = "MT2_" + item.substr(item.size() - std::min<std::size_t>(item.size(), 3));
    // Entered as owned before ride() reads the record again.
    lordMount_->special.set(id, 1);
    ride(id);
    _GSN(UPDATE_LORDMOUNTVIEW{});
}

/// His figure shows it elsewhere, too.
void HLordFashionCommand::ride(const std::string& mount_id) {
    // lordMount_ must hold a record here, which the callers check with isKnown(). The new mount is
    // set first, so that readMounts() works from it. The lord's figure gets an empty text when he
    // rides nothing, not the "0" that the record may hold.
    lordMount_->on = mount_id;
    lordMount_ = riding::readMounts(*lordMount_);
    gLordMgr->setLordMount(riding::isRiding(*lordMount_) ? lordMount_->on : "");
}

void HLordFashionProxy::saveMassage(const FashionPieces& pieces) const { sendMsg(Save_Fashion{pieces}); }
void HLordFashionProxy::buyMassage(const FashionPieces& pieces) const { sendMsg(Buy_Fashion{pieces}); }
void HLordFashionProxy::lordMountMassage() const { sendMsg(View_Mounts{}); }
void HLordFashionProxy::nowLordMountMassage(int type, const std::string& mount_id) const {
    // Types outside 1 to 3 are dropped and nothing is sent.
    if (type >= Ride_Mount::Graded && type <= Ride_Mount::GetOff) sendMsg(Ride_Mount{type, mount_id});
}
void HLordFashionProxy::upOrder() const { sendMsg(Advance_Mount{}); }
void HLordFashionProxy::exchangeMassage(const std::string& mount_id) const {
    sendMsg(Exchange_Mount{mount_id});
}
