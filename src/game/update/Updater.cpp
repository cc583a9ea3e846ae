#include "game/update/Updater.h"

#include "base/Background.h"
#include "base/Files.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/device/LocalStore.h"
#include "game/update/PackageDownload.h"

#include <algorithm>

namespace {

constexpr double usualNeedTaskId = 171;
constexpr const char* suspendFile = "/suspend.dat";

/// An update is made for one version of the app; the files of another hide those that came with this one.
void keepOnlyForThisApp(const UpdateFolders& folders) {
    const std::string record = folders.update + "/app.dat";
    if (files::read(record) == gEdition->PKG_VERSION) return;
    files::remove(folders.recordOf({.name = FileList::main}));
    for (const char* folder : {"res", "src"}) files::removeTree(folders.update, folder);
    files::write(record, gEdition->PKG_VERSION);
}

}  // namespace

Updater::Updater(std::string server, UpdateFolders folders)
    : server_(std::move(server)), folders_(std::move(folders)) {
    keepOnlyForThisApp(folders_);
}

Updater::~Updater() = default;

void Updater::takePlan(const VersionInfo& version, const UpdatePlan& plan) {
    version_ = version;
    missing_ = plan.missing;
    complete_ = plan.complete;
    packageBytes_ = plan.packageBytes;
    presentBytes_ = plan.presentBytes;
    isPlanned_ = true;
    const auto task = engine().machine().store.whole("CurrentTaskId").value_or(0);
    if (static_cast<double>(task) > version_.needTaskId.value_or(usualNeedTaskId)) checkNeedPreDownload();
}

bool Updater::checkSuspend() const { return files::exists(folders_.update + suspendFile); }
void Updater::setSuspendInfo() { files::write(folders_.update + suspendFile, ""); }
void Updater::clearSuspendInfo() { files::remove(folders_.update + suspendFile); }

// --- Questions

bool Updater::isNeedDownloadPackage() const {
    return gEdition->IS_SMALL_PKG && !(isPlanned_ && missing_.empty());
}

bool Updater::isMissing(const std::string& package) const {
    return gEdition->IS_SMALL_PKG && !complete_.contains(package);
}

bool Updater::isNeedPredownload(int number) const { return isMissing(text::of("predownload_", number)); }

bool Updater::checkFileExists(std::string_view path) const { return engine().resources().has(path); }

// --- The download

bool Updater::canDownload() const {
    return !missing_.empty() && gEdition->IS_SMALL_PKG && gEdition->UPDATE_FROMSERVER;
}

void Updater::checkNeedPreDownload() {
    if (!hasStarted_ && canDownload()) startPreDownload();
}

void Updater::startDownloadBigPack() {
    insists_ = true;
    if (isRunning_)
        download_->goOnWaiting();
    else if (canDownload())
        startPreDownload();
}

void Updater::resumePreDownload() {
    paused_ = false;
    if (isRunning_) download_->goOnPaused();
}

void Updater::startPreDownload() {
    hasStarted_ = isRunning_ = true;
    presentBytes_ = packageBytes_;  // the lists of the others will tell what is here of them
    for (const FileList& list : missing_) presentBytes_ -= list.size;
    download_ = std::make_unique<PackageDownload>(*this, missing_);
}

void Updater::reportList(const FileList& list, UpdateFault fault) {
    if (fault == UpdateFault::Download) events.send(DOWNLOAD_MD5_FAILED{list.hash});
    if (fault == UpdateFault::Inflate) events.send(UNCOMPRESS_MD5_FAILED{list.hash});
    if (fault == UpdateFault::Content) events.send(LOAD_MD5_FAILED{list.hash});
}

void Updater::keepPackage(const FileList& list) {
    complete_.insert(list.name);
    std::erase_if(missing_, [&](const FileList& missing) { return missing.name == list.name; });
    engine().resources().rebuild();  // whoever hears that it is complete must find its files
    engine().background().run(
        scope_, [list, folders = folders_] { recordApplied(list, folders); }, [] {});
}

void Updater::endPreDownload() {
    isRunning_ = paused_ = false;
    events.send(DOWNLOAD_EVENT_FINISH{.bSucessed = missing_.empty()});
}
