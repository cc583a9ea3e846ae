/*
 * Updates the game's files by comparing manifests on the server with those on the device.
 * checkUpdate fetches the version manifest, and takeVersions decides between skipping, asking for
 * consent and starting. startUpdate fetches the project manifest, whose files are compared in the
 * background and then downloaded. Only when all of them are here does keepVersion record the new
 * version. A run that stops early ends in skipped.
 */
#include "game/update/ManifestUpdate.h"

#include "base/Background.h"
#include "base/Clock.h"
#include "base/Files.h"
#include "base/Json.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"
#include "game/update/Updater.h"

namespace {

/// That of the last update, else the one that came with the app. Nothing when neither can be read.
Data localManifest(const std::string& name) {
    const auto updated = files::read(gUpdater->folders().update + "/res/" + name);
    // The choice depends on whether the updated file can be read from disk, before it is parsed.
    const JsonResult manifest = readJson(updated ? *updated : engine().resources().read(name).value_or(""));
    return manifest && manifest.data.isMap() ? manifest.data : Data();
}

struct Version {
    std::string name;
    double bytes = 0;
};

std::vector<Version> readVersions(const Data& verlist) {
    std::vector<Version> versions;
    for (const Data& entry : verlist.values()) {
        const auto parts = text::split(entry.text(), '|');
        // An entry looks like "name|bytes". One without the '|' is left out, and a size that is no
        // number counts as 0.
        if (parts.size() > 1) versions.push_back({parts[0], text::toNumber(parts[1]).value_or(0)});
    }
    return versions;
}

/// Of the version on this device and of all later ones. Nothing when it is the newest, or none of them.
double bytesBehind(const std::vector<Version>& versions, const std::string& installed) {
    double bytes = 0;
    bool counts = false;
    for (const Version& version : versions) {
        // Comparing addresses finds the last entry, from which nothing is left to fetch. With
        // sizes 10, 20 and 30, the second version installed gives 50 and the third 0.
        if (version.name == installed) counts = &version != &versions.back();
        if (counts) bytes += version.bytes;
    }
    return bytes;
}

}  // namespace

ManifestUpdate::ManifestUpdate() : client_(gUpdater->client()) {
    if (gEdition->hasDeveloperTools && !engine().machine().store.text("debug_res_url").value_or("").empty()) {
        versionFile_ = "version_fortest.manifest";
        projectFile_ = "project_fortest.manifest";
        // versionFile_ must be changed before this, as the server's address comes from the test
        // manifest. Without a "ResUrl" the server stays the same.
        client_.setServer(localManifest(versionFile_)["ResUrl"].text(client_.server()));
    }
}

// Wifi needs no consent, and neither does "no"; every other kind of network does until hasConsent_
// is set.
bool ManifestUpdate::needsConsent() const {
    const std::string network = engine().machine().phone.networkKind();
    return !hasConsent_ && network != "wifi" && network != "no";
}

/// The time in the address keeps the caches on the way from answering with an old one.
void ManifestUpdate::fetchManifest(const std::string& name, void (ManifestUpdate::*take)(const Data&)) {
    const auto now = static_cast<std::int64_t>(engine().clock().now());
    client_.fetchText(scope_, text::of("update/", name, "?v=", now),
                      [this, take](const std::optional<std::string>& json) {
                          const JsonResult manifest = readJson(json.value_or(""));
                          // A fetch that failed is parsed as empty text, so it takes the same way
                          // as a broken manifest.
                          manifest ? (this->*take)(manifest.data) : skipped();
                      });
}

// --- The versions

void ManifestUpdate::checkUpdate() { fetchManifest(versionFile_, &ManifestUpdate::takeVersions); }

void ManifestUpdate::takeVersions(const Data& manifest) {
    const auto versions = readVersions(manifest["verlist"]);
    // The last entry of the list is taken for the newest; keepVersion writes this name down later.
    if (!versions.empty()) newest_ = versions.back().name;

    const std::string app = manifest["engineVersion"].text();
    if (app != gEdition->PKG_VERSION) {
        // The app counts as too old only if both versions are numbers and the server's is higher.
        // With any other difference the update is skipped, because these files belong to another
        // version of the app.
        const auto there = text::toNumber(app), here = text::toNumber(gEdition->PKG_VERSION);
        return there && here && *there > *here ? appTooOld(app) : skipped();
    }
    const double bytes = bytesBehind(versions, localManifest(versionFile_)["version"].text());
    if (bytes <= 0) return skipped();
    needsConsent() ? consentNeeded(bytes) : startUpdate();
}

// --- The files

void ManifestUpdate::startUpdate() {
    // Consent is checked again here because the network may have changed since takeVersions.
    // Without a project manifest on the device nothing is fetched.
    if (needsConsent() || !localManifest(projectFile_).isMap()) return skipped();
    fetchManifest(projectFile_, &ManifestUpdate::takeFiles);
}

void ManifestUpdate::takeFiles(const Data& manifest) {
    const auto files = readFileList(writeJson(manifest["files"]));
    if (!files) return skipped();
    // The background work fills this and the callback reads it afterwards, so both share
    // ownership. The work gets copies of all else and touches no member.
    const auto wanted = std::make_shared<WantedFiles>();
    const auto work = [wanted, files = *files, folders = gUpdater->folders()] {
        *wanted = findWanted({.name = FileList::main}, files, folders);
    };
    engine().background().run(scope_, work, [this, wanted] {
        filesWanted_ = wanted->files.size();
        // With no files there would be no call of takeFile to finish the update. It also keeps the
        // division there from meeting a zero.
        if (filesWanted_ == 0) return keepVersion();
        for (const WantedFile& file : wanted->files)
            client_.fetchFile(scope_, file, [this](UpdateFault fault) { takeFile(fault); });
    });
}

/// After a failure the version stays the old one, so the next start fetches what is missing.
void ManifestUpdate::takeFile(UpdateFault fault) {
    // The first failure ends the run. Later answers are ignored, so skipped is sent once and
    // progress stops.
    if (hasFailed_) return;
    hasFailed_ = fault != UpdateFault::None;
    if (hasFailed_) return skipped();
    // With four files the steps are 0.25, 0.5, 0.75 and 1.
    progressed(float(++filesHere_) / float(filesWanted_));
    if (filesHere_ == filesWanted_) keepVersion();
}

/// All else in the manifest of this device stays as it is.
void ManifestUpdate::keepVersion() {
    // Without a name from takeVersions there is nothing to write down.
    if (newest_.empty()) return updated();
    Data manifest = localManifest(versionFile_);
    if (!manifest.isMap()) manifest = Data::map();
    manifest.set("version", newest_);
    // localManifest looks in this folder first, so the next check compares with the version
    // written here.
    const auto work = [path = gUpdater->folders().update + "/res/" + versionFile_,
                       json = writeJson(manifest)] { files::write(path, json); };
    engine().background().run(scope_, work, [this] { updated(); });
}
