/*
 * Shows messages and guild banners in a scene and finds them by node name as time passes. A new
 * message replaces the old one, while banners queue.
 */
#include "ui/prompts/Prompts.h"

#include "core/TestCore.h"
#include "engine/text/Label.h"

#include <gtest/gtest.h>

namespace {

Node* prompt() { return engine().scene()->child("prompt"); }
Node* banner() { return engine().scene()->child("guildBanner"); }
float width(const Node* prompt) { return prompt->children().front()->size().width; }

}  // namespace

TEST(Prompts, TheNewOneTakesThePlaceOfTheOld) {
    TestCore core;
    core.enter(SceneId::CityScene);
    showMsg(Finished{"first"});
    core.pass(2);
    showMsg(Finished{"second"});
    EXPECT_EQ(engine().scene()->children().size(), 1u);
    // The second message has its own full time: still there after 2.4 seconds, gone at 2.6.
    core.pass(2.4);
    EXPECT_TRUE(prompt());
    core.pass(0.2);
    EXPECT_FALSE(prompt());
}

TEST(Prompts, NamesOfPlayersAreNoMarkup) {
    TestCore core;
    core.enter(SceneId::CityScene);
    const std::string name = "Ana<br/>#lordname#{1}, who has a long name";
    showMsg(Finished{name});
    constexpr float margins = 60;
    // The label measures the name as plain text; tags or placeholders read as markup would change
    // the width.
    EXPECT_NEAR(width(prompt()), Label::measure({.text = Finished{name}, .size = 25}).width + margins, 1);
    showMsg(Finished{"Ana"});
    EXPECT_EQ(width(prompt()), 286);
}

TEST(Prompts, BannersOfTheGuildWaitForEachOtherAndGoWithTheScene) {
    TestCore core;
    core.enter(SceneId::CityScene);
    for (const char* name : {"Ana", "Ben", "Cid"}) showGuildMsg(Finished{name});
    // Three seconds for each banner: at 7 the third is up, at 10 none is left.
    core.pass(2 * 3 + 1);
    EXPECT_TRUE(banner());
    core.pass(3);
    EXPECT_FALSE(banner());

    showGuildMsg(Finished{"Dan"});
    core.enter(SceneId::WorldScene);
    EXPECT_FALSE(banner());
}
