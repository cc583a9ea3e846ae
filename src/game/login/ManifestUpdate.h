#pragma once

#include "base/Signal.h"
#include "game/login/UpdateClient.h"

#include <memory>
#include <string>

/// The earlier form of an update. The server names its versions in "version.manifest":
///
///     {"engineVersion": "1.13", "verlist": ["1.13.0|0", "1.13.1|52000"]}
///
/// and the files of the newest in "project.manifest", as the lists of today do:
///
///     {"files": [{"origin": "res/…", "md5": "…", "size": 100}]}
///
/// The version on this device stands in a "version.manifest" of its own, as "version".
class ManifestUpdate {
public:
    ManifestUpdate();

    void checkUpdate();
    void startUpdate();

    Signal<> finished;                ///< there is nothing more to do, whatever the reason
    Signal<double> updateFound;       ///< bytes to fetch
    Signal<const std::string&> appTooOld;  ///< the version that there is
    Signal<float> progressed;         ///< a share from 0 to 1

private:
    void takeVersions(const std::string& json);
    void takeFiles(const std::string& json);
    void takeFile(const WantedFile& file, UpdateFault fault);

    std::string versionFile_, projectFile_;
    std::unique_ptr<UpdateClient> client_;
    std::string newest_;  ///< the server's "version.manifest"
    WantedFiles wanted_;
    std::size_t filesHere_ = 0;
    bool hasFailed_ = false;
    Scope scope_;
};
