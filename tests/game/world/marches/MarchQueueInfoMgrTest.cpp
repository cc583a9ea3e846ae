/*
 * Checks which orders a march offers for its type and state. The flags returned by getOrders() are
 * joined into one text, so a case fails for a missing order as well as for one too many.
 */
#include "game/world/marches/MarchQueueInfoMgr.h"
#include "game/world/marches/MarchRecords.h"

#include <gtest/gtest.h>

TEST(MarchOrders, FollowTypeAndState) {
    using enum March_Type;
    using enum March_State;
    // The words stand in the order in which they are joined below, each with a space after it. An
    // ended march offers nothing, and the unknown type 99 that stays gets the same orders as a
    // gathering army.
    const struct {
        March_Type type;
        March_State state;
        const char* offered;
    } cases[] = {
        {MARCH_TP_COLLECT, Go, "hurry go recall "}, {MARCH_TP_COLLECT, Back, "hurry go "},
        {MARCH_TP_COLLECT, Stay, "go back "},       {MARCH_TP_COLLECT, End, ""},
        {MARCH_TP_SCOUT, Back, "hurry go "},        {MARCH_TP_ATK, Stay, ""},
        {MARCH_TP_RALLY, Go, "hurry go "},          {MARCH_TP_DEF, Stay, "go "},
        {MARCH_TP_RALLY_ATK, Go, "go dismiss "},    {MARCH_TP_RALLY_ATK, Back, "go "},
        {MARCH_TP_LORD_BACK, Back, "go "},          {March_Type(99), Stay, "go back "},
    };
    for (const auto& [type, state, offered] : cases) {
        const MarchOrders orders = MarchQueueInfoMgr::getOrders({.type = type, .state = state});
        const auto word = [](bool isOffered, const char* name) { return std::string(isOffered ? name : ""); };
        EXPECT_EQ(word(orders.accelerate, "hurry ") + word(orders.goTo, "go ") +
                      word(orders.recall, "recall ") + word(orders.back, "back ") +
                      word(orders.dismiss, "dismiss "),
                  offered)
            << int(type) << " in state " << int(state);
    }
}
