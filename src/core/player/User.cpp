/*
 * Keeps the player's modules and records for one session. A module is found by its name or its
 * type, and both ways end in `moduleMadeBy`, so they share one instance. Currencies live in
 * `user_info` inside the record "actorInfo", while bag items and VIP time go through messages to
 * other features.
 */
#include "core/player/User.h"

#include "base/Guard.h"
#include "base/TypeName.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/tables/ConfigTable.h"

ModuleBase* User::getModule(std::string_view name) {
    const ModuleKind* kind = Modules::find(name);
    return kind ? moduleMadeBy(kind->make) : nullptr;
}

// The module is stored before `init` runs, so an `init` that asks for its own module gets this one
// and doesn't make a second.
ModuleBase* User::moduleMadeBy(Make make) {
    std::unique_ptr<ModuleBase>& kept = modules_[make];
    if (kept) return kept.get();
    ModuleBase* module = (kept = make()).get();
    guarded(className(*module), [&] { module->init(); });
    return module;
}

// Destroys the module, so references obtained earlier must not be used afterwards.
void User::forgetModule(std::string_view path) {
    for (const auto& [name, kind] : Modules::all())
        if (kind.path == path) modules_.erase(kind.make);
}

void User::updateModuleData(std::string_view key, const Data& record) {
    if (Data kept = moduleData_[key])
        record.updateTo(kept);
    else
        moduleData_.set(key, record);
}

static const ConfigTable<Data> configVersion{"version_mb"};

std::string User::getCfgVersion() const { return configVersion["version"].text(); }

double User::getItem(std::string_view code) const {
    const Data amount = getUserInfo()["score"][code];
    return amount ? amount.number() : ask(ItemCount{std::string(code)}).value_or(0);
}

void User::setItem(std::string_view code, double count) {
    if (Data score = getUserInfo()["score"]; score.has(code)) score.set(code, count);
}

// Unlike `setItem`, this also adds codes that the record lacks. With G at 100, an answer of G 100
// and W 5 sets only W.
void User::updateItem(const Data& money) {
    Data score = getUserInfo()["score"];
    if (!score.isContainer()) return;
    money.each([&](std::string_view code, const Data& count) {
        if (const Data known = score[code]; !known || known.number() != count.number())
            score.set(code, count.number());
    });
}

void User::updateBagItem(const Data& items) {
    items.each([](std::string_view id, const Data& count) {
        tell(AddItem{std::string(id), count.number()});
    });
    tell(ShowGain{items});
}

void User::updateVipInfos(const Data& info) {
    Data user = getUserInfo();
    for (const char* name : {"vip_lv", "vip_score"})
        if (info.has(name) && user.isContainer()) user.set(name, info[name]);
    if (info.has("vip_time")) tell(RefreshVipTime{info["vip_time"].number()});
}
