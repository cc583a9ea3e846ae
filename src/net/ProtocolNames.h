#pragma once

#include "core/Services.h"

#include <string>
#include <unordered_map>

// What client and servers call by names of their own lies in `assets/protocol/`; the code says the name.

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

/// Reads the tables. A name that is missing is an error in the log, and nothing comes back.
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
