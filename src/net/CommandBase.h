#pragma once

#include "base/Data.h"
#include "base/Scope.h"

#include <string_view>
#include <utility>

/// The common base of HTTP and gate commands. A command keeps the server's data of one area as plain members,
/// and sends notifications when they change.
class CommandBase {
public:
    CommandBase() = default;
    virtual ~CommandBase() = default;
    CommandBase(const CommandBase&) = delete;
    CommandBase& operator=(const CommandBase&) = delete;

    /// Values that screens bind to.
    const Data& getBindData() const { return bindData_; }
    /// Replaces a bound value; does nothing if the present one is missing or false.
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
