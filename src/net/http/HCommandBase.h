#pragma once

#include "net/CommandBase.h"

#include <string>

/// For each action of its proxy the command has an operation that takes the answer:
///
///     void handleMsg(const Reply<Get_King_Title>& reply);
///
/// A refusal never gets there: the player reads its text, and the state stays. A command that has more to do
/// then takes it with `handleRefusal`.
class HCommandBase : public CommandBase {
public:
    /// What the player reads when the server refuses.
    virtual void showRefusal(const std::string& action, const std::string& msg) const;
};
