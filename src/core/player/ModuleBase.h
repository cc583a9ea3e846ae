#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "core/messages/Done.h"

#include <string_view>

struct LoginData;

/// The base of managers and the player's other modules. `User` creates a module on first use and owns it
/// until the session ends; `Modules.h` shows how to register one.
class ModuleBase {
public:
    ModuleBase() = default;
    virtual ~ModuleBase() = default;
    ModuleBase(const ModuleBase&) = delete;
    ModuleBase& operator=(const ModuleBase&) = delete;

    /// Runs right after the constructor. An exception is logged, and the module stays as far as it got.
    virtual void init() {}
    /// Called on modules registered with `AtLogin::Yes`. The login waits until each has used its `Done`.
    virtual void onLogin(const LoginData&, Done) {}

    const Scope& scope() const { return scope_; }

private:
    Scope scope_;
};
