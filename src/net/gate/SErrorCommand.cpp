#include "net/gate/SErrorCommand.h"

#include "base/Log.h"
#include "core/MyApp.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"

namespace {

struct ACK_ERROR_CODE {
    static constexpr STPCODE code{"ACK_ERROR_CODE"};
    static constexpr auto needs = PushBody::Any;
    int number = 0;
    std::string msg;
    int kick = 0;
};

const SocketRow<SErrorCommand> row{1};

void show(const ACK_ERROR_CODE& error) {
    log::info("the gate reports error ", error.number, ": ", error.msg);
    showMsg(Finished{text::of(error.number, error.msg)});
    if (error.kick != 1) return;
    log::info("the account has logged in elsewhere");
    gProxyManager->closeSocket();
    gApp->restart();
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

SErrorCommand::SErrorCommand() { on<ACK_ERROR_CODE>(show); }
