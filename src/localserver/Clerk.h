#pragma once

#include "localserver/Actions.h"

#include <deque>
#include <functional>
#include <string>
#include <utility>

class Clock;

namespace localserver {

/// Takes each message to the handler that its area has entered. What goes wrong there is logged and ends
/// nothing else.
class Clerk {
public:
    using Push = std::function<void(const std::string& name, const Data& body)>;

    explicit Clerk(const Clock& clock) : clock_(clock) {}

    using AccountPush = std::function<void(const Account&, const std::string& name, const Data& body)>;
    /// A request that comes again, because its answer was lost, gets that answer and changes nothing.
    Answer act(const std::string& action, const Data& fields, const AccountPush& push);
    /// The token tells who has logged in over this connection; a login sets it.
    void obey(const std::string& command, const Data& body, std::string& token, const Push& push);
    /// Does the chores of the account that has this token, if there is one.
    void lookAfter(const std::string& token, const Push& push);

    World world;
    /// What `Caller::tell` does.
    std::function<void(const std::string& token, const std::string& name, const Data& body)> tell;

private:
    static constexpr std::size_t mostRemembered = 100;

    Answer perform(const std::string& action, const Data& fields, const AccountPush& push);
    Account* account(const std::string& token);

    const Clock& clock_;
    std::deque<std::pair<std::string, Answer>> answered_;
};

}  // namespace localserver
