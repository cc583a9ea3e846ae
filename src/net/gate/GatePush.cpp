#include "net/gate/GatePush.h"

#include "base/Guard.h"
#include "base/Json.h"
#include "base/Log.h"
#include "net/gate/GateLog.h"
#include "net/gate/SocketProxy.h"

void listenToGate(const Scope& owner, STPCODE code, PushBody needs,
                  std::function<void(const Data& body)> handler) {
    // The number is looked up once, at registration; the name is kept for the log.
    gSocketProxy->registerMsgEvent(
        owner, gProtocolNames->valueOf(code),
        [name = code.name, needs, handler = std::move(handler)](const std::string& text) {
            logGateMessage("from the gate: ", name);
            // Only a handler that needs no body is called for an empty one, and it gets an empty
            // map.
            if (text.empty() && needs != PushBody::None) return;
            const JsonResult body = readJson(text.empty() ? "{}" : text);
            if (!body) log::warn(name, " can't be read: ", body.error);
            // With Readable, an unreadable body is dropped after the warning. The other kinds
            // still call the handler, with an empty map.
            if (body || needs != PushBody::Readable)
                guarded(name, [&] { handler(body ? body.data : Data::map()); });
        });
}
