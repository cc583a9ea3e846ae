/*
 * Plays the escort feature through its manager against the local test server. The game must be
 * logged in before the first request, and time has to pass after each one before its answer is
 * there. Answers reach the test through an Answered callback, while the data lands in the manager,
 * where the tests and the panel read it. The last test skips requests for the most part and pushes
 * raw records down the map's own connection.
 */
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
    // The refusal is used up by one request, so the same call succeeds the second time.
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
    // The fields are written straight into the manager's copy, which the panel doesn't notice
    // until viewFetched is called.
    info = {.rob_next_time = 2, .fn = EscortViewInfo::UnderWay, .last_time = 60};
    gEscortTreasureMgr->viewFetched();
    game.pass(4.1s);
    // After 4 seconds the wait of 2 has stopped at zero instead of going negative, and the
    // escort's 60 have become 56.
    EXPECT_EQ(game.text("robWait"), "Next robbery in 00:00:00");
    EXPECT_EQ(game.text("taskPanel.state"), "Your escort: 00:00:56");
    EXPECT_FALSE(game.has("btnEscort"));
    info.fn = EscortViewInfo::Arrived;
    gEscortTreasureMgr->viewFetched();
    game.pass(2s);
    EXPECT_EQ(game.text("taskPanel.state"), "Your escort: arrived");
}

TEST(Escort, ThePlayerChoosesABoxAndCompanions) {
    TestGame game;
    game.login();
    Scope scope;
    std::string heard;
    const EscortTreasureMgr::Answered note(scope, [&](const std::string& msg, const Data&) { heard = msg; });
    // Sends one request, lets its answer arrive and returns the message. If no answer came in
    // time, the previous message would be returned again.
    const auto answerTo = [&](auto request, auto... argument) {
        ((*gEscortTreasureMgr).*request)(note, argument...);
        game.pass(0.2s);
        return heard;
    };
    using Mgr = EscortTreasureMgr;
    const double diamonds = gUser->getItem("D");
    EXPECT_EQ(answerTo(&Mgr::refreshBox), "msg_code_2") << "without gold, and before the overview";
    answerTo(&Mgr::getEscortViewInfo);
    // A reference, so the checks below see what later answers change. It can't be taken earlier,
    // since value() throws before the overview has arrived.
    const EscortBoxInfo& info = gEscortTreasureMgr->escortViewInfo().value();
    EXPECT_EQ(answerTo(&Mgr::buyEscortGold, 15), "success");
    EXPECT_EQ(answerTo(&Mgr::refreshBox), "success");
    // 15 were bought and the refresh took 10.
    EXPECT_EQ(info.escort_gold, 5);
    EXPECT_TRUE(info.box_id >= 2 && info.box_id <= 5) << info.box_id;
    EXPECT_EQ(answerTo(&Mgr::buyBox, 6), "word_notAllowed");
    EXPECT_EQ(answerTo(&Mgr::buyBox, 1), "success");
    EXPECT_EQ(answerTo(&Mgr::buyBox, 3), "success");
    // The gold cost 15 diamonds and the two boxes 100 together; the refused box cost nothing.
    EXPECT_EQ(gUser->getItem("D"), diamonds - 15 - 100);

    const std::string companion = info.online_user.begin()->second.uid_w;
    for (const auto request : {&Mgr::inviteUser, &Mgr::getRobViewInfo}) {
        EXPECT_EQ(answerTo(request, companion), "success");
        EXPECT_EQ(answerTo(request, std::string("nobody")), "word_notAllowed");
    }
    EXPECT_EQ(answerTo(&Mgr::clearTime), "success");
}

TEST(Escort, TheMapTellsWhoTravelsThereAndWhoIsRobbed) {
    using namespace std::string_literals;
    TestGame game;
    game.login();
    Scope scope;
    std::string robbed;
    EscortMap& map = gEscortTreasureMgr->map;
    map.robbed.connect(scope, [&](const std::string& uid) { robbed = uid; });
    map.enter("127.0.0.1", game.server.ports().side);
    // Frames a record as the side server does: a length of four bytes, the byte 'c', then the
    // record. The length counts the 'c', so the 4 bytes of "\x28\2u7" are sent with a 5. Just the
    // lowest length byte is filled in, which limits a record to 254 bytes.
    const auto arrive = [&](const std::string& record) {
        game.pass(0.2s);
        game.server.pushSideBytes("\0\0\0"s + char(record.size() + 1) + 'c' + record);
        game.pass(0.2s);
    };
    // The \2 before uid is its length, so uid must have two characters. The suffix s keeps the
    // zero bytes, which would otherwise end the string. The four bytes ff ff ff fe are -2 as a
    // signed number, the gid expected below.
    const auto traveller = [](const std::string& uid) {
        return "\0\1\0\2\2"s + uid + "\0\3\0\4\0\5\0\6\0\7\3Ann\1G\0\xff\xff\xff\xfe\x09\0\0\4"s;
    };
    arrive("\x25\0\0\0\1"s + traveller("u7") + "\0\5"s);
    EXPECT_EQ(game.server.received("ESCORT_ENTER").size(), 1u);
    EXPECT_EQ(map.ownBox(), 5);
    arrive("\x26"s + traveller("u8"));
    ASSERT_EQ(map.travellers().size(), 2u);
    const EscortTraveller& ann = map.travellers().at("u8");
    EXPECT_EQ(ann.player.n, "Ann");
    EXPECT_EQ(ann.player.gid, -2);
    EXPECT_EQ(ann.b_id, 4);
    arrive("\x28\2u7");
    EXPECT_EQ(robbed, "u7");
    // Of the two who leave, u9 was never on the map and is passed over, so u8 remains.
    arrive("\x27\0\2\2u7\2u9"s);
    EXPECT_EQ(map.travellers().size(), 1u);

    // The two bytes after \x25 were zero on success. Here they are 0x5dc5, which is 24005, and the
    // travellers already known must survive the error.
    arrive("\x25\x5d\xc5"s);
    EXPECT_EQ(game.text("prompt"), _T("24005").text);
    EXPECT_EQ(map.travellers().size(), 1u);
}
