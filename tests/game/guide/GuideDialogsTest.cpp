/*
 * Plays short conversations in a logged-in game and checks which lines are heard, when a
 * conversation ends and what a skip changes. The fixture answers the dialog's questions itself: a
 * turned line adds its key to heard, a skip sets isSkipPlot, and the flag is what later
 * conversations get as their answer. A test calls play, taps, lets time pass and compares heard
 * and ends.
 */
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "game/Finger.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/city/views/map/RelocatePrompt.h"
#include "game/guide/Conversation.h"
#include "game/guide/FunnelMessages.h"
#include "game/stage/BattleScreenMessages.h"

#include <gtest/gtest.h>

namespace {

struct GuideDialogs : testing::Test {
    GuideDialogs() {
        game.login();
        gQuestions->obey<ClickNPCDialogEvent>(scope, [this](auto& line) { heard += line.key; });
        gQuestions->obey<ClickBattleDialog>(scope, [this](auto& line) { heard += line.key; });
        gQuestions->obey<SetIsSkipPlot>(scope, [this](auto&) { isSkipPlot = true; });
        gQuestions->answer<IsSkipPlot>(scope, [this](auto&) { return isSkipPlot; });
    }
    // The keys are the letters a and b, so heard shows the order and number of turned lines.
    void play(ConversationOptions options) {
        playLines(scope, {{.id = "H1", .content = "a"}, {.id = "10001", .content = "b", .dir = "right"}},
                  std::move(options), [this] { ++ends; });
    }
    void tapScreen(int times = 1) {
        while (times--) engine().touches().tap({30, 500});
        game.pass(0.05s);
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    Scope scope;
    std::string heard;
    int ends = 0;
    bool isSkipPlot = false;
};

}  // namespace

TEST_F(GuideDialogs, TheBandTakesNoTapWhileItFades) {
    play({.style = ConversationOptions::Battle});
    // Comes at once, while the band is still fading in, and must be lost.
    tapScreen();
    game.pass(0.3s);
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(game.has("skipNode") || game.has("taskType"));
    expectSoundScreen(game);
    tapScreen();
    // Two taps at once count as one: b is heard a single time and the conversation ends once,
    // after a further 0.3 s.
    tapScreen(2);
    EXPECT_EQ(heard, "a");
    game.pass(0.3s);
    EXPECT_EQ(heard, "ab");
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(game.has("guideDialog"));
}

TEST_F(GuideDialogs, EachQuickTapTurnsALine) {
    play({});
    game.pass(0.5s);
    // Both taps must count, one line each, though they follow closely.
    for (int taps = 0; taps < 2; ++taps) fingerTap(game, {30, 500}, 0.1s);
    EXPECT_EQ(heard, "ab");
}

TEST_F(GuideDialogs, ASkipEndsTheConversationAndInABattleAllLaterOnes) {
    // A skip reports the line in view and drops the rest, so each round adds an a and never a b.
    // The Battle round still shows its dialog after the Plot one was skipped.
    for (const auto style : {ConversationOptions::Plot, ConversationOptions::Battle}) {
        play({.style = style, .canSkip = true});
        game.pass(0.3s);
        game.tap("skipNode");
        game.pass(0.1s);
    }
    EXPECT_EQ(heard, "aa");
    EXPECT_EQ(ends, 2);

    // The battle's skip is remembered, so no dialog appears. The first line is still reported and
    // the end still called, so whoever waits for the end isn't left hanging.
    play({.style = ConversationOptions::Battle});
    EXPECT_FALSE(game.has("guideDialog"));
    game.pass(0.1s);
    EXPECT_EQ(heard, "aaa");
    EXPECT_EQ(ends, 3);
}

TEST_F(GuideDialogs, TheRelocationPromptClosesOnlyByItsButton) {
    showRelocatePrompt();
    // Taps beside the button turn nothing here, unlike in a conversation, and no finger may point
    // at it.
    tapScreen(2);
    EXPECT_EQ(game.text("roleLable"), "Elaine");
    EXPECT_FALSE(game.has("finger"));
    expectSoundScreen(game);
    game.tap("btnRelocate");
    EXPECT_FALSE(game.has("guideDialog"));
}
