/*
 * Moves the lord's equipment between body and bag and checks that both sides keep the same story.
 * An order such as wear or offLordEquipToServer goes to the server, and once the answer is in, the
 * pieces, the item list, the rating and the red tips have to agree. Signals tell the screens about
 * a move in a fixed order, which the tests record as a list of words. Pieces can also enter or
 * leave the bag directly, without an order.
 */
#include "core/messages/PlotEvents.h"
#include "game/lord/LordGame.h"
#include "game/redtips/RedTips.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(LordEquip, AReplacedPieceGoesIntoTheBagWithAllItHas) {
    LordGame game;
    LordEquip& equipment = gLordMgr->equipment;
    // Refused for the lord's level before anything is sent: the single request counted below
    // belongs to e3.
    equipment.wear("e4");
    EXPECT_EQ(game.text("prompt"), "The lord needs level 60.");
    equipment.wear("e3");
    game.wait();
    EXPECT_EQ(game.server.received("LordAction.setLordEquip").size(), 1u);

    // The first round looks at what the client made of the move. The login at the end of the round
    // then loads the server's record, which has to pass the same checks.
    for (const char* when : {"at once", "after the next login"}) {
        SCOPED_TRACE(when);
        EXPECT_EQ(gLordMgr->equipment.getLordEquipByPos(2)->idu, "e3");
        const Data old = gLordMgr->equipment.findEquipByIdu("e1", EquipPlace::Bag);
        // Joins three values into one string: level 3, a gem_s of 2 and the gem GEM1_5.
        EXPECT_EQ(text::of(old["streng"], old["gem_s"], old["gem"][1]), "32GEM1_5");
        EXPECT_EQ(gItemMgr->equipList()["e1"]["id"].text(), "EQ3_2");
        EXPECT_FALSE(gItemMgr->equipList().has("e3"));
        EXPECT_EQ(lordInfo()["lord_buff"][1]["1_def_p"].number(), 0.01);
        EXPECT_EQ(gLordMgr->getLordSword(), 12543 - 260 - 756) << "the piece and its gem";
        game.loginAgain();
    }
}

TEST(LordEquip, MovesAreToldInOrderAndTheFirstPieceToTheGuide) {
    LordGame game;
    LordEquip& equipment = gLordMgr->equipment;
    std::vector<std::string> heard;
    const auto note = [&](const char* what) {
        // The returned function accepts whatever arguments a signal carries, so one helper serves
        // signals of different shapes.
        return [&heard, what](const auto&...) { heard.push_back(what); };
    };
    equipment.update_lord_left_wear_equip_fly.connect(game.scope, note("on"));
    equipment.update_lord_left_equip_item.connect(game.scope, note("grid"));
    equipment.update_lord_equip_node.connect(game.scope, note("attributes"));
    equipment.update_lord_attr_node.connect(game.scope, note("bag"));
    equipment.update_lord_left_out_equip_fly.connect(game.scope, note("off"));
    gEvent->addTaskListener<UserStateChange>(game.scope,
                                             [&](const UserStateChange&) { heard.push_back("first"); });

    equipment.offLordEquipToServer(2, "e1");
    game.wait();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("grid", "attributes", "bag", "off"));
    EXPECT_TRUE(equipment.checkFirstEquip());
    // The piece is off already, so this order must leave no word in the list. Putting e1 back on
    // then counts as the first piece, because nothing else is worn.
    equipment.offLordEquipToServer(2, "e1");
    equipment.wear("e1");
    game.wait();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("on", "first", "grid", "attributes", "bag"));
    // One tip for e2, whose position is still free; it goes out as soon as e2 is worn.
    EXPECT_EQ(gRedTips->lord.equipData.get(), 1);
    equipment.wear("e2");
    game.wait();
    EXPECT_THAT(heard, testing::Not(testing::Contains("first")));
    EXPECT_EQ(gRedTips->lord.equipData.get(), 0) << "what is left is for a position that is taken";
}

TEST(LordEquip, GainedPiecesStartPlainAndUnknownOnesAreLeftOut) {
    LordGame game;
    LordEquip& equipment = gLordMgr->equipment;
    equipment.setLordEquipInBag("e8", LordEquip::BagChange::Gained, "EQ3_2");
    equipment.setLordEquipInBag("e9", LordEquip::BagChange::Gained, "EQ9_9");
    equipment.setLordEquipInBag("e3", LordEquip::BagChange::Lost);
    EXPECT_EQ(equipment.getEquipStrengByIdu("e8"), 0);
    EXPECT_FALSE(equipment.getEquipStrengByIdu("e3"));
    EXPECT_TRUE(gItemMgr->equipList().has("e8"));
    // The bag began with e2, e3 and e4. With e8 gained, e3 lost and the unknown e9 never taken in,
    // three remain.
    EXPECT_EQ(equipment.pieces(EquipPlace::Bag).size(), 3u);
    EXPECT_EQ(equipment.bolLordEqQltMath(5).reached, 4);
    EXPECT_TRUE(equipment.bolLordEqLvMath(3).isMet);
    EXPECT_FALSE(equipment.bolLordEqLvMath(4).isMet);
}
