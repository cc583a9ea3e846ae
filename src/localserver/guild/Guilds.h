#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// The guilds that all players share. Each is a record as clients get it, with `members`, `applies`, `helps`,
/// `gifts` and `messages` besides.
class Guilds {
public:
    explicit Guilds(Caller& caller);

    const Data& all() const { return all_; }
    Data find(const std::string& gid) const { return all_[gid]; }
    /// Of the player who asks; nothing when he has none.
    Data own() const;
    Data self() const { return own()["members"][uid_]; }
    bool isLeader() const { return self()["status"].whole() >= 8; }

    void join(const std::string& gid, const Data& member, int status);
    void leave(const std::string& uid);
    /// Who asks, as his guild lists him.
    Data asMember() const;

    /// What everybody may know of a guild.
    static Data publicOf(const Data& guild);
    /// The same with what the player is there.
    Data answer() const;

private:
    Caller& caller_;
    std::string uid_;
    Data all_;
};

}  // namespace localserver
