/*
 * Plays the opening story from the login of a new player to his own city, and checks the scenes,
 * the parts on the screen and the requests on the way. The user a1 is led through siege and
 * battle, while a2 comes to the choice of lord within two seconds. Most of the time goes by in
 * playUntil, which taps until a condition holds. The later tests delay or refuse a request, or
 * replace the scene in the middle, to see that the story still ends properly.
 */
#include "game/guide/story/views/LoginStoryMgr.h"

#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/CityMgr.h"
#include "game/city/views/map/CityView.h"
#include "game/guide/story/views/LoginStoryScene.h"
#include "game/guide/views/LedMask.h"
#include "game/login/NewPlayer.h"
#include "game/lord/UserLordMgr.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

struct IntroStoryTest : testing::Test {
    static SceneId scene() { return gSceneMgr->getScene().getSceneId(); }
    // The scene is searched anew for every tap, because masks come and go with the steps. Under a
    // mask only its opening is tapped, otherwise a point near the middle of the screen.
    static Vec2 whereToTap() {
        for (const auto& child : gSceneMgr->getScene().children())
            if (const auto* mask = dynamic_cast<LedMask*>(child.get())) return mask->opening().centre();
        return {480, 300};
    }
    /// Taps through whatever is said, twice a second. False if it isn't there after two minutes.
    bool playUntil(const std::function<bool()>& isThere) {
        for (int taps = 0; taps < 240 && !isThere(); ++taps) {
            // The finger stays down for 0.1s of game time before it is lifted, so the game runs
            // between press and release.
            const int finger = engine().touches().press(whereToTap());
            game.pass(0.1s);
            engine().touches().release(finger);
            game.pass(0.4s);
        }
        return isThere();
    }
    std::size_t sent(const char* action) { return game.server.received(action).size(); }

    TestGame game;
};

}  // namespace

TEST_F(IntroStoryTest, LeadsThroughSiegeBattleAndChoiceIntoACityWithNothingOfTheBurningOne) {
    loginNewPlayer(game, "a1");
    ASSERT_TRUE(playUntil([&] { return game.has("catapult1"); }));
    EXPECT_TRUE(isGuideLeading());
    EXPECT_FALSE(isGuideOver());
    ASSERT_TRUE(playUntil([&] { return game.has("stone"); }));
    ASSERT_TRUE(playUntil([&] { return scene() == SceneId::BattleScene; }));
    ASSERT_TRUE(playUntil([&] { return game.has("btnChoose"); }));
    EXPECT_TRUE(game.has("building44"));
    EXPECT_FALSE(game.has("catapult1"));
    // Building44 is on the screen while the manager knows of no building, and the barracks hold no
    // soldiers: the burning city is only a picture and must not leak into the player's data.
    EXPECT_TRUE(gCityMgr->buildings.getBuildings().empty());
    EXPECT_TRUE(_GPHC<HBarracksCommand>()->getData().soldierData.empty());
    EXPECT_EQ(sent("AttackAction.cViewForm"), 1u);
    // The battle of the story is prepared with the server, but no real attack may be sent.
    EXPECT_EQ(sent("AttackAction.attack"), 0u);

    game.pass(30s);  // he may take his time
    game.tap("card3001");
    game.pass(0.2s);
    expectSoundScreen(game);
    game.tap("btnChoose");
    game.pass(8s);
    // The eight seconds cover both the login with the chosen lord and the zoom into the city.
    ASSERT_EQ(scene(), SceneId::CityScene);
    EXPECT_EQ(gLordMgr->getLordIcon(), "LordIcon_3001.png");
    EXPECT_TRUE(game.has("building1"));
    for (const char* gone : {"building44", "fire"}) EXPECT_FALSE(game.has(gone)) << gone;
}

TEST_F(IntroStoryTest, TheShortWayChoosesOverTheLoginSceneAndTheCityWaitsForTheZoom) {
    loginNewPlayer(game, "a2");
    game.pass(2s);
    EXPECT_EQ(game.server.received("TaskAction.setTask").back()["task_id"].text(), "MQ_2");
    // Press and release both belong to the button here, but 30 of movement between them must keep
    // it from counting as a tap. Otherwise a lord would be chosen by accident.
    game.drag("btnChoose", {30, 0});
    game.pass(0.2s);
    EXPECT_EQ(sent("IndexAction.run"), 0u) << "a drag is no choice";

    game.tap("card2001");
    game.pass(0.1s);
    // The button moves under the selected card, so equal centres show that the selection has
    // changed.
    EXPECT_EQ(game.box("btnChoose").centre().x, game.box("card2001").centre().x);
    game.tap("btnChoose");
    game.pass(3s);
    ASSERT_EQ(sent("IndexAction.run"), 1u);
    EXPECT_EQ(game.server.received("IndexAction.run")[0]["lord"].text(), "2001");
    // After the choice the chosen card ends in the middle of the screen and the others are gone,
    // before the scene changes.
    EXPECT_NEAR(game.box("card2001").centre().x, engine().screen().width / 2, 0.1);
    EXPECT_FALSE(game.has("card1001"));
    game.pass(5s);
    EXPECT_EQ(scene(), SceneId::CityScene);
}

TEST_F(IntroStoryTest, TheCityWaitsForALoginThatOutlastsTheZoom) {
    // The answer comes five seconds late, longer than the zoom takes. After 4.5s the cards must
    // still be there, as leaving them would show a city without data.
    game.server.upset("IndexAction.run", {.late = 5});
    loginNewPlayer(game, "a2");
    game.pass(2s);
    game.tap("btnChoose");
    game.pass(4.5s);
    EXPECT_TRUE(game.has("card1001"));
    game.pass(5s);
    EXPECT_EQ(scene(), SceneId::CityScene);
    EXPECT_EQ(gLordMgr->getLordIcon(), "LordIcon_1001.png");
}

TEST_F(IntroStoryTest, ARefusedBattleEndsInTheOfferOfARestart) {
    game.server.upset("AttackAction.cAttackPreInfo", {.refusal = "err_code_9"});
    loginNewPlayer(game, "a1");
    // Stops at the moment the request goes out. The 25 seconds after it pass without taps, so that
    // the prompt isn't tapped away.
    ASSERT_TRUE(playUntil([&] { return sent("AttackAction.cAttackPreInfo") > 0; }));
    game.pass(25s);
    EXPECT_EQ(scene(), SceneId::LoginStoryScene);
    // Only the first 12 characters of the text are looked for in the printed tree, which is added
    // to the message if they are missing.
    EXPECT_NE(game.tree().find(_T("guide_restart").text.substr(0, 12)), std::string::npos) << game.tree();
}

TEST_F(IntroStoryTest, ASceneThatEndsDuringTheSweepLeavesNoSlowMotion) {
    loginNewPlayer(game, "a1");
    // The story slows the whole engine for a while. That speed outlives a scene unless it is set
    // back, so the scene is replaced while it is still below 1.
    ASSERT_TRUE(playUntil([] { return engine().playSpeed() < 1; }));
    gSceneMgr->replaceScene(std::make_unique<LoginStoryScene>(LoginStoryScene::afterBattle));
    game.pass(0.2s);
    EXPECT_EQ(engine().playSpeed(), 1);
}

TEST_F(IntroStoryTest, TheOpeningPicturesCountDownInSecondsAndATapEndsThem) {
    gSceneMgr->replaceScene(std::make_unique<LoginStoryScene>(LoginStoryScene::afterBattle));
    game.pass(0.1s);
    static_cast<LoginStoryScene&>(gSceneMgr->getScene()).startStoryAnimation();
    // The button to skip appears between 14s and 15.7s after the start. It then begins with 53,
    // and a count in frames instead of seconds would be far off.
    game.pass(14s);
    EXPECT_FALSE(game.has("btnSkip"));
    game.pass(1.7s);
    EXPECT_TRUE(game.text("btnSkip").starts_with("53"));
    game.pass(22s);
    EXPECT_TRUE(game.has("sc3"));
    game.tap("btnSkip");
    game.pass(0.1s);
    EXPECT_FALSE(game.has("sc3"));
}

TEST_F(IntroStoryTest, AShakeComesOnceAndEndsWhereItBegan) {
    loginNewPlayer(game, "a2");
    gSceneMgr->replaceScene(std::make_unique<LoginStoryScene>());
    game.pass(0.1s);
    auto& story = static_cast<LoginStoryScene&>(gSceneMgr->getScene());
    int shakes = 0;
    // Asks for one shake and lets half a second pass, in which it can run and come to rest.
    const auto shake = [&] {
        story.siege()->shakeScreen();
        game.pass(0.5s);
    };
    story.siege()->startShake([&] { ++shakes; });
    shake();
    game.pass(3s);
    shake();
    // The first request fell into the camera's movement and was dropped. The second shake, three
    // seconds later, finds no callback waiting, so the count stays at 0.
    EXPECT_EQ(shakes, 0) << "the camera was moving, and the shake is not kept";

    const Vec2 place = story.cityView().position();
    // Now the camera rests. The callback is given once and two shakes follow, so a count of 2
    // would mean that it had not been used up.
    story.siege()->startShake([&] { ++shakes; });
    shake();
    shake();
    EXPECT_EQ(shakes, 1);
    EXPECT_LT(length(story.cityView().position() - place), 0.1f);
}
