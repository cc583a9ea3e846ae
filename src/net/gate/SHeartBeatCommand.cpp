/*
 * Sends the two periodic requests to the gate and takes their answers. The slow heartbeat carries
 * the client's time and brings back the server's, which sets the clock; the empty one only clears
 * the ping flag in the heartbeat manager.
 */
#include "net/gate/SHeartBeatCommand.h"

#include "core/SceneId.h"
#include "core/ServerClock.h"
#include "net/CommandRows.h"
#include "net/gate/HeartBeatMgr.h"
#include "ui/scenes/SceneMgr.h"

#include <optional>

namespace {

struct ACK_Heart_Beat {
    static constexpr STPCODE code{"ACK_Heart_Beat"};
    // Optional, so that an answer without a time leaves the clock alone instead of setting it to
    // 0.
    std::optional<double> st;
};
struct Ack_Empty_Heart {
    static constexpr STPCODE code{"Ack_Empty_Heart"};
};

const SocketRow<SHeartBeatCommand, SHeartBeatProxy> row{3};

}  // namespace

template <>
Fields<ACK_Heart_Beat> fieldsOf() {
    return {{"st", &ACK_Heart_Beat::st}};
}

SHeartBeatCommand::SHeartBeatCommand() {
    on<ACK_Heart_Beat>([](const ACK_Heart_Beat& beat) {
        if (beat.st) gServerClock->resetServerTime(*beat.st);
    });
    // This can send the next ping at once, if an order left after the answered one.
    on<Ack_Empty_Heart>([](const auto&) { gHeartBeat->setIsPing(false); });
}

void SHeartBeatProxy::requestHeartBeat() const {
    const bool isInWorld = gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::WorldScene;
    sendMsg({"Req_Heart_Beat"},
            Data::map({{"ct", text::ofNumber(getServerTime())}, {"sceneId", isInWorld ? 10003 : 10000}}));
}
void SHeartBeatProxy::requestEmptyHeart() const { sendMsg({"Req_Empty_Heart"}); }
