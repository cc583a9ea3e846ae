#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "net/ProxyManager.h"

#include <string>
#include <type_traits>

struct HttpPair {
    int row;  ///< its position in the order in which a session creates the commands
    void (*make)(ProxyManager& manager);
};
struct SocketPair {
    int row;
    void (*make)(ProxyManager& manager);
};

/// Registers one server area: the command that keeps its state, and the proxy that sends its requests. Define
/// it in the command's source file:
///
///     const HttpRow<HShopCommand, HShopProxy> row{22};
template <class Kind, class Command, class Proxy = void>
struct CommandRow : Registry<Kind>::Entry {
    explicit CommandRow(int row)
        : Registry<Kind>::Entry(std::string(typeName<Command>()), {row, [](ProxyManager& manager) {
                                                                       auto& command = manager.add<Command>();
                                                                       if constexpr (!std::is_void_v<Proxy>)
                                                                           manager.add<Proxy>(command);
                                                                   }}) {}
};
template <class Command, class Proxy = void>
struct HttpRow : CommandRow<HttpPair, Command, Proxy> {
    using CommandRow<HttpPair, Command, Proxy>::CommandRow;
};
/// Like `HttpRow`, for an area that uses the gate.
template <class Command, class Proxy = void>
struct SocketRow : CommandRow<SocketPair, Command, Proxy> {
    using CommandRow<SocketPair, Command, Proxy>::CommandRow;
};
