#pragma once

#include "game/update/UpdateClient.h"

#include <cstddef>
#include <vector>

class Updater;

/// Fetches packages one after the other, file by file, while the player plays.
///
/// The full package, and on a phone without WiFi those that need it, wait until the player asks for them, and
/// the later ones wait behind. A file that doesn't come is asked for again every half minute.
class PackageDownload {
public:
    PackageDownload(Updater& updater, const std::vector<FileList>& packages);

    /// The player has asked for everything.
    void goOnWaiting();
    void goOnPaused();

private:
    struct Queue {
        FileList list;
        std::vector<WantedFile> files;
        std::size_t next = 0;
        bool isLost = false;  ///< its list didn't come
    };

    void takeList(Queue& queue, UpdateFault fault, const WantedFiles& wanted);
    void beginQueue();
    bool hasToWait(const FileList& list) const;
    void beginFile();
    void fetch(const WantedFile& file);
    void take(const WantedFile& file, UpdateFault fault);
    void endQueue(bool isComplete);

    Updater& updater_;
    UpdateClient client_;
    std::vector<Queue> queues_;
    std::size_t current_ = 0;
    std::size_t listsToCome_;
    bool isWaiting_ = false;
    bool isPaused_ = false;
    Scope scope_;
};
