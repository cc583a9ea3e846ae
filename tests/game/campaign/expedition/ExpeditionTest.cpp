/*
 * Plays the expedition and its stores through the real screens, with taps and drags, against the
 * local test server. The fixture logs in a veteran; tests then change the server's state if they
 * need to, open the map or a store, and compare what is shown with what the managers and the
 * server hold. The client learns of a changed state when it asks again, so such changes come
 * before the opening. Time moves only when a test lets it pass, which makes waits part of each
 * step.
 */
#include "base/Json.h"
#include "battle/BattleBase.h"
#include "core/tables/ItemTable.h"
#include "engine/TestDisplay.h"
#include "engine/text/RichText.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/expedition/ShopKinds.h"
#include "game/campaign/views/ShakingBox.h"
#include "game/formation/views/HeroDrag.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/lists/QVScrollList.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

constexpr auto preInfo = "AttackAction.attackPreInfo", viewShop = "DnfAction.viewShop";

/// The veteran has beaten four stages with H2, H5, H6 and H1 on the places 1, 2, 4 and 5, and has 300 tower
/// coins.
class Expedition : public testing::Test {
protected:
    // The display and the game are members and therefore exist before this body runs.
    Expedition() { game.login("veteran"); }

    static BaseScene& scene() { return gSceneMgr->getScene(); }
    static const AncientEpViewData& progress() { return gExpeditionMgr->getAncientEpViewData(); }
    // Changes the first account directly on the server, behind the client's back. A screen that is
    // already open keeps its old data until its next request.
    void onServer(const std::function<void(Data state)>& change) {
        game.server.with([&](localserver::World& world) { change(world.accounts.begin()->second.state); });
    }
    void openMap() {
        scene().openViewEx(AncientEpMap{});
        game.pass(1.5s);
    }
    void openStore(ShOPTYPE kind = ShOPTYPE::DUNGEON) {
        gExpeditionMgr->requestShowExpeditionShop(kind);
        game.pass(1s);
    }
    // Waits long enough for an answer and for views to open or close. Where the next step must
    // follow at once, tests call game.tap themselves.
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    // Gives up after 200 steps of 0.1 s, 20 seconds of game time. Throwing ends the test here,
    // before it reaches for parts that aren't there.
    void passUntil(const std::function<bool()>& isThere) {
        for (int tries = 0; tries < 200 && !isThere(); ++tries) game.pass(0.1s);
        if (!isThere()) throw std::runtime_error("waited in vain");
    }
    void enterBattle() {
        passUntil([] { return gBattleMgr->runningBattle(); });
    }
    // Jumps the clock to one second before the end and plays the rest, so that the countdown
    // crosses zero while the game runs. With 100 seconds left the clock jumps 99, and the 3 played
    // seconds leave time for the new data to arrive.
    void endTheDay(int secondsLeft) {
        game.clock.pass(secondsLeft - 1);
        game.pass(3s);
    }
    // The cast is to a reference, so a part that isn't a button throws instead of counting as
    // disabled.
    bool isEnabled(const std::string& button) {
        return dynamic_cast<QVButton&>(game.part(button)).isEnabled();
    }

    TestDisplay display{960, 640};
    TestGame game;
};

}  // namespace

TEST(ExpeditionRules, TheCurrentStageWaitsForItsBox) {
    using enum GiftState;
    // A box list such as [2, 2] covers stages 1 and 2, while a map names its stages. The current
    // stage moves on when the box of the last beaten stage is taken: pass 5 stays at 5 until "5"
    // is 2, then gives 6 on page 2. Box 3 may still wait by then. After stage 15 the current one
    // is 16, but the page stays at 3.
    const struct {
        const char* info;
        GiftState third;
        int current, page;
    } cases[] = {
        {R"({"open_box": []})", NotReached, 1, 1},
        {R"({"pass": 3, "open_box": [2, 2]})", Claimable, 3, 1},
        {R"({"pass": 3, "open_box": {"3": 2}})", Taken, 4, 1},
        {R"({"pass": 5})", Claimable, 5, 1},
        {R"({"pass": 5, "open_box": {"5": 2}})", Claimable, 6, 2},
        {R"({"pass": 15, "open_box": {"15": 2}})", Claimable, 16, 3},
    };
    for (const auto& [info, third, current, page] : cases) {
        const auto progress = AncientEpViewData::read(readJson(info).data);
        EXPECT_EQ(progress.getAncientStageRwdState(3), third) << info;
        EXPECT_EQ(progress.getAncientCurStateIdx(), current) << info;
        EXPECT_EQ(progress.getCurShowPage(), page) << info;
    }
}

TEST_F(Expedition, TheFifthBoxTurnsThePageAndHeroesBringTheirWoundsToTheNextBattle) {
    openMap();
    EXPECT_TRUE(game.has("stage5.fire") && game.has("box4") && !game.has("box5") && !game.has("btnNextPage"));
    expectSoundScreen(game);
    tap("stage5");
    EXPECT_EQ(game.text("soldierPool"), "Soldiers in stock: 560");
    // Notes the enemy's strength and occupied places as the preview shows them, to compare with
    // the battle record further down.
    std::string shown = game.text("btnEnemy.sword");
    for (int place = 1; place <= 9; ++place)
        if (game.has(text::of("thumbPlace", place, ".hero"))) shown += text::of(' ', place);
    expectSoundScreen(game);
    game.server.upset(preInfo, {.refusal = "word_notAllowed"});
    // This tap meets the refusal and must leave the screen usable for the second one.
    tap("btnChallenge");
    game.tap("btnChallenge");
    enterBattle();
    // No hero was moved, and the request goes out without a formation.
    EXPECT_FALSE(game.server.received(preInfo).back().has("form_json"));
    const battle::BattleRecord& record = gBattleMgr->getLastBattleData().data->record;
    std::string met = text::of(record.lord[1].sword);
    for (const battle::TeamRecord& team : record.campList[1]) met += text::of(' ', team.team_pos);
    EXPECT_EQ(met, shown);
    gBattleMgr->runningBattle()->runToEnd();
    // A copy, because the next battle takes the place of this one before the figures are compared.
    const battle::Statistics first = gBattleMgr->runningBattle()->statistics();
    passUntil([&] { return game.has("btnConfirm"); });
    game.pass(2s);
    game.tap("btnConfirm");
    passUntil([&] { return game.has("box5"); });
    game.pass(1s);
    // One request came from opening the map and one from the return after the battle.
    EXPECT_EQ(game.server.received("AttackExpeditionAction.themeView").size(), 2u) << "one map, not two";
    EXPECT_EQ(dynamic_cast<ShakingBox&>(game.part("box5")).state(), ShakingBox::State::Waiting);

    const double coins = gItemMgr->getItemById("DSC");
    tap("box5");
    expectSoundScreen(game);
    game.tap("btn1");
    // Together 0.9 seconds: the reward must still be on screen then, though the coins are already
    // booked.
    game.pass(0.4s);
    game.pass(0.5s);
    EXPECT_TRUE(scene().getView<GainReward>()) << "it stays to be read";
    EXPECT_EQ(gItemMgr->getItemById("DSC"), coins + 70);
    game.pass(3s);
    // The fifth box was the last of its page, so taking it moves the arrow to the second.
    EXPECT_EQ(game.part("arrow").parent(), &game.part("page2"));
    EXPECT_FALSE(isEnabled("btnNextPage"));
    tap("btnPreviousPage");
    tap("box5");
    // A box that was taken can be looked into again, but offers nothing to claim.
    EXPECT_EQ(game.text("btn1"), "Back");
    tap("btn1");
    tap("btnNextPage");

    tap("stage6");
    game.tap("btnChallenge");
    enterBattle();
    bool isSomebodyHurt = false;
    for (const battle::TeamInfo& now : gBattleMgr->runningBattle()->teams()) {
        if (now.enemy) continue;
        const battle::TeamRecord& team = *now.record;
        // Our own side is 1 in the statistics, but index 0 in campList. The tolerance of 1 leaves
        // room for rounding.
        EXPECT_NEAR(now.hp, *first.team(1, team.team_pos)->residualHP, 1) << team.heroid;
        EXPECT_NEAR(now.anger, *first.team(1, team.team_pos)->residualAnger, 1) << team.heroid;
        isSomebodyHurt |= now.hp < now.maxHp;
    }
    // Without a wounded hero the comparison above would also pass if everybody started afresh.
    EXPECT_TRUE(isSomebodyHurt);
}

TEST_F(Expedition, AFallenHeroLeavesHisPlaceAndCannotBeDraggedBack) {
    openMap();
    tap("stage5");
    // Back out of the stage and the map, since the map has to be opened anew to fetch the changed
    // health.
    tap("btnReturn");
    tap("btnReturn");
    onServer([](Data state) { state["more"]["expedition"]["heroes"]["H2"].set("rate_hp", 0); });
    openMap();
    tap("stage5");
    // H2 has no health left and must not land on the place he held; H3 can still take the free
    // place 3.
    moveHero(game, "head_H2", game.box("place1").centre());
    moveHero(game, "head_H3", game.box("place3").centre());
    game.pass(1s);
    // Opening and closing the rules must not undo the new formation.
    tap("btnRule");
    tap("btnClose");
    game.tap("btnChallenge");
    enterBattle();
    std::string fighters;
    for (const auto& team : gBattleMgr->getLastBattleData().data->record.campList[0]) fighters += team.heroid;
    // The teams are listed by place: H5 on 2, H3 on 3, H6 on 4 and H1 on 5, with place 1 empty.
    EXPECT_EQ(fighters, "H5H3H6H1");
}

TEST_F(Expedition, MissingSoldiersAreBoughtAndStayBought) {
    onServer([](Data state) { state["more"]["expedition"].set("soldier_num", 30); });
    const double diamonds = gUser->getItem("D");
    openMap();
    tap("stage5");
    tap("btnChallenge");
    game.server.upset("AttackExpeditionAction.buySoldier", {.refusal = "msg_code_2"});
    // The refused purchase leaves the question open, so the same button can be tapped again.
    tap("btn1");
    tap("btn1");
    EXPECT_FALSE(game.has("btn1"));
    // 18 diamonds bring 18 soldiers, 30 + 18 = 48, and the refused attempt cost nothing.
    EXPECT_EQ(gUser->getItem("D"), diamonds - 18);
    EXPECT_EQ(game.text("soldierPool"), "Soldiers in stock: 48");
    // Leaving the stage and coming back shows whether the purchase outlasts the screen.
    tap("btnReturn");
    tap("stage5");
    EXPECT_EQ(game.text("soldierPool"), "Soldiers in stock: 48");
    game.tap("btnChallenge");
    enterBattle();
}

TEST_F(Expedition, AtTheDaysEndTheOpenMapShowsTheFirstStageAlone) {
    onServer([](Data state) {
        Data round = state["more"]["expedition"];
        round.set("pass", 15);
        for (int stage = 1; stage <= 15; ++stage) round["open_box"].set(text::of(stage), 2);
        // The name looks like markup and must appear in the list letter for letter.
        state["lord"].set("name", "<b>Ann");
    });
    openMap();
    EXPECT_TRUE(game.has("stage15") && !game.has("arrow"));
    auto& lords = dynamic_cast<QVScrollList&>(*game.part("passList").children().at(0));
    EXPECT_EQ(dynamic_cast<RichText&>(*lords.getAllBindItems().back().node).text(),
              "<b>Ann has finished the expedition!");
    // The map stays open meanwhile, so it has to rebuild itself for the new round.
    endTheDay(progress().residue);
    EXPECT_TRUE(game.has("stage1.fire") && game.has("arrow"));
    for (const char* gone : {"stage2", "stage15", "box1", "box15", "btnNextPage"})
        EXPECT_FALSE(game.has(gone)) << gone;
    tap("stage1");
    EXPECT_EQ(game.text("soldierPool"), "Soldiers in stock: 600");
}

TEST_F(Expedition, TheTowersStoreSellsAndRefreshesAndTheCoinsAgreeAfterTheNextLogin) {
    openStore();
    expectSoundScreen(game);
    const CoinShop& shop = gExpeditionMgr->shop(ShOPTYPE::DUNGEON);
    const std::string button = text::of("goods", shop.offers().at(0).id, ".btnBuy");
    // A copy, since the refreshes below replace the offers while price and item are still needed.
    const StoreGoodsRow goods = shop.goodsOf(shop.offers().at(0));
    const double owned = gItemMgr->getItemById(goods.item);
    game.server.upset("DnfAction.buyItem", {.refusal = "word_notAllowed"});
    tap(button);
    // The refused purchase took no coins.
    EXPECT_EQ(game.text("coins"), "300");
    tap(button);
    EXPECT_FALSE(isEnabled(button));
    EXPECT_EQ(gItemMgr->getItemById(goods.item), owned + goods.num);
    tap("btnClose");
    openStore();
    EXPECT_FALSE(isEnabled(button));

    // Three refreshes cost 150 together. After the purchase too little is left for the fourth, so
    // it isn't even sent, and the counter goes from 10 to 7.
    for (int resets = 0; resets < 4; ++resets) {
        tap("btnReset");
        tap("btn1");
    }
    const int coins = 300 - goods.price - 150;
    EXPECT_EQ(game.server.received("DnfAction.resetShop").size(), 3u) << "the fourth costs 100";
    EXPECT_EQ(game.text("btnReset"), "Refresh (7)");
    EXPECT_EQ(game.text("coins"), text::of(coins));
    EXPECT_EQ(gItemMgr->getItemById("DSC"), coins);

    endTheDay(shop.getLastTime());
    EXPECT_EQ(game.text("btnReset"), "Refresh (10)");
    // Until now the client kept count of the coins itself. A new login takes them from the server,
    // so both must have reckoned alike.
    game.restart();
    game.login("veteran");
    EXPECT_EQ(gItemMgr->getItemById("DSC"), coins);
    EXPECT_EQ(gItemMgr->getItemById(goods.item), owned + goods.num);
}

TEST_F(Expedition, EachStoreHasItsOwnRecordAndLeavesOutUnknownGoods) {
    openStore();
    tap("btnClose");
    onServer([](Data state) {
        state["bagView"]["item_list"].set("UWC", 7);
        // No goods have the id 999, so this offer is left out and nine remain.
        state["more"]["stores"]["tower"]["store_id_list"][1].set("id", 999);
        // Ten refreshes are the day's limit, which leaves the button disabled and without a price.
        state["more"]["stores"]["tower"].set("r_num", 10);
    });
    openStore(ShOPTYPE::UNIONWAR);
    EXPECT_FALSE(game.has("btnReset"));
    EXPECT_EQ(gExpeditionMgr->shop(ShOPTYPE::UNIONWAR).getEXPCoinNum(), 7);
    openStore(ShOPTYPE::EXPEDITION);
    EXPECT_EQ(game.text("coins"), "0");
    expectSoundScreen(game);
    tap("btnClose");
    openStore();
    EXPECT_EQ(gExpeditionMgr->shop(ShOPTYPE::DUNGEON).offers().size(), 9u);
    EXPECT_FALSE(isEnabled("btnReset") || game.has("resetCost"));
    tap("btnClose");
    endTheDay(gExpeditionMgr->shop(ShOPTYPE::DUNGEON).getLastTime());
    // Both requests come from the two openings of the tower's store; the day's end adds none once
    // it is closed.
    EXPECT_EQ(game.server.received(viewShop).size(), 2u) << "a closed store doesn't count down";
}

TEST_F(Expedition, AStoreWithoutTimeLeftAsksOnceMoreButNotAfterTheSecondTime) {
    openStore();
    for (const int answersWithoutTime : {1, 2}) {
        // The first round gives one answer without time, and the store asks again: two requests
        // with the opening. The second round gives two in a row, and the count stays at two, so a
        // server that keeps sending 0 isn't asked forever.
        for (int i = 0; i < answersWithoutTime; ++i)
            gExpeditionMgr->shop(ShOPTYPE::DUNGEON).handelShowExpeditionShop(Data::map({{"last_time", 0}}));
        game.pass(3s);
        EXPECT_EQ(game.server.received(viewShop).size(), 2u) << answersWithoutTime;
    }
}

TEST_F(Expedition, AStageWithoutItsPointStandsInTheMiddleOfTheMap) {
    AncientEpPageRow points = ancient_ep_pos[1];
    // Takes away the point of stage 5. The row is a copy, so it has to be laid over the table
    // before the map opens.
    points.stages.pop_back();
    ancient_ep_pos.overlay("1", points);
    openMap();
    // The middle of the 960 by 640 display.
    EXPECT_EQ(game.part("stage5").position(), (Vec2{480, 320}));
}

TEST_F(Expedition, EveryItemOfItsTablesHasItsRow) {
    for (const auto& [id, goods] : expedition_store_item) EXPECT_TRUE(items.find(goods.item)) << goods.item;
    for (int page = 1; page <= expedition::PAGE_MAX_NUM; ++page) {
        const auto stages = themeactivity_expedition_formation::getDataByPage(page);
        // The pages and the boxes count on five stages to a page, as in the step from stage 5 to
        // page 2.
        EXPECT_EQ(stages.size(), 5u);
        for (const AncientEpStageRow& stage : stages)
            for (const auto& [item, count] : stage.must_reward) EXPECT_TRUE(items.find(item)) << item;
    }
}
