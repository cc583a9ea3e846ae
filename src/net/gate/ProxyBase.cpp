/*
 * Packs a message code and a JSON body into one binary frame and hands it to the socket. Questions
 * pass only after the login, apart from the login itself; orders pass a stricter check and are
 * then watched by the heartbeat.
 */
#include "net/gate/ProxyBase.h"

#include "base/Json.h"
#include "base/Log.h"
#include "engine/network/ByteBuffer.h"
#include "net/NetworkRun.h"
#include "net/ProxyManager.h"
#include "net/gate/GateLog.h"
#include "net/gate/HeartBeatMgr.h"
#include "net/gate/SLoginCommand.h"
#include "net/gate/SocketProxy.h"
#include "ui/prompts/Prompts.h"

#include <string_view>

namespace {

/// False when nothing has left.
bool write(STPCODE code, const Data& body) {
    // One byte for the type, four for the serial, two for the code and four for the body's length.
    // The frame's own length field is not counted: a body of 20 bytes announces 31.
    constexpr std::uint32_t headLength = 11;
    const int number = gProtocolNames->valueOf(code);
    if (number == 0) return false;  // the log has it already
    logGateMessage("to the gate: ", code.name);
    const std::string text = writeJson(body);
    ByteBuffer frame;
    frame.write(static_cast<std::uint32_t>(headLength + text.size()));
    frame.write<std::uint8_t>(1);
    // The serial advances even if the socket then drops the frame.
    frame.write(gNetworkRun->gateSerial++);
    frame.write(static_cast<std::uint16_t>(number));
    frame.writeText<std::uint32_t>(text);
    return gSocketProxy->sendMsg(frame.bytes());
}

}  // namespace

void sendMsg(STPCODE code, const Data& body) {
    if (std::string_view(code.name) == "Req_Login" || gProxyManager->getSocketIsLoginSuccess()) {
        write(code, body);
    } else {
        log::info(code.name, " has to wait for the login at the gate");
        showMsg(Finished{"error socket is not logined state"});
    }
}

bool sendOrder(STPCODE code, const Data& body) {
    if (!checkCanEnterWorld() || !write(code, body)) return false;
    gHeartBeat->watchOrder();
    return true;
}
