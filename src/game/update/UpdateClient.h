#pragma once

#include "engine/network/Download.h"
#include "game/update/UpdatePlan.h"

#include <functional>
#include <optional>
#include <string>

/// Fetches from the update server. Everything is tried three times, then read, checked and stored beside the
/// frame loop.
class UpdateClient {
public:
    /// The server's address ends in "/".
    UpdateClient(std::string server, UpdateFolders folders, int atOnce);

    using Progress = std::function<void(const DownloadProgress&)>;

    /// The start of the game waits for this one, but not for long.
    void fetchVersion(const Scope& owner, std::function<void(const std::optional<std::string>& text)> done);
    /// Any file of text, by its path on the server.
    void fetchText(const Scope& owner, const std::string& path,
                   std::function<void(const std::optional<std::string>& text)> done);
    void fetchList(const Scope& owner, const FileList& list,
                   std::function<void(UpdateFault, const WantedFiles&)> done);
    void fetchFile(const Scope& owner, const WantedFile& file, std::function<void(UpdateFault)> done,
                   Progress progress = {});

private:
    using Fetched = std::function<void(const std::optional<std::string>& data)>;
    void fetch(const std::string& path, Fetched done, Progress progress = {}, int attempt = 1);

    const std::string server_;
    const UpdateFolders folders_;
    std::string versionFile_, listSuffix_;
    Scope scope_, version_;
    Downloader downloader_;
};
