/*
 * Builds the state that an account or the shared world begins with out of folders of JSON files.
 * The files of a folder are merged into one map first, and then texts such as "now-600" become
 * times in a single pass. Within one folder a value given twice is an error, whereas a folder laid
 * over another replaces what it finds. Both helpers change the map they are given, as a `Data`
 * passed by value still shares its content.
 */
#include "localserver/state/StartData.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Text.h"
#include "localserver/login/Accounts.h"

#include <filesystem>
#include <stdexcept>

namespace fs = std::filesystem;

namespace localserver {

namespace {

// An account notes its start under "more"/"start"; the grown city notes none.
constexpr const char *beginner = "beginner", *noLord = "noLord";

// Gives a copy in which "now-600" at 1000.7 is 400: the fraction of `now` is cut off, and a rest
// that is no number adds 0. An empty list comes back as an empty map.
Data withTimes(const Data& data, double now) {
    if (data.isContainer()) {
        Data copy = data.isList() && data.size() ? Data::list() : Data::map();
        data.each([&](std::string_view key, const Data& value) { copy.set(key, withTimes(value, now)); });
        return copy;
    }
    const std::string text = data.text();
    if (!data.isText() || !text.starts_with("now")) return data;
    const std::size_t start = text.starts_with("now+") ? 4 : 3;
    return static_cast<std::int64_t>(now) + text::toWhole(text.substr(start)).value_or(0);
}

/// Adds one feature's data. `place` names the file and the keys that lead here, for the error.
void merge(Data into, const Data& more, const std::string& place) {
    for (const auto& [key, value] : more.entries()) {
        if (!into.has(key))
            into.set(key, value);
        else if (value.isMap() && into[key].isMap())
            merge(into[key], value, place + key + ".");
        else
            throw std::runtime_error(place + key + " is given twice");
    }
}

/// Puts what is special about an account into the place of what is usual.
void layOver(Data into, const Data& special) {
    for (const auto& [key, value] : special.entries()) {
        // An empty container is set, not walked, so that a folder can clear what lies below it.
        if (value.isContainer() && value.size() && into[key].isContainer())
            layOver(into[key], value);
        else
            into.set(key, value);
    }
}

fs::path startFolder(const World& world) { return fs::path(world.assets) / "localserver"; }

}  // namespace

Data readStart(const World& world, const std::string& folder, double now) {
    std::set<fs::path> paths;  // sorted, so that entries have the same order on every machine
    for (const auto& file : fs::directory_iterator(startFolder(world) / folder))
        if (file.path().extension() == ".json") paths.insert(file.path());

    Data start = Data::map();
    for (const fs::path& path : paths) {
        const std::string place = text::of(folder, "/", path.filename().string(), ": ");
        // An unreadable file is parsed as an empty text, so that it fails here under its own name.
        const auto [part, error] = readJson(files::read(path).value_or(""));
        if (!error.empty()) throw std::runtime_error(place + error);
        if (!part.isMap()) throw std::runtime_error(place + "not a map");
        merge(start, part, place);
    }
    return withTimes(start, now);
}

std::set<std::string> namedAccounts(const World& world) {
    std::set<std::string> names;
    for (const auto& folder : fs::directory_iterator(startFolder(world)))
        if (folder.is_directory()) names.insert(folder.path().filename());
    // These folders lie beside those of the accounts, but no player gets one by taking its name.
    for (const char* other : {beginner, "newPlayer", "world", "update"}) names.erase(other);
    return names;
}

bool isNamedAccount(const World& world, const std::string& player) {
    return player == "grown" || namedAccounts(world).contains(player);
}

Data startOfAccount(const World& world, const std::string& player, double now) {
    Data state = readStart(world, "newPlayer", now);
    // The client chooses the name, so it becomes part of a path only when it is one of our own.
    if (!namedAccounts(world).contains(player)) return state;
    Data own = readStart(world, player, now);
    // The model goes between the grown city and the own data, which therefore wins. A "like" in
    // the model's folder isn't followed.
    if (const std::string model = own["like"].text(); !model.empty())
        layOver(state, readStart(world, model, now));
    own.set("like", {});
    layOver(state, own);
    return state;
}

Data startOfBeginner(const World& world, double now) {
    const Data state = readStart(world, beginner, now);
    // Keeps what the files have put under "more", but throws if they give a "start" themselves.
    merge(state, Data::map({{"more", Data::map({{"start", beginner}})}}), "beginner: ");
    return state;
}

Data startWithoutLord() {
    return Data::map({{"client_data", Data::map()}, {"more", Data::map({{"start", noLord}})}});
}

Data ownStartOf(const World& world, const Account& account, double now) {
    const std::string start = account.state["more"]["start"].text();
    if (start == noLord) return Data::map();
    if (start == beginner) return startOfBeginner(world, now);
    // Without a note the account's name decides.
    return startOfAccount(world, playerOf(account), now);
}

Data& shared(Caller& caller) {
    Data& all = caller.world.shared;
    // Read once, so its "now" texts are fixed at the time of this first request.
    if (!all) all = readStart(caller.world, "world", caller.now);
    return all;
}

}  // namespace localserver
