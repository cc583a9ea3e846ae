#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Commands of the gate have no answer: why one isn't carried out is pushed, and the client shows it as it
/// is.
inline void refuseAtGate(Caller& caller, const char* reason) {
    constexpr int refused = 3;
    caller.push("ACK_ERROR_CODE", Data::map({{"code", refused}, {"msg", std::string(": ") + reason}}));
}

}  // namespace localserver
