/*
 * Runs a Reception on a thread of its own and lets other threads use it through jobs. A public
 * method wraps its work in a job, and call queues it, rings an eventfd and waits for the result.
 * The thread takes the queued jobs, lets the reception work, and sleeps when nothing moves. In
 * steps there is no thread: jobs run in the caller, and connections are worked on in isQuiet.
 */
#include "localserver/LocalServer.h"

#include "localserver/Reception.h"

#include <sys/eventfd.h>
#include <unistd.h>

#include <future>
#include <mutex>
#include <thread>
#include <utility>

namespace localserver {

/// The reception and the thread on which it works; other threads reach it by `call`. In steps there is no
/// thread, and who calls does the work.
class LocalServer::Parts {
public:
    Parts(const Clock& clock, const std::string& assets, Pace pace) : pace_(pace), reception_(clock, assets) {
        // Started in the body, when every member has been initialised, because run uses them at
        // once.
        if (pace_ == Pace::Own) thread_ = std::thread([this] { run(); });
    }

    ~Parts() {
        // Sent as a job, so the flag changes on the thread that reads it, and the bell wakes that
        // thread if it sleeps. The bell may be closed only after the join.
        call([this](Reception&) { ending_ = true; });
        if (thread_.joinable()) thread_.join();
        ::close(bell_);
    }

    const Ports& ports() const { return reception_.ports; }

    /// Waits until the server's thread has done the job.
    void call(const std::function<void(Reception&)>& job) {
        if (pace_ == Pace::InSteps) return job(reception_);
        // Holding the job by reference is fine because this method doesn't return before it has
        // run. An exception in the job is passed on by get and thrown in the calling thread. A job
        // must not use call itself at the server's own pace: the thread would wait for itself.
        std::packaged_task<void()> task([this, &job] { job(reception_); });
        auto done = task.get_future();
        {
            const std::lock_guard lock(mutex_);
            jobs_.push_back(std::move(task));
        }
        ::eventfd_write(bell_, 1);
        done.get();
    }

    bool isQuiet() {
        bool quiet = false;
        call([&](Reception& reception) {
            while (reception.work()) moved_ = true;
            const bool isSending = reception.isSending();
            // Quiet needs a whole call without movement. After some work the first call gives
            // false and clears the flag, and the next gives true if nothing new came. While
            // something is being sent the flag stays set, so the call after that is not quiet
            // either.
            quiet = !std::exchange(moved_, isSending) && !isSending;
        });
        return quiet;
    }

private:
    void run() {
        while (!ending_) {
            std::vector<std::packaged_task<void()>> jobs;
            {
                // Held just for the swap, so other threads can queue more while these jobs run.
                const std::lock_guard lock(mutex_);
                jobs.swap(jobs_);
            }
            for (auto& job : jobs) job();
            if (reception_.work())
                moved_ = true;
            else if (!ending_)
                sleep();
        }
    }

    void sleep() {
        reception_.waitFor(bell_);
        // Reading sets the counter back to zero; otherwise the next wait would end at once. A ring
        // that comes before the wait is not lost, since the counter keeps it, and its job is
        // already queued by then. If a connection ended the wait, the read finds nothing and
        // doesn't block.
        eventfd_t rings = 0;
        ::eventfd_read(bell_, &rings);
    }

    const Pace pace_;
    Reception reception_;
    const int bell_ = ::eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);  ///< wakes the thread
    std::mutex mutex_;
    std::vector<std::packaged_task<void()>> jobs_;
    bool ending_ = false;
    bool moved_ = false;  ///< anything, since somebody asked
    // Destroyed first as well, being declared last.
    std::thread thread_;  // last: it uses all the others
};

LocalServer::LocalServer(const Clock& clock, const std::string& assets, Pace pace)
    : parts_(std::make_unique<Parts>(clock, assets, pace)) {}

// Defined here because Parts is complete only in this file, and unique_ptr needs that to delete
// it.
LocalServer::~LocalServer() = default;

const Ports& LocalServer::ports() const { return parts_->ports(); }

std::string LocalServer::address() const { return text::of("http://127.0.0.1:", ports().http, "/"); }

bool LocalServer::isQuiet() { return parts_->isQuiet(); }

std::vector<Data> LocalServer::received(const std::string& name) {
    std::vector<Data> found;
    // Requests are noted under their translated names, so the name is translated in the same way.
    // One without another name, such as a command, stays as it is.
    parts_->call([&](Reception& at) { found = at.observer.received(at.actionNames.name(name)); });
    return found;
}

void LocalServer::upset(const std::string& name, Trouble trouble, int times) {
    parts_->call([&](Reception& at) { at.observer.upset(at.actionNames.name(name), trouble, times); });
}

void LocalServer::calm() {
    parts_->call([](Reception& at) { at.observer.calm(); });
}

int LocalServer::clientsAtGate() {
    int clients = 0;
    parts_->call([&](Reception& at) { clients = static_cast<int>(at.gate.peers().size()); });
    return clients;
}

void LocalServer::push(const std::string& command, const Data& body, const Trouble& trouble) {
    parts_->call([&](Reception& at) { at.push(command, body, trouble); });
}

void LocalServer::pushBytes(const std::string& bytes) {
    parts_->call([&](Reception& at) {
        // Sent as they are, without looking up a code, so tests can send broken or unknown
        // messages.
        for (TcpSide::Peer* peer : at.gate.peers()) at.gate.send(*peer, bytes);
    });
}

void LocalServer::pushSide(const std::string& command, const Data& body) {
    parts_->call([&](Reception& at) { at.pushSide(command, body); });
}

void LocalServer::pushSideBytes(const std::string& bytes) {
    parts_->call([&](Reception& at) {
        for (TcpSide::Peer* peer : at.side.peers()) at.side.send(*peer, bytes);
    });
}

void LocalServer::dropConnections() {
    parts_->call([](Reception& at) { at.dropPeers(); });
}

void LocalServer::goAway() {
    parts_->call([](Reception& at) { at.close(); });
}

void LocalServer::comeBack() {
    parts_->call([](Reception& at) { at.open(); });
}

void LocalServer::serve(const std::string& path, std::string content) {
    parts_->call([&](Reception& at) { at.files[path] = std::move(content); });
}

void LocalServer::with(const std::function<void(World&)>& look) {
    // Runs as a job, so at the server's own pace no request changes the world meanwhile. The
    // reference should not be kept after the function returns, and the function must not call this
    // server's other methods that wait for a job.
    parts_->call([&](Reception& at) { look(at.clerk.world); });
}

}  // namespace localserver
