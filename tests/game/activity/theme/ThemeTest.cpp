// The theme event, against the local server. The veteran can claim in each of its pages.

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/ThemeMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/LordGame.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/widgets/QVButton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// Starts each test as the veteran with the theme view open. The hammers and coins are given before
// it opens, so that its pages find them.
class ThemeEvent : public testing::Test {
protected:
    ThemeEvent() {
        game.give(theme::goldHammer, 10);
        game.give(theme::mountCoin, 60);
        open();
    }

    void open() {
        gThemeActivityMgr->openThemeActivityView();
        game.pass(1.5s);
    }
    // Finds the page by its name, since the places shift when a theme lacks some pages. The list
    // is dragged to its lower or upper end first, because an entry out of sight can't be pressed.
    void openPage(const std::string& name) {
        for (int place = 1; place <= 12; ++place) {
            const std::string entry = text::of("entry", place);
            if (!game.has(entry) || game.text(entry + ".name") != name) continue;
            game.drag("entries", {0, place > 6 ? 400.0f : -400.0f});
            game.pass(1s);
            return game.press(entry);
        }
        // Leaves only this helper; the test itself goes on with the page that was open.
        FAIL() << name;
    }
    /// Taps, and lets the reward pop-up pass.
    void take(const std::string& button) {
        game.press(button);
        closeRewards();
    }
    void closeRewards() {
        // Removed directly and not by a tap, which works whether or not a reward is on show.
        gSceneMgr->getScene().removeView<GainReward>();
        game.pass(0.2s);
    }
    /// What the client has booked by itself.
    void expectBagOfServer() {
        Data held;
        game.onServer([&](Data state) { held = state["bagView"]["item_list"].clone(); });
        for (const Data& bag : {held, UserItemMgr::bag().clone()})
            for (const auto& [item, count] : bag.entries())
                EXPECT_EQ(inBag(item.c_str()), held[item].number()) << item;
    }
    static double coins(const char* code) { return gThemeActivityMgr->info().state.coins.at(code); }
    bool isEnabled(const char* button) { return dynamic_cast<QVButton&>(game.part(button)).isEnabled(); }

    TestDisplay display{960, 640};
    LordGame game{"veteran"};
};

}  // namespace

TEST_F(ThemeEvent, EveryPageIsSound) {
    for (int place = 1; place <= 12; ++place) {
        const std::string entry = text::of("entry", place);
        ASSERT_TRUE(game.has(entry));
        // One drag at the seventh entry brings the lower half into sight for all that follow.
        if (place == 7) game.drag("entries", {0, 400});
        game.pass(1s);
        game.press(entry);
        SCOPED_TRACE(game.text(entry + ".name"));
        expectSoundScreen(game);
    }
}

// Walks through the pages in a fixed order, each counting on the coins the one before has left:
// 130 after the task, 120 after the wheel, 95 after the shop. At the end a fresh login shows
// whether the server has booked the same.
TEST_F(ThemeEvent, RewardsPricesAndCountsAgreeWithTheNextOpening) {
    openPage("Good neighbours");
    EXPECT_EQ(game.text("task1.progress.value"), "5/5");
    take("task1.btnClaim");
    EXPECT_TRUE(game.part("task1.taken").isVisible());
    EXPECT_EQ(coins("KITE"), 130);

    openPage("Wheel of fortune");
    EXPECT_EQ(game.text("own.value"), "130");
    game.press("btnSpin");
    // The second tap falls into the running spin and must not send another request.
    game.tap("btnSpin");
    game.pass(20s);
    EXPECT_EQ(game.server.received("FeedAction.themeLottery").size(), 1u) << "one at a time";
    closeRewards();
    EXPECT_EQ(game.text("own.value"), "120");
    // The wheel has to come to rest on exactly one of its eight slots.
    int stopped = 0;
    for (int slot = 1; slot <= 8; ++slot)
        stopped +=
            game.part(text::of("slot", slot)).isVisible() && game.has(text::of("slot", slot, ".selected"));
    EXPECT_EQ(stopped, 1);

    openPage("Festival shop");
    const double badges = inBag(theme::mountCoin);
    take("good2.btnBuy");
    // The good costs 25 coins, 120 - 25 = 95, and one of its five is gone.
    EXPECT_EQ(game.text("own.value") + " " + game.text("good2.left"), "95 4/5");
    openPage("Stables");
    take("good4.btnBuy");
    // The good from the festival shop brought 2 of these coins, and the one from the stables costs
    // 5.
    EXPECT_EQ(inBag(theme::mountCoin), badges + 2 - 5);
    EXPECT_EQ(game.text("good4.left"), "9/10");

    openPage("Ranking");
    take("btnReceive");
    EXPECT_FALSE(isEnabled("btnReceive"));
    // The ranking is still running, so the like is refused with a prompt.
    game.press("rank1.btnLike");
    EXPECT_EQ(game.text("prompt"), "Likes can be given when the ranking is over.");

    expectBagOfServer();
    // A copy of what the client has booked by itself. After the new login the state comes from the
    // server, and the two must agree.
    const ThemeCoins before = gThemeActivityMgr->info().state.coins;
    game.loginAgain();
    open();
    EXPECT_EQ(gThemeActivityMgr->info().state.coins, before);
    EXPECT_EQ(gThemeActivityMgr->info().base_data.reward, ThemeProgress::taken);
    EXPECT_TRUE(gThemeActivityMgr->info().state.task.at(1).hasTaken(1));
    openPage("Good neighbours");
    // The button of an open task leads to its place and closes the theme view on the way.
    game.press("task3.btnGo");
    EXPECT_TRUE(gSceneMgr->getScene().getView<GuildScroll>());
    EXPECT_FALSE(gSceneMgr->getScene().getView<ThemeActivity>());
}

TEST_F(ThemeEvent, EggsTakeFiveHammersEach) {
    openPage("Golden eggs");
    game.press("normal.btnPrizes");
    EXPECT_GT(game.box("prize9").y, game.box("prizes").y) << "all lines are in sight";
    gSceneMgr->getScene().removeView<EggPrizes>();
    game.pass(0.5s);
    // Ten hammers of each kind pay for two eggs at five each, so both counts end at 0.
    for (const char* egg : {"normal", "gold"})
        for (int turn = 0; turn < 2; ++turn) {
            game.tap(text::of(egg, ".btnSmash"));
            game.pass(0.3s);
            // The reward may show only after the egg has broken: not yet at 0.3 seconds, but by
            // 1.1.
            EXPECT_FALSE(gSceneMgr->getScene().getView<GainReward>()) << "the egg is still breaking";
            game.pass(0.8s);
            EXPECT_TRUE(gSceneMgr->getScene().getView<GainReward>());
            closeRewards();
        }
    EXPECT_EQ(game.text("silver.value") + game.text("golden.value"), "00");
    expectBagOfServer();
    // Without hammers the client refuses by itself, so the server has still received just four
    // requests.
    game.press("gold.btnSmash");
    EXPECT_EQ(game.text("prompt"), "You don't have enough of this item.");
    EXPECT_EQ(game.server.received("FeedAction.themeEgg").size(), 4u);
    game.press("btnLog");
    EXPECT_TRUE(game.has("lines"));
    expectSoundScreen(game);
}

TEST_F(ThemeEvent, BoxesForDiamondsAreBoughtByTheNumber) {
    // Server and client get the same count, as each checks the price against its own. Two boxes
    // cost 600, so 1199 pays for one purchase and leaves 599, one short of a second.
    game.onServer([](Data state) { state["user_info"]["score"].set("D", 1199); });
    gUser->setItem("D", 1199);
    openPage("Mount boxes");
    const double shards = inBag("MTIT2_503");
    const auto buyTwo = [this] {
        game.press("box1.btnBuy");
        // The slider starts at one box, and one step makes it two.
        game.press("sliderPlace.btnAdd");
        EXPECT_EQ(game.text("count") + " " + game.text("price"), "2/99 600");
        game.press("btnOk");
    };
    buyTwo();
    closeRewards();
    EXPECT_FALSE(gSceneMgr->getScene().getView<BuyMountBox>());
    EXPECT_EQ(gUser->getItem("D"), 599);
    // Two boxes with five shards each.
    EXPECT_EQ(inBag("MTIT2_503"), shards + 10);
    expectBagOfServer();
    buyTwo();
    EXPECT_EQ(game.server.received("FeedAction.themeShopping").size(), 1u) << "one diamond is missing";
}

TEST_F(ThemeEvent, APrizeOutsideTheWheelIsBookedAndShownAtOnce) {
    // Data refers to the server's own table, so set changes what the wheel can draw. The client
    // still shows its own eight slots, none of which holds this prize.
    game.server.with([](localserver::World& world) {
        Data slots = world.tables.rows("themeactivity_lottery_CHILDREN_FB");
        for (int slot = 2; slot <= 1000; ++slot)
            slots.set(slot, Data::map({{"reward", Data::map({{"PW1", 7}})}}));
    });
    openPage("Wheel of fortune");
    const double meals = inBag("PW1");
    game.press("btnSpin");
    // With no slot to stop at, the reward comes without a turn of the wheel. No mark may keep
    // moving, and the next spin must be possible at once.
    EXPECT_TRUE(gSceneMgr->getScene().getView<GainReward>());
    EXPECT_EQ(inBag("PW1"), meals + 7);
    closeRewards();
    for (int slot = 1; slot <= 8; ++slot) EXPECT_FALSE(game.has(text::of("slot", slot, ".moving")));
    game.press("btnSpin");
    EXPECT_EQ(game.server.received("FeedAction.themeLottery").size(), 2u);
}

TEST_F(ThemeEvent, TheKingsGiftsDropTwiceADay) {
    // Sets the clock to the given time on the next day, opens the page and returns its countdown,
    // with "!" added when the hint is shown. Every call moves on to another day, so the clock
    // never runs back.
    const auto at = [this](const char* time) {
        const std::string day = getTimeString(getServerTime() + 86400, TimeForm::Date);
        game.clock.pass(double(changeTimeToSec(text::of(day, " ", time))) - getServerTime());
        openPage("The King's Gift");
        return text::of(game.text("next.caption"), " ", game.text("next.value"),
                        game.has("next.hint") ? "!" : "");
    };
    // Gifts drop from 10:00 to 10:15 and from 20:00 to 20:15. Opening the page takes two seconds:
    // from 09:00:02 to 10:00:00 it is 00:59:58. After the evening's drop the count runs to 10:00
    // the next day.
    EXPECT_EQ(at("09:00:00"), "Next gifts in: 00:59:58");
    EXPECT_EQ(at("10:05:00"), "Ends in: 00:09:58!");
    EXPECT_EQ(at("10:20:00"), "Next gifts in: 09:39:58");
    EXPECT_EQ(at("20:14:00"), "Ends in: 00:00:58!");
    EXPECT_EQ(at("20:20:00"), "Next gifts in: 13:39:58");
}

TEST_F(ThemeEvent, WhenItIsOverRewardsWaitForAWhile) {
    const double diamonds = gUser->getItem("D");
    openPage("Golden eggs");
    // The page stays open over the end of the event. The egg is then refused, and the ten hammers
    // are kept.
    game.clock.pass(11 * 86400);
    game.pass(1s);
    game.press("normal.btnSmash");
    EXPECT_EQ(game.text("prompt") + " " + game.text("silver.value"), "This can't be done now. 10");
    open();
    openPage("Treasure hunt");
    EXPECT_EQ(game.text("time.status"), "Claim within");
    // An unfinished task has ended, while the reward of a finished one can still be claimed.
    EXPECT_TRUE(game.has("task2.ended"));
    take("task1.btnClaim");
    EXPECT_EQ(gUser->getItem("D"), diamonds + 50);
    expectBagOfServer();
    // Fifteen days in all, by which the time for claiming has run out too.
    game.clock.pass(4 * 86400);
    game.pass(1s);
    open();
    openPage("Treasure hunt");
    EXPECT_EQ(game.text("time.status") + " " + game.text("time.left"), "Ends in 0d 00:00:00");
}

TEST_F(ThemeEvent, LikesAreGivenWhenTheRankingIsOver) {
    openPage("Ranking");
    // Five days end the ranking but not the event, so the like that is refused while it runs is
    // now counted and rewarded.
    game.clock.pass(5 * 86400);
    game.pass(1s);
    const double meals = inBag("PW1");
    take("rank1.btnLike");
    EXPECT_EQ(game.text("rank1.likes") + " " + game.text("likesLeft.value"), "15 4");
    EXPECT_EQ(inBag("PW1"), meals + 1);
    expectBagOfServer();
}

TEST_F(ThemeEvent, AThemeWithoutTablesOffersTheRestAndOneWithAnUnsafeNameDoesNotOpen) {
    const auto reopenAs = [this](const char* id) {
        // Changes the theme on the server; the client learns of it by opening the view again.
        game.server.with([id](localserver::World& world) { world.shared["theme"].set("theme_id", id); });
        open();
    };
    // The errors are announced before the theme that causes them is opened.
    game.expectError("no readable table");
    game.expectError("themeactivity_task_WOMEN_FB: no rows for the type");
    reopenAs("WOMEN");
    // The pages that need no table of this theme move up and fill the places 2 and 3.
    EXPECT_EQ(game.text("entry2.name") + ", " + game.text("entry3.name"), "Golden eggs, The King's Gift");
    EXPECT_FALSE(game.has("entry4"));
    // The view of the theme before has to go first, or the last check would find that one.
    gSceneMgr->getScene().removeView<ThemeActivity>();
    reopenAs("../CHILDREN");
    EXPECT_FALSE(gSceneMgr->getScene().getView<ThemeActivity>());
}
