/*
 * Checks that using or buying a city buff starts it and sorts the list anew, with running buffs
 * before held ones and those before the rest.
 */
#include "game/items/lists/CityGainMessages.h"
#include "game/items/lists/views/ItemListTest.h"
#include "ui/widgets/QVColor.h"
#include "ui/widgets/QVLabel.h"

class MainBuildingGainTest : public ItemListTest {};

TEST_F(MainBuildingGainTest, AUsedOrBoughtBuffRunsAndMovesUp) {
    // Heights grow upwards, so the larger y is the higher row.
    const auto isAbove = [&](const char* a, const char* b) { return game.box(a).y > game.box(b).y; };
    const auto priceColor = [&] { return static_cast<Label&>(game.part("SG1.price")).options().color; };
    own("SG", 2);
    open(MainBuildingGain{});
    EXPECT_TRUE(isAbove("SG", "SG1")) << "held before not held";
    EXPECT_FALSE(game.has("SG.countDown"));
    EXPECT_TRUE(game.text("SG.description").ends_with("hour: 10%"));

    EXPECT_EQ(priceColor(), QVColor::white);
    // The price is 480, so one diamond less turns it red while the list is open.
    own("D", 479);
    EXPECT_EQ(priceColor(), QVColor::red);
    tap("SG1.btnBuy");
    tap("btnCancel");
    own("D", 480);
    tap("SG1.btnBuy");
    tap("btn1");
    EXPECT_EQ(gUser->getItem("D"), 0);
    EXPECT_TRUE(isAbove("SG1", "SG")) << "running before held";
    EXPECT_TRUE(game.has("SG1.highlight"));

    tap("SG.btnUse");
    EXPECT_EQ(held("SG"), 1) << "counted once";
    EXPECT_TRUE(isAbove("SG", "SG1")) << "of two running ones the held one";
    EXPECT_FALSE(game.has("SG1.highlight"));
    expectSoundScreen(game);
    // An hour ends the buff of SG, while that of SG1 runs on.
    game.clock.pass(3600);
    game.pass(1s);
    EXPECT_FALSE(game.has("SG.countDown"));
    EXPECT_TRUE(game.has("SG1.countDown"));
}
