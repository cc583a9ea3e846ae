/*
 * Loads the world from a JSON file at the start and writes it back when it has changed. Each
 * record pairs a state with the start data already given, and loading compares that with the
 * present start data to add only what is new. Play sets a flag in the shared data, which
 * saveIfPlayed looks at and save clears. A failed write sets the flag again, so the next round
 * retries.
 */
#include "localserver/KeptWorld.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "localserver/login/Accounts.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <filesystem>

namespace localserver {

namespace {

/// Raised when files of this build would mislead an older one.
constexpr int format = 1;

// Checked in full before load touches the world, so a damaged file can't leave it half filled. The
// shared part may be absent, but if present it must be a whole record.
bool isWorld(const Data& kept) {
    const auto isRecord = [](const Data& record) {
        return record["state"].isMap() && record["given"].isMap();
    };
    return kept["format"].whole() == format && kept["accounts"].isMap() &&
           std::ranges::all_of(kept["accounts"].values(), isRecord) &&
           (!kept["shared"] || isRecord(kept["shared"]));
}

/// Adds the entries of `start` that are not in `given` to both `given` and `state`. What the state has under
/// such a key already is the player's and stays; so does the absence of a map that the entry belongs to.
void addNewEntries(Data state, Data given, const Data& start) {
    // New list items are appended rather than set by index, because the player's list may have
    // changed length. With [a, b] given, [b] left and [a, b, c] as the start, only index 2 is new,
    // and the state becomes [b, c].
    const bool isSequence = start.isList() && given.isList() && state.isList();
    for (const auto& [key, value] : start.entries()) {
        if (given.has(key)) {
            // Goes deeper even where the state has lost this map. Then the new entries are only
            // noted as given, and don't appear later either.
            if (given[key].isContainer()) addNewEntries(state[key], given[key], value);
            continue;
        }
        // Data shares its contents when copied, which is how this function changes its caller's
        // data. The clone keeps later play, which changes the state, from changing the record of
        // what was given.
        given.set(key, value.clone());
        if (isSequence)
            state.append(value);
        else if (state.isContainer() && !state.has(key))
            state.set(key, value);
    }
}

}  // namespace

void KeptWorld::load(World& world, double now) {
    if (!files::exists(file_)) return;
    const auto [kept, error] = readJson(files::read(file_).value_or(""));
    if (!isWorld(kept)) return setAside(error.empty() ? "it is no world of this build" : error);

    if (const Data record = kept["shared"]) {
        world.shared = record["state"];
        // The member shares its contents with the record, so the entries added here are in it when
        // the world is next saved.
        addNewEntries(world.shared, givenToAll_ = record["given"], readStart(world, "world", now));
    }
    for (const auto& [token, record] : kept["accounts"].entries()) {
        Account& account = world.accounts[token];
        account = {.token = token, .state = record["state"], .channel = record["channel"].text()};
        renewUid(world, account);
        addNewEntries(account.state, givenToAccounts_[token] = record["given"],
                      ownStartOf(world, account, now));
    }
}

void KeptWorld::saveIfPlayed(World& world, double now) {
    if (world.shared[isPlayed].truth()) save(world, now);
}

void KeptWorld::save(World& world, double now) {
    // Cleared before the state is written out, so that the flag doesn't reach the file.
    if (world.shared) world.shared.set(isPlayed, {});
    Data kept = Data::map({{"format", format}, {"accounts", Data::map()}});
    for (const auto& [token, account] : world.accounts) {
        Data& given = givenToAccounts_[token];
        // An account made during this run has no record yet, so its start data is worked out at
        // its first save.
        if (!given.size()) given = ownStartOf(world, account, now);
        kept["accounts"].set(
            token, Data::map({{"channel", account.channel}, {"state", account.state}, {"given", given}}));
    }
    if (world.shared) {
        if (!givenToAll_) givenToAll_ = readStart(world, "world", now);
        kept.set("shared", Data::map({{"state", world.shared}, {"given", givenToAll_}}));
    }

    std::string json = writeJson(kept);
    // Unchanged text counts as written without touching the disk. The remembered text starts
    // empty, so the first save of a run does write.
    const bool isWritten = json == written_ || files::write(file_, json);
    if (isWritten)
        written_ = std::move(json);
    else if (!isFailing_)
        log::error("The world can't be saved in ", file_, ": what is played now may be lost.");
    // Only the first of several failures in a row is logged; a success in between lets the next
    // one be reported.
    isFailing_ = !isWritten;
    if (isFailing_ && world.shared) world.shared.set(isPlayed, true);
}

void KeptWorld::setAside(const std::string& reason) const {
    const auto nameFor = [this](int number) { return text::of(file_, ".unreadable-", number); };
    // Takes the first free number, so earlier files set aside are kept: if 1 and 2 exist, this one
    // becomes 3.
    int number = 1;
    while (files::exists(nameFor(number))) ++number;
    // Throws if the file can't be renamed, which ends load before a new world could be saved over
    // the old file.
    std::filesystem::rename(file_, nameFor(number));
    log::warn("The saved world can't be read (", reason, "). It is kept as ", nameFor(number),
              ", and a new one begins.");
}

}  // namespace localserver
