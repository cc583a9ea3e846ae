#pragma once

#include "base/Data.h"
#include "core/Services.h"
#include "core/player/Modules.h"

#include <memory>
#include <string_view>
#include <unordered_map>

/// The player: modules, records and currencies. Ends with the session.
class User {
public:
    // --- Modules, made on first use
    /// Returns null if no module has this name.
    ModuleBase* getModule(std::string_view name);
    /// For features that may include the module's header; the others use `Questions.h`.
    template <class Module>
    Module& getModule() {
        return static_cast<Module&>(*moduleMadeBy(ModuleRow<Module>::make));
    }
    /// Discards a module, so that the next `getModule` creates it anew.
    void forgetModule(std::string_view path);

    // --- Records that screens bind to, by key: "actorInfo", "lordInfo", "bagItemList" …
    /// Returns null until the record has been stored.
    Data getModuleData(std::string_view key) const { return moduleData_[key]; }
    /// Stores a record. An existing one is updated in place, so its bindings stay valid.
    void updateModuleData(std::string_view key, const Data& record);

    // --- Currencies and resources by their codes: "R", "W", "S", "I", "G", "D" …
    Data getUserInfo() const { return getModuleData("actorInfo")["user_info"]; }
    /// The amount of a currency or resource, or the count of an item in the bag.
    double getItem(std::string_view code) const;
    /// Sets an amount; ignores a code that the player's record doesn't have.
    void setItem(std::string_view code, double count);
    bool checkItem(std::string_view code, double count) const { return getItem(code) >= count; }
    /// Applies the `money` of a server answer. Bindings fire only for amounts that change.
    void updateItem(const Data& money);
    /// Adds items (counts by item code) to the bag and shows them as a reward.
    void updateBagItem(const Data& items);

    // --- Other counts of the record "actorInfo"
    /// Takes over those of `vip_lv`, `vip_score` and `vip_time` that `info` has.
    void updateVipInfos(const Data& info);

    /// The version of the config tables in use.
    std::string getCfgVersion() const;

private:
    using Make = std::unique_ptr<ModuleBase> (*)();
    ModuleBase* moduleMadeBy(Make make);

    Data moduleData_ = Data::map();
    std::unordered_map<Make, std::unique_ptr<ModuleBase>> modules_;
};

inline constexpr Service<User> gUser;

/// The global accessor of a module: `inline constexpr Module<GuildMgr> gGuildMgr;`
template <class T>
struct Module {
    T& operator*() const { return gUser->getModule<T>(); }
    T* operator->() const { return &**this; }
};
