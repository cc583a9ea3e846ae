#pragma once

#include "base/Data.h"
#include "base/Scope.h"

#include <string_view>
#include <utility>

/// What the commands of HTTP and of the gate have in common. A command keeps what the server has said about
/// one area, as plain members, and tells the screens of changes by notifications.
class CommandBase {
public:
    CommandBase() = default;
    virtual ~CommandBase() = default;
    CommandBase(const CommandBase&) = delete;
    CommandBase& operator=(const CommandBase&) = delete;

    /// Values that screens bind to.
    const Data& getBindData() const { return bindData_; }
    /// Only where a value stands that is neither nothing nor false.
    void setBindDataValue(std::string_view key, Data value) {
        if (const Data present = bindData_[key]; present && present != Data(false))
            bindData_.set(key, std::move(value));
    }

    const Scope& scope() const { return scope_; }

protected:
    Data bindData_ = Data::map();

private:
    Scope scope_;
};
