#pragma once

#include "core/player/User.h"
#include "engine/nodes/Node.h"
#include "ui/scenes/MgrBase.h"

#include <vector>

/// Keeps the gate connection alive, and reconnects when the gate stops answering. Also reports the frame rate
/// to the server.
class HeartBeatMgr : public MgrBase {
public:
    static constexpr float DEF_HEART_BEAT_RATE = 30;       ///< seconds between two heartbeats
    static constexpr float DEF_EMPTY_HEART_BEAT_RATE = 1;  ///< seconds between two pings
    static constexpr int TIME_MAX = 5;                     ///< unanswered pings that are tolerated
    static constexpr float loginPatience = 10;             ///< seconds for the answer to the login
    static constexpr int FPS_STATISTICS_RATE = 30;         ///< frames that are measured together

    void init() override;

    /// Connects anew unless the gate takes the login in time, which starts the heartbeat.
    void awaitLogin();
    void startHeartBeat();
    void stopHeartBeat();

    /// Whether a ping has been sent and not yet answered.
    bool getIsPing() const { return isPing_; }
    void setIsPing(bool isPing);
    int getTimeOut() const { return timeOut_; }
    /// Resets the count of unanswered pings; the argument is ignored.
    void setTimeOut(int) { timeOut_ = 0; }
    void sendEmptyHeart();

    /// The player has given an order. The gate reads in order, so the answer to a later ping, which follows
    /// at once, proves its arrival. If the connection ends before, he is told that it may be lost.
    void watchOrder();
    void loseOrder();

private:
    enum class Order { Arrived, Sent, SentBeforePing };

    static void connectAnew();
    void countFrame();
    static void reportRate(double rate);

    bool isPing_ = false;
    Order order_ = Order::Arrived;  ///< the latest one
    int timeOut_ = 0;
    int frames_ = 0;
    double windowStart_ = 0;
    std::vector<TimerId> timers_;
};

inline constexpr Module<HeartBeatMgr> gHeartBeat;
