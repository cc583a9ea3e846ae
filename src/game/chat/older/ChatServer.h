#pragma once

#include <string>

/// Where the older chat's own server is.
struct ChatServerAddress {
    std::string host;  ///< empty: there is none
    int port = 0;
};
/// What the login has named, else that of the edition.
ChatServerAddress chatServer();
