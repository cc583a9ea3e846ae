#pragma once

#include "base/Data.h"
#include "net/ProtocolNames.h"

/// Sends the gate requests of one area, with a one-line function for each. The results arrive as pushes: see
/// `SCommandBase.h`.
///
///     void SWorldProxy::requestMassData() const { sendMsg({"Req_Mass_List_DATA"}); }
///     bool SWorldProxy::requestMarchRecall(const std::string& mId) const {
///         return sendOrder({"Req_March_Recall"}, Data::map({{"mId", mId}, {"itemId", "RECALL_M"}}));
///     }
template <class Command>
class ProxyBase {
public:
    explicit ProxyBase(Command& command) : command_(command) {}
    Command& getCommand() const { return command_; }

private:
    Command& command_;
};

/// Sends a question to the gate, which is dropped without a connection. Until the gate has accepted the
/// login, all but "Req_Login" are dropped.
void sendMsg(STPCODE code, const Data& body = Data::map());

/// Sends what the player orders, and says whether it has left. If not, he has been told, the missing
/// connection begins, and the screen that gave the order stays as it is. Whether an order that has left also
/// arrives is watched by the heartbeat.
[[nodiscard]] bool sendOrder(STPCODE code, const Data& body = Data::map());
