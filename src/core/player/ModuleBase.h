#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "core/messages/Done.h"

#include <string_view>

struct LoginData;

/// A manager or another module of the player. The player object makes it on first use and keeps it until the
/// session ends; `Modules.h` tells how it gets its name.
class ModuleBase {
public:
    ModuleBase() = default;
    virtual ~ModuleBase() = default;
    ModuleBase(const ModuleBase&) = delete;
    ModuleBase& operator=(const ModuleBase&) = delete;

    /// Runs right after the constructor. An error in it is logged, and the module stands with what it has.
    virtual void init() {}
    /// For modules that take part in the login, which waits until each of them is done.
    virtual void onLogin(const LoginData&, Done) {}

    const Scope& scope() const { return scope_; }

private:
    Scope scope_;
};
