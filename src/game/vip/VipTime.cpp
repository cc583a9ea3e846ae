/*
 * Keeps the player's VIP time up to date during a session: a RefreshVipTime message is written
 * into the user data as seconds left and as an end on the server's clock.
 */
#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "core/player/User.h"
#include "game/vip/VipMessages.h"

namespace {

void refreshVipTime(const RefreshVipTime& left) {
    Data player = gUser->getUserInfo();
    if (!player.isContainer()) return;
    // At server time 1000 with 600 seconds left, the end is 1600.
    player.set("vip_endTime", getServerTime() + left.seconds);
    player.set("vip_time", left.seconds);
}

const SessionStart vipTime("vipTime", {[](const Scope& session) {
                               gQuestions->obey<RefreshVipTime>(session, refreshVipTime);
                           }});

}  // namespace
