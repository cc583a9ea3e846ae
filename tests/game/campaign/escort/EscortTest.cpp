#include "engine/TestDisplay.h"
#include "game/TestGame.h"
#include "game/campaign/escort/EscortTreasureMgr.h"
#include "game/campaign/escort/views/older/EscortTreasureMainView.h"

#include <gtest/gtest.h>

TEST(Escort, ThePanelFollowsTheOverviewAndCountsDownToZero) {
    TestDisplay display{960, 640};
    TestGame game;
    game.login();
    Scope scope;
    std::vector<std::string> heard;
    const EscortTreasureMgr::Answered note(
        scope, [&](const std::string& msg, const Data&) { heard.push_back(msg); });
    game.server.upset("EscortAction.view", {.refusal = "word_notAllowed"});
    gEscortTreasureMgr->getViewInfo(note);
    game.pass(0.2s);
    EXPECT_FALSE(gEscortTreasureMgr->viewInfo());
    gEscortTreasureMgr->getViewInfo(note);
    game.pass(0.2s);
    gEscortTreasureMgr->getEscortViewInfo(note);
    game.pass(0.2s);
    EXPECT_EQ(heard, (std::vector<std::string>{"word_notAllowed", "success", "success"}));
    EXPECT_EQ(gEscortTreasureMgr->escortViewInfo().value().box_id, 1);

    gSceneMgr->getScene().add(std::make_unique<EscortTreasureMainView>(), 100000).setPosition({480, 320});
    EXPECT_EQ(game.text("escorts"), "Escorts: 3");
    EXPECT_TRUE(game.has("btnEscort"));

    // The local server knows no escort under way.
    auto& info = const_cast<EscortViewInfo&>(*gEscortTreasureMgr->viewInfo());
    info = {.rob_next_time = 2, .fn = EscortViewInfo::UnderWay, .last_time = 60};
    gEscortTreasureMgr->viewFetched();
    game.pass(4.1s);
    EXPECT_EQ(game.text("robWait"), "Next robbery in 00:00:00");
    EXPECT_EQ(game.text("taskPanel.state"), "Your escort: 00:00:56");
    EXPECT_FALSE(game.has("btnEscort"));
    info.fn = EscortViewInfo::Arrived;
    gEscortTreasureMgr->viewFetched();
    game.pass(2s);
    EXPECT_EQ(game.text("taskPanel.state"), "Your escort: arrived");
}

TEST(Escort, TheEntryAnswerHasItsPlayersOrEndsAfterARefusal) {
    using namespace std::string_literals;
    const EscortProtocols protocols;
    ByteBuffer entered("\x25\0\0\0\1"s +
                       "\0\1\0\2\2u7\0\3\0\4\0\5\0\6\0\7\3Ann\1G\0\xff\xff\xff\xfe\x09\0\0\4"s + "\0\5"s);
    const Data record = protocols.mPTLogin.protocol.readStream(entered), user = record["userList"][1];
    EXPECT_EQ(user["n"], "Ann");
    EXPECT_EQ(user["gid"], -2);
    EXPECT_EQ(user["b_id"], 4);
    EXPECT_EQ(record["b_id"], 5);

    ByteBuffer refused("\x25\0\x09"s);
    EXPECT_EQ(protocols.mPTLogin.protocol.readStream(refused), Data::map({{"stp", 0x25}, {"langid", 9}}));
}

TEST(Escort, ThePushesOfTheMapAreReadToTheirEnds) {
    using namespace std::string_literals;
    const EscortProtocols protocols;
    ByteBuffer entered("\x26"s + "\0\1\0\2\2u7\0\3\0\4\0\5\0\6\0\7\3Ann\1G\0\0\0\0\1\x09\0\0\4"s),
        ended("\x27\0\2\2u7\3u12"s), robbed("\x28\2u7"s);
    EXPECT_EQ(protocols.mPTUserEnter.protocol.readStream(entered)["user"]["b_id"], 4);
    EXPECT_EQ(protocols.mEscortEnd.protocol.readStream(ended)["uidList"][2], "u12");
    EXPECT_EQ(protocols.mPTPK.protocol.readStream(robbed)["uid"], "u7");
}
