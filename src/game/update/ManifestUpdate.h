#pragma once

#include "base/Signal.h"
#include "game/update/UpdateClient.h"

#include <string>

class Data;

/// The earlier form of an update. The server names its versions in "version.manifest":
///
///     {"engineVersion": "1.13", "verlist": ["1.13.0|0", "1.13.1|52000"]}
///
/// and the files of the newest in "project.manifest", as the lists of today do:
///
///     {"files": [{"origin": "res/…", "md5": "…", "size": 100}]}
///
/// The version on this device stands in a "version.manifest" of its own, as "version". A device without a
/// readable "project.manifest" takes no files.
class ManifestUpdate {
public:
    /// With "debug_res_url" in the store, a developer's build tries out the "…_fortest" manifests, on the
    /// server that its own names as "ResUrl".
    ManifestUpdate();

    void checkUpdate();
    /// Where the player pays for the way, only with consent.
    void startUpdate();
    void allowMobileData() { hasConsent_ = true; }

    // --- What comes of it. Each step ends in one of these.
    Signal<double> consentNeeded;          ///< bytes that would come over mobile data
    Signal<const std::string&> appTooOld;  ///< the version that there is
    Signal<> updated;                      ///< all files are those of the newest version
    Signal<> skipped;                      ///< the files stay as they are, whatever the reason

    Signal<float> progressed;  ///< a share from 0 to 1

private:
    bool needsConsent() const;
    void fetchManifest(const std::string& name, void (ManifestUpdate::*take)(const Data& manifest));
    void takeVersions(const Data& manifest);
    void takeFiles(const Data& manifest);
    void takeFile(UpdateFault fault);
    void keepVersion();

    std::string versionFile_ = "version.manifest", projectFile_ = "project.manifest";
    UpdateClient& client_;
    std::string newest_;  ///< the name of the server's last version
    std::size_t filesWanted_ = 0, filesHere_ = 0;
    bool hasConsent_ = false, hasFailed_ = false;
    Scope scope_;
};
