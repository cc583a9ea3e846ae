#pragma once

#include "base/Scope.h"
#include "game/update/UpdateFolders.h"

#include <cstddef>
#include <map>
#include <optional>
#include <set>
#include <string>

class Updater;

/// Brings packages up to date while the player plays, one file after the other.
///
/// Those that are here come first: the old files do until all new ones are here, and what fails is left for
/// the next start. Missing ones begin when the player has come far enough. The full one, and on a phone
/// without WiFi those that need it, wait until the player asks for them, and the later ones wait behind. A
/// missing file that doesn't come is asked for again every half minute.
///
/// The server may have newer files by then. So each failure asks for the version file too, and a package that
/// has changed begins anew.
class PackageDownload {
public:
    explicit PackageDownload(Updater& updater) : updater_(updater) {}

    /// Whenever there may be more to do.
    void goOn();
    void fetchMissing();
    /// Also what has failed in this run.
    void fetchAll();
    bool fetchesAll() const { return fetchesAll_; }

    /// After the file that is under way.
    void pause() { isPaused_ = true; }
    void resume();
    bool isPaused() const { return isPaused_; }

    bool isRunning() const { return package_.has_value(); }
    /// Of a missing package, as far as its files have been looked for.
    double bytesHere(const std::string& package) const;

private:
    void begin();
    std::optional<FileList> choose() const;
    bool hasToWait(const FileList& package) const;
    bool isOutdated() const;
    void takeList(UpdateFault fault, const WantedFiles& wanted);
    void fetch(const WantedFile& file);
    void take(const WantedFile& file, UpdateFault fault);
    void end(bool isComplete);
    /// Of the others nothing is reported.
    bool isAwaited() const;
    template <class Event>
    void report(const Event& event) const;

    Updater& updater_;
    std::optional<FileList> package_;  ///< the one whose turn it is
    WantedFiles wanted_;
    std::size_t next_ = 0;  ///< of its files
    bool isBusy_ = false;   ///< with one of them, or with their list
    bool fetchesMissing_ = false, fetchesAll_ = false, isPaused_ = false;
    std::map<std::string, double> bytesHere_;
    std::set<std::string> failed_;  ///< hashes of lists
    Scope scope_;
};
