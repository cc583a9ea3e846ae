/*
 * Hears the gate's error push and either shows its text or ends the session on this device. A kick
 * of 1 chooses the second way, and then the ordinary message is not shown.
 */
#include "net/gate/SErrorCommand.h"

#include "base/Log.h"
#include "net/CommandRows.h"
#include "net/gate/SocketProxy.h"
#include "net/http/RestartPrompts.h"
#include "ui/prompts/Prompts.h"

namespace {

struct ACK_ERROR_CODE {
    static constexpr STPCODE code{"ACK_ERROR_CODE"};
    // A refusal without a readable body is still handled, as number 0 with no kick.
    static constexpr auto needs = PushBody::Any;
    int number = 0;
    std::string msg;
    int kick = 0;
};

const SocketRow<SErrorCommand> row{1};

/// The other device plays on until the player wants to go on with this one.
void giveWay(const Scope& session) {
    log::info("the account has logged in elsewhere");
    gProxyManager->closeSocket();
    // Without a host and port `SocketProxy::connect` returns early, so no later attempt can take
    // the account back before the restart.
    gSocketProxy->setAddress({}, 0);
    askForRestart(session, [] { showFatalBox("err_code_elsewhere"); });
}

}  // namespace

template <>
Fields<ACK_ERROR_CODE> fieldsOf() {
    return {
        {"code", &ACK_ERROR_CODE::number},
        {"msg", &ACK_ERROR_CODE::msg},
        {"kick", &ACK_ERROR_CODE::kick},
    };
}

SErrorCommand::SErrorCommand() {
    on<ACK_ERROR_CODE>([this](const ACK_ERROR_CODE& error) {
        log::info("the gate reports error ", error.number, ": ", error.msg);
        if (error.kick == 1) return giveWay(scope());
        showMsg(Finished{text::of(error.number, error.msg)});
    });
}
