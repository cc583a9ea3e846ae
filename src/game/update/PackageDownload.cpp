/*
 * Works through the packages one at a time as a chain of callbacks. goOn chooses a package and
 * fetches its list, then one file per call, and at the end has the updater apply it. The answers
 * clear isBusy_ and call goOn again, or go to end, which drops the package and lets goOn choose
 * the next. Everything hangs on package_, next_ and isBusy_, so a new path must leave these in
 * step before it calls goOn.
 */
#include "game/update/PackageDownload.h"

#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/update/Updater.h"

#include <algorithm>

namespace {

constexpr float secondsBetweenAttempts = 30;

}  // namespace

// --- The packages

void PackageDownload::goOn() {
    // Stays set through the half minute between two attempts as well, so calls from outside can't
    // start a second download.
    if (isBusy_) return;
    if (!package_) return begin();
    // The version file may have changed since the last file. The old hash then counts as failed,
    // and the new one can still be chosen.
    if (isOutdated()) return end(false);
    // Only a package without a file begun waits. If WiFi goes after the first of five files, next_
    // is 1 and the rest still come; a pause stops them all.
    if (isPaused_ || (next_ == 0 && hasToWait(*package_))) return;
    isBusy_ = true;
    // Also true at once when the list wants no files (0 == 0): the package is then applied without
    // a download.
    if (next_ == wanted_.files.size())
        return updater_.apply(*package_, wanted_.replaced, [this](bool isDone) { end(isDone); });
    const WantedFile& file = wanted_.files[next_++];
    report(DOWNLOAD_EVENT_START{file.origin});
    fetch(file);
}

void PackageDownload::begin() {
    package_ = choose();
    isBusy_ = package_.has_value();
    if (!isBusy_) return;
    updater_.client().fetchList(
        scope_, *package_, [this](UpdateFault fault, const WantedFiles& wanted) { takeList(fault, wanted); });
}

void PackageDownload::fetchMissing() {
    fetchesMissing_ = true;
    goOn();
}

void PackageDownload::fetchAll() {
    fetchesMissing_ = fetchesAll_ = true;
    failed_.clear();
    resume();
}

void PackageDownload::resume() {
    isPaused_ = false;
    goOn();
}

// A package that is here but changed is returned at once, even if a missing one stands before it.
// Of the missing ones the first is kept, though it may have to wait: goOn then stops at it, which
// holds back those behind.
std::optional<FileList> PackageDownload::choose() const {
    std::optional<FileList> firstMissing;
    for (const FileList& package : updater_.g_GobalVerInfo().packages) {
        if (!updater_.isWanted(package) || failed_.contains(package.hash)) continue;
        if (!updater_.has(package.name))
            firstMissing = firstMissing.value_or(package);
        else if (!hasToWait(package))
            return package;
    }
    return fetchesMissing_ ? firstMissing : std::nullopt;
}

bool PackageDownload::hasToWait(const FileList& package) const {
    if (fetchesAll_) return false;
    return (package.isFull() && !updater_.has(package.name)) ||
           (package.needWifi && engine().machine().phone.networkKind() != "wifi");
}

bool PackageDownload::isOutdated() const {
    return std::ranges::none_of(updater_.g_GobalVerInfo().packages, [this](const FileList& offered) {
        return offered.name == package_->name && offered.hash == package_->hash;
    });
}

// The hash goes into failed_ before the reset, while package_ still has it. goOn may take up the
// next package at once; the finish is reported only when none was chosen.
void PackageDownload::end(bool isComplete) {
    if (!isComplete) failed_.insert(package_->hash);
    package_.reset();
    isBusy_ = false;
    goOn();
    if (package_) return;
    isPaused_ = false;
    updater_.events.send(DOWNLOAD_EVENT_FINISH{.bSucessed = !updater_.isNeedDownloadPackage()});
}

double PackageDownload::bytesHere(const std::string& package) const {
    const auto found = bytesHere_.find(package);
    return found == bytesHere_.end() ? 0 : found->second;
}

bool PackageDownload::isAwaited() const { return !updater_.has(package_->name) || fetchesAll_; }

template <class Event>
void PackageDownload::report(const Event& event) const {
    if (isAwaited()) updater_.events.send(event);
}

// --- The files of one

void PackageDownload::takeList(UpdateFault fault, const WantedFiles& wanted) {
    if (fault != UpdateFault::None) {
        if (isAwaited()) updater_.reportList(*package_, fault);
        updater_.fetchVersion();
        return end(false);
    }
    wanted_ = wanted;
    next_ = 0;
    // Set, not added to, so a list that is fetched again doesn't count its files twice.
    bytesHere_[package_->name] = wanted.presentBytes;
    isBusy_ = false;
    goOn();
}

void PackageDownload::fetch(const WantedFile& file) {
    const auto progressed = [this](const DownloadProgress& progress) {
        report(DOWNLOAD_EVENT_PRO{
            .bytesReceived = double(progress.now),
            .totalBytesReceived = double(progress.soFar),
            .totalBytesExpected = double(progress.expected),
            .sizeCount = updater_.getBigPackSize(),
            .hasDownloadSize = updater_.getDownloadSize(),
        });
    };
    // The callbacks hold a reference into wanted_.files. It stays good because only takeList
    // replaces wanted_, and isBusy_ keeps a new list from being asked for meanwhile.
    updater_.client().fetchFile(
        scope_, file, [this, &file](UpdateFault fault) { take(file, fault); }, progressed);
}

void PackageDownload::take(const WantedFile& file, UpdateFault fault) {
    switch (fault) {
        case UpdateFault::Inflate:
            report(UNCOMPRESS_PRE_FAILED{file.origin});
            return end(false);
        case UpdateFault::Write:
            report(WRITE_PRE_FAILED{file.path});
            return end(false);
        case UpdateFault::None:
            bytesHere_[package_->name] += file.size;
            report(PREDOWNLOAD_FILE_SUCESSED{file});
            isBusy_ = false;
            return goOn();
        default:
            report(PREDOWNLOAD_FILE_FAILED{file.origin});
            updater_.fetchVersion();
            if (updater_.has(package_->name)) return end(false);
            // By then the version file asked for above may have come, so the package is compared
            // with the offer again before the same file is retried.
            engine().after(scope_, secondsBetweenAttempts,
                           [this, &file] { isOutdated() ? end(false) : fetch(file); });
    }
}
