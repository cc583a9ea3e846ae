#pragma once

#include "base/Data.h"
#include "localserver/Tables.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

namespace localserver {

class Land;

/// What the server knows of one player.
struct Account {
    std::string token;  ///< shows who asks
    Data state = Data::map();
    std::string channel;  ///< the edition of the last login
    /// When they were done for him before, in this run of the server.
    std::optional<double> lastChores = {};
};

/// Free ones on loopback, picked by the system.
struct Ports {
    int http = 0, gate = 0, side = 0, udp = 0, maps = 0;
};

/// Everything that outlasts a request.
struct World {
    std::string assets;  ///< the folder of the data files
    Tables tables;
    Ports ports;                              ///< the login tells the client where the gate is
    std::map<std::string, Account> accounts;  ///< by token
    Data shared;                              ///< see `state/StartData.h`
    std::shared_ptr<const Land> land;         ///< see `world/Land.h`
};

/// The answer to an action: its result, or a refusal, which is a key of the language packs.
struct Answer {
    Answer(Data info) : info(std::move(info)) {}
    static Answer refusal(std::string msg) {
        Answer answer{Data::map()};
        answer.msg = std::move(msg);
        return answer;
    }

    std::string msg = "success";
    Data info;
    std::optional<double> time = {};  ///< when it was first given, if it can be asked for again
};

/// Who asks, and what a handler may reach.
struct Caller {
    World& world;
    double now;        ///< seconds since the epoch
    Account* account;  ///< always there where a login is needed

    /// Says something over the connection on which the message came; an action speaks to its account's
    /// connections at the gate. The name is one of `assets/protocol/`.
    std::function<void(const std::string& name, const Data& body)> push;
    /// Says something to the account that has this token, wherever such messages go: over its connection to a
    /// shared map, at the gate or beside it.
    std::function<void(const std::string& token, const std::string& name, const Data& body)> tell;
};

enum class Login { Needed, NotNeeded };

/// The server answers what its areas enter here, each from a file of its own. Actions that have another name
/// in `assets/protocol/httpCodes.json` go by that one, or by their own.
///
///     const Action harvest("BuildingAction.win", [](Caller& caller, const Data& fields) -> Answer {
///         ...
///     });
struct Action {
    using Handler = std::function<Answer(Caller&, const Data& fields)>;
    Action(const char* name, Handler handler, Login login = Login::Needed);
};

/// A message over the gate, a side connection or that of a shared map, by its name in `assets/protocol/`, or
/// by its number when it has none.
struct Command {
    using Handler = std::function<void(Caller&, const Data& body)>;
    Command(const char* name, Handler handler, Login login = Login::Needed);
};

/// A client that is left alone sends this action or command on and on: nobody plays by it, and it is no
/// reason to save the world. Stands beside its `Action` or `Command`.
struct Idle {
    explicit Idle(const char* name);
};
bool isIdle(const std::string& name);

/// Commands of these names hear of the end of each connection to the gate or to a shared map on which an
/// account had entered.
inline constexpr const char *leftGate = "left the gate", *leftMap = "left the map";

template <class Handler>
struct Entered {
    Handler handler;
    Login login;
};
/// Nothing for a name that nobody has entered.
const Entered<Action::Handler>* findAction(const std::string& name);
const Entered<Command::Handler>* findCommand(const std::string& name);

}  // namespace localserver
