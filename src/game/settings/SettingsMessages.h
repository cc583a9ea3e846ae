#pragma once

#include <string>

/// What the player chooses for this device, his account and his server.
struct Settings {
    std::string page = "sound";  ///< "account", "language" …
};
/// For developers.
struct LanguageTest {};
/// The way to sign in with another account.
struct ChangeAccount {};
/// Asks a guest to bind his account.
struct BindAccountPrompt {};
