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
    /// Nothing for a name that no module has.
    ModuleBase* getModule(std::string_view name);
    /// For the module's own feature; everybody else asks by `Questions.h`.
    template <class Module>
    Module& getModule() {
        return static_cast<Module&>(*moduleMadeBy(ModuleRow<Module>::make));
    }
    /// The next `getModule` makes the module anew.
    void forgetModule(std::string_view path);

    // --- Records that screens bind to, by key: "actorInfo", "lordInfo", "bagItemList" …
    /// Nothing before somebody has brought the record.
    Data getModuleData(std::string_view key) const { return moduleData_[key]; }
    /// A record that stands already takes over the new content, so whoever is bound to it stays bound.
    void updateModuleData(std::string_view key, const Data& record);

    // --- Currencies and resources by their codes: "R", "W", "S", "I", "G", "D" …
    Data getUserInfo() const { return getModuleData("actorInfo")["user_info"]; }
    double getItem(std::string_view code) const { return getUserInfo()["score"][code].number(); }
    /// The same, or how many of an item are in the bag.
    double getOwnedNum(const std::string& code) const;
    /// Only for codes that the player has.
    void setItem(std::string_view code, double count);
    bool checkItem(std::string_view code, double count) const { return getItem(code) >= count; }
    /// The money of a server answer. Whoever is bound hears of real changes only.
    void updateItem(const Data& money);
    /// Counts by the codes of items: into the bag, before the player's eyes.
    void updateBagItem(const Data& items);

    // --- Other counts of the record "actorInfo"
    /// `vip_lv`, `vip_score` and `vip_time`, as far as they are there.
    void updateVipInfos(const Data& info);
    int getArenaAdmiredTimes() const { return actorCount("arena_red"); }
    void setArenaAdmiredTimesAddOne();
    int getCrossArenaAdmiredTimes() const { return actorCount("cross_arena_red"); }
    void setCrossArenaAdmiredTimes();  ///< back to 0
    /// The most powerful that the lord has ever been.
    int getLordHistorySword() const { return actorCount("his_Sword"); }
    void setLordHistorySword(int sword);
    /// How often an item was bought today.
    int getDailyBuySpecialItemTime(std::string_view item) const;
    void setDailyBuySpecialItemTime(std::string_view item, int times);

    /// Of the config tables that the game has now.
    std::string getCfgVersion() const;

private:
    int actorCount(std::string_view name) const {
        return static_cast<int>(getModuleData("actorInfo")[name].whole());
    }
    using Make = std::unique_ptr<ModuleBase> (*)();
    ModuleBase* moduleMadeBy(Make make);

    Data moduleData_ = Data::map();
    std::unordered_map<Make, std::unique_ptr<ModuleBase>> modules_;
};

inline constexpr Service<User> gUser;

/// The familiar name of a module for its own feature: `inline constexpr Module<GuildMgr> gGuildMgr;`
template <class T>
struct Module {
    T& operator*() const { return gUser->getModule<T>(); }
    T* operator->() const { return &**this; }
};
