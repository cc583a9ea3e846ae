/*
 * Plays the screen that `SHOW_ACTIONVIEW` opens, from the choice of soldiers and heroes to the
 * march or hiding place that results. Most tests fill in that message, open it in a `TestArmy`,
 * press parts by name and then read the labels or the command objects behind `_GPSC` and `_GPHC`.
 * Expected amounts are mostly relative to an earlier reading, so a test has to take that reading
 * before it presses further. The last test puts a single hero cell into the scene and opens no
 * screen.
 */
#include "base/Text.h"
#include "game/SoundScreen.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/world/SWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "game/world/orders/views/SelectHeroViewCell.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"

#include <gtest/gtest.h>

namespace {

SHOW_ACTIONVIEW to(MeshId place, March_Type type) {
    SHOW_ACTIONVIEW army;
    army.kingdom = 1;
    army.meshId = place;
    army.marchType = type;
    return army;
}

class TestArmy : public TestWorld {
public:
    explicit TestArmy(const std::string& account = "guest") : TestWorld(account) {}
    int count(const std::string& label) {
        // Takes the part before the first space, so "30 / 30" gives 30. A label that doesn't start
        // with a whole number gives -1 and can't be mistaken for an empty army.
        return int(::text::toWhole(::text::split(text(label), ' ').front()).value_or(-1));
    }
};

}  // namespace

TEST(ActionView, SendsTheChosenArmyToAField) {
    TestArmy game;
    game.open(to({124, 246}, March_Type::MARCH_TP_COLLECT));
    EXPECT_EQ(game.count("count"), 0);
    game.press("btnMarch");
    EXPECT_TRUE(game.has("btnMarch")) << "nobody has been chosen";

    game.press("btnQuick");
    const int all = game.count("count");
    EXPECT_GT(all, 0);
    expectSoundScreen(game);
    game.press("S1.btnLess");
    EXPECT_LT(game.count("count"), all);
    // A pull of 300 to the left has to bring the row down to exactly 0, from where `btnMore`
    // raises it again.
    game.drag("S1.slider", {-300, 0});
    EXPECT_EQ(game.count("S1.count"), 0);
    game.press("S1.btnMore");

    game.press("btnMarch");
    EXPECT_FALSE(game.has("btnMarch"));
    const auto& marches = _GPSC<SWorldCommand>()->marchQueueData();
    // An assertion and not an expectation, since the next line reads the first entry and there
    // must be one.
    ASSERT_EQ(marches.size(), 1u);
    const MarchQueueDataStruct& march = *marches.begin()->second;
    EXPECT_EQ(march.type, March_Type::MARCH_TP_COLLECT);
    EXPECT_EQ(march.endMeshId(), (MeshId{124, 246}));
    EXPECT_GT(march.legionScale, 0);
    EXPECT_FALSE(march.formation.hero.empty());
}

TEST(ActionView, TakesOnlyWhomTheMarchAllows) {
    TestArmy game("veteran");
    SHOW_ACTIONVIEW help = to({114, 236}, March_Type::MARCH_TP_HELP);
    help.name = "word_ok";
    // The quick choice has to stop at this limit, which is why the label below reads "30 / 30".
    help.canHelpNum = 30;
    game.open(help);
    EXPECT_TRUE(game.has("noHeros"));
    EXPECT_NE(game.text("target").find("word_ok"), std::string::npos) << "a lord may be called like a key";
    game.press("btnQuick");
    EXPECT_EQ(game.text("count"), "30 / 30");
}

TEST(ActionView, LetsThePlayerChangeTheHeroes) {
    TestArmy game;
    game.open(to({124, 246}, March_Type::MARCH_TP_COLLECT));
    game.press("btnQuick");
    // Whatever the quick choice reached is the upper bound: the army may shrink with the new hero,
    // but not grow.
    const int limit = game.count("count");
    game.press("company.hero1");
    expectSoundScreen(game);
    game.press("hero_H1");
    game.press("btnOk");
    EXPECT_TRUE(game.has("btnMarch"));
    EXPECT_LE(game.count("count"), limit) << "soldiers for whom the hero made room stay at home";
}

TEST(ActionView, HidesSoldiersInTheSanctuary) {
    TestArmy game;
    SHOW_ACTIONVIEW hide;
    // Neither a place nor a march type is set here, and the result is looked for in the
    // sanctuary's command instead of the march queue.
    hide.time_id = "4";
    game.open(hide);
    game.press("btnQuick");
    expectSoundScreen(game);
    game.press("btnMarch");
    EXPECT_TRUE(_GPHC<HSanctuaryCommand>()->getData());
}

TEST(ActionView, StartsWithTheArmyOfTheLastHunt) {
    TestArmy game;
    game.open(to({126, 238}, March_Type::MARCH_TP_NPC));
    EXPECT_EQ(game.text("S1.count"), "100 / 280");
    EXPECT_TRUE(game.has("company.hero1.plus")) << "his hero leads them";
}

TEST(SelectHeroViewCell, ShowsTheRankAndKeepsHeroesWhoAreAway) {
    TestArmy game;
    auto& scene = gSceneMgr->getScene();
    int taps = 0;
    const auto tapped = [&](SelectHeroViewCell&) { ++taps; };
    auto& away = scene.make<SelectHeroViewCell>("H1", false, SelectHeroViewCell::Kind::Marching, tapped,
                                                March_Type::MARCH_TP_NPC);
    away.setName("away");
    away.setPosition({100, 100});
    away.setOrder(1000);
    game.pass(0.1s);
    game.press("away.bg");
    // The tap reaches the callback, yet the cell doesn't select itself.
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(away.getState());
    EXPECT_FALSE(game.has("away.isSelected"));
    EXPECT_FALSE(game.has("away.iconLable2")) << "no soldiers follow a hero against monsters";
}
