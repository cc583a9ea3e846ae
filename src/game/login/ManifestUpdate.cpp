/*
 * Runs the manifest form of an update in two steps that the caller starts. checkUpdate() compares
 * the server's version manifest with the app and the device, and reports through a signal.
 * startUpdate() reads the project manifest, finds in the background which files are wanted, and
 * fetches them. It relies on the manifest that checkUpdate() kept in newest_, which is written to
 * the device only after the last file has arrived.
 */
#include "game/login/ManifestUpdate.h"

#include "base/Background.h"
#include "base/Clock.h"
#include "base/Files.h"
#include "base/Json.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/LocalStore.h"
#include "engine/Resources.h"
#include "game/core/Edition.h"
#include "game/core/LorwickConfig.h"
#include "game/login/Updater.h"

#include <utility>

namespace {

constexpr const char* testManifest = "version_fortest.manifest";

Data readManifest(const std::string& name) {
    // A missing manifest reads as an empty object, so its fields come out empty instead of
    // failing.
    return readJson(engine().resources().read(name).value_or("{}")).data;
}

/// Developers may try an update out before it is meant for everybody.
bool isTest() {
    return isDeveloperBuild && engine().resources().has(testManifest) &&
           !engine().machine().store.text("debug_res_url").value_or("").empty();
}

/// Of the version on this device and of all later ones. Nothing when it is the newest, or none of them.
double bytesBehind(const Data& versions, const std::string& installed) {
    // With "1.13.0|0", "1.13.1|52000", "1.13.2|8000" and 1.13.1 installed, the sum is 52000 + 8000
    // = 60000. With 1.13.2 installed it is 0, since nothing follows it.
    double bytes = 0;
    bool isFound = false;
    const auto list = versions.values();
    for (std::size_t i = 0; i < list.size(); ++i) {
        const auto parts = text::split(list[i].text(), '|');
        if (parts[0] == installed) {
            if (i + 1 == list.size()) return 0;
            isFound = true;
        }
        // An entry without a size, or with one that is no number, adds nothing.
        if (isFound && parts.size() > 1) bytes += text::toNumber(parts[1]).value_or(0);
    }
    return bytes;
}

}  // namespace

ManifestUpdate::ManifestUpdate() : versionFile_("version.manifest"), projectFile_("project.manifest") {
    std::string server = gUpdater->server();
    if (isTest()) {
        versionFile_ = testManifest;
        projectFile_ = "project_fortest.manifest";
        // Without a "ResUrl" in the test manifest the usual server stays.
        server = readManifest(testManifest)["ResUrl"].text(server);
    }
    client_ = std::make_unique<UpdateClient>(server, gUpdater->folders(), 1);
}

void ManifestUpdate::checkUpdate() {
    // The time makes the address differ from earlier ones, so that a cache doesn't answer with an
    // old manifest.
    const auto now = static_cast<std::int64_t>(engine().clock().now());
    client_->fetchText(scope_, text::of("update/", versionFile_, "?v=", now),
                       [this](const std::optional<std::string>& json) {
                           json ? takeVersions(*json) : finished();
                       });
}

void ManifestUpdate::takeVersions(const std::string& json) {
    const Data manifest = readJson(json).data;
    const std::string version = manifest["engineVersion"].text();
    const auto there = text::toNumber(version), here = text::toNumber(gEdition->PKG_VERSION);
    // An unreadable version on either side ends the check, as does a server older than the app.
    if (!there || !here || *there < *here) return finished();
    newest_ = json;
    // File updates are only for an equal engine version; a higher one needs a new app.
    if (*there > *here) return appTooOld(version);
    const double bytes = bytesBehind(manifest["verlist"], readManifest(versionFile_)["version"].text());
    bytes > 0 ? updateFound(bytes) : finished();
}

void ManifestUpdate::startUpdate() {
    if (!engine().resources().has(projectFile_)) return finished();
    client_->fetchText(scope_, "update/" + projectFile_, [this](const std::optional<std::string>& json) {
        json ? takeFiles(*json) : finished();
    });
}

void ManifestUpdate::takeFiles(const std::string& json) {
    const auto files = readFileList(writeJson(readJson(json).data["files"]));
    if (!files) return finished();
    // The worker writes only into this shared result; wanted_ is filled afterwards, in the
    // follow-up.
    const auto wanted = std::make_shared<WantedFiles>();
    const auto work = [wanted, files = *files, folders = gUpdater->folders()] {
        *wanted = findWanted({.name = FileList::main}, files, folders);
    };
    engine().background().run(scope_, work, [this, wanted] {
        wanted_ = *wanted;
        // The callbacks keep references to elements of wanted_.files, so the list must not change
        // while files are under way.
        for (const WantedFile& file : wanted_.files)
            client_->fetchFile(scope_, file, [this, &file](UpdateFault fault) { takeFile(file, fault); });
        if (wanted_.files.empty()) finished();
    });
}

/// What is missing in the end comes with the next start: the version stays the old one.
void ManifestUpdate::takeFile(const WantedFile&, UpdateFault fault) {
    // The exchange yields the old flag: the first fault passes here and ends the update below, and
    // later answers return at once, so finished() isn't raised again.
    if (std::exchange(hasFailed_, hasFailed_ || fault != UpdateFault::None)) return;
    if (hasFailed_) return finished();
    // The third of four files reports 0.75.
    progressed(float(++filesHere_) / float(wanted_.files.size()));
    if (filesHere_ < wanted_.files.size()) return;
    Data manifest = readJson(newest_).data;
    const auto versions = manifest["verlist"].values();
    // The last entry is the newest: "1.13.1|52000" is stored as "1.13.1", which the next check
    // compares with the list.
    manifest.set("version", text::split(versions.back().text(), '|')[0]);
    files::write(gUpdater->folders().update + "/res/" + versionFile_, writeJson(manifest));
    finished();
}
