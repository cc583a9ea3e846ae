#pragma once

#include "base/Data.h"
#include "localserver/Actions.h"
#include "localserver/Trouble.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Clock;

namespace localserver {

/// A small game server on loopback: HTTP actions, the gate, side connections over TCP and UDP, and the files
/// of the update server. It runs on a thread of its own; what it answers is entered by its areas (Actions.h).
class LocalServer {
public:
    /// At its own pace it answers at once. In steps nothing moves but in `isQuiet`: then a test decides what
    /// comes before a request, however fast the threads are.
    enum class Pace { Own, InSteps };

    /// Names and codes come from `assets`/protocol. Any thread may read the clock.
    LocalServer(const Clock& clock, const std::string& assets, Pace pace = Pace::Own);
    ~LocalServer();

    const Ports& ports() const;
    std::string address() const;  ///< "http://127.0.0.1:40001/"

    /// Looks at every connection once more. True when nothing has moved on any since the last call; answers
    /// that are held back on purpose count as given.
    bool isQuiet();

    // --- What tests see and upset. Requests go by the name of their action or command, or by the path of
    // --- their file.
    std::vector<Data> received(const std::string& name);
    void upset(const std::string& name, Trouble trouble, int times = 1);
    /// Takes back the troubles that have not met their request yet.
    void calm();
    int clientsAtGate();
    /// To every client at the gate.
    void push(const std::string& command, const Data& body, const Trouble& trouble = {});
    /// To every client at the gate, whatever it means.
    void pushBytes(const std::string& bytes);
    /// The same to every client of the side connections.
    void pushSide(const std::string& command, const Data& body);
    void pushSideBytes(const std::string& bytes);
    void dropConnections();
    /// As if the machine were off. It comes back on the same ports.
    void goAway();
    void comeBack();
    /// A file of the update server.
    void serve(const std::string& path, std::string content);
    /// Looks at or changes what the server knows.
    void with(const std::function<void(World&)>& look);

private:
    class Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace localserver
