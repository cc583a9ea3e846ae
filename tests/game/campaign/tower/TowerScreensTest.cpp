/*
 * Plays the tower's screens through a whole test game: taps go to named parts, simulated time
 * passes, and the results are read from the screen, from the client's managers and from the local
 * server's account. The fixture prepares that account directly on the server, so a screen has to
 * be opened again before the client sees such a change. Several tests let the server refuse a
 * request once and repeat the same tap, which shows that a refusal leaves the screen usable.
 * Others count the requests received to catch one that is sent twice or needlessly.
 */
#include "base/Json.h"
#include "battle/BattleBase.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "engine/widgets/PushButton.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerMessages.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/ChallengeMessages.h"
#include "ui/rewards/RewardMessages.h"

#include <gtest/gtest.h>

namespace {

constexpr auto view = "DnfAction.view", preInfo = "AttackAction.attackPreInfo";

/// The veteran has trained his heroes, and has given up "DG1" after floor 7.
class TowerScreens : public testing::Test {
protected:
    // A Data handed over by value still writes into the account, which is why the copies in these
    // loops and lambdas are enough to change it.
    TowerScreens() {
        game.login("veteran");
        withAccount([](Data state) {
            for (Data hero : state["heroView"]["had"].values()) {
                hero.set("lv", 60);
                hero.set("military_lv", 12);
            }
            // The grades add up to 3 + 3 + 3 + 3 + 2 + 3 + 3 = 20 stars. An "attack" of 1 leaves
            // one reset of the difficulty, and openRunAt takes it away with 0.
            state["more"].set("tower", readJson(R"({"difficulties": {"DG1": {"attack": 1, "grades":
                    {"1": 3, "2": 3, "3": 3, "4": 3, "5": 2, "6": 3, "7": 3}}}})")
                                           .data);
        });
    }

    static BaseScene& scene() { return gSceneMgr->getScene(); }
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(0.7s);
    }
    bool isEnabled(const std::string& button) {
        // Casting to a reference throws when the part is another kind of node, so a wrong name
        // can't pass for a disabled button.
        return dynamic_cast<PushButton&>(game.part(button)).isEnabled();
    }
    // Waits for at most 200 steps of 0.1 s, which is 20 s of game time. The ASSERT leaves only
    // this helper; the calling test is marked as failed but runs on.
    void waitFor(const std::function<bool()>& isThere) {
        for (int tries = 0; tries < 200 && !isThere(); ++tries) game.pass(0.1s);
        ASSERT_TRUE(isThere());
    }
    void withAccount(const std::function<void(Data state)>& use) {
        // Takes the first account of the server's world, so it relies on the veteran's being that
        // one.
        game.server.with([&](localserver::World& world) { use(world.accounts.begin()->second.state); });
    }
    /// Gives the veteran a run that has cleared so many floors, and opens the tower.
    void openRunAt(int floor, int attemptsUsed = 0) {
        gDungeonTowerMgr->openDungeonEntryView();  // begins the server's day
        game.pass(0.2s);
        withAccount([&](Data state) {
            Data tower = state["more"]["tower"], first = tower["difficulties"]["DG1"];
            tower.set("run", Data::map({{"type", "DG1"}, {"lv", floor}}));
            // This has to follow the first opening, because the start of the server's day belongs
            // to that request and the count is one of today's.
            tower["today"].set("rev_num", attemptsUsed);
            first.set("attack", 0);
            for (int cleared = 1; cleared <= floor; ++cleared) first["grades"].set(text::of(cleared), 3);
        });
        // The second opening fetches the run that was just written into the account.
        gDungeonTowerMgr->openDungeonEntryView();
        game.pass(1s);
    }
    // Confirms one question after another until a battle runs or no question is left. After a
    // refusal it therefore returns without a battle, and the caller can simply try again.
    void challenge() {
        tap("btnChallenge");
        while (!gBattleMgr->runningBattle() && game.has("btn1")) tap("btn1");
    }
    // Computes the battle to its end at once instead of playing it in real time, then leaves 3 s
    // for what follows it on the screen.
    void finishBattle() {
        waitFor([] { return gBattleMgr->runningBattle(); });
        gBattleMgr->runningBattle()->autoBattle();
        gBattleMgr->runningBattle()->runToEnd();
        game.pass(3s);
    }
    // Leaves by the result's button where there is one and otherwise quits the battle scene
    // directly. Both ways must end in the city, where the tower gets 1.5 s to open again.
    void comeBack() {
        if (game.has("btnConfirm"))
            game.tap("btnConfirm");
        else
            gBattleMgr->quitBattleScene();
        waitFor([] { return scene().getSceneId() == SceneId::CityScene; });
        game.pass(1.5s);
    }
    // Compares the client's own counts with the account, which shows a reward that the client
    // added twice, left out or counted differently from the server.
    void expectGoodsAsOnTheServer() {
        withAccount([](Data state) {
            for (const char* item : {"DSC", "DBOX1", "DBOX6"})
                EXPECT_EQ(gItemMgr->getItemById(item), state["bagView"]["item_list"][item].number()) << item;
            for (const char* money : {"G", "D"})
                EXPECT_EQ(gUser->getItem(money), state["user_info"]["score"][money].number()) << money;
        });
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    // Declared last and so destroyed first: the listeners bound to it end while the game still
    // exists.
    Scope scope;
};

}  // namespace

// Follows one run from the reset through a sweep and a won battle to the replay of that battle.
// The steps build on each other: the sweep stops at floor 7, which makes floor 8 the one to fight,
// and the coins are summed up over the whole way.
TEST_F(TowerScreens, TheVeteranResetsSweepsWinsAFloorAndWatchesItsVideo) {
    std::int64_t swept = 0;
    gEvent->addTaskListener<RAIDS_DNF_EVENT>(scope,
                                             [&](const auto& event) { swept += event.data["num"].whole(); });
    tap("DUNGEON");
    EXPECT_EQ(game.text("DG1.floors.value") + " " + game.text("allStars.value"), "7/30 20");
    expectSoundScreen(game);
    tap("DG1.btnReset");
    tap("btn1");
    EXPECT_FALSE(scene().getView<DungeonEntry>());
    EXPECT_EQ(game.text("floorTitle"), "Floor 1");

    tap("btnSweep");
    // The refusal meets the first tap on the start button, and the second tap has to succeed.
    game.server.upset("DnfAction.rushDnf", {.refusal = "word_notAllowed"});
    tap("btnStart");
    tap("btnStart");
    waitFor([&] { return game.has("btnOpen"); });
    EXPECT_TRUE(game.has("row5") && !game.has("row6"));
    expectSoundScreen(game);
    game.tap("btnOpen");
    EXPECT_TRUE(scene().getView<GainReward>());
    // Nothing is tapped in these 8 s, so the reward and the sweep's screens have to close by
    // themselves.
    game.pass(8s);
    EXPECT_EQ(swept, 7);
    // Floors 1 to 5 pay 8 coins each and floors 6 and 7 pay 9 each, so 300 grows to 358.
    EXPECT_EQ(gItemMgr->getItemById("DSC"), 300 + 5 * 8 + 2 * 9);
    ASSERT_FALSE(scene().getView<DungeonRaids>() || scene().getView<DungeonMain>());

    tap("DG1.btnEnter");
    EXPECT_EQ(game.text("floorTitle"), "Floor 8");
    // Floor 7 was the last one that could be swept, so at floor 8 the button only brings a prompt.
    tap("btnSweep");
    EXPECT_EQ(game.text("prompt"), _T("dungeons_tips47").text);
    tap("btnFight");
    EXPECT_EQ(game.text("btnEnemy.sword"), text::of(dungeon::getFormationById("DG1_8_3").power));
    // Empty until the event arrives, so the later check fails for a missing event as well as for a
    // wrong answer. The question is asked inside the listener because the progress must already be
    // up to date when the event is sent.
    std::optional<bool> isClearedForTasks;
    gEvent->addTaskListener<CHALLENGE_DUNGEON>(
        scope, [&](const auto&) { isClearedForTasks = ask(BolDnfLvMatch{"DG1_8"}); });
    challenge();
    finishBattle();
    const auto [units, power] = dungeon::getFormationById("DG1_8_3");
    const battle::BattleRecord fought = gBattleMgr->getLastBattleData().data->record;
    ASSERT_EQ(fought.campList[1].size(), units.size());
    // The heroes are compared place by place, since the right heroes in the wrong order would be
    // another enemy than the one shown.
    for (const auto& team : fought.campList[1])
        EXPECT_EQ(team.heroid, makeEnemyFormation(units, power).order.at(team.team_pos).id);
    EXPECT_EQ(isClearedForTasks, true);
    comeBack();
    EXPECT_EQ(game.text("floorTitle"), "Floor 9");
    expectGoodsAsOnTheServer();

    EXPECT_FALSE(game.has("floor8.btnVideo"));
    tap("floor8");
    EXPECT_TRUE(game.has("killLord") && !game.has("btnFight"));
    expectSoundScreen(game);
    tap("floor8.btnVideo");
    expectSoundScreen(game);
    game.server.upset("AttackAction.playBack", {.refusal = "word_notAllowed"});
    tap("btnPlay");
    game.tap("btnPlay");
    finishBattle();
    // The same seed shows that the replay is the battle fought before and not a new one.
    EXPECT_EQ(gBattleMgr->getLastBattleData().data->record.seed, fought.seed);
    // Counted before the return, which itself asks for the view once. A second request would come
    // from a return that the refused video had left registered.
    const std::size_t views = game.server.received(view).size();
    comeBack();
    EXPECT_EQ(game.text("floorTitle"), "Floor 9");
    EXPECT_EQ(game.server.received(view).size(), views + 1) << "the refused video has left no way back";

    tap("btnClose");
    tap("btnShop");
    // Winning floor 8 adds a third 9, which makes 367; watching the video pays nothing.
    EXPECT_EQ(game.text("coins"), text::of(300 + 5 * 8 + 3 * 9));
}

// Starts with 29 of 30 floors cleared, so a single win finishes the difficulty. That win makes its
// box ready and opens "DG2", whose run then begins on entering.
TEST_F(TowerScreens, TheTopFloorOpensItsRewardAndTheNextDifficulty) {
    openRunAt(29);
    tap("grade1");
    tap("btnFight");
    game.server.upset(preInfo, {.refusal = "word_notAllowed"});
    challenge();
    const std::size_t views = game.server.received(view).size();
    challenge();
    finishBattle();
    comeBack();
    // The grade chosen before the refusal must still be the one sent with the second try.
    EXPECT_EQ(game.server.received(preInfo).back()["dc_lv"].whole(), 1);
    EXPECT_EQ(game.server.received(view).size(), views + 1) << "the refused battle has left no way back";

    tap("DG1.boxReady");
    tap("btn1");
    EXPECT_TRUE(game.has("DG1.boxOpened"));
    EXPECT_TRUE(scene().getView<GainReward>());
    game.pass(6s);
    EXPECT_EQ(gItemMgr->getItemById("DBOX6"), 1);
    expectGoodsAsOnTheServer();
    tap("DG2.btnEnter");
    EXPECT_EQ(gDungeonTowerMgr->run().type, "DG2");
    // The new difficulty has no cleared floors yet, so there is nothing to sweep.
    tap("btnSweep");
    EXPECT_EQ(game.text("prompt"), _T("dungeons_tips47").text);

    tap("btnClose");
    EXPECT_TRUE(isEnabled("DG2.btnEnter") && !isEnabled("DG1.btnReset"));
}

TEST_F(TowerScreens, BoughtAttemptsEnableTheChallengeAndCanGoUnasked) {
    // Two attempts used leave none, so the challenge stays disabled until one is bought.
    openRunAt(3, 2);
    const double diamonds = gUser->getItem("D");
    EXPECT_FALSE(isEnabled("btnFight"));
    tap("btnAdd");
    tap("btnBuy");
    EXPECT_TRUE(isEnabled("btnFight"));
    // Floor 5 lies beyond the current floor 4 and can't be fought. Choosing a grade leads back to
    // the current floor.
    tap("floor5");
    EXPECT_FALSE(isEnabled("btnFight"));
    tap("grade2");
    EXPECT_EQ(game.text("floorTitle"), "Floor 4");

    tap("btnAdd");
    EXPECT_EQ(game.text("price"), "15");
    // The tap goes to the caption, which has to switch the choice just as the box beside it does.
    // The choice must also hold when the dialog is closed without buying.
    engine().touches().tap(game.box("silence.caption").centre());
    game.pass(0.7s);
    scene().removeView<DungeonUseDiamond>();
    // The first two taps buy at 15 and 20 without asking. The third meets the limit of three
    // purchases and brings only the prompt, so 45 diamonds are spent in all.
    for (int i = 0; i < 3; ++i) tap("btnAdd");
    EXPECT_EQ(game.text("prompt"), _T("msg_code_804").text);
    EXPECT_EQ(game.text("attempts.value"), "3");
    EXPECT_EQ(gUser->getItem("D"), diamonds - (10 + 15 + 20));

    int confirmed = 0;
    // With the questions silenced, the dialog confirms by itself exactly once and offers no
    // button.
    scene().openView(DungeonUseDiamond{.callback = {scope, [&] { ++confirmed; }}});
    EXPECT_FALSE(game.has("btnBuy"));
    game.pass(1s);
    EXPECT_EQ(confirmed, 1);
}

TEST_F(TowerScreens, GivingUpAsksForTheDifficultiesOnceAndTheNextResetNeedsVip) {
    // Without a run this view has nothing to show and must close itself.
    scene().openView(DungeonMain{});
    game.pass(1s);
    ASSERT_FALSE(scene().getView<DungeonMain>()) << "there is no run";
    tap("DG1.picture");
    tap("btn1");
    const std::size_t views = game.server.received(view).size();
    tap("btnGiveUp");
    tap("btnOk");
    EXPECT_EQ(game.server.received(view).size(), views + 1);
    EXPECT_EQ(game.text("resets.value"), "0/1");
    tap("DG2.picture");
    tap("DG1.btnReset");
    EXPECT_TRUE(game.has("btnCancel"));
    EXPECT_EQ(game.server.received(view).size(), views + 1);
    tap("btnCancel");

    // Set on the client alone. With this level the button is disabled instead of leading to the
    // question answered above.
    gUser->getUserInfo().set("vip_lv", 6);
    gDungeonTowerMgr->openDungeonEntryView();
    game.pass(1s);
    EXPECT_FALSE(isEnabled("DG1.btnReset"));
}

TEST_F(TowerScreens, TheRankingGrowsByPagesAndMarksTheOwnRow) {
    tap("DUNGEON");
    tap("btnRank");
    EXPECT_EQ(game.text("myRank.value"), "5");
    EXPECT_FALSE(game.has("rank5") || game.has("rank1.own"));
    for (int pull = 0; pull < 3; ++pull) {
        game.drag("ranks.list", {0, 260}, 0.5s);
        game.pass(1s);
    }
    EXPECT_TRUE(game.has("rank5.own") && game.has("rank7"));
    // One request comes from opening the list and one from pulling, so three pulls must not ask
    // three times.
    EXPECT_EQ(game.server.received("DnfAction.ranking").size(), 2u);
    expectSoundScreen(game);
}

TEST_F(TowerScreens, TheRewardsOfTheDayAndOfAFloorArePaidIntoTheBagOnce) {
    const double coins = gItemMgr->getItemById("DSC");
    const auto showTargets = [&] {
        scene().openView(DungeonTargetReward{"DG7", {{"DG5", {.fn = GiftState::Claimable}}, {"DG10", {}}}});
        game.pass(1s);
    };
    showTargets();
    // From floor difficulty 7 to the next target at 10 there are 3 left.
    EXPECT_EQ(game.text("next"), _T("dungeons_tips3", 3).text);
    // The refused first tap pays nothing, so after the second the bag has grown by 10 just once.
    game.server.upset("AttackDnfAction.getTargetReward", {.refusal = "word_notAllowed"});
    tap("target5.btnTake");
    tap("target5.btnTake");
    EXPECT_TRUE(game.has("target5.taken"));
    EXPECT_EQ(gItemMgr->getItemById("DSC"), coins + 10);

    // The view is told both times that the reward can be claimed, so on the second turn it is the
    // server that refuses. The view closes again, but the coins stay at the sum reached on the
    // first turn.
    for (int day = 0; day < 2; ++day) {
        scene().openView(DungeonDailyReward{.fn = GiftState::Claimable, .lv = "DG7"});
        game.pass(1s);
        tap("btnTake");
        EXPECT_FALSE(scene().getView<DungeonDailyReward>());
        EXPECT_EQ(gItemMgr->getItemById("DSC"), coins + 10 + 14);
        expectGoodsAsOnTheServer();
    }
    EXPECT_EQ(game.text("prompt"), _T("word_notAllowed").text);
}

// The entries are handed to the view directly, so no request is needed to show them. Any request
// seen at the end would mean that a drag beginning on a picture had counted as a tap and entered
// the difficulty.
TEST_F(TowerScreens, TheCardsBeginScrolledToTheHighestOpenOneAndADragEntersNone) {
    for (const int highest : {3, 4, 6, 7, 9}) {
        TowerEntry entry{.dnf_list = std::vector<TowerDifficulty>(12)};
        for (int number = 1; number <= highest; ++number) entry.dnf_list[number - 1].open = true;
        scene().openView(DungeonEntry{entry});
        game.pass(0.7s);
        const std::string card = tower::difficultyId(highest);
        const Rect shown = game.box(card), list = game.box("cards");
        // The card must lie wholly inside the list; one cut off at either edge fails.
        EXPECT_TRUE(shown.x >= list.x && shown.x + shown.width <= list.x + list.width) << card;
        game.drag(card + ".picture", {-120, 0});
        scene().removeView<DungeonEntry>();
        game.pass(0.3s);
    }
    EXPECT_TRUE(game.server.received(view).empty());
}
