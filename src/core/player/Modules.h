#pragma once

#include "base/Registry.h"
#include "core/player/ModuleBase.h"

#include <memory>
#include <string>

enum class AtLogin : bool { No, Yes };

struct ModuleKind {
    int row;
    std::string path;  ///< the name by which `forgetModule` finds the module
    AtLogin atLogin;
    std::unique_ptr<ModuleBase> (*make)();
};

/// The player's modules by name.
using Modules = Registry<ModuleKind>;

/// Registers a module, in its own source file. `row` is its position in the order of `onLogin` calls:
///
///     const ModuleRow<ClientDataMgr> row{1, "clientDataMgr", "app.Mgr.ClientDataMgr", AtLogin::Yes};
template <class Module>
struct ModuleRow : Modules::Entry {
    ModuleRow(int row, const std::string& name, std::string path, AtLogin atLogin = AtLogin::No)
        : Entry(name, {row, std::move(path), atLogin, make}) {}

    static std::unique_ptr<ModuleBase> make() { return std::make_unique<Module>(); }
};
