#pragma once

#include "core/Services.h"
#include "core/messages/MessageBus.h"
#include "game/update/PackageDownload.h"
#include "game/update/UpdateClient.h"
#include "game/update/UpdateMessages.h"

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>

/// How this device stands with the update server, from the first screen to the end of the program.
///
/// Which packages of resources are here, the device's own records tell, before anything is fetched. The
/// version file only tells what is newer. It may come at any time; from then on the packages are brought up
/// to date.
class Updater {
public:
    Updater(std::string server, UpdateFolders folders);

    MessageBus events;  ///< all of UpdateMessages.h

    UpdateClient& client() { return client_; }
    const UpdateFolders& folders() const { return folders_; }

    // --- The version file
    using VersionTaker = std::function<void(const std::optional<VersionInfo>& version)>;
    /// What the server has for this app or for a newer one. The start of the game doesn't wait long, and goes
    /// on with nothing then. A version for this app that comes later is taken all the same, and the next
    /// start waits longer for the update that it tells of, or for the notice of an app that the player needs.
    void askForVersion(const Scope& start, VersionTaker taker);
    /// Also once more, in a run that may last for days.
    void fetchVersion();
    static bool isForThisApp(const VersionInfo& version);
    void takeVersion(const VersionInfo& version);
    /// Its `needTaskId` tells the tasks when to call `checkNeedPreDownload`.
    const VersionInfo& g_GobalVerInfo() const { return version_; }
    /// Of the files, for the login screen.
    std::string getVersionHash() const { return isApplied(version_.mainList) ? version_.resVersion : ""; }
    /// Files have come before the start. True once, for the statistics.
    void noteUpdate() { hasUpdated_ = true; }
    bool takeUpdateNote() { return std::exchange(hasUpdated_, false); }

    // --- A mark in the update folder that outlasts the run
    bool checkSuspend() const;
    void setSuspendInfo();
    void clearSuspendInfo();

    // --- What is here
    /// A package that was here once can be used, also while a newer one comes.
    bool has(const std::string& package) const { return applied_.contains(package); }
    bool isApplied(const FileList& list) const;
    /// Its files are all here; `done` hears whether they could be put in place.
    void apply(const FileList& list, const std::set<std::string>& replaced,
               std::function<void(bool isDone)> done);

    // --- Which packages are still missing. None, where the app has everything from the start.
    bool isNeedDownloadPackage() const;
    bool isSmallPack() const { return isNeedDownloadPackage(); }
    bool isNeedDownloadCamelotPackage() const { return isMissing("camelot"); }
    bool isNeedPredownload(int number) const;
    /// Whether it can be loaded: from the app, from an update, or from a package that has come.
    bool checkFileExists(std::string_view path) const;

    // --- Their download
    double getBigPackSize() const;
    double getDownloadSize() const;
    /// Whether the server has a newer one, or one that this device needs.
    bool isWanted(const FileList& package) const;
    /// The player has come far enough for the packages that are missing.
    void checkNeedPreDownload() { download_.fetchMissing(); }
    /// The player wants everything now, also what an earlier try didn't get.
    void startDownloadBigPack();
    bool isStartDownloadBigPack() const { return download_.fetchesAll(); }
    /// Also while it waits or is paused.
    bool isPreDownloading() const { return download_.isRunning(); }
    void pausePreDownload() { download_.pause(); }
    void resumePreDownload() { download_.resume(); }
    bool isPreDownloadPaused() const { return download_.isPaused(); }
    void reportList(const FileList& list, UpdateFault fault);

private:
    void takeAnswer(const std::optional<std::string>& json);
    bool answerStart(const std::optional<VersionInfo>& version);
    bool isMissing(const std::string& package) const;

    const UpdateFolders folders_;
    UpdateClient client_;
    std::map<std::string, std::string> applied_;  ///< hashes by the names of their lists
    VersionInfo version_;                         ///< until the server answers, what it told an earlier run
    bool isVersionOfToday_ = false, isAtHighVersion_ = false, isAsking_ = false;
    VersionTaker taker_;  ///< while the start waits
    bool hasUpdated_ = false;
    PackageDownload download_{*this};
    Scope scope_;
};

inline constexpr Service<Updater> gUpdater;
