/*
 * Drives LogMgr against a test network and counts the records that arrive. The fixture writes the
 * log servers' addresses and ports into actorInfo before it calls init() and announces
 * LoginComplete. From there each test adds entries and lets time pass, to tell what is sent at
 * once from what is held back.
 */
#include "game/login/LogMgr.h"

#include "core/messages/PlotEvents.h"
#include "net/TestNet.h"

#include <gtest/gtest.h>

namespace {

class LogMgrTest : public testing::Test {
protected:
    LogMgrTest() {
        const auto ports = net_.server.ports();
        Data actor = gUser->getModuleData("actorInfo");
        actor.set("app_id", "a1");
        for (const char* kind : {"client_log_server", "client_log_server_udp", "client_log_server2"})
            actor.set(text::of(kind, "_url"), "127.0.0.1");
        actor.set("client_log_server_port", ports.side);
        actor.set("client_log_server_udp_port", ports.udp);
        logs_.init();
        gEvent->dispatchTaskEvent(LoginComplete{});
    }

    TestNet net_;
    LogMgr logs_;
};

}  // namespace

TEST_F(LogMgrTest, ActionsGoInCompany) {
    logs_.logUserAction("_done");
    net_.pass(6);
    EXPECT_TRUE(net_.server.received("2").empty());
    // The first action is still unsent after six seconds; this one takes it along, and both arrive
    // as one record, with this one under "2".
    logs_.SendRequestAction(1, "TaskAction.setTask", Data::map({{"index", 4}}));
    net_.pass(5);
    const auto sent = net_.server.received("2");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["a"].text(), "a1");
    EXPECT_GT(sent[0]["t"].number(), 0) << "now, for want of a day of registration";
    EXPECT_EQ(sent[0]["2"]["c"].text(), "TaskAction.setTask&index=4");
}

TEST_F(LogMgrTest, DownloadsWaitForTheServer) {
    for (int i = 0; i < 60; ++i) logs_.addDlLog(Data::map({{"file", i}}));
    net_.pass(1);
    const auto sent = net_.server.received("2");
    // Sixty entries make batches of 50 and 10, numbered from 1: files 0 to 49 fill the first, so
    // its "50" is file 49.
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0]["50"]["file"], Data(49));
    EXPECT_EQ(sent[1]["10"]["file"], Data(59));

    logs_.addDlLog(Data::map({{"file", 60}}));
    EXPECT_EQ((net_.pass(0.2), net_.server.received("2").size()), 2u) << "once a second";
    logs_.addDlLog(Data::map({{"file", 61}}), true);
    EXPECT_EQ((net_.pass(0.2), net_.server.received("2").size()), 3u);
}

TEST_F(LogMgrTest, PackagesThatHaveArrivedAreToldOnce) {
    logs_.addQuiteDlLog(Data::map({{"queue_index", 3}, {"net_status", "wifi"}}));
    logs_.addQuiteDlLog(Data::map({{"queue_index", 4}}));
    // An entry without a queue_index sends nothing, so three calls make two requests. The second
    // names no network and goes out with the first one's "wifi".
    logs_.addQuiteDlLog(Data::map());
    net_.pass(0.2);
    const auto sent = net_.server.received("UserAction.mbQuietLoad");
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[1]["load"].text() + sent[1]["network"].text(), "4wifi");
}
