/*
 * Checks the cheat requests for items, soldiers, tasks and stages. The account "grown" may use
 * them, and each grant must show up in the kept state. The account "veteran" is refused the same
 * kind of requests, and "grown" is refused those with bad amounts or unknown ids. Both groups of
 * refusals go through one lambda, which also compares the main sections of the state before and
 * after.
 */
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

using localserver::LordServer;

TEST(Cheats, GiveItemsPiecesSoldiersTasksAndStages) {
    LordServer server("grown");
    // Shares the server's state, so the reads after each request show the new values. The amounts
    // from before are therefore copied into doubles.
    const Data state = server.state();
    const double diamonds = state["user_info"]["score"]["D"].number();
    const auto money = server.ask("CheatAction.qwtas", R"({"item_id": "D", "num": 500})").info["money"];
    EXPECT_EQ(money["D"].number(), diamonds + 500);

    const double stones = state["bagView"]["item_list"]["HS1"].number();
    EXPECT_EQ(server.ask("CheatAction.qwtas", R"({"item_id": "HS1", "num": 3})").info["item_id"].text(),
              "HS1");
    EXPECT_EQ(state["bagView"]["item_list"]["HS1"].number(), stones + 3);

    // Equipment is not stacked: two pieces come as two entries, each with a key of its own in the
    // lord's equip_bag.
    const Data pieces = server.ask("CheatAction.qwtas", R"({"item_id": "EQ1_1", "num": 2})").info["equips"];
    EXPECT_EQ(pieces.size(), 2u);
    for (const auto& [idu, piece] : pieces.entries())
        EXPECT_EQ(state["lord"]["equip_bag"][idu]["id"].text(), "EQ1_1");

    const double soldiers = state["soldier_list"]["S7"]["sum"].number();
    EXPECT_EQ(server.ask("CheatAction.rshadf", R"({"soldier_id": "S7", "soldier_num": 100})").msg, "success");
    EXPECT_EQ(state["soldier_list"]["S7"]["sum"].number(), soldiers + 100);

    EXPECT_EQ(server.ask("AttackAction.testPK", R"({"id": "BR1_2"})").msg, "success");
    // The cheat enters the stage with the value 3, without any battle.
    EXPECT_EQ(state["more"]["campaign"]["dungeon"]["no_"]["BR1_2"].whole(), 3);

    const std::string task = state["more"]["tasks"]["main"].text();
    const std::string named = R"({"type": 1, "id": ")" + task + "\"}";
    // The reward is refused first, which shows that the task was not finished already.
    // TaskAction.test then completes it, and the same request succeeds.
    EXPECT_NE(server.ask("TaskAction.getTaskReward", named).msg, "success");
    EXPECT_TRUE(server.ask("TaskAction.test", named).info["task"].has(task));
    EXPECT_EQ(server.ask("TaskAction.getTaskReward", named).msg, "success");
}

TEST(Cheats, AreRefusedToOthersAndForWhatThereIsNot) {
    const struct {
        const char *action, *fields;
    } good[] = {{"CheatAction.qwtas", R"({"item_id": "D", "num": 1})"},
                {"CheatAction.rshadf", R"({"soldier_id": "S1", "soldier_num": 1})"},
                {"TaskAction.test", R"({"id": "MQ_210"})"},
                {"AttackAction.testPK", R"({"id": "BR1_2"})"}},
      bad[] = {{"CheatAction.qwtas", R"({"item_id": "D", "num": 0})"},
               {"CheatAction.qwtas", R"({"item_id": "D", "num": 1.5})"},
               {"CheatAction.qwtas", R"({"item_id": "D", "num": 1000001})"},
               {"CheatAction.qwtas", R"({"item_id": "EQ1_1", "num": 1000000})"},
               {"CheatAction.qwtas", R"({"item_id": "X", "num": 1})"},
               {"CheatAction.rshadf", R"({"soldier_id": "S99", "soldier_num": 1})"},
               {"CheatAction.rshadf", R"({"soldier_id": "S1", "soldier_num": -1})"},
               {"TaskAction.test", R"({"id": "MQ_1"})"},
               {"TaskAction.test", "{}"},
               {"AttackAction.testPK", R"({"id": "BR99_1"})"}};
    // The parameter asked is generic because the two arrays differ in length. Taken by reference,
    // each keeps its size for the loop.
    const auto expectRefusals = [](const char* account, const auto& asked) {
        LordServer server(account);
        // Cloned, since a shared state would always equal itself.
        const Data before = server.state().clone();
        for (const auto& [action, fields] : asked)
            EXPECT_EQ(server.ask(action, fields).msg, "word_notAllowed") << account << action << fields;
        // Compared section by section, so that a failure names the part that changed. What lies
        // under "more" is not covered.
        for (const char* section : {"user_info", "bagView", "soldier_list", "lord"})
            EXPECT_TRUE(server.state()[section] == before[section]) << section;
    };
    expectRefusals("veteran", good);
    expectRefusals("grown", bad);
}
