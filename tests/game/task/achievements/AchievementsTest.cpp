/*
 * Plays achievements and titles through the client against a test server. A test changes the
 * server's record or pushes a message, lets time pass so that the client can react, and then reads
 * the screen, the mails and the requests that the server received. AchievementGame holds these
 * steps, and several of them include their own waiting time, so the order of calls matters. The
 * later tests cover the title list and the tip that announces a new title, which leads into that
 * list.
 */
#include "core/Edition.h"
#include "core/messages/PlotEvents.h"
#include "engine/TestDisplay.h"
#include "engine/widgets/Bar.h"
#include "game/SoundScreen.h"
#include "game/lord/LordGame.h"
#include "game/platform/PlatformMessages.h"
#include "game/task/TaskMgr.h"
#include "game/task/achievements/AchievementMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Action names as the server receives them; the tests use them to refuse a request or to count how
// often it was sent.
constexpr auto viewAction = "LordAction.lordAchievementView", wearAction = "LordAction.setLordTitle";

// Adds the steps of these tests to a lord's game; the constructors are inherited, so a test may
// name the account, as in "veteran".
class AchievementGame : public LordGame {
public:
    using LordGame::LordGame;

    // The default argument opens the view without a wanted tab or title. The second of waiting
    // lets the server's answer arrive before a test reads the cards.
    void open(AchievementTitle wanted = {}) {
        gSceneMgr->getScene().openView(wanted);
        pass(1s);
    }
    void press(const std::string& name) {
        tap(name);
        wait();
    }
    // Gives an empty string when no details are shown, so a test can tell "nothing selected" from
    // a missing part.
    std::string shownTitle() {
        if (!has("details")) return {};
        return text("details.description");
    }
    // The stars sit one level down, in the first child of the card's "stars" part. Unlit ones
    // carry another name and are not counted.
    long litStars(const std::string& card) {
        return std::ranges::count(part(card + ".stars").children().front()->children(), "litStar",
                                  &Node::name);
    }
    /// The achievements that the server has mailed, each with its diamonds.
    std::vector<std::string> mailed() {
        // A mail counts when it has the achievement title key and its reward_fn is 1. Its entry
        // joins the first replaced text and the D amount, as in "achievement_name_ACH15_1 100".
        std::vector<std::string> mails;
        onServer([&](Data state) {
            for (const Data& mail : state["more"]["mails"]["0"].values())
                if (mail["preview2"]["key"].text() == "achievement_mail_title" &&
                    mail["reward_fn"].whole() == 1)
                    mails.push_back(text::of(mail["content"]["replace"].values().at(0).text(), " ",
                                             mail["reward"]["D"].whole()));
        });
        return mails;
    }
    // Tells the client of a title by a pushed message, without a request from the client, and
    // leaves it 2.2 seconds to react.
    void pushTitle(const char* title) {
        server.pushSide("TITLE_TIMELINESS", Data::map({{"info", Data::map({{"title", title}})}}));
        pass(2.2s);
    }
    // Completes the current main task in the server's record and then claims it with the id that
    // the client holds. Both sides must stand at the same main task, or the claim would name a
    // task that was not completed.
    void handInTask() {
        onServer([](Data state) {
            Data tasks = state["more"]["tasks"];
            tasks["states"].set(tasks["main"].text(), static_cast<int>(TaskState::Complete));
        });
        gTaskMgr->requests.getTaskRewardRequest(gTaskMgr->getNowMQTask()->id);
        pass(2s);
        // Closed twice, because closing the first views can let another one open within the half
        // second.
        gSceneMgr->getScene().closeAllOpenView();
        pass(0.5s);
        gSceneMgr->getScene().closeAllOpenView();
    }
};

}  // namespace

TEST(Achievements, TheFifthHandInBringsATitleThatIsStillWornAfterTheNextLogin) {
    AchievementGame game;
    // Sets the hand-in count and the achievement level to zero and empties the entry of TT30, so
    // that the five hand-ins below have to earn them. The login that follows brings this record to
    // the client.
    game.onServer([](Data state) {
        state["lord"].set("lv", 12);
        state["lord"].set("exp", 440);
        state["more"]["deeds"]["ever"].set("task", 0);
        state["more"]["achievements"].set("ACH15", 0);
        state["more"]["titles"].set("TT30", {});
    });
    game.loginAgain();
    // The check stands before the hand-in, so it covers the state after zero to four tasks; the
    // tip may come after the fifth alone.
    for (int task = 1; task <= 5; ++task) {
        EXPECT_FALSE(game.has("titleTip")) << task;
        game.handInTask();
    }
    expectSoundScreen(game);
    game.tap("titleTip.btnGo");
    game.pass(1.5s);
    EXPECT_FALSE(game.has("titleTip"));
    EXPECT_TRUE(game.has("TT30.selection"));
    EXPECT_THAT(game.shownTitle(), HasSubstr("Hand in 5 tasks"));
    // The wear button must also be registered under the id by which other code looks it up.
    EXPECT_EQ(gControls->getControlById("btn_eqp_title")->ctrl.get(), &game.part("btnWear"));
    expectSoundScreen(game);
    game.press("btnWear");
    EXPECT_TRUE(game.has("TT30.worn") && game.has("btnTakeOff") && !game.has("btnWear"));

    // After a new login the worn title has to come from the server's record, not from what the
    // client remembered.
    game.loginAgain();
    EXPECT_EQ(gLordMgr->titles.getLordTitleId(), "TT30");
    game.open();
    // Five hand-ins have passed three levels, hence three stars and three mails. The card already
    // names the fourth level and counts towards its 20.
    EXPECT_EQ(game.litStars("ACH15"), 3);
    EXPECT_EQ(game.text("ACH15.name"), "Word of Honour IV");
    EXPECT_EQ(game.text("ACH15.count"), "5/20");
    EXPECT_THAT(game.mailed(), ElementsAre("achievement_name_ACH15_1 100", "achievement_name_ACH15_2 200",
                                           "achievement_name_ACH15_3 400"));
}

TEST(Achievements, StartLevelsComeSilentlyAndLaterOnesWithoutARequestAndForGood) {
    AchievementGame game("veteran");
    game.onServer([](Data state) {
        state["more"]["achievements"].set("ACH1", 2);
        state["more"]["titles"].set("TT5", {});
        // Emptying "fought" in both arenas leaves no fight on record, so the rank that the veteran
        // starts with earns nothing yet.
        for (const char* arena : {"arena", "crossArena"}) state["more"][arena].set("fought", {});
    });
    game.pass(2s);
    EXPECT_THAT(game.mailed(), IsEmpty());
    // Replaces the whole crossArena entry, with one fight on record, and waits for the client to
    // hear of it.
    const auto takeRank = [&](int rank) {
        game.onServer([&](Data state) {
            state["more"].set("crossArena", Data::map({{"rank", rank}, {"fought", 1}}));
        });
        game.pass(2.2s);
    };
    // ACH1 stands at level 2, and rank 20 passes two levels at once: levels 3 and 4 are mailed
    // separately, with 400 and 600 diamonds.
    takeRank(20);
    EXPECT_THAT(game.mailed(), ElementsAre("achievement_name_ACH1_3 400", "achievement_name_ACH1_4 600"));
    EXPECT_TRUE(game.has("titleTip"));
    // Rank 1 brings the fifth level, and the fall to 700 afterwards must not take it back.
    takeRank(1);
    takeRank(700);
    game.open();
    EXPECT_EQ(game.litStars("ACH95"), 1) << "the veteran begins at lord level 20";
    EXPECT_EQ(game.litStars("ACH1"), 5);
    EXPECT_EQ(game.text("ACH1.name"), "Gladiator V");
    EXPECT_TRUE(game.has("ACH1.complete") && !game.has("ACH1.progress"));
    // Scrolls to the lower cards, so that the screen check sees them too.
    game.drag("cards.list", {0, 900});
    game.pass(2s);
    expectSoundScreen(game);
}

TEST(Achievements, ARankFillsItsBarAsItFalls) {
    AchievementGame game("veteran");
    game.open();
    EXPECT_EQ(game.text("ACH1.count"), "20/1");
    // A lower rank is better, so the share is the need divided by the rank: 1/20 is 0.05, although
    // the text reads 20/1.
    const auto& bar = static_cast<QVProgressBar&>(game.part("ACH1.progress"));
    EXPECT_NEAR(bar.filling().share(), 0.05, 0.01);
}

TEST(Achievements, ARefusedTabAsksAgainAndIsThenBuiltOnce) {
    AchievementGame game;
    std::vector<int> told;
    gEvent->addTaskListener<ViewTabBarChange>(game.scope,
                                              [&](const auto& tab) { told.push_back(tab.index); });
    game.server.upset(viewAction, {.refusal = "word_notAllowed"});
    game.open();
    EXPECT_FALSE(game.has("ACH1"));
    for (const char* tab : {"tabTitles", "tabAchievements", "tabTitles", "tabAchievements"}) game.press(tab);
    EXPECT_TRUE(game.has("ACH1") && !game.has("TT1"));
    // Five tab changes make two requests: the refused one and the one that succeeds. Later changes
    // use what has been loaded.
    EXPECT_EQ(game.server.received(viewAction).size(), 2u);
    // The first 1 comes from opening the view, the other four from the presses.
    EXPECT_THAT(told, ElementsAre(1, 2, 1, 2, 1));
}

TEST(TitleView, BeginsWithTheWornTitleElseTheWantedOneElseAnOwnedOne) {
    AchievementGame game("veteran");
    // Opens the view on the titles tab with a wanted id and returns the description it begins
    // with.
    const auto first = [&](const char* wanted) {
        game.open({AchievementTitle::Titles, wanted});
        return game.shownTitle();
    };
    // TT10 is wanted, but the worn title goes first.
    EXPECT_THAT(first("TT10"), HasSubstr("third place"));
    expectSoundScreen(game);
    // With nothing worn any more, the wanted title takes its place. It is not owned, so it cannot
    // be worn.
    game.press("btnTakeOff");
    EXPECT_THAT(game.shownTitle(), HasSubstr("Castle Builder III"));
    EXPECT_FALSE(static_cast<QVButton&>(game.part("btnWear")).isEnabled());
    EXPECT_THAT(first(""), HasSubstr("Gladiator II"));
    EXPECT_EQ(game.text("duration"), "Permanent");
    // An unknown id selects nothing, and no owned title steps in for it.
    EXPECT_EQ(first("TT999"), "");

    first("TT125");
    EXPECT_EQ(game.text("duration"), "24:00:00");
    game.press("TT135");
    EXPECT_EQ(game.text("duration"), "While the lead lasts");
    EXPECT_TRUE(game.has("TT135.selection") && !game.has("TT125.selection"));
    const float before = game.box("TT135").y;
    // The drag starts on another title, so a tap taken by mistake would move the selection to
    // TT130.
    game.drag("TT130", {0, -100});
    EXPECT_LT(game.box("TT135").y, before);
    EXPECT_TRUE(game.has("TT135.selection")) << "a drag scrolls and selects nothing";
}

TEST(TitleView, TheWornTitleThatRunsOutIsTakenOffOnceAndByName) {
    AchievementGame game("veteran");
    game.open({AchievementTitle::Titles});
    // The remaining time has a fixed width, as in "24:00:00", so comparing the texts also compares
    // the times.
    const std::string before = game.text("duration");
    game.pass(2s);
    EXPECT_LT(game.text("duration"), before);
    // Moves the clock past the end in one jump; the client notices it in the 1.3 seconds that
    // follow.
    game.clock.pass(12 * 3600);
    game.pass(1.3s);
    EXPECT_EQ(game.text("prompt"), "You no longer bear the title Bronze Champion.");
    // Three more seconds give a repeated request time to show up in the count below.
    game.pass(3s);
    EXPECT_EQ(game.server.received(wearAction).size(), 1u);
    EXPECT_FALSE(game.has("TT120.worn"));
}

TEST(TitleTip, WaitsForTheGuideAndForTheTipBeforeIt) {
    AchievementGame game("veteran");
    game.onServer([](Data state) { state["more"]["titles"].set("TT30", {}); });
    bool isOver = false;
    // The answer reads isOver by reference, so setting it later ends the guide for the running
    // game.
    gQuestions->answer<IsGuideTaskOver>(game.scope, [&](const auto&) { return isOver; });
    std::vector<std::string> told;
    // Hiding a tip sends the same message with bShow false; those are left out.
    gEvent->addTaskListener<FloatMsgShow>(game.scope, [&](const FloatMsgShow& tip) {
        if (tip.bShow) told.push_back(tip.data["tip_type"].text() + " " + tip.data["id"].text());
    });
    gLordMgr->titles.getTitleViewData(game.scope, [](const auto&) {});
    game.wait();
    // All three arrive while the guide runs and have to be kept back. TT1 never leads to a tip,
    // and TT35 waits until the tip of TT30 is closed.
    for (const char* title : {"TT1", "TT30", "TT35"}) game.pushTitle(title);
    EXPECT_FALSE(game.has("titleTip"));
    isOver = true;
    game.pass(4s);
    EXPECT_THAT(told, ElementsAre("FM_NEW_TITLE TT30")) << "he has had the first one before";
    game.tap("titleTip.btnClose");
    game.pass(3.5s);
    EXPECT_THAT(told, ElementsAre("FM_NEW_TITLE TT30", "FM_NEW_TITLE TT35"));

    // A title won in a battle scene shows no tip there; it is kept until the main city is entered.
    gSceneMgr->replaceScene(std::make_unique<BaseScene>(SceneId::BattleScene));
    game.pass(0.2s);
    game.pushTitle("TT40");
    game.pass(2s);
    EXPECT_EQ(told.size(), 2u);
    gSceneMgr->enterMainCity();
    game.pass(6s);
    EXPECT_EQ(told.back(), "FM_NEW_TITLE TT40") << "won in the battle";
}

TEST(TitleTip, LeadsFromTheWorldMapToTheTitlesOrToTheMissingPackage) {
    TestDisplay display(960, 640, TestDisplay::Pixels::NotDrawn);
    AchievementGame game("veteran");
    // With the small package the button leads to the package view instead of the title details.
    gEdition->IS_SMALL_PKG = true;
    gSceneMgr->enterWorld();
    game.pass(3s);
    const auto follow = [&](const char* title) {
        game.pushTitle(title);
        game.tap("titleTip.btnGo");
        game.pass(1.5s);
    };
    follow("TT35");
    EXPECT_TRUE(gSceneMgr->getScene().getView<BigPackageMain>());
    EXPECT_FALSE(game.has("details"));

    gSceneMgr->getScene().closeAllOpenView();
    // The same game now has the full package, so the next tip must lead to the titles.
    gEdition->IS_SMALL_PKG = false;
    follow("TT40");
    EXPECT_TRUE(game.has("details"));
    expectSoundScreen(game);
}
