/*
 * Follows notices from the push to what the player sees: lines in the chat, a request for the
 * guild's help list, or a broadcast over the scene. The fixture logs in, listens for the first two
 * and counts them, and changes scenes, because notices that arrive in a battle are held until the
 * city or the world is entered.
 */
#include "game/notices/SystemNoticeMgr.h"

#include "core/messages/Questions.h"
#include "game/TestGame.h"
#include "game/chat/ChatMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/notices/NoticeMessages.h"
#include "game/world/views/WorldScene.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

class SystemNoticeMgrTest : public testing::Test {
protected:
    // Listens after the login, so that anything sent during it is neither in chat nor in
    // helpLists.
    SystemNoticeMgrTest() {
        game.login();
        gQuestions->obey<AddSystemMessage>(scope, [this](const AddSystemMessage& line) {
            chat += std::to_string(line.channel) + line.markup + "\n";
        });
        gQuestions->obey<RequestGuildHelpList>(scope, [this](const auto&) { ++helpLists; });
    }
    // The arguments are JSON inside a string, as readSystemNotice expects them. The name is put in
    // unescaped, so it must not hold quotes.
    static Data notice(int id, const std::string& name) {
        return Data::map({{"tpId", id}, {"data", "[{\"str\":\"" + name + "\"}]"}});
    }
    template <class Scene, class... Arguments>
    void enter(Arguments... arguments) {
        gSceneMgr->replaceScene(std::make_unique<Scene>(arguments...));
        game.pass(0.1s);
    }

    TestGame game;
    Scope scope;
    std::string chat;
    int helpLists = 0;
};

}  // namespace

TEST_F(SystemNoticeMgrTest, NoticesWaitForCityOrWorld) {
    enter<BaseScene>(SceneId::BattleScene);
    const Data push = notice(1, "Ana");
    gSystemNotices->receive(push);
    gSystemNotices->receive(push);
    gSystemNotices->receive(notice(5, ""));
    gSystemNotices->receive(notice(5, ""));
    gSystemNotices->receive(notice(999, ""));
    EXPECT_EQ(chat, "");
    enter<WorldScene>();
    // The leading 1 is the channel, which the listener writes before each line.
    EXPECT_EQ(chat, "1Lord Ana has founded a city.\n") << "the same push counts once";
    EXPECT_EQ(helpLists, 1);
}

TEST_F(SystemNoticeMgrTest, BroadcastsFollowEachOtherAndBeginAgainAfterABattle) {
    for (const char* name : {"Ana", "<br/>Bo"}) gSystemNotices->receive(notice(2, name));
    game.pass(3s);
    EXPECT_EQ(game.text("broadcast"), "Ana holds the wonder now.");
    enter<BaseScene>(SceneId::BattleScene);
    enter<WorldScene>();
    int removals = 0;
    // Registered after the change of scenes, so the broadcast cut short by the battle is not
    // counted, just the two that run to their end.
    gNotificationCenter->addEventListener<REMOVE_SYSTEM_NOTICE_BROADCAST_VIEW>(
        scope, [&](const auto&) { ++removals; });
    EXPECT_EQ(game.text("broadcast"), "Ana holds the wonder now.");
    game.pass(10s);
    EXPECT_EQ(game.text("broadcast"), "<br/>Bo holds the wonder now.") << "names hold no markup";
    game.pass(10s);
    EXPECT_FALSE(game.has("broadcast"));
    EXPECT_EQ(removals, 2);
}
