#pragma once

#include "game/update/UpdateRecords.h"
#include "net/NetMessages.h"

#include <optional>
#include <string>

// What the updater tells, with `gUpdater->events.listen`.

// --- The update before the start of the game
struct DOWNLOAD_UPDATE_FAILED {
    std::string filename;
};
struct UNCOMPRESS_UPDATE_FAILED {
    std::string filename;
};
struct WRITE_UPDATE_FAILED {
    std::string filename;  ///< on this device
};
struct DOWNLOAD_UPDATE_SUCESSED {
    ListedFile info;
};
struct LOAD_VERSION_FAILED {};

// --- The version file later on; the start goes on without one
struct DOWNLOAD_VERSION_FAILED {};
/// It has come, but not for this app, or it can't be read.
struct NOTHING_TO_DOWNLOAD {
    std::optional<double> newApp;  ///< the version that the server has files for
};

// --- File lists of both kinds, by their hashes
struct DOWNLOAD_MD5_FAILED {
    std::string filename;
};
struct UNCOMPRESS_MD5_FAILED {
    std::string filename;
};
struct LOAD_MD5_FAILED {
    std::string filename;
};

// --- The packages that are fetched while the player plays
struct DOWNLOAD_EVENT_START {
    std::string filename;
};
struct DOWNLOAD_EVENT_PRO {
    double bytesReceived = 0;       ///< since the last report
    double totalBytesReceived = 0;  ///< of this file
    double totalBytesExpected = 0;
    double sizeCount = 0;        ///< of all packages
    double hasDownloadSize = 0;  ///< of finished files
};
struct PREDOWNLOAD_FILE_FAILED {
    std::string filename;
};
struct UNCOMPRESS_PRE_FAILED {
    std::string filename;
};
struct WRITE_PRE_FAILED {
    std::string filename;  ///< on this device
};
struct PREDOWNLOAD_FILE_SUCESSED {
    ListedFile info;
};
struct DOWNLOAD_EVENT_FINISH {
    bool bSucessed = false;
};
