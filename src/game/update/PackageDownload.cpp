#include "game/update/PackageDownload.h"

#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/update/Updater.h"

#include <utility>

namespace {

constexpr float secondsBetweenAttempts = 30;

}  // namespace

PackageDownload::PackageDownload(Updater& updater, const std::vector<FileList>& packages)
    : updater_(updater), client_(updater.server(), updater.folders(), 1), listsToCome_(packages.size()) {
    for (const FileList& list : packages) queues_.push_back({list, {}});
    for (Queue& queue : queues_)
        client_.fetchList(scope_, queue.list, [this, &queue](UpdateFault fault, const WantedFiles& wanted) {
            takeList(queue, fault, wanted);
        });
}

void PackageDownload::takeList(Queue& queue, UpdateFault fault, const WantedFiles& wanted) {
    updater_.reportList(queue.list, fault);
    queue.isLost = fault != UpdateFault::None;
    queue.files = wanted.files;
    updater_.addPresent(wanted.presentBytes);
    if (--listsToCome_ == 0) beginQueue();
}

void PackageDownload::beginQueue() {
    if (current_ == queues_.size()) return updater_.endPreDownload();
    Queue& queue = queues_[current_];
    isWaiting_ = !queue.isLost && hasToWait(queue.list);
    if (isWaiting_) return;
    queue.isLost ? endQueue(false) : beginFile();
}

bool PackageDownload::hasToWait(const FileList& list) const {
    if (updater_.isStartDownloadBigPack()) return false;
    return list.isFull() || (list.needWifi && engine().machine().phone.networkKind() != "wifi");
}

void PackageDownload::goOnWaiting() {
    if (std::exchange(isWaiting_, false)) beginFile();
}

void PackageDownload::goOnPaused() {
    if (std::exchange(isPaused_, false)) beginFile();
}

void PackageDownload::beginFile() {
    Queue& queue = queues_[current_];
    if (queue.next == queue.files.size()) return endQueue(true);
    const WantedFile& file = queue.files[queue.next++];
    updater_.events.send(DOWNLOAD_EVENT_START{file.origin});
    fetch(file);
}

void PackageDownload::fetch(const WantedFile& file) {
    const auto report = [this](const DownloadProgress& progress) {
        updater_.events.send(DOWNLOAD_EVENT_PRO{
            .bytesReceived = double(progress.now),
            .totalBytesReceived = double(progress.soFar),
            .totalBytesExpected = double(progress.expected),
            .sizeCount = updater_.getBigPackSize(),
            .hasDownloadSize = updater_.getDownloadSize(),
        });
    };
    client_.fetchFile(
        scope_, file, [this, &file](UpdateFault fault) { take(file, fault); }, report);
}

void PackageDownload::take(const WantedFile& file, UpdateFault fault) {
    switch (fault) {
        case UpdateFault::Inflate:
            updater_.events.send(UNCOMPRESS_PRE_FAILED{file.origin});
            return endQueue(false);
        case UpdateFault::Write:
            updater_.events.send(WRITE_PRE_FAILED{file.path});
            return endQueue(false);
        case UpdateFault::None:
            updater_.addPresent(file.size);
            updater_.events.send(PREDOWNLOAD_FILE_SUCESSED{file});
            isPaused_ = updater_.isPreDownloadPaused();
            if (!isPaused_) beginFile();
            return;
        default:
            updater_.events.send(PREDOWNLOAD_FILE_FAILED{file.origin});
            engine().after(scope_, secondsBetweenAttempts, [this, &file] { fetch(file); });
    }
}

void PackageDownload::endQueue(bool isComplete) {
    if (isComplete) updater_.keepPackage(queues_[current_].list);
    ++current_;
    beginQueue();
}
