/*
 * While ErrorReports lives, logged errors and exceptions caught by guarded go to the server, equal
 * ones once and warnings not at all.
 */
#include "net/http/ErrorReports.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/tables/ServerRecord.h"
#include "game/army/ArmyRecords.h"
#include "net/TestNet.h"

#include <gtest/gtest.h>

TEST(ErrorReports, TheServerHearsOfEachErrorOnce) {
    TestNet net;
    const ErrorReports reports;
    for (int i = 0; i < 2; ++i) log::error("soldier S9 has no picture");
    log::warn("it rains");
    // The empty record fails to read; its report has level 3, a logged error level 0.
    guarded("a push", [] { readServerRecord<HeroDataStruct>(Data::map()); });
    net.pass(0.2);
    const auto sent = net.server.received("ClientAction.setClientData");
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_NE(sent[0]["error_msg"].text().find("S9"), std::string::npos);
    EXPECT_EQ(sent[0]["error_level"].text(), "0");
    EXPECT_EQ(sent[1]["error_level"].text(), "3");
}
