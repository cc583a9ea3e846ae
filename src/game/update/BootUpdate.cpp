/*
 * Runs the update before the game starts, as a chain of callbacks: ask for the version, fetch its
 * list, fetch the wanted files, apply the list, report finished. Each step starts the next, and
 * steps with nothing to do are passed over. Progress is one shared record that is changed and sent
 * again.
 */
#include "game/update/BootUpdate.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "game/update/Updater.h"

namespace {

constexpr float shareOfList = 0.2f;  ///< of the whole progress; the rest are the files

}  // namespace

void BootUpdate::checkUpdate() {
    gUpdater->askForVersion(scope_, [this](const std::optional<VersionInfo>& version) {
        // Without an answer about the version the game starts with what it has.
        if (!version) return finished();
        version_ = *version;
        Updater::isForThisApp(version_) ? startUpdate() : appTooOld(version_);
    });
}

void BootUpdate::startUpdate() {
    // Goes through finish and not straight to the signal, so the version is taken over even when
    // nothing is fetched.
    if (gUpdater->isApplied(version_.mainList)) return finish();
    progress_.text = "MB_tips2";
    progressed(progress_);
    gUpdater->client().fetchList(
        scope_, version_.mainList,
        [this](UpdateFault fault, const WantedFiles& wanted) { takeList(fault, wanted); });
}

void BootUpdate::takeList(UpdateFault fault, const WantedFiles& wanted) {
    gUpdater->reportList(version_.mainList, fault);
    if (fault != UpdateFault::None) return;
    if (wanted.files.empty()) return applyList();
    // The callbacks below hold references into wanted_.files, so this list must not change while
    // files are on their way.
    wanted_ = wanted;
    const auto report = [this](const DownloadProgress& part) {
        // An unknown size shows as 0 instead of dividing by zero.
        progress_.file = part.expected > 0 ? float(part.soFar) / float(part.expected) : 0;
        progressed(progress_);
    };
    for (const WantedFile& file : wanted_.files)
        gUpdater->client().fetchFile(
            scope_, file, [this, &file](UpdateFault fault) { takeFile(file, fault); }, report);
    progress_.all = shareOfList;
    progress_.text = Finished{text::of(_T("word_loading"), " ", wanted_.files.back().origin)};
    progressed(progress_);
}

// Runs once for each answer about a file. Faults are sent on as events and do not count as
// arrived, so the list is applied only when the successes reach the number of wanted files.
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
    const double share = wanted_.bytes > 0 ? bytesHere_ / wanted_.bytes : 0;
    // With 25 of 100 bytes here, the bar stands at 0.2 + 0.8 * 0.25 = 0.4.
    progress_.all = shareOfList + (1 - shareOfList) * float(share);
    progressed(progress_);
    if (++filesHere_ < wanted_.files.size()) return;
    gUpdater->noteUpdate();
    applyList();
}

void BootUpdate::applyList() {
    // The result is not looked at: the game goes on whether or not the list could be applied.
    gUpdater->apply(version_.mainList, {}, [this](bool) { finish(); });
}

void BootUpdate::finish() {
    // Comes before the signal, so that whoever hears it finds the version already taken over.
    gUpdater->takeVersion(version_);
    finished();
}
