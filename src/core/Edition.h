#pragma once

#include "core/Services.h"

#include <string>
#include <vector>

/// What a build is made for: the shop that sells it, and the servers that it plays on. One file for each
/// edition, "editions/<name>.json".
struct Edition {
    std::string GAME_CHANNEL;          ///< chooses the platform bridge, the login view and some tables
    std::string HTTP_SERVER_URL;       ///< the game server until a login names another one
    std::string RES_SERVER_URL;        ///< the update server
    std::string PACKAGE_DOWNLOAD_URL;  ///< the shop's page of the game
    std::string PKG_VERSION;
    std::string PROTOCOL_VERSION;
    bool IS_SMALL_PKG = false;  ///< the rest of the resources is fetched later
    bool UPDATE_FROMSERVER = true;

    bool allowsPlainHttp = false;  ///< otherwise nothing is sent without encryption over HTTP
    /// The same for the gate and the side sockets, which have no encrypted form.
    bool allowsPlainTcp = false;
    std::string sideServer;     ///< "host:port" of the pushes that bypass the gate; empty: no connection
    std::string chatServer;     ///< the host of the older chat until a login names another one; may be empty
    std::string pictureServer;  ///< holds the players' own portraits; empty: every lord has a built-in head
    int timeZone = 0;           ///< hours east of UTC, for dates on screens and in tables
    std::string translationServer;      ///< ends in "/"
    std::string translationKey;         ///< empty: the translation server is not used
    std::string qqSpaceHost;            ///< the partner's host, sent with every request of its players
    std::string voiceKey, voiceSecret;  ///< for the voice-chat service; empty: voice chat is off
    bool sendsLogs = false;             ///< sends usage statistics to the log servers that the login names
    std::string feedbackPage;           ///< the customer service's page; empty: its button is hidden
    std::string communityPage;          ///< the players' forum; empty: nothing links to it
    std::string loginSession;           ///< sent at the login of an account that is bound to another service
    std::string paymentServer;          ///< the address to which partners report purchases
    std::vector<std::string>
        legalLines;              ///< on the login screen: who owns, publishes and has approved the game
    std::string appLinkUrl;      ///< the game's link at the service that sends invitations
    std::string bugReportPage;   ///< empty: the login screen doesn't offer it
    bool hasTestStore = false;   ///< on a desktop: whatever is bought there counts as paid
    bool isStoreReview = false;  ///< a shop examines this build: no offers, no downloads

    // --- For developers
    /// Only a developer's build that was started with `--developer` has them; no file can say otherwise.
    bool hasDeveloperTools = false;
    bool GM_OPEN = false;                                         ///< the GM panel asks for no access code
    std::string localResServer;                                   ///< the developers' own update server
    std::string productionServer, testServer, developmentServer;  ///< game servers to choose from

    // --- Secrets of the team, from "editions/private.json", which is never checked in. Empty ones are off.
    std::string platformToken;            ///< the token of accounts that come from no other service
    std::string debugPassword;            ///< the password of accounts that developers make up
    std::string debugPanelCode;           ///< opens the debug login panel
    std::string VERTIFY;                  ///< opens the GM panel where `GM_OPEN` is off
    std::string bindPassword, bindToken;  ///< for the test that binds accounts
    std::string localNetwork;             ///< the address prefix of the developers' machines: "10.0.0."
};

/// Builds for players have none of the developers' tools.
#ifdef NDEBUG
inline constexpr bool isDeveloperBuild = false;
#else
inline constexpr bool isDeveloperBuild = true;
#endif

/// Reads the edition `name`. A `server` that is not empty replaces the edition's server addresses.
/// Only the files in the `installed` folder count: those of an update may be made for a newer app.
Edition readEdition(const std::string& installed, const std::string& name, const std::string& server = {},
                    bool developerTools = false);

/// Whether the next start of a developer's build fetches its files from `localResServer`.
bool takesLocalFiles();
void takeLocalFiles(bool on);

inline constexpr Service<Edition> gEdition;
