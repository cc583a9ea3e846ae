#pragma once

#include "core/Services.h"
#include "core/messages/MessageBus.h"
#include "game/update/UpdateMessages.h"
#include "game/update/UpdatePlan.h"

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class PackageDownload;

/// How this device stands with the update server, from the first screen to the end of the program: which
/// packages of resources are here, and how far the others have come.
class Updater {
public:
    Updater(std::string server, UpdateFolders folders);
    ~Updater();

    MessageBus events;  ///< all of UpdateMessages.h

    const std::string& server() const { return server_; }
    void setServer(std::string server) { server_ = std::move(server); }
    const UpdateFolders& folders() const { return folders_; }
    /// This app is newer than what most players have, and its files lie in a place of their own.
    void goToHighVersion() { server_ += "HighVersion/"; }

    /// What the boot scene has found out. In a run without update all packages count as missing.
    void takePlan(const VersionInfo& version, const UpdatePlan& plan);
    /// Files have come before the start. True once, for the statistics.
    void noteUpdate() { hasUpdated_ = true; }
    bool takeUpdateNote() { return std::exchange(hasUpdated_, false); }
    /// Of the files, for the login screen.
    const std::string& getVersionHash() const { return version_.resVersion; }
    /// The version file, whose `needTaskId` tells the tasks when to call `checkNeedPreDownload`.
    const VersionInfo& g_GobalVerInfo() const { return version_; }

    // --- A mark in the update folder that outlasts the run
    bool checkSuspend() const;
    void setSuspendInfo();
    void clearSuspendInfo();

    // --- Which packages are still missing. None, where the app has everything from the start.
    bool isNeedDownloadPackage() const;
    bool isSmallPack() const { return isNeedDownloadPackage(); }
    bool isNeedDownloadCamelotPackage() const { return isMissing("camelot"); }
    bool isNeedPredownload(int number) const;
    /// Whether it can be loaded: from the app, from an update, or from a package that has come.
    bool checkFileExists(std::string_view path) const;

    // --- Their download
    double getBigPackSize() const { return packageBytes_; }
    double getDownloadSize() const { return presentBytes_; }
    /// Begins once in a run, when the player has come far enough.
    void checkNeedPreDownload();
    /// The player wants everything now, also what an earlier run didn't get.
    void startDownloadBigPack();
    bool isStartDownloadBigPack() const { return insists_; }
    /// Also while it waits or is paused.
    bool isPreDownloading() const { return isRunning_; }
    void pausePreDownload() { paused_ = true; }
    void resumePreDownload();
    bool isPreDownloadPaused() const { return paused_; }

    // --- What the downloads report
    void reportList(const FileList& list, UpdateFault fault);
    void addPresent(double bytes) { presentBytes_ += bytes; }
    void keepPackage(const FileList& list);
    void endPreDownload();

private:
    bool isMissing(const std::string& package) const;
    bool canDownload() const;
    void startPreDownload();

    std::string server_;
    const UpdateFolders folders_;
    VersionInfo version_;
    std::vector<FileList> missing_;   ///< in the order in which they are fetched
    std::set<std::string> complete_;  ///< names of packages
    double packageBytes_ = 0, presentBytes_ = 0;
    bool isPlanned_ = false, hasUpdated_ = false;
    bool hasStarted_ = false, isRunning_ = false;
    bool insists_ = false, paused_ = false;  ///< what the player has chosen
    std::unique_ptr<PackageDownload> download_;
    Scope scope_;
};

inline constexpr Service<Updater> gUpdater;
