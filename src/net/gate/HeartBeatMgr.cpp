/*
 * Watches the gate connection with pings and measures the frame rate. A login starts a timer that
 * connects anew; success replaces it with the repeating heartbeat, ping and picture-freeing
 * timers, and a broken socket cancels them. The ping flag and the order state work together: an
 * order counts as arrived once a ping sent after it is answered.
 */
#include "net/gate/HeartBeatMgr.h"

#include "base/Clock.h"
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "net/NetMessages.h"
#include "net/ProxyManager.h"
#include "net/gate/SHeartBeatCommand.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

namespace {

constexpr float memoryRate = 60;  // seconds
constexpr const char* FPS_STATISTICS_KEY = "fpsMin";
constexpr const char* FPS_STATISTICS_AVERAGE_KEY = "fps";

const ModuleRow<HeartBeatMgr> row{45, "HeartBeatMgr", "app.Mgr.HeartBeatMgr"};

}  // namespace

void HeartBeatMgr::init() {
    windowStart_ = engine().clock().steady();
    engine().every(scope(), 0, [this] { countFrame(); });
    gEvent->addTaskListener<SOCKET_BREAK_MSG>(scope(), [this](const SOCKET_BREAK_MSG&) {
        stopHeartBeat();
        loseOrder();
    });
}

void HeartBeatMgr::awaitLogin() {
    stopHeartBeat();
    // The timer shares the list with the heartbeat's timers, so `startHeartBeat` or
    // `stopHeartBeat` cancels it.
    timers_ = {engine().after(scope(), loginPatience, connectAnew)};
}

void HeartBeatMgr::startHeartBeat() {
    stopHeartBeat();
    timers_ = {
        engine().every(scope(), DEF_HEART_BEAT_RATE, [] { _GPSP<SHeartBeatProxy>()->requestHeartBeat(); }),
        engine().every(scope(), DEF_EMPTY_HEART_BEAT_RATE, [this] { sendEmptyHeart(); }),
        engine().every(scope(), memoryRate, [] { engine().pictures().freeUnused(); })};
}

void HeartBeatMgr::stopHeartBeat() {
    for (const TimerId timer : std::exchange(timers_, {})) engine().cancel(timer);
}

void HeartBeatMgr::sendEmptyHeart() {
    if (!isPing_) {
        timeOut_ = 0;
        isPing_ = true;
        // This ping leaves behind the order, so its answer will cover the order too.
        if (order_ == Order::Sent) order_ = Order::SentBeforePing;
        return _GPSP<SHeartBeatProxy>()->requestEmptyHeart();
    }
    // With TIME_MAX at 5, the six ticks after the ping compare 0 to 5 and pass; the seventh
    // compares 6 and connects anew.
    if (timeOut_++ > TIME_MAX) connectAnew();
}

void HeartBeatMgr::setIsPing(bool isPing) {
    isPing_ = isPing;
    if (isPing) return;
    if (order_ == Order::SentBeforePing) order_ = Order::Arrived;
    // The answered ping was older than the order and proves nothing about it, so another follows
    // at once.
    if (order_ == Order::Sent) sendEmptyHeart();
}

void HeartBeatMgr::watchOrder() {
    order_ = Order::Sent;
    if (!isPing_) sendEmptyHeart();
}

void HeartBeatMgr::loseOrder() {
    if (std::exchange(order_, Order::Arrived) != Order::Arrived) showMsg("tcp_msg_order");
}

void HeartBeatMgr::connectAnew() {
    log::info("the gate no longer answers, connecting anew");
    gProxyManager->closeSocket();
    gProxyManager->connectSocket();
}

void HeartBeatMgr::countFrame() {
    if (++frames_ < FPS_STATISTICS_RATE) return;
    const double now = engine().clock().steady();
    const double passed = now - std::exchange(windowStart_, now);
    if (passed > 0) reportRate(frames_ / passed);
    frames_ = 0;
}

/// They travel with the next request, and counting begins anew.
void HeartBeatMgr::reportRate(double rate) {
    const Data least = gNetwork->getExtendData(FPS_STATISTICS_KEY);
    if (!least) return gNetwork->setExtendData(FPS_STATISTICS_KEY, rate);
    const double average = gNetwork->getExtendData(FPS_STATISTICS_AVERAGE_KEY).number(least.number());
    // The first window only stored the minimum, which then stands in for the missing average: 50
    // and then 60 give an average of 55 and a minimum of 50.
    gNetwork->setExtendData(FPS_STATISTICS_AVERAGE_KEY, (average + rate) * 0.5);
    gNetwork->setExtendData(FPS_STATISTICS_KEY, std::min(least.number(), rate));
}
