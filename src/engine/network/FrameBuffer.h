#pragma once

#include "base/Scope.h"

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

/// Cuts what arrives into messages. Each stands behind its length in 32 bits, big-endian.
///
///     socket.received.connect(scope, [this](const std::string& bytes) {
///         if (!buffer_.read(bytes, [this](const std::string& message) { take(message); }))
///             socket_->giveUp("a message longer than allowed");
///     });
class FrameBuffer {
public:
    static constexpr std::size_t longest = 16u << 20;

    /// Hands over every message that is there as a whole, once. Empty ones are left out, and an error in the
    /// handler costs that message alone. False when one is announced that is longer than allowed: then
    /// nothing behind it can be read.
    bool read(std::string_view bytes, const std::function<void(const std::string& message)>& handle);

    /// For a new connection. A handler may do this, or end the buffer: the reading stops at once.
    void clear();

private:
    std::string bytes_;
    Scope reading_;
};
