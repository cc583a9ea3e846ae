/*
 * Runs libcurl's transfers and the open socket lines on a single thread. The public calls, apart
 * from `wake` and `isQuiet`, only queue a job; the loop runs the queued jobs, lets libcurl work,
 * then polls its sockets together with those of the lines. A finished transfer tells its `ended`
 * callback and is then removed. `unfinished_` counts queued jobs and transfers and `moved_` notes
 * activity; from these two `isQuiet` learns whether it has to ask the thread at all.
 */
#include "engine/network/NetworkThread.h"

#include "engine/network/SocketLine.h"

#include <curl/curl.h>
#include <poll.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <csignal>
#include <future>
#include <map>
#include <mutex>
#include <thread>
#include <utility>

namespace {

/// A transfer while libcurl works on it.
class Running {
public:
    // libcurl keeps pointers to this object, to `error_` and to the body, which it doesn't copy.
    // The object must therefore stay at one address until the handle is cleaned up, which is why
    // it can't be copied and is held by pointer.
    Running(Transfer transfer, NetworkThread::Id id) : transfer_(std::move(transfer)), id_(id) {
        set(CURLOPT_URL, transfer_.address.c_str());
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_PROXY, "");  // the game's servers are reached directly, whatever the environment says
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_ACCEPT_ENCODING, "gzip");
        set(CURLOPT_ERRORBUFFER, error_);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, &Running::write);
        // An empty body still makes a POST; only a missing one leaves a GET. The explicit size
        // lets the body contain zero bytes.
        if (transfer_.body) {
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer_.body->size()));
            set(CURLOPT_POSTFIELDS, transfer_.body->data());
            addHeader("Expect:");  // a long body doesn't wait for leave to be sent
        }
        for (const std::string& header : transfer_.headers) addHeader(header.c_str());
        set(CURLOPT_HTTPHEADER, headers_);
        if (transfer_.onlyConnects) set(CURLOPT_CONNECT_ONLY, 1L);
    }
    Running(const Running&) = delete;
    Running& operator=(const Running&) = delete;
    ~Running() {
        // The handle goes first, because it still refers to the header list.
        curl_easy_cleanup(easy_);
        curl_slist_free_all(headers_);
    }

    CURL* easy() const { return easy_; }
    NetworkThread::Id id() const { return id_; }

    void end(CURLcode code) {
        TransferEnd end;
        if (code != CURLE_OK) {
            // libcurl fills `error_` with details for some failures only; for the rest there is
            // its general text for the code.
            end.error = error_[0] ? error_ : curl_easy_strerror(code);
        } else if (transfer_.onlyConnects) {
            // libcurl closes its own end with the transfer; the connection lives on in the copy.
            curl_socket_t socket = CURL_SOCKET_BAD;
            curl_easy_getinfo(easy_, CURLINFO_ACTIVESOCKET, &socket);
            end.socket = ::dup(socket);
        } else {
            end.status = status();
        }
        transfer_.ended(end);
    }

private:
    template <class Value>
    void set(CURLoption option, Value value) {
        // The call is variadic and converts nothing, so callers must pass the very type that
        // libcurl expects, such as `1L` for a long.
        curl_easy_setopt(easy_, option, value);
    }
    int status() const {
        long status = 0;
        curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
        return static_cast<int>(status);
    }
    void addHeader(const char* header) { headers_ = curl_slist_append(headers_, header); }

    static std::size_t write(char* bytes, std::size_t, std::size_t size, void* self) {
        Running& running = *static_cast<Running*>(self);
        curl_off_t expected = 0;
        // libcurl gives -1 when the length is unknown, which becomes 0 below. For a packed answer
        // this is the packed length, while the pieces are unpacked, so they may add up to more.
        curl_easy_getinfo(running.easy_, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
        const TransferHead head{running.status(), std::max<curl_off_t>(expected, 0)};
        const bool goOn = running.transfer_.received(head, {bytes, size});
        // The error value makes libcurl end the transfer as failed, so `ended` still hears of it.
        return goOn ? size : CURL_WRITEFUNC_ERROR;
    }

    Transfer transfer_;
    NetworkThread::Id id_;
    CURL* easy_ = curl_easy_init();
    curl_slist* headers_ = nullptr;
    char error_[CURL_ERROR_SIZE] = "";
};

/// Empty when the host is none.
std::string addressOf(const std::string& host, int port) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), &curl_url_cleanup);
    // An IPv6 host needs brackets, or its colons couldn't be told from the one before the port.
    const bool isIpv6 = host.find(':') != std::string::npos;
    char* text = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_SCHEME, "http", 0) != CURLUE_OK ||
        curl_url_set(parts.get(), CURLUPART_HOST, (isIpv6 ? "[" + host + "]" : host).c_str(), 0) !=
            CURLUE_OK ||
        curl_url_set(parts.get(), CURLUPART_PORT, std::to_string(port).c_str(), 0) != CURLUE_OK ||
        curl_url_get(parts.get(), CURLUPART_URL, &text, 0) != CURLUE_OK)
        return {};
    const std::string address = text;
    curl_free(text);
    return address;
}

}  // namespace

class NetworkThread::Loop {
public:
    Loop() : thread_([this] { run(); }) {}
    ~Loop() {
        // Set by a job on the thread itself, so the flag needs no lock, and jobs queued before it
        // still run.
        post([this] { ending_ = true; });
        thread_.join();
        // Transfers still running are freed without a call to `ended`. Their handles have to go
        // before the multi handle.
        transfers_.clear();
        curl_multi_cleanup(multi_);
    }

    void post(std::function<void()> job) {
        // Counted before it is queued, so `isQuiet` can't see 0 while a job is on its way.
        ++unfinished_;
        {
            const std::lock_guard lock(mutex_);
            jobs_.push_back(std::move(job));
        }
        // A wake-up that comes while the thread isn't polling isn't lost: libcurl then returns
        // from the next poll at once.
        wake();
    }
    void wake() { curl_multi_wakeup(multi_); }

    /// Waking the thread takes long on a busy machine, and most of the time it has nothing to do.
    bool isQuiet() {
        // With no job or transfer left, the thread changes no lines, and the caller can look at
        // them itself. Asking also resets `moved_`.
        if (unfinished_ == 0 && !isAnyLineReady()) return !moved_.exchange(false);
        // Otherwise one round is worked through on the thread while the caller waits, which is why
        // the job may refer to `answer`. Called on the network thread, this would wait for itself.
        std::promise<bool> answer;
        post([&] {
            workOnTransfers();
            serveLines(0);
            answer.set_value(!moved_.exchange(false));
        });
        return answer.get_future().get();
    }

    // --- On the thread
    void start(std::unique_ptr<Running> transfer) {
        moved_ = true;
        curl_multi_add_handle(multi_, transfer->easy());
        const Id id = transfer->id();
        transfers_.emplace(id, std::move(transfer));
        // Counted inside the job that starts it, whose own count falls only afterwards. The figure
        // goes 1, 2, 1 and reaches 0 when the transfer is removed, never in between.
        ++unfinished_;
    }

    void stop(Id id) {
        const auto found = transfers_.find(id);
        // The transfer may have ended by itself before the request to stop it was run.
        if (found == transfers_.end()) return;
        moved_ = true;
        // The handle must leave the multi handle before erasing the entry cleans it up.
        curl_multi_remove_handle(multi_, found->second->easy());
        transfers_.erase(found);
        --unfinished_;
    }

    void watch(std::shared_ptr<SocketLine> line) { lines_.push_back(std::move(line)); }
    void release(const std::shared_ptr<SocketLine>& line) {
        moved_ = true;
        // One last try that doesn't wait: what the socket won't take now is not sent by this loop
        // any more.
        line->transmit();
        std::erase(lines_, line);
    }

    std::atomic<Id> lastId = 0;

private:
    void run() {
        // Writing to a broken TLS connection raises a signal that would end the program.
        sigset_t all;
        sigfillset(&all);
        pthread_sigmask(SIG_BLOCK, &all, nullptr);
        while (!ending_) {
            std::vector<std::function<void()>> jobs;
            {
                const std::lock_guard lock(mutex_);
                // The jobs run without the lock, so they may post others, which wait for the next
                // round.
                jobs.swap(jobs_);
            }
            for (auto& job : jobs) {
                std::exchange(job, nullptr)();  // and ends what it holds, such as a connection
                // Falls only after the job and what it held are gone, so a count of 0 means that
                // their effects are complete.
                --unfinished_;
            }
            workOnTransfers();
            // The second is only an upper bound: `post` and `wake` cut it short, and so do
            // libcurl's own timers.
            serveLines(ending_ ? 0 : 1000);
        }
    }

    void workOnTransfers() {
        int running = 0;
        curl_multi_perform(multi_, &running);
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            // Copied now, because the message is no longer valid once `stop` has removed the
            // handle.
            const CURLcode code = message->data.result;
            Running* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            transfer->end(code);
            // Comes after `end`, since it destroys the transfer. A callback that calls
            // `NetworkThread::stop` merely queues a job and doesn't disturb this loop.
            stop(transfer->id());
        }
        long due = -1;  // 0: libcurl has more to do right now
        curl_multi_timeout(multi_, &due);
        // Work that is due at once counts as movement, so `isQuiet` says false and its caller
        // looks again.
        if (due == 0) moved_ = true;
    }

    /// Waits at most so many milliseconds until something can be sent or has arrived, or somebody calls.
    void serveLines(int longestWait) {
        // The two lists run in step: entry i of one belongs to entry i of the other. Lines that
        // wish for nothing are in neither.
        std::vector<curl_waitfd> waits;
        std::vector<std::shared_ptr<SocketLine>> waiting;
        for (const auto& line : lines_) {
            const SocketLine::Wish wish = line->wish();
            const int events = (wish.read ? CURL_WAIT_POLLIN : 0) | (wish.write ? CURL_WAIT_POLLOUT : 0);
            if (!events) continue;
            waits.push_back({wish.socket, static_cast<short>(events), 0});
            waiting.push_back(line);
        }
        int ready = 0;
        curl_multi_poll(multi_, waits.data(), static_cast<unsigned>(waits.size()), longestWait, &ready);
        // The figure includes libcurl's own sockets, so traffic of transfers counts as well.
        if (ready > 0) moved_ = true;
        for (std::size_t i = 0; i < waits.size(); ++i) {
            if (waits[i].revents & CURL_WAIT_POLLOUT) waiting[i]->transmit();
            if (waits[i].revents & CURL_WAIT_POLLIN) waiting[i]->receive();
        }
    }

    /// From the thread that gives the jobs, when none is left that could change the lines.
    bool isAnyLineReady() const {
        std::vector<pollfd> polls;
        for (const auto& line : lines_) {
            const SocketLine::Wish wish = line->wish();
            const int events = (wish.read ? POLLIN : 0) | (wish.write ? POLLOUT : 0);
            if (events) polls.push_back({wish.socket, static_cast<short>(events), 0});
        }
        // A wait of 0 only takes a look. A failed poll gives -1 and counts as nothing ready.
        return ::poll(polls.data(), polls.size(), 0) > 0;
    }

    CURLM* multi_ = curl_multi_init();
    std::mutex mutex_;
    std::vector<std::function<void()>> jobs_;

    std::atomic<int> unfinished_ = 0;  ///< jobs and transfers
    std::atomic<bool> moved_ = false;  ///< anything, since somebody asked

    // Only the thread itself changes these.
    bool ending_ = false;
    std::map<Id, std::unique_ptr<Running>> transfers_;
    std::vector<std::shared_ptr<SocketLine>> lines_;

    // Stands last so that the other members are ready before `run` starts to use them.
    std::thread thread_;
};

NetworkThread::NetworkThread() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    // The loop creates its multi handle and its thread at once, so libcurl has to be set up before
    // it and, in the destructor, cleaned up after it.
    loop_ = std::make_unique<Loop>();
}

NetworkThread::~NetworkThread() {
    loop_.reset();
    curl_global_cleanup();
}

NetworkThread::Id NetworkThread::start(Transfer transfer) {
    // The id is given out before the thread knows the transfer, so the caller can stop it right
    // away. Jobs run in the order of posting, so that `stop` finds it started.
    const Id id = ++loop_->lastId;
    loop_->post([loop = loop_.get(), transfer = std::move(transfer), id]() mutable {
        loop->start(std::make_unique<Running>(std::move(transfer), id));
    });
    return id;
}

NetworkThread::Id NetworkThread::connect(const std::string& host, int port,
                                         std::function<void(const TransferEnd&)> ended) {
    return start({.address = addressOf(host, port), .ended = std::move(ended), .onlyConnects = true});
}

void NetworkThread::stop(Id id) {
    loop_->post([loop = loop_.get(), id] { loop->stop(id); });
}

void NetworkThread::watch(std::shared_ptr<SocketLine> line) {
    loop_->post([loop = loop_.get(), line = std::move(line)] { loop->watch(line); });
}

void NetworkThread::release(std::shared_ptr<SocketLine> line) {
    loop_->post([loop = loop_.get(), line = std::move(line)] { loop->release(line); });
}

// Queues nothing. It ends the current poll, which still holds the old wishes, and the next round
// asks the lines anew.
void NetworkThread::wake() { loop_->wake(); }

bool NetworkThread::isQuiet() { return loop_->isQuiet(); }
