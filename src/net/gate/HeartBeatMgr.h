#pragma once

#include "core/player/User.h"
#include "engine/nodes/Node.h"
#include "ui/scenes/MgrBase.h"

#include <vector>

/// Keeps the connection to the gate alive and watches it: one that no longer answers is made anew. Also tells
/// the server how smoothly the game runs.
class HeartBeatMgr : public MgrBase {
public:
    static constexpr float DEF_HEART_BEAT_RATE = 30;       ///< seconds between two heartbeats
    static constexpr float DEF_EMPTY_HEART_BEAT_RATE = 1;  ///< … and between two looks at the connection
    static constexpr int TIME_MAX = 5;                     ///< so many of these in vain are still borne
    static constexpr int FPS_STATISTICS_RATE = 30;         ///< frames that are measured together

    void init() override;

    void startHeartBeat();
    void stopHeartBeat();

    /// A question has gone out and has no answer yet.
    bool getIsPing() const { return isPing_; }
    void setIsPing(bool isPing) { isPing_ = isPing; }
    int getTimeOut() const { return timeOut_; }
    /// Whatever the value, counting begins anew.
    void setTimeOut(int) { timeOut_ = 0; }
    void sendEmptyHeart();

private:
    void countFrame();
    static void reportRate(double rate);

    bool isPing_ = false;
    int timeOut_ = 0;
    int frames_ = 0;
    double windowStart_ = 0;
    std::vector<TimerId> timers_;
};

inline constexpr Module<HeartBeatMgr> gHeartBeat;
