/*
 * Types lines into the developers' console and checks what they leave in the log, in the requests
 * to the local server and on the screen. Whole lines go through command(), which opens the
 * console, types, confirms and waits; pressing the key alone shows how the console opens and
 * closes.
 */
#include "game/gm/DeveloperKeys.h"
#include "game/login/TestDeveloper.h"

#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::Not;

namespace {

/// Every word of the console. The ids are such that the server refuses them or the client knows none.
const char* const lines[] = {
    "GM",          "SERVER",      "战斗",          "测试艺术字", "领取任务 MQ_1", "跳过任务 BQ_1",
    "副本 BR99_1", "接任务 MQ_1", "领取奖励 MQ_1", "迷你卡美洛", "卡美洛",        "拔剑",
    "跳到引导 G0", "地下城",      "竞技场",        "世界Boss",   "关闭音乐",      "开启音乐",
    "关闭音效",    "开启音效",    "纹理个数",      "mem",        "消息信息",      "resinfo",
    "folderinfo",  "主城",        "重启"};

}  // namespace

TEST(DeveloperConsole, TakesEveryWordInTheCityAndOnTheLoginScreen) {
    TestDeveloper game;
    // The login screen has to come first, since the message that 主城 needs a login can only arise
    // there.
    for (const bool isInCity : {false, true}) {
        if (isInCity) game.login("grown");
        for (const char* line : lines) {
            SCOPED_TRACE(line);
            command(game, line);
            game.pass(2s);
        }
    }
    EXPECT_THAT(game.logged(), Not(HasSubstr("无法识别的命令")));
    EXPECT_THAT(game.logged(), HasSubstr("主城 needs a login"));
}

TEST(DeveloperConsole, RunsALineAtTheReturnKeyOnly) {
    TestDeveloper game;
    game.login("grown");
    pressConsoleKey(game);
    game.type("副本 BR1_2");
    EXPECT_EQ(game.text("consoleText"), "副本 BR1_2") << "without the letter of the console's key";
    // The second press closes the console without running the typed line, so no request may have
    // gone out when they are counted below.
    pressConsoleKey(game);
    EXPECT_FALSE(game.has("consoleText"));
    command(game, "副本");
    command(game, "no such word");
    EXPECT_TRUE(game.server.received("AttackAction.testPK").empty());
    EXPECT_THAT(game.logged(), HasSubstr("无法识别的命令 no"));

    command(game, "副本 BR1_2");
    // With two spaces the id is the empty piece between them, so the request goes out with an
    // empty id.
    command(game, "副本  BR1_2");
    const auto asked = game.server.received("AttackAction.testPK");
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_EQ(asked[0]["id"].text(), "BR1_2");
    EXPECT_EQ(asked[1]["id"].text(), "");
    EXPECT_FALSE(game.has("consoleText"));
}

TEST(DeveloperConsole, TellsTheKindOfATaskByItsId) {
    TestGame game;
    game.login("grown");
    // Capital letters matter: MQ_5 gives type 1, while mq_5 falls to type 2 like BQ_5.
    for (const char* id : {"MQ_5", "BQ_5", "mq_5"}) command(game, text::of("跳过任务 ", id));
    const auto asked = game.server.received("TaskAction.test");
    ASSERT_EQ(asked.size(), 3u);
    EXPECT_EQ(asked[0]["type"].text(), "1");
    EXPECT_EQ(asked[1]["type"].text(), "2");
    EXPECT_EQ(asked[2]["type"].text(), "2");
}

TEST(DeveloperConsole, IsNotThereForPlayersNorOnPhones) {
    // Each device sets just one thing, so either one alone must keep the console away.
    for (const TestDevice& device : {TestDevice{.developerTools = false}, TestDevice{.system = "android"}}) {
        TestGame game(device);
        game.pass(1s);
        pressConsoleKey(game);
        EXPECT_FALSE(game.has("consoleText"));
    }
}
