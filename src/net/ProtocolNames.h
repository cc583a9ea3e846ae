#pragma once

#include "core/Services.h"

#include <string>
#include <unordered_map>

// The code refers to actions and messages by name; `assets/protocol/` maps the names to the values on the
// wire.

/// An action of the game server: `HttpProxyCode{"Get_King_Title"}`.
struct HttpProxyCode {
    const char* name;
};
/// A message of the gate.
struct STPCODE {
    const char* name;
};
/// A message of the servers beside the gate.
struct SOCKET_STP {
    const char* name;
};

/// Looks up the value of a protocol name. A missing name logs an error and gives "" or 0.
class ProtocolNames {
public:
    ProtocolNames();

    std::string valueOf(HttpProxyCode code) const;
    int valueOf(STPCODE code) const;
    int valueOf(SOCKET_STP code) const;

private:
    using Table = std::unordered_map<std::string, std::string>;
    static Table read(const std::string& file);
    static std::string find(const Table& table, const char* name);

    const Table actions_ = read("httpCodes");
    const Table gate_ = read("gateCodes");
    const Table side_ = read("sideCodes");
};

inline constexpr Service<ProtocolNames> gProtocolNames;
