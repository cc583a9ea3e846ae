#pragma once

#include "game/gm/GmRecords.h"

#include <functional>
#include <string>

class Layout;

// The developers' tools, which open by these structs from the login screens, the menu of the debug dot, the
// words of the console and each other. A release has none of them.

/// A widget: typed accounts, other servers and more, over the parts of the common login screen.
struct LoginTools {
    Layout& page;
    std::function<void()> remakeButtons;  ///< takes the sign-in buttons away
};
/// The version on that screen was tapped, for the first time or once more.
struct VersionTapped {
    int taps = 0;
};
/// A widget for the other login screens: the field for the code that opens their tools, once.
struct DebugCode {};
/// Opens the box that gives the next start the files of the house's update server.
struct SelectServerDebug {};
/// Opens the panel that gives items and soldiers. `openGmPanel` asks first whether this account may see it.
struct GmPanel {};
/// Opens the choice of languages, which also leads to the panel and to the servers.
struct GmEntry {};
/// Asks for the developers' access code and goes on once it has been typed.
struct GmAccess {
    bool ignoresCase = true;
    std::function<void()> then;
};
/// Opens the choice of a server by zones.
struct ServerSwitch {
    ServerInfo info;
};
/// Opens the developers' command line.
struct DeveloperConsole {};

/// A widget: letters that are filled with a picture.
struct ArtText {
    std::string text;
};

/// On a developer's desktop, diamonds come without a store.
struct GiveDiamonds {
    double count = 0;
};
