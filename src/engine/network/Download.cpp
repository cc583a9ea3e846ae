/*
 * Keeps downloads in a map by id and carries a limited number of them at a time over the network
 * thread. `startNext` gives free places to waiting jobs, the thread gathers the bytes in an
 * `Arrival` that it shares with the job, and the end comes back through the mailbox to `finish` on
 * the frame loop. Once a frame `lookAfterJobs` reports progress and ends jobs that have stalled or
 * lost their owner. A listener may stop downloads or destroy the downloader, so the code checks
 * for both after calling one.
 */
#include "engine/network/Download.h"

#include "base/Clock.h"
#include "base/Files.h"
#include "base/Mailbox.h"
#include "engine/network/Network.h"
#include "engine/network/NetworkThread.h"

#include <algorithm>
#include <atomic>
#include <utility>
#include <vector>

namespace {

constexpr std::size_t largestFile = 256u << 20;

/// Filled by the network thread. Until the end the frame loop looks at the two figures alone.
struct Arrival {
    std::atomic<std::int64_t> soFar = 0;
    std::atomic<std::int64_t> expected = 0;
    std::string data;

    bool add(const TransferHead& head, std::string_view piece) {
        // Going on lets the transfer reach its end, where the status makes it a failure. The two
        // figures stay as they are, so such text doesn't count as progress.
        if (head.status != 200) return true;  // the text of a refusal
        data += piece;
        soFar = static_cast<std::int64_t>(data.size());
        expected = head.expected;
        // False ends the transfer. The check follows the append, so the data can pass the limit by
        // one piece.
        return data.size() <= largestFile;
    }
};

}  // namespace

struct Downloader::Job {
    Scope::Watch owner;
    std::string address;
    std::string file;
    DownloadListeners listeners;
    double patience = usualPatience;
    std::shared_ptr<Arrival> arrival = std::make_shared<Arrival>();
    std::uint64_t transfer = 0;  ///< 0 while it waits for its turn
    std::int64_t reported = 0;
    double deadline = 0;
};

Downloader::Downloader(Network& network, int atOnce) : network_(network), atOnce_(atOnce) {
    network.onFrame(scope_, [this] { lookAfterJobs(); });
}

// Uses `drop` and not `stop`, which would start a waiting job in the place of each one that ends.
Downloader::~Downloader() {
    while (!jobs_.empty()) drop(jobs_.begin()->first);
}

Downloader::Id Downloader::fetch(const Scope& owner, std::string address, DownloadListeners listeners,
                                 std::string file, double patience) {
    const Id id = ++lastId_;
    jobs_[id] = std::make_shared<Job>(
        Job{owner.watch(), std::move(address), std::move(file), std::move(listeners), patience});
    startNext();
    return id;
}

void Downloader::stop(Id id) {
    drop(id);
    startNext();
}

void Downloader::startNext() {
    auto running =
        std::count_if(jobs_.begin(), jobs_.end(), [](const auto& job) { return job.second->transfer; });
    // The map runs by rising id, which is the order of asking. With 6 places and jobs 1 to 8,
    // dropping 3 leaves five running: 7 starts, and at 8 the count is 6 and the loop ends.
    for (auto& [id, job] : jobs_) {
        if (running >= atOnce_) return;
        if (job->transfer) continue;
        start(id, *job);
        ++running;
    }
}

void Downloader::start(Id id, Job& job) {
    // Patience counts from here and not from `fetch`, so a job can't run out of time while it
    // waits for its turn.
    job.deadline = network_.clock().steady() + job.patience;
    // The callbacks share the `Arrival` and copy the file name, because the job may be dropped
    // while the thread is still at work on it.
    job.transfer = network_.thread().start({
        .address = job.address,
        .received = [arrival = job.arrival](const TransferHead& head,
                                            std::string_view piece) { return arrival->add(head, piece); },
        .ended =
            [this, id, arrival = job.arrival, file = job.file, alive = scope_.watch(),
             &mailbox = network_.mailbox()](const TransferEnd& end) {
                DownloadError error{end.status, end.error};
                if (end.status != 200 && error.text.empty()) error.text = "refused by the server";
                // Without an error text the status is 200 here. Writing on the network thread
                // keeps the frame loop from waiting for the disk.
                if (error.text.empty() && !file.empty()) {
                    if (!files::write(file, arrival->data)) error.text = "can't write " + file;
                    arrival->data.clear();
                }
                // `this` may be gone by now, so the thread only passes it on; `alive` is looked at
                // on the frame loop.
                mailbox.post([this, id, error, alive] {
                    if (alive) finish(id, error);
                });
            },
    });
}

void Downloader::finish(Id id, const DownloadError& error) {
    const auto found = jobs_.find(id);
    // The job may have been stopped or timed out after the thread posted its end.
    if (found == jobs_.end()) return;
    // Keeps the listeners and the data alive after `drop` has taken the job out of the map.
    const std::shared_ptr<Job> job = found->second;
    const auto alive = scope_.watch();
    // Reports the bytes that came since the last frame, so that progress is complete before
    // `done`.
    if (error.text.empty()) reportProgress(*job);
    if (!alive || !jobs_.contains(id)) return;  // a listener may end the download and the downloader
    drop(id);
    // Comes before the last listener, which may destroy the downloader; after it nothing touches
    // `this`.
    startNext();
    if (!job->owner) return;
    if (!error.text.empty()) {
        if (job->listeners.failed) job->listeners.failed(error);
    } else if (job->listeners.done) {
        job->listeners.done(job->arrival->data);
    }
}

/// Tells how far the running ones have come, and ends those that stand still or that nobody waits for.
void Downloader::lookAfterJobs() {
    const double now = network_.clock().steady();
    const auto alive = scope_.watch();
    // Goes over a copy, since listeners and `stop` change the map meanwhile. The copied pointers
    // also keep each job alive for its turn.
    for (const auto& [id, job] : std::vector(jobs_.begin(), jobs_.end())) {
        if (!alive) return;
        if (!jobs_.contains(id)) continue;
        // Progress is looked at before the deadline and moves it: with a patience of 30, bytes
        // seen at 129 give it until 159.
        if (!job->owner)
            stop(id);
        else if (job->transfer && reportProgress(*job))
            job->deadline = now + job->patience;
        else if (job->transfer && job->deadline <= now)
            finish(id, {0, "nothing came for too long"});
    }
}

/// True when there is progress.
bool Downloader::reportProgress(Job& job) {
    const DownloadProgress progress{job.arrival->soFar - job.reported, job.arrival->soFar,
                                    job.arrival->expected};
    if (progress.now == 0) return false;
    job.reported = progress.soFar;
    if (job.owner && job.listeners.progress) job.listeners.progress(progress);
    return true;
}

void Downloader::drop(Id id) {
    const auto found = jobs_.find(id);
    if (found == jobs_.end()) return;
    // A waiting job has nothing on the thread. For a transfer that has already ended, the thread
    // finds no such id and does nothing.
    if (found->second->transfer) network_.thread().stop(found->second->transfer);
    jobs_.erase(found);
}
