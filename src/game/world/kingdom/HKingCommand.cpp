/*
 * Fetches and stores what the server tells of the kingdom's ruler. HKingProxy sends the requests;
 * the handleMsg() overload for each reply updates data_ and then notifies the views, which read
 * the result through getData(). Replies to changes of notice, grants, titles and enhancements are
 * not stored but start a new reading, so data_ follows what the server reports. The player's own
 * title comes separately, with the login.
 */
#include "game/world/kingdom/HKingCommand.h"

#include "core/player/LoginStep.h"
#include "game/buffs/BuffMessages.h"
#include "game/world/HWorldCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HKingCommand, HKingProxy> row{14};
// If the login data has no title, the setter is not called and the id keeps its value, 0 at the
// start, which isKing() answers with false.
const LoginStep step{LoginOrder::KingTitle, "king's title", [](const Data& info) {
                         if (const Data title = info["lord"]["titleId"])
                             _GPHC<HKingCommand>()->setSelfTitleId(title);
                     }};

const HKingProxy& proxy() { return *_GPHP<HKingProxy>(); }
// Asked anew for each request rather than kept, so a change of kingdom is followed.
int ownKingdom() { return _GPHC<HWorldCommand>()->getKingdom(); }

}  // namespace

void HKingCommand::handleMsg(const Reply<Get_King_View>& reply) {
    // A reply without info leaves the earlier data in place and notifies nobody.
    if (!reply.hasInfo) return;
    data_.wonderViewData = reply.answer;
    _GSN(SC_WONDER_VIEW_DATA{});
}

void HKingCommand::handleMsg(const Reply<Read_King_Notice>& reply) {
    // Without a message the old text stays, yet the notification still goes out, so waiting views
    // hear that the reading is done.
    if (reply.answer.message) data_.noticeMessage = *reply.answer.message;
    _GSN(SC_READ_NOTICE_DATA{});
}

void HKingCommand::handleMsg(const Reply<Read_King_Grant>& reply) {
    // Merges by id: a grant in the reply replaces its earlier record, and one that is not
    // mentioned stays.
    for (const KingdomGrantDataStruct& grant : reply.answer.rewards) data_.kingGrantData[grant.id] = grant;
    _GSN(SC_READ_KING_GRANT{});
}

void HKingCommand::handleMsg(const Reply<Get_King_Title>& reply) {
    if (!reply.hasInfo) return;
    // Cleared first, because the holders are appended below and each new reading would list them
    // twice. Two lords with title "5" give one key with two entries.
    data_.kingdomTiles.clear();
    for (const KingdomTitleDataStruct& title : reply.answer.titles)
        data_.kingdomTiles[title.titleId].push_back(title);
    _GSN(SC_KING_TITLE_DATA{});
}

void HKingCommand::handleMsg(const Reply<Read_King_Enhance>& reply) {
    // No list and an empty list differ: the first keeps the old enhancements, the second removes
    // them all. Both notifications follow in either case.
    if (reply.answer.enhance) {
        data_.enchanceData.clear();
        for (const KingEnchanceDataStruct& buff : *reply.answer.enhance) data_.enchanceData[buff.id] = buff;
    }
    _GSN(SC_KINGDOM_ENHANCE_DATA{});
    _GSN(UPDATE_CITYINCREASEVIEW{});
}

void HKingCommand::handleMsg(const Reply<Thumbnail_Data>& reply) {
    data_.thumbnailData = reply.answer;
    _GSN(SC_WORLD_THUMBNAIL_DATA{});
}

// --- What the king has changed is read again

void HKingCommand::handleMsg(const Reply<Set_King_Notice>&) { proxy().requestGetKingNotice(ownKingdom()); }
// The views hear of the new grant only after this second exchange, when the handler of
// Read_King_Grant sends its notification.
void HKingCommand::handleMsg(const Reply<Set_King_Grant>&) { proxy().requestReadKingGrant(ownKingdom()); }
void HKingCommand::handleMsg(const Reply<Set_King_Title>&) { proxy().requestKingTitle(ownKingdom()); }
// Taking a title away needs no removal here: the full reading rebuilds the map, and the former
// holder is simply not in it.
void HKingCommand::handleMsg(const Reply<Cancle_King_Title>&) { proxy().requestKingTitle(ownKingdom()); }
void HKingCommand::handleMsg(const Reply<Set_King_Enhance>&) { proxy().requestReadKingEnhance(ownKingdom()); }

void HKingProxy::requestKingViewData(std::optional<int> wonderId, std::optional<int> k) const {
    sendMsg(Get_King_View{wonderId, k});
}
void HKingProxy::requestGetKingNotice(std::optional<int> k) const { sendMsg(Read_King_Notice{k}); }
void HKingProxy::requestSetKingNotice(const std::string& msg) const { sendMsg(Set_King_Notice{msg}); }
void HKingProxy::requestReadKingGrant(std::optional<int> k) const { sendMsg(Read_King_Grant{k}); }
void HKingProxy::requestKingGrant(int id, const std::string& uid) const { sendMsg(Set_King_Grant{id, uid}); }
void HKingProxy::requestKingTitle(std::optional<int> k) const { sendMsg(Get_King_Title{k}); }
void HKingProxy::requestSetKingTitle(const std::string& id, const std::string& uid) const {
    sendMsg(Set_King_Title{id, uid});
}
void HKingProxy::requestKingCancleTitle(const std::string& id) const { sendMsg(Cancle_King_Title{id}); }
void HKingProxy::requestReadKingEnhance(std::optional<int> k) const { sendMsg(Read_King_Enhance{k}); }
void HKingProxy::requestSetKingEnhance(int k, const std::string& id) const {
    sendMsg(Set_King_Enhance{k, id});
}
// The reply is ignored, so neither a new reading nor a notification follows.
void HKingProxy::requestAmnesty(std::optional<int> k) const { sendMsg(King_Amnesty{k}); }
void HKingProxy::requestThumbnailData() const { sendMsg(Thumbnail_Data{}); }
// Like the amnesty, this gets a reply that changes nothing here; a view that needs fresh data has
// to call requestThumbnailData() itself.
void HKingProxy::requestThumbnailSetGuildData(int view) const { sendMsg(Thumbnail_Set_Guild_Data{view}); }
