/*
 * Checks how described fields convert loosely typed JSON, while undescribed ones such as "new"
 * pass through unchanged.
 */
#include "net/side/JsonProtocol.h"

#include "base/Json.h"

#include <gtest/gtest.h>

TEST(JsonProtocol, BringsValuesIntoTheirTypes) {
    const JsonProtocol* reward = findProtocolDesc("TaskAction.getTaskReward");
    ASSERT_TRUE(reward);
    EXPECT_EQ(writeJson(reward->read(
                  readJson(R"({"task_id":5,"sword":"12.5","money":{"D":"12","W":7},"new":[1]})").data)),
              R"({"task_id":"5","sword":12.5,"money":{"D":12,"W":7},"new":[1]})");
    const JsonProtocol local{{JsonProtocol::define("kind", JsonProtocol::PT_String, "usual", true),
                              JsonProtocol::define("list", JsonProtocol::PT_Array(JsonProtocol::PT_Bool))}};
    // The local field keeps its default although "sent" arrives. The numbered map becomes a list
    // without "x", and the string "0" counts as true.
    EXPECT_EQ(
        writeJson(local.read(readJson(R"({"kind":"sent","list":{"1":"FALSE","2":1,"3":"0","x":1}})").data)),
        R"({"kind":"usual","list":[false,true,true]})");
}
