/*
 * Uses items of many kinds and checks what the player is told, what is sent and what is booked.
 * Most tests put items into the bag on both sides with give(), use them, and end with
 * expectInStep(), which compares the client's bag and currencies with the server's. useItem() acts
 * directly, while useAllItems() opens a dialog whose button has to be pressed.
 */
#include "core/language/LangManager.h"
#include "game/SoundScreen.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/guild/GuildGame.h"
#include "game/hero/HeroMgr.h"
#include "game/items/ItemsMessages.h"
#include "game/items/TestBag.h"
#include "game/items/lists/ItemOffers.h"
#include "game/lord/LordInfo.h"
#include "game/shop/ItemSellTable.h"
#include "game/vip/VipItemMessages.h"
#include "game/world/HWorldCommand.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Uses the item and waits long enough for the answer to be booked and the first prompt to show.
void use(TestGame& game, const std::string& id, int count = 1) {
    gItemMgr->useItem(id, count);
    game.pass(0.3s);
}

}  // namespace

TEST(ItemUse, PacksTellWhatTheyGaveAndNothingIsUsedThatIsNotHeld) {
    TestBag game;
    game.give("RESW2", 3);
    game.give("UNKNOWN", 1);
    // Four are asked for and three held, so the whole use is dropped rather than cut down to
    // three. The unknown item is held and is still not sent.
    use(game, "RESW2", 4);
    use(game, "UNKNOWN");
    EXPECT_THAT(game.server.received("Use_All_Item"), ElementsAre());
    const double wood = gUser->getItem("W");
    use(game, "RESW2", 3);
    // One prompt sums up the whole use: three packs of 50000 each.
    EXPECT_EQ(game.text("prompt"), "Wood + 150000");
    EXPECT_EQ(gUser->getItem("W"), wood + 150000);

    game.give("RES2", 1);
    use(game, "RES2");
    // A pack with two resources tells them one after the other, so the second prompt is read only
    // after a further half second.
    EXPECT_EQ(game.text("prompt"), "Food + 5000");
    game.pass(0.5s);
    EXPECT_EQ(game.text("prompt"), "Wood + 5000");

    game.give("MT4", 3);
    use(game, "MT4", 3);
    EXPECT_EQ(game.text("prompt"), "Gold + 300");

    use(game, "EN1", 2);
    EXPECT_EQ(_GPHC<HWorldCommand>()->getActionPower(), 120);
    // Two teas are drunk, but the prompt names the 10 points of a single one.
    EXPECT_EQ(game.text("prompt"), "Herbal Tea (10) takes effect.");
    game.expectInStep();
}

TEST(ItemUse, OnlyOnePotionHasToFit) {
    TestBag game;
    lordInfo().set("power", 311);
    use(game, "PW2");
    EXPECT_EQ(game.text("prompt"), _T("boss_tips7").text);
    lordInfo().set("day_power", 50001);
    // Power is still 311 here, which was refused above with another message. The daily limit is
    // therefore reported ahead of the full bar.
    use(game, "PW2");
    EXPECT_EQ(game.text("prompt"), _T("boss_tips10").text);
    EXPECT_EQ(gItemMgr->getItemById("PW2"), 3);

    lordInfo().set("day_power", 50000);
    lordInfo().set("power", 310);
    // 310 is the highest power that still lets a potion be drunk, and 50000 the highest daily sum.
    // Three are sent together, although the check asks about one.
    use(game, "PW2", 3);
    EXPECT_EQ(game.server.received("LordAction.addLordStamina").at(0)["item_num"].whole(), 3);
}

TEST(ItemUse, BoxesAreBookedOnce) {
    TestBag game;
    game.give("MRB1", 2);
    game.give("MRRB1", 20);
    // The first opening is refused and must book nothing. The second succeeds with the same two
    // boxes, and the count shows one gain of three packs per box on top of the five held.
    game.server.upset("ItemAction.openbag", {.refusal = "word_notAllowed"});
    use(game, "MRB1", 2);
    EXPECT_FALSE(game.has("prompt"));
    use(game, "MRB1", 2);
    EXPECT_EQ(gItemMgr->getItemById("RESR1"), 5 + 2 * 3);
    use(game, "MRRB1", 20);
    EXPECT_EQ(gItemMgr->getItemById("MRRB1"), 0);

    use(game, "BOX4");
    // The hero in this box serves already, so ten of his stones are given in his place: 15 + 10.
    EXPECT_EQ(gItemMgr->getItemById("H2S"), 15 + 10) << "he serves already";
    use(game, "BOX5");
    gSceneMgr->getScene().closeAllOpenView();
    game.pass(0.3s);
    EXPECT_TRUE(gHeroMgr->store.isHeroBeSummoned("H5"));
    game.expectInStep();
}

TEST(ItemUse, AHeroBoxWithoutAHeroGivesItsRewards) {
    TestBag game;
    game.server.with([](localserver::World& world) {
        world.tables.row("item", "BOX4").set("type", ITEM_TYPE::MRRB);
        // With a single entry the draw has one possible outcome, so the test can name the reward.
        world.shared["boxes"].set("BOX4", Data::list({Data::map({{"item", "SPD9"}, {"weight", 1}})}));
    });
    use(game, "BOX4");
    EXPECT_EQ(gItemMgr->getItemById("SPD9"), 1);
    game.expectInStep();
}

TEST(ItemUse, AClashingBuffIsAskedAbout) {
    TestBag game("veteran");
    const auto running = [] { return _GPHC<HCityIncreaseCommand>()->getData().buff_info; };
    game.give("SHIELD_2", 1);
    use(game, "SHIELD_2");
    game.pass(0.5s);
    // Closing the question is a refusal: the item stays in the bag and can be used again below.
    game.press("btnClose");
    EXPECT_EQ(gItemMgr->getItemById("SHIELD_2"), 1);
    use(game, "SHIELD_2");
    game.pass(0.5s);
    game.press("btn1");
    // The new shield replaces the running one instead of adding to it, and lasts its full 86400
    // seconds from its own start.
    EXPECT_FALSE(running().has("SHIELD_1"));
    EXPECT_EQ(running()["SHIELD_2"]["endTime"].number() - running()["SHIELD_2"]["startTime"].number(), 86400);
    EXPECT_TRUE(game.has("SHIELD")) << "the list of buffs has opened";

    game.give("ATK_M1", 1);
    use(game, "ATK_M1");
    // A buff of another kind clashes with nothing: it starts without a question and runs beside
    // the shield.
    EXPECT_EQ(running().size(), 2);
    game.expectInStep();
}

TEST(ItemUse, CardsGoToTheirFeatures) {
    TestBag game;
    Scope scope;
    std::vector<std::string> heard;
    gQuestions->obey<RequestAddVipTime>(scope,
                                        [&](const auto& use) { heard.push_back("time " + use.item_id); });
    gQuestions->obey<RequestAddVipScore>(scope,
                                         [&](const auto& use) { heard.push_back("points " + use.item_id); });
    gNotificationCenter->addEventListener<SHOW_GUILD_EDIT_NAME_VIEW>(
        scope, [&](const auto& edit) { heard.push_back(text::of("guild ", int(edit.type))); });
    gItemMgr->useItem_("CU1", 1);
    EXPECT_EQ(game.text("prompt"), _T("world_boss_no_guild").text);
    joinGuild(game, G_M_Status::DeputyLeader);
    gItemMgr->useItem_("CU1", 1);
    EXPECT_EQ(game.text("prompt"), _T("guild_leaderRenames").text);
    joinGuild(game);
    // The two tries above ended in prompts and left nothing in the list, so exactly these four
    // cards are heard, in the order of their use.
    for (const char* id : {"VIPA1", "VIPC1", "CU1", "CU2"}) gItemMgr->useItem_(id, 1);
    EXPECT_THAT(heard, ElementsAre("time VIPA1", "points VIPC1", "guild 2", "guild 1"));
}

TEST(UseOneItem, MovesTheCityWithTheItemAndThenForDiamonds) {
    TestBag game("veteran");
    const double diamonds = gUser->getItem("D");
    use(game, "TRANSFER_RANDOM");
    // While one is held it is spent and no diamonds are taken; the dialog below starts with none
    // left and has to show a price.
    EXPECT_EQ(gItemMgr->getItemById("TRANSFER_RANDOM"), 0);
    EXPECT_EQ(gUser->getItem("D"), diamonds);
    game.pass(3s);

    gItemMgr->useAllItems("TRANSFER_RANDOM", 1);
    game.pass(0.3s);
    EXPECT_EQ(game.text("price"), "600");
    EXPECT_EQ(game.text("btnUse"), _T("teleport_function_17").text);
    game.press("btnUse");
    EXPECT_EQ(gUser->getItem("D"), diamonds - 600);
    game.expectInStep();
}

TEST(UseOneItem, ACaptiveBuysAndTakesPoison) {
    TestBag game("captive");
    // Makes sure that none is held, so the button has to buy the poison for 200 diamonds and take
    // it in one step.
    game.give("POISON", 0);
    const double diamonds = gUser->getItem("D");
    gItemMgr->useAllItems("POISON", 1);
    game.pass(0.3s);
    expectSoundScreen(game);
    game.press("btnUse");
    EXPECT_EQ(gUser->getItem("D"), diamonds - 200);
    game.expectInStep();
}

TEST(UseOneItem, WithoutAPriceOnlyWhatIsHeldIsUsedOnItsTarget) {
    TestBag game;
    gItemMgr->useAllItems("SPDR2", 1, {.object = "20"});
    game.pass(0.3s);
    EXPECT_FALSE(game.has("price"));
    game.press("btnUse");
    // With none held and no price to offer, the press ends in a prompt. The dialog stays open, and
    // its button works once an item is there.
    EXPECT_EQ(game.text("prompt"), _T("msg_code_9").text);

    game.give("SPDR2", 1);
    game.press("btnUse");
    EXPECT_FALSE(game.has("btnUse"));
    EXPECT_EQ(game.server.received("Use_All_Item").at(0)["object"].text(), "20");
    EXPECT_EQ(gItemMgr->getItemById("SPDR2"), 0);
}

TEST(Items, ASaleSendsNothingWhenOneKindIsShort) {
    TestBag game;
    const double gold = gUser->getItem("G");
    // The bag has enough of the first kind but not three of the second, and a sale is sent whole
    // or not at all. The next one fits, so a single request arrives and pays 400 + 600 gold.
    gItemMgr->sellItems({{"MR2_15", 2}, {"MR3_16", 3}});
    gItemMgr->sellItems({{"MR2_15", 2}, {"MR3_16", 2}});
    game.pass(2s);
    EXPECT_EQ(game.server.received("ItemAction.sellItems").size(), 1);
    EXPECT_EQ(gUser->getItem("G"), gold + 2 * 200 + 2 * 300);
    game.expectInStep();
}

TEST(Items, WhatListsOfferUnheldHasAPrice) {
    TestGame game;
    using enum ITEM_TYPE;
    for (const ITEM_TYPE type :
         {SPD,    SPDW,   SPDP,   March_Accelerate, March_Recall, EN,      RESP,  P_G,   P_W,    P_S,   P_I,
          P_R,    SG,     SPD_C,  SHIELD,           CR,           CHEAT_M, ATK_M, DEF_M, SIZE_M, LEXPS, MDMGS,
          RESG_R, RESG_W, RESG_S, RESG_I,           RESG_G})
        for (const std::string& id : offeredItems(type, useItemOffers))
            if (gItemMgr->getItemById(id) == 0) EXPECT_GT(itemSell[id].D_purchase, 0) << id;
}
