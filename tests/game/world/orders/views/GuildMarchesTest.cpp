// A member of the Ravens marches with his guild, and rules the kingdom.

#include "core/player/User.h"
#include "engine/widgets/TextField.h"
#include "game/SoundScreen.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"

#include <gtest/gtest.h>

namespace {

// Cells that the tests below aim at: the rally is called against the first, the goods go to the
// second.
constexpr MeshId gruff{90, 200}, ysolde{114, 236};

// A guest's game whose account is changed on the server before the test begins. The title is set
// in the lord's own state, the membership in guild "1" of the world that all accounts share.
class RavenGame : public TestWorld {
public:
    RavenGame() : TestWorld("guest") {
        server.with([](localserver::World& world) {
            // The account is found by the token of the running client, so this works only once
            // `TestWorld` has logged in.
            Data& state = world.accounts.at(gNetwork->getToken()).state;
            state["lord"].set("titleId", 1);
            world.shared["guilds"]["1"]["members"].set(
                state["uid"].text(),
                Data::map({{"uid", state["uid"]}, {"name", state["lord"]["name"]}, {"status", 1}}));
        });
        // The change was made on the server alone. The client starts and logs in afresh, so that
        // the test sees a lord who has been a member from the beginning.
        restart();
        login();
        goThere();
    }
    // Works for each message type that can be made without arguments and has the fields `kingdom`
    // and `meshId`.
    template <class Show>
    void openFor(MeshId target) {
        Show show;
        show.kingdom = 1;
        show.meshId = target;
        open(show);
    }
};

}  // namespace

TEST(Ravens, CallARallyAndJoinAnother) {
    RavenGame game;
    const auto& world = *_GPSC<SWorldCommand>();
    game.openFor<SHOW_MASSVIEW>(gruff);
    game.press("btnWait5");
    game.press("btnQuick");
    game.press("S1.btnLess");
    game.press("btnMarch");
    ASSERT_EQ(world.marchQueueData().size(), 1u);
    // Copied as a string, because the march it's read from leaves the queue further down while the
    // id is still needed.
    const std::string id = world.marchQueueData().begin()->second->massId;
    ASSERT_TRUE(world.massData().contains(id));
    game.open(SHOW_PARTAKEMASSVIEW{.options = *world.massData().at(id)});
    game.press("armies.arrow");
    EXPECT_TRUE(game.has("armies.soldierName"));
    expectSoundScreen(game);
    game.press("btnDismiss");
    EXPECT_FALSE(world.massData().contains(id));
    EXPECT_FALSE(game.has("btnDismiss"));
    // The rally is gone as soon as it's dismissed, but its march stays in the queue a little
    // longer.
    game.pass(2s);
    EXPECT_TRUE(world.marchQueueData().empty());

    // Rally "1001" belongs to the test world and has one participant already, so joining makes
    // two.
    game.open(SHOW_PARTAKEMASSVIEW{.options = *world.massData().at("1001")});
    game.press("btnJoin");
    game.press("btnQuick");
    game.press("btnMarch");
    EXPECT_EQ(world.massData().at("1001")->participant.size(), 2u);
}

TEST(Ravens, HelpAtTheirWonderAndCallTheArmyHome) {
    RavenGame game;
    game.openFor<SHOW_WONDER_PROMPT_VIEW>({128, 256});
    for (const char* button : {"btn_cell_reinforce", "btnQuick", "btnMarch"}) game.press(button);
    ASSERT_EQ(_GPSC<SWorldCommand>()->marchQueueData().size(), 1u);
    // Keeps the pointer, so that the states checked below are those of this same march.
    const auto march = _GPSC<SWorldCommand>()->marchQueueData().begin()->second;
    // Jumps over the whole journey at once. The two seconds after it let the game run and notice
    // the arrival.
    game.clock.pass(march->endTime - march->startTime);
    game.pass(2s);
    EXPECT_EQ(march->state, March_State::Stay);
    game.openFor<SHOW_WONDER_PROMPT_VIEW>({128, 256});
    game.press("btn_cell_garrison_list");
    // Rows are named after the uid of the army's owner, here the player's own.
    game.press("army_" + _GPHC<HWorldCommand>()->getUserUidk() + ".btnHome");
    EXPECT_EQ(march->state, March_State::Back);
}

TEST(Ravens, SendGoodsToAFriend) {
    RavenGame game;
    const double food = gUser->getItem("R");
    game.openFor<SHOW_TRANSPORTVIEW>(ysolde);
    game.press("R.btnMore");
    game.press("btnSend");
    EXPECT_EQ(_GPSC<SWorldCommand>()->marchQueueData().size(), 1u);
    EXPECT_LT(gUser->getItem("R"), food);
}

TEST(Ravens, TheirKingGivesATitleAndWritesANotice) {
    RavenGame game;
    game.open(SHOW_KING_TITLE_VIEW{});
    // The list of members leads back to the titles.
    for (const char* button :
         {"title_4.btnFirst", "grade_R4", "member_u2.btnAct", "btnTitle", "title_4.btnFirst"})
        game.press(button);
    EXPECT_NE(game.text("title_4.state").find("Ysolde"), std::string::npos);
    // The second button takes the title away again, and the label returns to its text for a vacant
    // title.
    game.press("title_4.btnSecond");
    EXPECT_EQ(game.text("title_4.state"), "Nobody bears this title.");
    game.press("btnClose");

    game.open(SHOW_KINGDOM_NOTICE_VIEW{});
    game.press("btnWrite");
    game.press("notice");
    // Typing adds to the notice that is already there, so the text starts with a space to part the
    // two sentences.
    game.type(" Open the gates.");
    // Ends the typing before the button is pressed. The cast to a reference throws if the part
    // isn't a text field.
    dynamic_cast<TextField&>(game.part("notice")).endTyping();
    game.press("btnSend");
    EXPECT_EQ(game.text("text"), "Hold the bridges. Open the gates.");
}
