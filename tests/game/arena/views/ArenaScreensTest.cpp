/*
 * Plays both arenas from login through battles and back to the city, checking ranks, attempts,
 * prompts and red dots. Tests either call the managers directly or tap as a player would, and the
 * fixture's watch carries a started battle to its end and back. Places are put on offer on the
 * server before a direct attack on them. Several tests jump the clock to a settlement or to
 * midnight, then let the game run a little so that it can notice.
 */
#include "battle/BattleBase.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/arena/ArenaMessages.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/camelot/avatars/views/CamelotActor.h"
#include "game/formation/views/HeroDrag.h"
#include "game/guide/LedControls.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/stage/UserBattleMgr.h"
#include "localserver/arena/ArenaOffer.h"
#include "localserver/campaign/BattleReport.h"
#include "localserver/state/StartData.h"
#include "ui/prompts/PromptMarks.h"

#include <gtest/gtest.h>

namespace {

constexpr auto cancelTime = "AttackArenaAction.cancelTime";

class ArenaScreens : public testing::Test {
protected:
    void login(const char* account) {
        game.login(account);
        game.pass(0.3s);
    }
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    // Checks the condition before each step of 0.1 s and gives up after 200 steps, which is 20 s
    // of game time. It is asked once more at the end, so it must be free of side effects.
    void waitFor(const std::function<bool()>& isThere) {
        for (int tries = 0; tries < 200 && !isThere(); ++tries) game.pass(0.1s);
        ASSERT_TRUE(isThere());
    }
    /// Fights to the end and comes back.
    void fight(ArenaMgr& mgr, int rank) {
        mgr.Attack(rank, {});
        watch();
    }
    // Expects a battle to be on its way already. A battle ends either on a screen with btnConfirm
    // or on one with enemyName, which is left by btnClose; the button is chosen by what is there.
    // It returns only once the city scene is back, so callers may look at the views there at once.
    void watch() {
        waitFor([] { return gBattleMgr->runningBattle() != nullptr; });
        gBattleMgr->runningBattle()->runToEnd();
        waitFor([this] { return game.has("btnConfirm") || game.has("enemyName"); });
        game.pass(1s);
        tap(game.has("btnConfirm") ? "btnConfirm" : "btnClose");
        waitFor([] { return gSceneMgr->getScene().getSceneId() == SceneId::CityScene; });
        game.pass(1s);
    }
    /// Another player, whose client isn't here, beats whoever holds the place.
    void overtake(int place) {
        game.server.with([&](localserver::World& world) {
            using namespace localserver;
            Account& rival = world.accounts["rival"];
            // The rival starts from the state of a new "marshal", so the uid has to be replaced
            // both in the state and in its lord.
            rival.state = startOfAccount(world, "marshal", game.clock.now());
            for (Data part : {rival.state, rival.state["lord"]}) part.set("uid", "rival");
            // Nobody listens on the rival's side, so what the server would push to him is dropped.
            Caller caller{world, game.clock.now(), &rival, [](const std::string&, const Data&) {}};
            const auto ask = [&](const char* action, const Data& fields) {
                return findAction(action)->handler(caller, fields);
            };
            // The arena is viewed first and its offer replaced afterwards. That way the wanted
            // place is the one on offer when attackPreInfo asks for it, and the info of that
            // answer is turned into the report that wins the battle.
            ask("AttackArenaAction.viewArena", Data::map());
            rival.state["more"]["arena"].set("offer", Data::list({place}));
            const Answer offer =
                ask("AttackAction.attackPreInfo", Data::map({{"pk_type", 3}, {"rank", place}}));
            EXPECT_EQ(ask("AttackAction.attack", reportOf(offer.info)).info["win"], 1) << offer.msg;
            EXPECT_EQ(ask("AttackArenaAction.arenaLog", Data::map()).info["arenaLog"].size(), 1u);
        });
    }
    template <class Screen>
    static bool isOpen() {
        return gSceneMgr->getScene().getView<Screen>() != nullptr;
    }

    TestGame game;
    // Declared after the game, so listeners bound to it end before the game is torn down.
    Scope scope;
};

}  // namespace

TEST_F(ArenaScreens, ASourceLeadsIntoTheShopOverTheArena) {
    login("guest");
    const double before = gItemMgr->getItemById("H14S");
    gArenaMgr->enterShop();
    game.pass(1s);
    expectSoundScreen(game);
    EXPECT_EQ(game.text("points"), "400");
    tap("good_H14S.btnBuy");
    tap("btnOk");  // all three, for 600
    EXPECT_EQ(game.text("prompt"), "You don't have enough points for this.");
    tap("good_H14S.btnBuy");
    // One step down from three: two at 200 each cost 400, which is just what the player has.
    game.tap("btnMinus");
    tap("btnOk");
    // Two purchases bring four pieces, so one purchase holds two; the limit below counts
    // purchases, not pieces.
    EXPECT_EQ(gItemMgr->getItemById("H14S"), before + 4);
    game.pass(6s);
    EXPECT_EQ(game.text("good_H14S.purchases"), "Limit: 2/3");
    EXPECT_EQ(gArenaMgr->info().own.scores, 0);
    tap("btnClose");
    EXPECT_TRUE(isOpen<ArenaMain>() && !isOpen<ArenaShop>());

    const auto& opponents = gArenaMgr->info().opponents;
    // The tutorial has to point at the opponent with the lowest sword, wherever he stands in the
    // list, so he is searched for here rather than taken by position.
    const auto weakest = std::ranges::min_element(opponents, {}, &ArenaFighter::sword);
    const Rect figure = game.box(text::of("fighter", weakest->rank, ".mUILayer"));
    EXPECT_TRUE(figure.contains(controlRect("btn_arena_hero").value().centre()))
        << "where the tutorial points";
}

TEST_F(ArenaScreens, AVictoryLeadsBackToABetterRankAndADefeatToARest) {
    login("guest");
    gArenaMgr->openArenaView();
    game.pass(1s);
    // Rank 60 is won and rank 1 is lost. The places are offered again before the second fight,
    // since a fight in between may have changed them.
    offerArenaPlaces(game.server, {1, 60});
    fight(*gArenaMgr, 60);
    EXPECT_TRUE(isOpen<ArenaMain>());
    EXPECT_EQ(game.text("rank"), "60");
    EXPECT_EQ(game.text("attempts"), "4");
    EXPECT_FALSE(game.has("coolDown"));

    offerArenaPlaces(game.server, {1});
    fight(*gArenaMgr, 1);
    ASSERT_TRUE(game.has("coolDown"));
    expectSoundScreen(game);
    // Ending the rest takes a second tap to confirm, and just one request may reach the server for
    // it.
    tap("btnEndWait");
    tap("btn1");
    EXPECT_EQ(game.server.received(cancelTime).size(), 1u);
    EXPECT_FALSE(game.has("coolDown"));

    // A replay that can't be found must leave the arena usable: its return button still closes it.
    gArenaMgr->PlayBack("unknown");
    game.pass(1s);
    tap("btnReturn");
    EXPECT_FALSE(isOpen<ArenaMain>());
}

TEST_F(ArenaScreens, TapsLeadIntoTheBattleAndFromItsReplayBackToTheLogs) {
    login("guest");
    gArenaMgr->openArenaView();
    game.pass(1s);
    // Copied before the battle, because a victory changes the player's rank and with it the list
    // of opponents.
    const int target = gArenaMgr->info().opponents.front().rank;
    tap(text::of("fighter", target, ".attackMark"));
    int place = 1;
    // Tries the heads H1 to H39 and moves those on view to the places in turn. The place advances
    // only when a head is found: with just H1 and H3 there, they go to place1 and place2.
    for (int hero = 1; hero < 40; ++hero)
        if (const std::string head = text::of("head_H", hero); game.has(head))
            moveHero(game, head, game.box(text::of("place", place++)).centre());
    tap("btnChallenge");
    if (game.has("btn1")) tap("btn1");  // there is room for more heroes
    watch();
    // The winner takes the rank of the one he beat.
    EXPECT_EQ(game.text("rank"), text::of(target));
    tap("btnLog");
    tap("btnReplay");
    watch();
    // The replay was started from the logs, so they have to be open again over the arena, unlike
    // after a challenge.
    EXPECT_TRUE(isOpen<ArenaMain>() && isOpen<ArenaBattles>());
}

TEST_F(ArenaScreens, WhoWantsNoQuestionsLeavesTheArenaForTheTopUp) {
    login("guest");
    gArenaMgr->openArenaView();
    game.pass(1s);
    // With this question marked as not to be asked again and nothing left to pay with, confirming
    // the purchase leads straight out of the arena.
    gPromptMarks->addPromtKey("build_upgrade_immed");
    gUser->setItem("D", 0);
    tap("btnAdd");
    tap("btnOk");
    EXPECT_FALSE(isOpen<ArenaMain>());
}

TEST_F(ArenaScreens, WhoLosesHisPlaceSeesItAndMidnightClosesTheArena) {
    login("guest");
    gArenaMgr->openArenaView();
    game.pass(1s);
    EXPECT_EQ(game.text("rank"), "121");
    // Losing place 121 moves the player down by one to 122, and the client hears of it without
    // asking: prompt, rank and log change by themselves.
    overtake(121);
    game.pass(1.5s);
    EXPECT_EQ(game.text("prompt"), "The ranking has changed.");
    EXPECT_EQ(game.text("rank"), "122");
    EXPECT_EQ(gArenaMgr->logs().arenaLog.size(), 1u);
    tap("btnShop");
    // Jumps to one second after the settlement. The game then runs for two seconds, as the
    // count-down looks only once a second.
    game.clock.pass(gArenaMgr->info().settlement.value() - game.clock.now() + 1);
    game.pass(2s);
    // The notice comes up while the shop is still open; only its confirmation closes the shop and
    // the arena beneath it.
    EXPECT_TRUE(game.has("btnOk") && isOpen<ArenaShop>());
    tap("btnOk");
    EXPECT_FALSE(isOpen<ArenaMain>() || isOpen<ArenaShop>());
}

TEST_F(ArenaScreens, ARecordOfTheNextDayDoesntKeepTheArenaOpen) {
    login("veteran");
    tell(OpenCrossArenaView{});
    game.pass(0.5s);  // the count-down looks up once a second, and the record comes before
    game.clock.pass(gCrossArenaMgr->info().settlement.value() - game.clock.now() + 1);
    game.pass(2s);
    // The new record already has a settlement in the future. A check of the clock against the
    // current record alone would therefore find nothing to close, yet the notice must come.
    EXPECT_GT(gCrossArenaMgr->info().settlement.value(), game.clock.now());
    tap("btnOk");
    EXPECT_FALSE(isOpen<CrossArenaMain>());
}

TEST_F(ArenaScreens, ABattleAtMidnightCounts) {
    login("veteran");
    int days = 0;
    gEvent->addTaskListener<NewDay>(scope, [&](const auto&) { ++days; });
    // Midnight falls at two different moments: while the way into the battle for rank 12 is still
    // in transition, and in the middle of the battle for rank 10.
    for (const auto& [rank, scene] : {std::pair{12, SceneId::TransitionScene}, {10, SceneId::BattleScene}}) {
        offerArenaPlaces(game.server, {rank});
        gCrossArenaMgr->Attack(rank, {});
        waitFor([&, wanted = scene] { return gSceneMgr->getScene().getSceneId() == wanted; });
        // Moves the clock by just what is left of the day, so the second round crosses the next
        // day's end and not the same one.
        game.clock.pass(dayEnd() - getServerTime());
        watch();
        EXPECT_EQ(gCrossArenaMgr->info().my_info.rank, rank);
    }
    // Each midnight is told once, although a battle was under way.
    EXPECT_EQ(days, 2);
}

TEST_F(ArenaScreens, WhoLeavesABattleAfterMidnightByAnotherWaySeesHisReward) {
    login("veteran");
    // Takes the reward of the current day first, so that a dot seen later can only stand for the
    // new day.
    gCrossArenaMgr->getRankReward();
    offerArenaPlaces(game.server, {1});
    gCrossArenaMgr->Attack(1, {});
    waitFor([] { return gBattleMgr->runningBattle() != nullptr; });
    game.clock.pass(dayEnd() - getServerTime());
    game.pass(0.1s);
    // Midnight has passed, but the dot stays out while the battle runs.
    EXPECT_EQ(gRedTips->activity.arenaNums.get(), 0);
    gBattleMgr->runningBattle()->runToEnd();
    // The city is entered directly instead of through the result's button, and only once the
    // battle allows leaving.
    waitFor([] { return gBattleMgr->mayLeave(); });
    gSceneMgr->enterMainCity();
    waitFor([] { return gSceneMgr->getScene().getSceneId() == SceneId::CityScene; });
    game.pass(1s);
    // Arriving in the city has to bring the new day's reward, whichever way the player came.
    EXPECT_EQ(gRedTips->activity.arenaNums.get(), 1);
}

TEST_F(ArenaScreens, TheCrossArenaShowsOneOpponentAtATime) {
    login("veteran");
    // The limit lies between the two levels: at 16 no dot is shown, at 17 there is one.
    for (const auto& [level, dots] : {std::pair{16, 0}, {17, 1}}) {
        gLordMgr->setLordLv(level);
        gCrossArenaMgr->openCrossArenaView({}, /*noOpen=*/true);
        game.pass(0.5s);
        EXPECT_EQ(gRedTips->activity.arenaNums.get(), dots) << level;
    }
    tell(OpenCrossArenaView{});
    game.pass(1s);
    const auto& opponents = gCrossArenaMgr->info().opponents;
    ASSERT_EQ(opponents.size(), 3u);
    const std::string first = text::of(opponents.front().rank), last = text::of(opponents.back().rank);
    // The last of the three opponents is chosen at first; a tap on another card swaps the figure.
    EXPECT_TRUE(game.has("card" + last + ".chosen") && game.has("opponent.fighter" + last));
    const std::string own = text::of("self.fighter", gCrossArenaMgr->info().my_info.rank);
    // The cast to a reference throws if the part is another kind of node, so the test also fails
    // when the figure is replaced by something else.
    EXPECT_NE(dynamic_cast<CamelotActor&>(game.part(own)).look().mount, 0);
    tap("card" + first);
    EXPECT_TRUE(game.has("card" + first + ".chosen") && game.has("opponent.fighter" + first));
    // The first refresh is granted; the second follows too soon and is refused with a prompt.
    tap("btnRefresh");
    tap("btnRefresh");
    EXPECT_EQ(game.text("prompt"), "You can't change your opponents yet.");

    gCrossArenaMgr->getRankReward();
    game.pass(0.5s);
    EXPECT_FALSE(game.has("btnReceive"));
    EXPECT_EQ(gRedTips->activity.arenaNums.get(), 0);
}

TEST_F(ArenaScreens, AnAttemptIsBoughtForTheOpponentWhoWasTapped) {
    login("veteran");
    // Sets today's attacks on the server and opens the arena anew, since the client learns the
    // number from the answer. After 5 attacks a tap leads to the question about buying another,
    // after 4 there is still one left.
    const auto openAfter = [this](int attacks) {
        game.server.with([&](localserver::World& world) {
            for (auto& [token, account] : world.accounts)
                localserver::mapAt(account.state["more"]["crossArena"], "today").set("attacks", attacks);
        });
        tell(OpenCrossArenaView{});
        game.pass(1s);
    };
    openAfter(5);
    // Kept as a number, because reopening the arena may replace the list it comes from.
    const int wanted = gCrossArenaMgr->info().opponents.front().rank;
    const auto attack = [&] {
        tap(text::of("card", wanted));
        tap(text::of("fighter", wanted, ".attackMark"));
    };
    attack();
    // Declining must also forget the opponent. Otherwise the next opening, with an attempt to
    // spare, would go on to his formation unasked.
    tap("btnClose");
    openAfter(4);
    EXPECT_FALSE(gSceneMgr->getScene().getViewEx<FormationArenaPre>()) << "he has bought nothing";

    openAfter(5);
    attack();
    tap("btn1");
    // Once the attempt is bought, the formation opens by itself for the opponent who was tapped
    // before, without another tap.
    EXPECT_TRUE(gSceneMgr->getScene().getViewEx<FormationArenaPre>());
    EXPECT_EQ(game.server.received("AttackAction.enemyFormation").back()["rank"].whole(), wanted);
}
