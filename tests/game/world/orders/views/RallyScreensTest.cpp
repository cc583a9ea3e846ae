// Rallies, garrisons and the marches between them.

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "game/SoundScreen.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWonderCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/TestWorld.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/orders/views/StationArmyCell.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

// Adds a way to change who leads. Only the server's record changes, so a test has to request the
// data again and let time pass before the client knows.
class TestRallies : public TestWorld {
public:
    /// Makes the player the leader of a rally or a garrison.
    void lead(const char* kind, const char* id) {
        // `kind` is "rallies" or "garrisons" and `id` the entry's key. Just the uid of the
        // publisher is replaced, and the other armies stay as they are.
        server.with([&](localserver::World& world) {
            world.shared[kind][id]["publisher"].set("uid", _GPHC<HWorldCommand>()->getUserUidk());
        });
    }
};

}  // namespace

TEST(Rallies, AreJoinedByMembersAndLedByTheirCaller) {
    TestRallies game;
    // The rallies have to arrive first, since `at` below throws for an id that isn't there yet.
    _GPSP<SWorldProxy>()->requestMassData();
    game.pass(0.5s);
    // A copy from before `lead` changes the caller. It's handed over both times that the screen
    // opens.
    const MassDataStruct rally = *_GPSC<SWorldCommand>()->massData().at("1001");
    game.open(SHOW_PARTAKEMASSVIEW{.options = rally});
    EXPECT_TRUE(game.has("armies.army_u3"));
    EXPECT_FALSE(game.has("btnDismiss"));
    EXPECT_FALSE(game.has("army_u3.btnHome"));
    game.press("btnJoin");
    EXPECT_TRUE(game.has("btnMarch"));
    EXPECT_TRUE(game.has("noHeros"));
    game.press("btnClose");

    game.lead("rallies", "1001");
    _GPSP<SWorldProxy>()->requestMassData();
    game.pass(0.5s);
    game.open(SHOW_PARTAKEMASSVIEW{.options = rally});
    EXPECT_FALSE(game.has("btnJoin"));
    EXPECT_TRUE(game.has("army_u3.btnHome"));
    expectSoundScreen(game);
    game.press("btnDismiss");
    EXPECT_FALSE(game.has("btnDismiss")) << "the gate closes the screen of a rally that is over";
}

TEST(Rallies, AreCalledForATimeOfTheCallersChoice) {
    TestRallies game;
    SHOW_MASSVIEW call;
    call.meshId = {90, 200};
    game.open(call);
    int waits = 0;
    // Declared after `waits`, so it's destroyed first and no listener is left that refers to a
    // dead variable.
    const Scope listening;
    // The test itself answers the question for the player's guild. It then listens for the message
    // that opens the army screen, because the chosen time travels in it.
    gQuestions->answer<OwnGuildId>(listening, [](const auto&) { return std::string("1"); });
    gNotificationCenter->addEventListener<SHOW_ACTIONVIEW>(listening,
                                                           [&](const auto& army) { waits = army.lastTime; });
    game.press("btnWait30");
    // The button counts in minutes and the message in seconds: 30 * 60 = 1800.
    EXPECT_EQ(waits, 1800);
}

TEST(Garrisons, AreManagedByTheirLeaderAlone) {
    TestRallies game;
    SHOW_KINGDOM_STATION_ARMY_INFO_VIEW garrison;
    garrison.kingdom = 1;
    garrison.wonderId = 101;
    game.open(garrison);
    expectSoundScreen(game);
    EXPECT_TRUE(game.has("army_u3"));
    EXPECT_FALSE(game.has("army_u3.btnHome"));
    EXPECT_FALSE(game.has("btnDissolve"));

    // The screen stays open during the change of leader. The buttons have to appear through the
    // newly requested data, without opening it again.
    game.lead("garrisons", "101");
    _GPSP<SWonderProxy>()->requestWonderArmyData(1, 101);
    game.pass(0.5s);
    EXPECT_TRUE(game.has("btnDissolve"));
    EXPECT_TRUE(game.has("btnChangeLeader"));
    game.press("army_u3.btnHome");
    EXPECT_FALSE(game.has("army_u3"));
}

TEST(ArmyRow, CountsDownUntilItsArrival) {
    TestRallies game;
    const double now = getServerTime();
    // An army that left 10 seconds ago and arrives in 20. Its two kinds add up to the 60 + 40 =
    // 100 soldiers of the label.
    const MassParticipantDataStruct army{.uid = "u3",
                                         .name = "Corwin",
                                         .startTime = now - 10,
                                         .endTime = now + 20,
                                         .soldier = {{"S1", "60"}, {"S2", "40"}}};
    // Both rows show the same army and differ only in `massId`: with it the row belongs to a
    // rally, without it to a garrison.
    auto& rally = gSceneMgr->getScene().add(
        std::make_unique<StationArmyCell>(StationArmyCell::Options{.army = army, .massId = "1001"}));
    rally.setName("inRally");
    auto& garrison =
        gSceneMgr->getScene().add(std::make_unique<StationArmyCell>(StationArmyCell::Options{.army = army}));
    garrison.setName("inGarrison");
    game.pass(0.1s);
    EXPECT_EQ(game.text("inRally.num"), "Soldiers 100");
    EXPECT_TRUE(game.has("inRally.btnWithdraw"));
    EXPECT_FALSE(game.has("inRally.labelState"));
    EXPECT_EQ(game.text("inGarrison.labelState"), "On the way");

    // Moves the arrival of "u3" to `now + 2` for a rally named "other". About 4.1 seconds after
    // `now` the garrison's row has therefore arrived, while the row of rally "1001" still counts
    // towards `now + 20`.
    _GSN(SC_MASS_PARTICIPANT_ACCELEATE{"other", "u3", now + 2});
    game.pass(4s);
    EXPECT_TRUE(game.has("inRally.btnWithdraw")) << "that was another rally";
    EXPECT_FALSE(game.has("inGarrison.btnWithdraw")) << "a garrison takes any";
    EXPECT_EQ(game.text("inGarrison.labelState"), "In garrison");
    // This time the id matches. After three more seconds about 7.1 have gone by, which is past the
    // new arrival at `now + 5`.
    _GSN(SC_MASS_PARTICIPANT_ACCELEATE{"1001", "u3", now + 5});
    game.pass(3s);
    EXPECT_EQ(game.text("inRally.labelState"), "In the rally");

    // With the other row gone and this one ordered to the front, the press can reach its arrow.
    // `garrison` mustn't be used from here on.
    garrison.remove();
    rally.setOrder(1000);
    rally.setPosition({100, 200});
    game.press("inRally.arrow");
    // The text of a part runs its labels together, hence the names and numbers without spaces.
    EXPECT_EQ(game.text("inRally.soldiers"), "Militia60Bowmen40");
    game.press("inRally.arrow");
    EXPECT_FALSE(game.has("inRally.soldiers"));
}
