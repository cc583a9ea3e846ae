/*
 * Tells the opening story of a new player by moving the game's time on or by tapping, and checks
 * pictures, subtitles, countdown and music on the way. However the story ends, or if the group has
 * none, expectTheLordChoice() demands the same result: the first task set once, one request to
 * choose a lord, silence, and no story or login view left. The debug group, such as "a3" or "a2",
 * decides whether there is a story, so it has to be known before the login.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/guide/GuideMessages.h"
#include "game/login/NewPlayer.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// The test plays the tutorial's part: it lets new players choose their lord.
struct LoginStoryTest : testing::Test {
    LoginStoryTest() {
        // Both handlers are in place before any test logs in, so a choice asked for at once is
        // counted too.
        gQuestions->obey<SelectHero>(scope, [this](const auto&) { ++choices; });
        gQuestions->obey<ClickSkipLoginStoryBtn>(scope, [this](const auto&) { ++skips; });
    }
    std::string tasksSet() {
        // The ids are strung together without a gap, so comparing with "MQ_1" also checks the
        // number: a task set twice would give "MQ_1MQ_1".
        std::string tasks;
        for (const Data& request : game.server.received("TaskAction.setTask"))
            tasks += request["task_id"].text();
        return tasks;
    }
    void expectTheLordChoice() {
        EXPECT_EQ(tasksSet(), "MQ_1");
        EXPECT_EQ(choices, 1);
        EXPECT_EQ(game.sound.music(), "");
        for (const char* gone : {"btnSkip", "loginView"}) EXPECT_FALSE(game.has(gone)) << gone;
    }
    bool wasStoryBegun() const {
        // Searches all sounds played instead of the current music, so that a story already over is
        // found as well.
        return std::ranges::any_of(game.sound.played,
                                   [](const auto& sound) { return sound.path.ends_with("plot_bg.mp3"); });
    }
    static std::string english(const char* key, std::size_t part) {
        // The line break goes in as the text's argument and marks where one subtitle ends and the
        // next begins. at() throws if the text has fewer parts than asked for.
        return text::split(gLanguage->getDefaultLangData(key, {"\n"}), '\n').at(part);
    }

    TestGame game;
    Scope scope;
    int choices = 0, skips = 0;
};

}  // namespace

TEST_F(LoginStoryTest, IsToldPictureByPictureAndEndsInTheLordChoice) {
    loginNewPlayer(game, "a3");
    EXPECT_EQ(game.text("foreword"), _T("plot_foreword_1").text);
    // 73 seconds, the time of the last moment in the table below.
    EXPECT_TRUE(game.text("btnSkip").starts_with("01:13"));
    const struct {
        double second;
        const char *picture, *subtitle;
        std::size_t part;
    } moments[] = {
        {12, "sc1", "loading_plot_1", 0}, {14, "sc1", "loading_plot_1", 1}, {23, "sc2", "loading_plot_2", 0},
        {25, "sc2", "loading_plot_2", 1}, {33, "sc4", "loading_plot_3", 0}, {38, "sc3", "loading_plot_4", 0},
        {43, "sc5", "loading_plot_5", 0}, {48, "sc6", "loading_plot_6", 0}, {53, "sc7", "loading_plot_7", 0},
        {63, "sc8", "loading_plot_8", 1}, {73, "sc9", "loading_plot_9", 1},
    };
    double now = 0;
    for (const auto& moment : moments) {
        // The table holds times since the start, but pass() wants steps. The exchange returns the
        // previous time and stores the new one: from 12 to 14 the game moves on by 2 seconds.
        game.pass(1s * (moment.second - std::exchange(now, moment.second)));
        EXPECT_TRUE(game.has(moment.picture)) << now;
        EXPECT_EQ(game.text("subtitle"), english(moment.subtitle, moment.part)) << now;
    }
    EXPECT_EQ(tasksSet(), "");
    game.pass(2s);
    expectTheLordChoice();
    EXPECT_EQ(skips, 0);
}

TEST_F(LoginStoryTest, EachTapGoesOn) {
    loginNewPlayer(game, "a3");
    const auto tapOn = [&] {
        engine().touches().tap(engine().screen().at(anchor::centre));
        game.pass(0.1s);
    };
    // Four taps lead through the foreword, and the fifth, the first of the next loop, brings the
    // first picture.
    for (int line = 0; line < 4; ++line) tapOn();
    for (const char* picture : {"sc1", "sc2", "sc4", "sc3", "sc5", "sc6", "sc7", "sc8", "sc9"}) {
        tapOn();
        EXPECT_TRUE(game.has(picture)) << picture;
        EXPECT_TRUE(game.has("subtitle")) << picture;
    }
    game.pass(1s);
    // Each tap takes the countdown along: a second after the last picture has come, 9 are left,
    // though hardly any of the 73 have passed.
    EXPECT_TRUE(game.text("btnSkip").starts_with("00:09")) << game.text("btnSkip");
    tapOn();
    expectTheLordChoice();
}

TEST_F(LoginStoryTest, OtherLanguagesStandBesideTheEnglishSubtitle) {
    gLanguage->loadLangConfig("de");
    loginNewPlayer(game, "a0");
    game.pass(11s);
    const std::string shown = game.text("subtitle");
    EXPECT_TRUE(shown.starts_with(english("loading_plot_1", 0))) << shown;
    // The translation is cut where its argument stands and each piece is looked for alone, since
    // the English text and line breaks may come between them.
    for (const std::string& part : text::split(_T("loading_plot_1", "|").text, '|'))
        EXPECT_NE(shown.find(part), std::string::npos) << shown;
}

TEST_F(LoginStoryTest, SkippingEndsMusicAndStoryForGood) {
    loginNewPlayer(game, "a3");
    game.pass(2s);
    EXPECT_TRUE(game.sound.music().ends_with("plot_bg.mp3"));
    game.tap("btnSkip");
    // The event that starts the story is sent again, and the 80 seconds after it would be enough
    // for all 73 of a second telling.
    gEvent->dispatchTaskEvent(PrePlayStory{.bNewUser = true});
    game.pass(80s);
    expectTheLordChoice();
    EXPECT_EQ(skips, 1);
}

TEST_F(LoginStoryTest, TheCountDownFollowsTheClockAndCutsNothingShort) {
    loginNewPlayer(game, "a3");
    game.pass(14s);
    // 73 seconds less the 14 that have passed.
    EXPECT_TRUE(game.text("btnSkip").starts_with("00:59")) << game.text("btnSkip");
    // Only the clock jumps, by more than the whole story, while no frame is played. The countdown
    // then stops at zero, and the skip button is still there because the pictures keep their own
    // time.
    game.clock.pass(100);
    game.pass(2s);
    EXPECT_TRUE(game.text("btnSkip").starts_with("00:00")) << game.text("btnSkip");
}

TEST_F(LoginStoryTest, TheSignInBeneathItTakesNoTouch) {
    if (!game.has("btnTryGame")) game.tap("btnSearch");
    loginNewPlayer(game, "a3");
    // Taps the place and not the name, so the touch goes to whatever lies on top there. The one
    // login counted below is the new player's own.
    engine().touches().tap(game.box("btnTryGame").centre());
    game.pass(1s);
    EXPECT_EQ(game.server.received("IndexAction.index").size(), 1u);
}

TEST_F(LoginStoryTest, GroupsWithoutItGetTheFirstTaskAllTheSame) {
    loginNewPlayer(game, "a2");
    expectTheLordChoice();
}

TEST_F(LoginStoryTest, GroupsWithoutItSeeNothingOfIt) {
    loginNewPlayer(game, "a1");
    EXPECT_FALSE(wasStoryBegun());
}

TEST_F(LoginStoryTest, WhoHasALordGetsNeitherStoryNorFirstTask) {
    // This group would see the story, so its absence is due to the lord and not to the group.
    gDebug->set("a3");
    game.login();
    EXPECT_EQ(tasksSet(), "");
    EXPECT_FALSE(wasStoryBegun());
}
