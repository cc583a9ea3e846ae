#pragma once

// Developers' tools of the login.

/// The test that binds an account to a player.
struct SHOW_BIND_ACCOUNT_VIEW {};
struct REMOVE_BIND_ACCOUNT_VIEW {};

/// Whether the next start takes its files from the update server of the house.
struct SelectServerDebug {};
