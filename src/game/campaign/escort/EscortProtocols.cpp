/*
 * Describes the binary records of the escort map's server and pairs each with its socket code. One
 * description of a player serves both the list in the login answer and the single newcomer.
 */
#include "game/campaign/escort/EscortProtocols.h"

namespace {

Protocol userVO() {
    return Protocol{{defineDesc("x", PT_UShort), defineDesc("y", PT_UShort), defineDesc("u", PT_MiniString),
                     defineDesc("m", PT_UShort), defineDesc("p", PT_UShort), defineDesc("w", PT_UShort),
                     defineDesc("c", PT_UShort), defineDesc("wp", PT_UShort), defineDesc("n", PT_MiniString),
                     defineDesc("g", PT_MiniString), defineDesc("title", PT_MiniString),
                     defineDesc("gid", PT_Int), defineDesc("vip", PT_UChar), defineDesc("gf", PT_MiniString),
                     defineDesc("b_id", PT_UShort)}};
}

// Puts `stp` in front, so that the callers list only what follows it: the fields {`uid`} become
// {`stp`, `uid`}. The same code goes beside the description, for whoever registers the record with
// a socket.
EscortProtocols::Record recordOf(SOCKET_STP code, std::vector<Protocol::Field> fields) {
    fields.insert(fields.begin(), defineDesc("stp", PT_UChar));
    return {code, Protocol(std::move(fields))};
}

}  // namespace

EscortProtocols::EscortProtocols()
    : mPTLogin(recordOf(SOCKET_STP{"ESCORT_ENTER"},
                        {defineDesc("langid", PT_UShort, {}, false, 0),
                         defineDesc("userList", PT_Array(userVO())), defineDesc("b_id", PT_UShort)})),
      mPTUserEnter(recordOf(SOCKET_STP{"ESCORT_ACTOR_ENTER"}, {defineDesc("user", userVO())})),
      mEscortEnd(recordOf(SOCKET_STP{"ESCORT_END"}, {defineDesc("uidList", PT_Array(PT_MiniString))})),
      mPTPK(recordOf(SOCKET_STP{"ESCORT_PK"}, {defineDesc("uid", PT_MiniString)})) {}
