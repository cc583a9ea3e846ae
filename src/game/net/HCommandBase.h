#pragma once

#include "base/Data.h"
#include "base/Scope.h"

#include <string>
#include <string_view>

/// Keeps what the server has said about one area, as plain members, and tells the screens of changes by
/// notifications. For each action of its proxy it has an operation that takes the answer:
///
///     void handleMsg(const Reply<Get_King_Title>& reply);
///
/// A refusal never gets there: the player reads its text, and the state stays. A command that has more to do
/// then takes it with `handleRefusal`.
class HCommandBase {
public:
    HCommandBase() = default;
    virtual ~HCommandBase() = default;
    HCommandBase(const HCommandBase&) = delete;
    HCommandBase& operator=(const HCommandBase&) = delete;

    /// Values that screens bind to.
    const Data& getBindData() const { return bindData_; }
    /// Only where a value stands that is neither nothing nor false.
    void setBindDataValue(std::string_view key, Data value);

    /// What the player reads when the server refuses.
    virtual void showRefusal(const std::string& action, const std::string& msg) const;

    const Scope& scope() const { return scope_; }

protected:
    Data bindData_ = Data::map();

private:
    Scope scope_;
};
