#pragma once

#include "base/Signal.h"
#include "base/Words.h"
#include "game/update/UpdateClient.h"

#include <cstddef>
#include <memory>
#include <vector>

/// Looks for an update before the game starts and carries it out. The boot scene shows how it goes.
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
    void connect();
    void takeVersion(const VersionInfo& version);
    void fetchLists();
    void takeList(const FileList& list, UpdateFault fault, const WantedFiles& wanted);
    void fetchFiles();
    void takeFile(const WantedFile& file, UpdateFault fault);
    void finish();

    std::unique_ptr<UpdateClient> client_;
    VersionInfo version_;
    bool isAtHighVersion_ = false;
    UpdatePlan plan_;
    Progress progress_;
    std::size_t listsHere_ = 0, filesHere_ = 0;
    std::vector<WantedFile> files_;
    double bytes_ = 0, bytesHere_ = 0;
    Scope scope_;
};
