/*
 * Holds the socket to the escort map's server and mirrors who travels there. Entering ends the
 * former connection, sets up the socket, registers a listener for each kind of record and only
 * then connects; the login message goes out once the connection stands. The records that arrive
 * change the travellers and the player's own box, after which a signal tells the screens.
 */
#include "game/campaign/escort/EscortMap.h"

#include "base/Record.h"
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "game/lord/UserLordMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

Protocol userVO() {
    std::vector<Protocol::Field> fields = mapPlayerFields();
    fields.push_back(defineDesc("gf", PT_MiniString));
    fields.push_back(defineDesc("b_id", PT_UShort));
    return Protocol(std::move(fields));
}

}  // namespace

EscortMap::EscortMap()
    : mPTLogin(mapRecord({defineDesc("langid", PT_UShort, {}, false, 0),
                          defineDesc("userList", PT_Array(userVO())), defineDesc("b_id", PT_UShort)})),
      mPTUserEnter(mapRecord({defineDesc("user", userVO())})),
      mEscortEnd(mapRecord({defineDesc("uidList", PT_Array(PT_MiniString))})),
      mPTPK(mapRecord({defineDesc("uid", PT_MiniString)})) {}

void EscortMap::enter(const std::string& host, int port) {
    // Ends the listeners of an earlier `enter` too, or each record would be taken twice.
    leave();
    socket_.init(host, port, true);
    // The login needs an open connection, so it is sent from this signal and not after `connect`
    // below.
    socket_.connected.connect(connection_, [this] {
        socket_.sendMsg(Data::map({{"stp", gProtocolNames->valueOf(SOCKET_STP{"ESCORT_ENTER"})},
                                   {"a", gUser->getModuleData("actorInfo")["app_id"]},
                                   {"u", gLordMgr->getLordUid()},
                                   {"access_token", gNetwork->getToken()}}));
    });
    listen(SOCKET_STP{"ESCORT_ENTER"}, mPTLogin, [this](const Data& record) {
        // A refusal leaves the travellers and the own box as they were, and its number is the key
        // of the text shown.
        if (record["langid"].whole() != 0) return showMsg(_T(record["langid"].text()));
        // The answer lists all travellers, so those of an earlier visit must go first.
        travellers_.clear();
        for (const Data& user : record["userList"].values()) add(user);
        ownBox_ = int(record["b_id"].whole());
        changed();
    });
    listen(SOCKET_STP{"ESCORT_ACTOR_ENTER"}, mPTUserEnter, [this](const Data& record) {
        add(record["user"]);
        changed();
    });
    listen(SOCKET_STP{"ESCORT_END"}, mEscortEnd, [this](const Data& record) {
        for (const Data& uid : record["uidList"].values()) {
            travellers_.erase(uid.text());
            if (uid.text() == gLordMgr->getLordUid()) ownBox_ = 0;
        }
        changed();
    });
    listen(SOCKET_STP{"ESCORT_PK"}, mPTPK, [this](const Data& record) { robbed(record["uid"].text()); });
    socket_.connect();
}

// The travellers and the own box keep their last values, without a signal, until the next accepted
// login replaces them.
void EscortMap::leave() {
    connection_.end();
    socket_.close();
}

void EscortMap::listen(SOCKET_STP code, const Protocol& form, std::function<void(const Data&)> take) {
    // `form` is captured by reference and must outlive the listener. The members that `enter`
    // passes do: they are declared before `socket_`, and so are destroyed after it.
    socket_.addRecordListener(connection_, code, [&form, take = std::move(take)](ByteBuffer& buffer) {
        take(form.readStream(buffer));
    });
}

void EscortMap::add(const Data& user) {
    // Assigns instead of inserting, so a player who enters again replaces his old record.
    travellers_[user["u"].text()] = {readServerRecord<MapPlayer>(user), int(user["b_id"].whole())};
}
