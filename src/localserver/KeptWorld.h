#pragma once

#include "localserver/Actions.h"

#include <map>
#include <string>

namespace localserver {

/// Keeps the accounts and what they share in one JSON file, from one run of the server to the next.
///
/// The file also records the start data that each account has been given. That tells an entry that a newer
/// build brings, which is added, from one that the player has spent or torn down, which stays away.
class KeptWorld {
public:
    explicit KeptWorld(std::string file) : file_(std::move(file)) {}

    /// Fills the world from the file and adds new start data. A file that can't be read gets another name,
    /// and the world begins anew. Throws when that fails or the start data is faulty; don't save then.
    void load(World& world, double now);
    /// Writes the file atomically if the world has changed.
    void save(World& world, double now);
    /// The same, but only once somebody has done something. What time alone changes needs no writing: chores
    /// catch up with it after a kill too. A write that fails is tried again next time.
    void saveIfPlayed(World& world, double now);
    /// Notes that in what all players share. It isn't saved.
    static constexpr const char* isPlayed = "isPlayed";

private:
    void setAside(const std::string& reason) const;

    std::string file_;
    std::map<std::string, Data> givenToAccounts_;  ///< by token
    Data givenToAll_;
    std::string written_;
    bool isFailing_ = false;  ///< so that a full disk is reported once
};

}  // namespace localserver
