#pragma once

#include "base/Scope.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

class Network;

struct DownloadProgress {
    std::int64_t now = 0;       ///< bytes since the last report
    std::int64_t soFar = 0;     ///< bytes in all
    std::int64_t expected = 0;  ///< 0 while the server hasn't said
};

struct DownloadError {
    int status = 0;    ///< the server's answer, 0 when there was none
    std::string text;  ///< what went wrong, for the log
};

/// Who is told what about one download. Any of them may be left out.
struct DownloadListeners {
    std::function<void(const std::string& data)> done;  ///< no data when it went into a file
    std::function<void(const DownloadError&)> failed;
    std::function<void(const DownloadProgress&)> progress;
};

/// Fetches files, some at a time, the others in the order in which they were asked for.
class Downloader {
public:
    using Id = std::uint64_t;
    static constexpr double usualPatience = 30;  ///< seconds without a byte before a download has failed

    explicit Downloader(Network& network, int atOnce = 6);
    ~Downloader();  ///< stops all and reports nothing more

    /// Into memory, or into a file that appears when it is whole. Ids count from 1 in each downloader.
    Id fetch(const Scope& owner, std::string address, DownloadListeners listeners, std::string file = {},
             double patience = usualPatience);
    void stop(Id id);

private:
    struct Job;

    void startNext();
    void start(Id id, Job& job);
    void finish(Id id, const DownloadError& error);
    void lookAfterJobs();
    static bool reportProgress(Job& job);
    void drop(Id id);

    Network& network_;
    int atOnce_;
    Id lastId_ = 0;
    std::map<Id, std::shared_ptr<Job>> jobs_;
    Scope scope_;
};
