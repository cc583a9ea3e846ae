// A member of the Ravens marches with his guild, and rules the kingdom.

#include "core/player/User.h"
#include "engine/widgets/TextField.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/world/SWorldCommand.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

constexpr MeshId gruff{90, 200}, ysolde{114, 236};

class RavenGame : public TestGame {
public:
    RavenGame() {
        login();
        server.with([](localserver::World& world) {
            Data& state = world.accounts.at(gNetwork->getToken()).state;
            state["lord"].set("titleId", 1);
            world.shared["guilds"]["1"]["members"].set(
                state["uid"].text(),
                Data::map({{"uid", state["uid"]}, {"name", state["lord"]["name"]}, {"status", 1}}));
        });
        restart();
        login();
        gSceneMgr->enterWorld();
        pass(3s);
    }
    template <class Show>
    void open(MeshId target) {
        Show show;
        show.kingdom = 1;
        show.meshId = target;
        _GSN(show);
        pass(0.5s);
    }
    void press(const std::string& button) {
        tap(button);
        pass(0.5s);
    }
};

}  // namespace

TEST(Ravens, CallARallyAndJoinAnother) {
    RavenGame game;
    const auto& world = *_GPSC<SWorldCommand>();
    game.open<SHOW_MASSVIEW>(gruff);
    game.press("btnWait5");
    game.press("btnQuick");
    game.press("S1.btnLess");
    game.press("btnMarch");
    ASSERT_EQ(world.marchQueueData().size(), 1u);
    const std::string id = world.marchQueueData().begin()->second->massId;
    ASSERT_TRUE(world.massData().contains(id));
    _GSN(SHOW_PARTAKEMASSVIEW{.options = *world.massData().at(id)});
    game.pass(0.5s);
    expectSoundScreen(game);
    game.press("btnDismiss");
    EXPECT_FALSE(world.massData().contains(id));
    EXPECT_FALSE(game.has("btnDismiss"));
    game.pass(2s);
    EXPECT_TRUE(world.marchQueueData().empty());

    _GSN(SHOW_PARTAKEMASSVIEW{.options = *world.massData().at("r1")});
    game.pass(0.5s);
    game.press("btnJoin");
    game.press("btnQuick");
    game.press("btnMarch");
    EXPECT_EQ(world.massData().at("r1")->participant.size(), 2u);
}

TEST(Ravens, SendGoodsToAFriend) {
    RavenGame game;
    const double food = gUser->getItem("R");
    game.open<SHOW_TRANSPORTVIEW>(ysolde);
    game.press("R.btnMore");
    game.press("btnSend");
    EXPECT_EQ(_GPSC<SWorldCommand>()->marchQueueData().size(), 1u);
    EXPECT_LT(gUser->getItem("R"), food);
}

TEST(Ravens, TheirKingGivesATitleAndWritesANotice) {
    RavenGame game;
    SHOW_KING_TITLE_VIEW titles;
    titles.uid = "u2";
    _GSN(titles);
    game.pass(0.5s);
    game.press("title_4.btnFirst");
    EXPECT_NE(game.text("title_4.state").find("Ysolde"), std::string::npos);
    game.press("title_4.btnSecond");
    EXPECT_EQ(game.text("title_4.state"), "Nobody bears this title.");
    game.press("btnClose");

    _GSN(SHOW_KINGDOM_NOTICE_VIEW{});
    game.pass(0.5s);
    game.press("btnWrite");
    game.press("notice");
    game.type(" Open the gates.");
    dynamic_cast<TextField&>(game.part("notice")).endTyping();
    game.press("btnSend");
    EXPECT_EQ(game.text("text"), "Hold the bridges. Open the gates.");
}
