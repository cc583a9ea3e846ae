#pragma once

#include "base/Scoped.h"

#include <optional>

/// The player's friends in the social network.
class SocialFriends {
public:
    /// The caller gets how many of them don't play yet; nothing when the server can't tell.
    void getFriend(Scoped<std::optional<int>> arrived) const;
    /// Offers a player who has outgrown the beginning to invite them, once after a login.
    void checkInviteFriend() const;

private:
    Scope scope_;
};
