/*
 * Takes the player's place, ids and action power from the login data and answers questions about
 * them from other parts of the game. The two login steps write through the setters of the command;
 * later, Ack_Action_Power brings new values for the power and its time. The answers are registered
 * in the constructor and read the members when asked, so they follow later changes.
 */
#include "game/world/HWorldCommand.h"

#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "game/platform/PlatformMessages.h"
#include "game/world/WorldMgr.h"
#include "net/CommandRows.h"
#include "net/gate/GatePush.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HWorldCommand> row{1};

int wholeOf(const Data& value, int otherwise = 0) { return static_cast<int>(value.whole(otherwise)); }

const LoginStep power{LoginOrder::ActionPower, "action power", [](const Data& info) {
                          auto& world = *_GPHC<HWorldCommand>();
                          // Power and time are written only when the login data has them, so
                          // otherwise the earlier values stay. The map offsets are written at each
                          // login.
                          if (info["a_power"]) world.setActionPower(info["a_power"].number());
                          if (info["a_power_t"]) world.setActionPowerRefershTime(info["a_power_t"].number());
                          world.setMapRuleData(wholeOf(info["map_x_offset"], 1),
                                               wholeOf(info["map_y_offset"], 1));
                      }};
const LoginStep place{LoginOrder::World, "own city", [](const Data& info) {
                          auto& world = *_GPHC<HWorldCommand>();
                          world.setUserUid(info["lord"]["uid"].text());
                          world.setUserUidk(info["lord"]["uidk"].text());
                          world.setKingdom(wholeOf(info["k"]));
                          // Own and shown kingdom start out the same, so the map begins at home;
                          // afterwards each has its own setter.
                          world.setCurrentKingdom(wholeOf(info["k"]));
                          world.setSelfMeshId({wholeOf(info["x"]), wholeOf(info["y"])});
                          if (info["loginExpire"]) world.setLoginExpire(wholeOf(info["loginExpire"]));
                      }};

/// What is left for marches against monsters, and when it was counted.
struct Ack_Action_Power {
    static constexpr STPCODE code{"Ack_Action_Power"};
    double aPower = 0, aPowerT = 0;
};

}  // namespace

template <>
Fields<Ack_Action_Power> fieldsOf() {
    return {{"aPower", &Ack_Action_Power::aPower}, {"aPowerT", &Ack_Action_Power::aPowerT}};
}

HWorldCommand::HWorldCommand() {
    gQuestions->answer<OwnKingdom>(scope(), [this](const auto&) { return getKingdom(); });
    onPush<Ack_Action_Power>(scope(), [this](const Ack_Action_Power& left) {
        setActionPower(left.aPower);
        setActionPowerRefershTime(left.aPowerT);
    });
    // Two values are returned in braces, so the lambda has to name its return type. The limit is
    // asked from WorldMgr each time and not stored here.
    gQuestions->answer<ActionPower>(scope(), [this](const auto&) -> ActionPower::Answer {
        return {getActionPower(), WorldMgr::getActionPowerLimit()};
    });
    gQuestions->answer<OwnUid>(scope(), [this](const auto&) { return getUserUid(); });
    gQuestions->answer<OwnUidk>(scope(), [this](const auto&) { return getUserUidk(); });
}

void HWorldCommand::setUserUid(const std::string& uid) {
    uid_ = uid;
    // An empty uid is stored but not passed on for push notices.
    if (!uid.empty()) tell(SaveUidForPushNotices{uid});
}

void HWorldCommand::setActionPower(double power) {
    actionPower_ = power;
    // Sent on each call, even when the power is the same as before.
    _GSN(UPDATE_ACTION_POWER_DATA{});
}
