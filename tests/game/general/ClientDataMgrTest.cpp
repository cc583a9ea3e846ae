/*
 * Checks how client data travels between the manager, the user's module data and a local server: a
 * change is sent first and takes effect when the answer arrives.
 */
#include "game/general/ClientDataMgr.h"

#include "core/player/LoginData.h"
#include "net/TestNet.h"

#include <gtest/gtest.h>

namespace {

struct ClientDataTest : testing::Test {
    ClientDataTest() {
        net.server.with(
            [](localserver::World& world) { world.accounts["token"].state.set("client_data", Data::map()); });
        gClientData->onLogin({.sections = Data::map()}, {});
    }
    TestNet net;
};

}  // namespace

TEST_F(ClientDataTest, KeepsWhatTheServerHasTaken) {
    gClientData->setData("1", "on", "state");
    EXPECT_FALSE(gClientData->getData("1", "state"));
    net.pass(0.5);
    EXPECT_EQ(gClientData->getData("1", "state"), Data("on"));

    // Deleting empties the map in place, so whoever holds it sees the change; isSame() checks for
    // the identical map, not an equal one.
    const Data bound = gUser->getModuleData("clientData")["state"];
    gClientData->delData("state");
    net.pass(0.5);
    EXPECT_EQ(bound.size(), 0u);
    EXPECT_TRUE(gUser->getModuleData("clientData")["state"].isSame(bound));
}

// The number travels as the text "7" but is kept as a number, under "task" rather than "guide_id".
TEST_F(ClientDataTest, AValueRidesOnTheNextRequestAndIsKeptWhenThatSucceeds) {
    gClientData->setDataAtNextRequest("guide_id", 7);
    gClientData->setData("1", "on", "state");
    net.pass(0.5);
    EXPECT_EQ(net.server.received("UserAction.setClientData")[0]["guide_id"].text(), "7");
    EXPECT_EQ(gUser->getModuleData("clientData")["task"], Data(7));
    EXPECT_FALSE(gUser->getModuleData("clientData").has("guide_id"));
}
