#pragma once

#include "net/side/SocketBase.h"

#include <cstdint>

/// A connection that sends binary commands. The servers answer by other channels, so incoming frames are
/// dropped.
class SocketProto : public SocketBase {
public:
    bool sendMsg(std::int32_t command, std::string_view body);

protected:
    void handleMsg(const std::string& frame) override;
};
