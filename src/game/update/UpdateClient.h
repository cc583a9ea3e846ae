#pragma once

#include "engine/network/Download.h"
#include "game/update/UpdateFolders.h"

#include <functional>
#include <optional>
#include <stop_token>
#include <string>

/// Fetches from the update server. Everything is tried three times, then read, checked and stored beside the
/// frame loop.
class UpdateClient {
public:
    /// The server's address ends in "/".
    UpdateClient(std::string server, UpdateFolders folders);
    ~UpdateClient() { end_.request_stop(); }

    const std::string& server() const { return server_; }
    void setServer(std::string server) { server_ = std::move(server); }

    using Progress = std::function<void(const DownloadProgress&)>;
    using TextTaker = std::function<void(const std::optional<std::string>& text)>;

    void fetchVersion(const Scope& owner, TextTaker done);
    /// Any file of text, by its path on the server.
    void fetchText(const Scope& owner, const std::string& path, TextTaker done,
                   double patience = Downloader::usualPatience);
    void fetchList(const Scope& owner, const FileList& list,
                   std::function<void(UpdateFault, const WantedFiles&)> done);
    void fetchFile(const Scope& owner, const WantedFile& file, std::function<void(UpdateFault)> done,
                   Progress progress = {});

private:
    void fetch(const std::string& path, TextTaker done, double patience, Progress progress = {},
               int attempt = 1);

    std::string server_;
    const UpdateFolders folders_;
    std::string versionFile_, listSuffix_;
    std::stop_source end_;  ///< the game's, for what goes on beside it
    Scope scope_;
    Downloader downloader_;
};
