#pragma once

#include "net/CommandBase.h"

#include <string>

/// The base of HTTP commands. For each action of its proxy, a command has an overload that takes the answer:
///
///     void handleMsg(const Reply<Get_King_Title>& reply);
///
/// A refusal never reaches `handleMsg`: its text is shown and the state stays as it is. A command that must
/// do more defines `handleRefusal`, which is called with an empty `msg` when no usable answer comes.
class HCommandBase : public CommandBase {
public:
    /// Shows the player the text of a refusal.
    virtual void showRefusal(const std::string& action, const std::string& msg) const;
};
