#include "game/lord/UserLordMgr.h"

#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/lord/LordMessages.h"
#include "net/TestNet.h"

#include <gtest/gtest.h>

namespace {

void waitFiveMinutes(TestNet& net) {
    net.clock.pass(300);
    net.pass(0.2);
}

}  // namespace

TEST(UserLordMgr, KeepsTheRecordAndAsksForStaminaAsLongAsItComesBack) {
    TestNet net;
    const Data lord = Data::map({{"lv", 10}, {"sword", 12400}, {"name", "Ana"}, {"power", 119}});
    net.server.with([&](localserver::World& world) {
        world.accounts["token"].state = Data::map({{"lord", lord.clone()}, {"reg_time", net.clock.now()}});
    });
    gLordMgr->onLogin({.sections = Data::map({{"lord", lord}})}, {});
    EXPECT_EQ(ask(LordLevel{}), 10);
    EXPECT_EQ(ask(LordName{}), "Ana");

    tell(SetLordSword{13000});
    EXPECT_EQ(gUser->getModuleData("lordInfo")["oldLordSword"], Data(12400));

    waitFiveMinutes(net);
    EXPECT_EQ(gLordMgr->stamina.getLordPower(), 120);
    const auto asked = net.server.received("LordAction.reflashLordStamina").size();
    tell(SetLordPower{121});
    waitFiveMinutes(net);
    EXPECT_EQ(net.server.received("LordAction.reflashLordStamina").size(), asked);
}
