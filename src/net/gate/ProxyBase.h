#pragma once

#include "base/Data.h"
#include "net/ProtocolNames.h"

/// Sends the gate requests of one area, one line for each. What comes of them arrives as pushes: see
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

/// Before the gate has taken the login, only that one goes out.
void sendMsg(STPCODE code, const Data& body = Data::map());
