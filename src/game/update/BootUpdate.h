#pragma once

#include "base/Signal.h"
#include "base/Words.h"
#include "game/update/UpdateFolders.h"

#include <cstddef>

struct DownloadProgress;

/// Brings the files of the main list up to date before the game starts. The boot scene shows how it goes.
class BootUpdate {
public:
    struct Progress {
        Words text;
        float all = 0;   ///< a share from 0 to 1
        float file = 0;  ///< of the file that something came of last
    };

    void checkUpdate();
    /// Also for an app that is too old, when the player wants to go on with it.
    void startUpdate();

    Signal<const Progress&> progressed;    ///< only when there is something to fetch
    Signal<const VersionInfo&> appTooOld;  ///< and nothing goes on by itself
    Signal<> finished;                     ///< the game can start; without an update, too

private:
    void takeList(UpdateFault fault, const WantedFiles& wanted);
    void takeFile(const WantedFile& file, UpdateFault fault);
    void applyList();
    void finish();

    VersionInfo version_;
    Progress progress_;
    WantedFiles wanted_;
    std::size_t filesHere_ = 0;
    double bytesHere_ = 0;
    Scope scope_;
};
