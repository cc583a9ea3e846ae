#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// What the grades of a guild allow: the rows of `brannock_clan_power`.
enum class Right {
    TakeGifts = 1,
    Raise,
    Lower,
    Expel,
    Invite,
    Admit,
    EditNotice,
    EditDeclaration,
    EditSlogan,
    ChangeFlag,
    ChangeName,
    ChangeLanguage,
    OpenJoining,
    HandOver,
    Dissolve,
};

namespace grade {
inline constexpr std::int64_t leader = 9, deputy = 8, member = 1;
}

/// The guilds that all players share. Each is a record as clients get it, with `members`, `applies`, `helps`
/// and `messages` besides. What a guild gives its members lies in their accounts, under "more"/"guild":
/// `gold`, `honor` and `score`, `gifts`, and what they have done today.
class Guilds {
public:
    explicit Guilds(Caller& caller);

    const Data& all() const { return all_; }
    Data find(const std::string& gid) const { return all_[gid]; }
    /// Of the player who asks; nothing when he has none.
    Data own() const { return of(uid_); }
    /// Of any lord. Some join each new guild, and are in that of whoever asks.
    Data of(const std::string& uid) const;
    Data self() const { return own()["members"][uid_]; }
    std::int64_t status() const { return self()["status"].whole(); }
    bool may(Right right) const;
    /// The guild in which the player has this right; nothing when he hasn't.
    Data ownIf(Right right) const { return may(right) ? own() : Data(); }

    bool isFull(const Data& guild) const;
    /// A grade is free while it has fewer members than seats.
    bool hasSeat(std::int64_t status) const;
    /// Withdraws the other applications, and sends a first entry's reward.
    void enter(const std::string& gid, const Data& member, std::int64_t status = grade::member);
    void leave(const std::string& uid);
    /// Lists him as he is `now`, and adds up his guild's power. Does nothing without a guild.
    static void updateMember(const Data& guilds, const std::string& uid, const Data& now);
    /// Who asks, as his guild lists him: with no kingdom, since his castle stands on his own map alone.
    Data asMember() const;
    /// The members, with who of the players is there.
    Data membersOf(const Data& guild) const;
    /// What the guild gives him.
    Data purse() const { return purse_; }

    /// What everybody may know of a guild.
    static Data publicOf(const Data& guild);
    /// The same with the wonders that it holds.
    Data pageOf(const Data& guild) const;
    /// The same with what only members know, and what the player is there.
    Data answer() const;

    /// Requests of others that the player can help, and his own.
    Data helpList() const;
    /// The counts behind the guild's badges; none without a guild.
    Data tips() const;

private:
    void note(Data guild, const char* event, const Data& name) const;

    Caller& caller_;
    std::string uid_;
    Data all_, purse_;
};

/// The guild lists the player who asks as he is now, and a new day brings both what no screen earns. Whoever
/// is there has that done all the time.
void renewMembership(Caller& caller);

/// The guild's members find the box of this payment row among their gifts.
void giveBoxes(Caller& caller, const Data& payment);

}  // namespace localserver
