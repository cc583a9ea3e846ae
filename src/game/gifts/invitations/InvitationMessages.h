#pragma once

/// Offers to invite friends of the social network to the game.
struct InviteToGame {
    int kind = 1;  ///< the occasion, a row of `share_FB`
};
/// Lists the friends who have used the player's code.
struct CheckFriends {};
