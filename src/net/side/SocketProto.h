#pragma once

#include "net/side/SocketBase.h"

#include <cstdint>

/// A connection for binary commands. The servers answer on other ways: what comes back is read and dropped.
class SocketProto : public SocketBase {
public:
    bool sendMsg(std::int32_t command, std::string_view body);

protected:
    void handleMsg(const std::string& frame) override;
};
