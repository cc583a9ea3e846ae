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
    bool allowsPlainTcp = false;  ///< … nor over the gate and the side connections, which know no other way
    std::string sideServer;     ///< "host:port" of the pushes that don't come over the gate; none: they rest
    std::string pictureServer;  ///< where players' own portraits lie; none: every lord has one of our heads
    int timeZone = 0;           ///< in which dates are shown and the tables write them; hours east
    std::string translationServer;      ///< ends in "/"
    std::string translationKey;         ///< none: nothing is translated there
    std::string qqSpaceHost;            ///< of that partner, told with every request of its players
    std::string voiceKey, voiceSecret;  ///< of the voice-chat service; none: it is off
    bool sendsLogs = false;             ///< how the game is used, to the log servers that the login names
    std::string feedbackPage;   ///< where players write to the customer service; none: no button for it
    std::string communityPage;  ///< where they meet; none: no way leads there
    std::string loginSession;   ///< told at the login of an account that was bound to another service
    std::string paymentServer;  ///< that partners tell of purchases
    std::vector<std::string>
        legalLines;              ///< on the login screen: who owns, publishes and has approved the game
    std::string appLinkUrl;      ///< of the game at the service that sends invitations
    std::string bugReportPage;   ///< none: the login screen doesn't offer it
    bool hasTestStore = false;   ///< on a desktop: whatever is bought there counts as paid
    bool isStoreReview = false;  ///< a shop examines this build: no offers, no downloads

    // --- For developers
    /// On the login screens. It follows `isDeveloperBuild`, and no file can say otherwise.
    bool hasDeveloperTools = false;
    std::string localResServer;                                   ///< the update server of the house
    std::string productionServer, testServer, developmentServer;  ///< game servers to choose from

    // --- Secrets of the team, from "editions/private.json", which is never checked in. Empty ones are off.
    std::string platformToken;            ///< of accounts that come from no other service
    std::string debugPassword;            ///< of accounts that developers make up
    std::string debugPanelCode;           ///< opens the debug login panel
    std::string bindPassword, bindToken;  ///< of the test that binds accounts
    std::string localNetwork;             ///< of the developers' machines: "10.0.0."
};

/// Builds for players have none of the developers' tools.
#ifdef NDEBUG
inline constexpr bool isDeveloperBuild = false;
#else
inline constexpr bool isDeveloperBuild = true;
#endif

/// The servers give way to `server` when there is one.
/// Only the files in the `installed` folder count: those of an update may be made for a newer app.
Edition readEdition(const std::string& installed, const std::string& name, const std::string& server = {});

/// Developers' builds may take the files of the next start from the update server of the house.
bool takesLocalFiles();
void takeLocalFiles(bool on);

inline constexpr Service<Edition> gEdition;
