#pragma once

#include "base/Signal.h"

#include <functional>
#include <memory>

class Clock;
class Mailbox;
class NetworkThread;

/// The way to the servers. One thread carries all traffic; what arrives is handed out on the frame loop.
///
/// Requests and connections are made with what stands on this: Http, Downloader, TcpSocket and UdpSocket.
/// Their time-outs and retries count on the given clock.
class Network {
public:
    explicit Network(const Clock& clock);
    ~Network();
    Network(const Network&) = delete;
    Network& operator=(const Network&) = delete;

    /// Once a frame: hands out what has arrived, then ends what has waited too long. What arrives after
    /// `seal` waits for the next one.
    void seal();
    void deliver();

    /// Looks at every connection once more. True when nothing has moved on any since the last call.
    bool isQuiet();

    // --- For what stands on the network
    const Clock& clock() const { return clock_; }
    NetworkThread& thread() const { return *thread_; }
    /// Where the thread's callbacks leave their results.
    Mailbox& mailbox() const { return *mailbox_; }
    /// Once a frame, after the arrivals.
    void onFrame(const Scope& owner, std::function<void()> tick);

private:
    const Clock& clock_;
    std::unique_ptr<Mailbox> mailbox_;
    std::unique_ptr<NetworkThread> thread_;
    Signal<> frame_;
};
