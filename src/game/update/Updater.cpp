#include "game/update/Updater.h"

#include "base/Background.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/device/LocalStore.h"

#include <algorithm>
#include <cmath>

namespace {

// Seconds that the start waits for the version file: the longer where the last one told of an update that
// isn't here.
constexpr float usualPatience = 5, patienceForUpdate = 15;
constexpr double usualNeedTaskId = 171;
constexpr const char* suspendFile = "/suspend.dat";
constexpr const char* versionFile = "/version.json";  ///< the last that was taken
constexpr const char* neededApp = "neededApp";        ///< a version without which the next start won't go on

double installedVersion() { return text::toNumber(gEdition->PKG_VERSION).value_or(0); }

/// An update is made for one version of the app; the files of another hide those that came with this one. The
/// packages stay, but are looked through again: some of their files may have come with the earlier app alone.
void keepOnlyForThisApp(const UpdateFolders& folders) {
    const std::string record = folders.update + "/app.dat";
    if (files::read(record) == gEdition->PKG_VERSION) return;
    files::remove(folders.recordOf({.name = FileList::main}));
    for (const char* folder : {"res", "src"}) files::removeTree(folders.update, folder);
    for (const auto& [package, hash] : findApplied(folders))
        files::write(folders.recordOf({.name = package}), "");
    files::write(record, gEdition->PKG_VERSION);
}

/// Of the packages, every app knows at least the full one.
VersionInfo lastVersion(const UpdateFolders& folders) {
    const auto json = files::read(folders.update + versionFile);
    const auto version = json ? readVersion(*json) : std::nullopt;
    return version.value_or(VersionInfo{.packages = {{.name = FileList::full}}});
}

}  // namespace

Updater::Updater(std::string server, UpdateFolders folders)
    : folders_(std::move(folders)), client_(std::move(server), folders_) {
    keepOnlyForThisApp(folders_);
    applied_ = findApplied(folders_);
    version_ = lastVersion(folders_);
}

// --- The version file

void Updater::askForVersion(const Scope& start, VersionTaker taker) {
    taker_ = [isWaiting = start.watch(), taker = std::move(taker)](const auto& version) {
        if (isWaiting) taker(version);
    };
    const std::string needed = engine().machine().store.text(neededApp).value_or("");
    const bool isBehind = (isForThisApp(version_) && !isApplied(version_.mainList)) ||
                          text::toNumber(needed).value_or(0) > installedVersion();
    engine().after(start, isBehind ? patienceForUpdate : usualPatience, [this] { answerStart({}); });
    fetchVersion();
}

void Updater::fetchVersion() {
    if (std::exchange(isAsking_, true)) return;
    client_.fetchVersion(scope_, [this](const auto& json) { takeAnswer(json); });
}

void Updater::takeAnswer(const std::optional<std::string>& json) {
    isAsking_ = false;
    auto version = json ? readVersion(*json) : std::nullopt;
    if (json && !version && taker_) events.send(LOAD_VERSION_FAILED{});
    const bool isReadable = version.has_value();
    if (version && std::round(version->isShield) >= 1) version.reset();
    if (version && version->engineVersion < installedVersion()) {
        // This app is newer than what most players have, and its files lie in a place of their own.
        if (!std::exchange(isAtHighVersion_, true)) {
            client_.setServer(client_.server() + "HighVersion/");
            return fetchVersion();
        }
        log::warn("the update server has nothing for version ", gEdition->PKG_VERSION);
        version.reset();
    }
    const bool needsApp = version && !isForThisApp(*version) && version->CompulsoryRenewal > 0;
    if (isReadable) engine().machine().store.set(neededApp, needsApp ? text::of(version->engineVersion) : "");

    if (answerStart(version)) return;
    if (version && isForThisApp(*version)) return takeVersion(*version);
    if (json)
        events.send(NOTHING_TO_DOWNLOAD{version ? std::optional(version->engineVersion) : std::nullopt});
    else
        events.send(DOWNLOAD_VERSION_FAILED{});
}

/// False when it doesn't wait any more.
bool Updater::answerStart(const std::optional<VersionInfo>& version) {
    const auto taker = std::exchange(taker_, {});
    if (taker) taker(version);
    return bool(taker);
}

bool Updater::isForThisApp(const VersionInfo& version) { return version.engineVersion == installedVersion(); }

void Updater::takeVersion(const VersionInfo& version) {
    version_ = version;
    isVersionOfToday_ = true;
    engine().background().run(
        scope_, [path = folders_.update + versionFile, json = version.json] { files::write(path, json); },
        [] {});
    const auto task = engine().machine().store.whole("CurrentTaskId").value_or(0);
    if (static_cast<double>(task) > version_.needTaskId.value_or(usualNeedTaskId)) checkNeedPreDownload();
    download_.goOn();
}

bool Updater::checkSuspend() const { return files::exists(folders_.update + suspendFile); }
void Updater::setSuspendInfo() { files::write(folders_.update + suspendFile, ""); }
void Updater::clearSuspendInfo() { files::remove(folders_.update + suspendFile); }

// --- What is here

bool Updater::isApplied(const FileList& list) const {
    const auto found = applied_.find(list.name);
    return found != applied_.end() && found->second == list.hash;
}

void Updater::apply(const FileList& list, const std::set<std::string>& replaced,
                    std::function<void(bool isDone)> done) {
    const auto isDone = std::make_shared<bool>();
    const auto work = [isDone, list, replaced, folders = folders_] {
        *isDone = applyList(list, replaced, folders);
    };
    engine().background().run(scope_, work, [this, isDone, list, done = std::move(done)] {
        if (*isDone) applied_[list.name] = list.hash;
        engine().resources().rebuild();  // whoever hears of it must find the files
        done(*isDone);
    });
}

bool Updater::isNeedDownloadPackage() const {
    return std::ranges::any_of(version_.packages,
                               [this](const FileList& package) { return isMissing(package.name); });
}

bool Updater::isMissing(const std::string& package) const { return gEdition->IS_SMALL_PKG && !has(package); }

bool Updater::isNeedPredownload(int number) const { return isMissing(text::of("predownload_", number)); }

bool Updater::checkFileExists(std::string_view path) const { return engine().resources().has(path); }

// --- The download

double Updater::getBigPackSize() const {
    double bytes = 0;
    for (const FileList& package : version_.packages) bytes += package.size;
    return bytes;
}

double Updater::getDownloadSize() const {
    double bytes = 0;
    for (const FileList& package : version_.packages)
        bytes += has(package.name) ? package.size : download_.bytesHere(package.name);
    return bytes;
}

bool Updater::isWanted(const FileList& package) const {
    return isVersionOfToday_ && !isApplied(package) && (has(package.name) || gEdition->IS_SMALL_PKG);
}

void Updater::startDownloadBigPack() {
    if (!isVersionOfToday_ && gEdition->UPDATE_FROMSERVER) {
        fetchVersion();
        // What comes later still counts, but the player has waited long enough for a word.
        engine().after(scope_, patienceForUpdate, [this] {
            if (isAsking_ && !isVersionOfToday_) events.send(DOWNLOAD_VERSION_FAILED{});
        });
    }
    download_.fetchAll();
}

void Updater::reportList(const FileList& list, UpdateFault fault) {
    if (fault == UpdateFault::Download) events.send(DOWNLOAD_MD5_FAILED{list.hash});
    if (fault == UpdateFault::Inflate) events.send(UNCOMPRESS_MD5_FAILED{list.hash});
    if (fault == UpdateFault::Content) events.send(LOAD_MD5_FAILED{list.hash});
    if (fault == UpdateFault::Write) events.send(WRITE_PRE_FAILED{folders_.recordOf(list)});
}
