#pragma once

#include "localserver/Actions.h"

#include <functional>
#include <string>

class Clock;

namespace localserver {

/// Takes each message to the handler that its area has entered. What goes wrong there is logged and ends
/// nothing else.
class Clerk {
public:
    using Push = std::function<void(const std::string& name, const Data& body)>;

    explicit Clerk(const Clock& clock) : clock_(clock) {}

    /// The push reaches the account that the fields name.
    Answer act(const std::string& action, const Data& fields,
               const std::function<void(const Account&, const std::string& name, const Data& body)>& push);
    /// The token tells who has logged in over this connection; a login sets it.
    void obey(const std::string& command, const Data& body, std::string& token, const Push& push);

    World world;

private:
    Account* account(const std::string& token);

    const Clock& clock_;
};

}  // namespace localserver
