#include "game/update/BootUpdate.h"

#include "base/Background.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "game/update/Updater.h"

#include <cmath>

namespace {

constexpr int filesAtOnce = 6;
constexpr float shareOfLists = 0.2f;  ///< of the whole progress; the rest are the files

}  // namespace

void BootUpdate::connect() {
    client_ = std::make_unique<UpdateClient>(gUpdater->server(), gUpdater->folders(), filesAtOnce);
}

void BootUpdate::checkUpdate() {
    connect();
    client_->fetchVersion(scope_, [this](const std::optional<std::string>& text) {
        if (!text) return finished();
        const auto version = readVersion(*text);
        if (version) return takeVersion(*version);
        gUpdater->events.send(LOAD_VERSION_FAILED{});
        finished();
    });
}

void BootUpdate::takeVersion(const VersionInfo& version) {
    version_ = version;
    if (std::round(version.isShield) >= 1) return finished();
    const double installed = text::toNumber(gEdition->PKG_VERSION).value_or(0);
    if (version.engineVersion == installed) return startUpdate();
    if (version.engineVersion > installed) return appTooOld(version);
    if (isAtHighVersion_) {
        log::warn("the update server has nothing for version ", installed);
        return finished();
    }
    isAtHighVersion_ = true;
    gUpdater->goToHighVersion();
    checkUpdate();
}

void BootUpdate::startUpdate() {
    const auto plan = std::make_shared<UpdatePlan>();
    const auto work = [plan, version = version_, folders = gUpdater->folders()] {
        *plan = planUpdate(version, folders);
        for (const FileList& list : plan->changed) forgetApplied(list, folders);
    };
    engine().background().run(scope_, work, [this, plan] {
        plan_ = *plan;
        plan_.changed.empty() ? finish() : fetchLists();
    });
}

void BootUpdate::fetchLists() {
    progress_.text = "MB_tips2";
    progressed(progress_);
    for (const FileList& list : plan_.changed)
        client_->fetchList(scope_, list, [this, list](UpdateFault fault, const WantedFiles& wanted) {
            takeList(list, fault, wanted);
        });
}

void BootUpdate::takeList(const FileList& list, UpdateFault fault, const WantedFiles& wanted) {
    gUpdater->reportList(list, fault);
    if (fault != UpdateFault::None) return;
    files_.insert(files_.end(), wanted.files.begin(), wanted.files.end());
    bytes_ += wanted.bytes;
    progress_.all = shareOfLists * float(++listsHere_) / float(plan_.changed.size());
    progressed(progress_);
    if (listsHere_ == plan_.changed.size()) fetchFiles();
}

void BootUpdate::fetchFiles() {
    if (files_.empty()) return finish();
    const auto report = [this](const DownloadProgress& part) {
        progress_.file = part.expected > 0 ? float(part.soFar) / float(part.expected) : 0;
        progressed(progress_);
    };
    for (const WantedFile& file : files_)
        client_->fetchFile(
            scope_, file, [this, &file](UpdateFault fault) { takeFile(file, fault); }, report);
    progress_.text = Finished{text::of(_T("word_loading"), " ", files_.back().origin)};
    progressed(progress_);
}

void BootUpdate::takeFile(const WantedFile& file, UpdateFault fault) {
    switch (fault) {
        case UpdateFault::Inflate:
            return gUpdater->events.send(UNCOMPRESS_UPDATE_FAILED{file.origin});
        case UpdateFault::Write:
            return gUpdater->events.send(WRITE_UPDATE_FAILED{file.path});
        case UpdateFault::None:
            break;
        default:
            return gUpdater->events.send(DOWNLOAD_UPDATE_FAILED{file.origin});
    }
    gUpdater->events.send(DOWNLOAD_UPDATE_SUCESSED{file});
    bytesHere_ += file.size;
    const double share = bytes_ > 0 ? bytesHere_ / bytes_ : 0;
    progress_.all = shareOfLists + (1 - shareOfLists) * float(share);
    progressed(progress_);
    if (++filesHere_ < files_.size()) return;
    gUpdater->noteUpdate();
    finish();
}

void BootUpdate::finish() {
    const auto work = [lists = plan_.changed, folders = gUpdater->folders()] {
        for (const FileList& list : lists) recordApplied(list, folders);
    };
    engine().background().run(scope_, work, [this] {
        gUpdater->takePlan(version_, plan_);
        finished();
    });
}
