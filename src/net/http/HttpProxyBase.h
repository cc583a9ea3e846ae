#pragma once

#include "net/http/GameNetwork.h"

#include <utility>

/// Sends the requests of one server area, with a one-line function for each. The answers go to the command.
///
///     void HKingProxy::requestKingTitle(const std::string& kingdom) { sendMsg(Get_King_Title{kingdom}); }
template <class Command>
class HttpProxyBase {
public:
    explicit HttpProxyBase(Command& command) : command_(command) {}
    Command& getCommand() const { return command_; }

protected:
    template <class Action>
    void sendMsg(Action action, RequestOptions options = {}) const {
        constexpr bool undoes = requires(Command & command, const Reply<Action>& reply) {
            command.handleRefusal(reply);
        };
        options.hearsFailure |= undoes;
        gNetwork->request(
            command_.scope(), std::move(action),
            [&command = command_](const Reply<Action>& reply) {
                if (reply) return command.handleMsg(reply);
                if (!reply.msg.empty()) command.showRefusal(reply.action, reply.msg);
                if constexpr (undoes) command.handleRefusal(reply);
            },
            options);
    }

private:
    Command& command_;
};
