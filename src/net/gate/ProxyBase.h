#pragma once

#include "base/Data.h"
#include "net/ProtocolNames.h"

/// Sends the gate requests of one area, with a one-line function for each. The results arrive as pushes: see
/// `SCommandBase.h`.
///
///     void SWorldProxy::requestMarchRecall(const std::string& mId) const {
///         sendMsg({"Req_March_Recall"}, Data::map({{"mId", mId}, {"itemId", "RECALL_M"}}));
///     }
template <class Command>
class ProxyBase {
public:
    explicit ProxyBase(Command& command) : command_(command) {}
    Command& getCommand() const { return command_; }

private:
    Command& command_;
};

/// Sends a message to the gate. Until the gate has accepted the login, all but "Req_Login" are dropped.
void sendMsg(STPCODE code, const Data& body = Data::map());
