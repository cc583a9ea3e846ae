/*
 * Opens reward pop-ups and steps time to see when they close, when their follow-up runs and when
 * an equipment order goes out. The fixture answers the question for a target with one counter node
 * and writes follow-ups and equipment orders into the same list, so a test can compare their order
 * at once. The last test leaves the fixture and follows an equipment order through to the state of
 * a local server.
 */
#include "ui/rewards/GainRewardView.h"

#include "base/Log.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/lord/UserLordMgr.h"
#include "net/TestNet.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

/// A city whose main screen has a counter for everything.
class GainRewardViewTest : public testing::Test {
protected:
    GainRewardViewTest() {
        counter->setPosition({900, 600});
        // The weak counter is read anew at each question, so a test can take the target away by
        // removing the node.
        gQuestions->answer<RewardTarget>(scope, [this](const RewardTarget&) { return counter; });
        gQuestions->obey<SetLordEquip>(
            scope, [this](const SetLordEquip& order) { happened.push_back(order.equip_idu); });
    }

    BaseScene& scene() { return gSceneMgr->getScene(); }
    bool isOpen() { return scene().getView<GainReward>(); }
    GainReward reward(Data rewards, std::string name, bool flyOnly = false) {
        // The name is copied into the callback, which may run long after this call has returned.
        return {.rewards = std::move(rewards),
                .done = [this, name] { happened.push_back(name); },
                .flyOnly = flyOnly};
    }

    // Must stay the first member: counter enters the city through it while the fixture is being
    // built, and scope, declared later, lets go of its handlers before the core ends.
    TestCore core;
    Weak<Node> counter = core.enter(SceneId::CityScene).make<Node>();
    Scope scope;
    std::vector<std::string> happened;
};

const Data gold = Data::map({{"G", 500}});
using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(GainRewardViewTest, GoesWithItsSceneWithoutAWarning) {
    std::string warnings;
    log::onError(
        scope, [&](const log::Line& line) { warnings += line.text + "\n"; }, log::Level::Warning);
    scene().openView(reward(gold, "framed"));
    core.frame();
    core.phone.listen(scope, "answer", [](const std::string&) {
        gSceneMgr->replaceScene(std::make_unique<BaseScene>(SceneId::TransitionScene));
    });
    // The scene is replaced from within a phone callback while the reward is still open. The 3
    // seconds after it are longer than a framed reward takes, so anything left running would have
    // had time to complain.
    core.phone.raise("answer");
    core.pass(3);
    EXPECT_EQ(warnings, "");
}

TEST_F(GainRewardViewTest, IconsFlyToTheirCounter) {
    scene().openView(reward(Data::map({{"G", 500}, {"PW2", 1}}), "framed"));
    // A framed reward is still open after 1.4 seconds and gone by 1.7, while one that only flies
    // is gone within 0.7. The other tests build on these times.
    core.pass(1.4);
    EXPECT_TRUE(isOpen());
    core.pass(0.3);
    EXPECT_FALSE(isOpen());

    scene().openView(reward(gold, "fly only", true));
    core.pass(0.7);
    EXPECT_FALSE(isOpen());
    EXPECT_THAT(happened, ElementsAre("framed", "fly only"));
    // Whatever the landings did to the counter, it must be back at its plain size.
    EXPECT_EQ(counter->scale().x, 1);
}

TEST_F(GainRewardViewTest, WhatFollowsARewardFollowsWhateverBecomesOfThePopUp) {
    // Takes the pop-up down after 0.5 seconds and looks 0.2 later. That is 0.7 in all, well before
    // a framed reward ends by itself, so its follow-up can only come from the taking down.
    const auto taken = [&](const char* name, auto takeDown) {
        scene().openView(reward(gold, name));
        core.pass(0.5);
        takeDown();
        core.pass(0.2);
    };
    taken("another call", [&] { scene().openView(reward(gold, "met an open one")); });
    // Lets the second reward end by itself, so that its name is in the list before the next case
    // starts.
    core.pass(2);
    taken("all closed", [&] { scene().closeAllOpenView(); });
    taken("another scene", [&] { core.enter(SceneId::BattleScene); });
    EXPECT_THAT(happened, ElementsAre("another call", "met an open one", "all closed", "another scene"));
}

TEST_F(GainRewardViewTest, APanelTakesThePlaceOfIconsThatOnlyFly) {
    // The plus turns each lambda into a plain function pointer. Without it the two would have
    // different types and could not share one braced list.
    for (const auto open : {+[](BaseScene&scene, GainReward panel) { scene.openView(panel); },
                            +[](BaseScene&scene, GainReward panel) { scene.openViewSeq(panel); }}) {
        happened.clear();
        scene().openView(reward(gold, "fly only", true));
        core.pass(0.2);
        open(scene(), reward(gold, "framed"));
        core.pass(0.2);
        // This one must not push the panel away. Alone it would be over after 0.7 seconds, long
        // before the panel, yet its follow-up is expected after the panel's.
        scene().openView(reward(gold, "late", true));
        core.pass(1.2);
        EXPECT_TRUE(isOpen()) << "time to read it";
        core.pass(0.3);
        EXPECT_THAT(happened, ElementsAre("fly only", "framed", "late"));
    }
}

TEST_F(GainRewardViewTest, EquipmentIsPutOnAtTheLandingAndNothingElseFollows) {
    GainReward equipment = reward(Data::map({{"EQ1_1", 1}}), "done");
    equipment.equip = SetLordEquip{"e2"};
    scene().openView(equipment);
    // The order to put the equipment on waits for the landing, between 1.3 and 1.7 seconds. With
    // nothing but equipment in the reward, "done" is not called at all.
    core.pass(1.3);
    EXPECT_THAT(happened, IsEmpty());
    core.pass(0.4);
    EXPECT_THAT(happened, ElementsAre("e2"));

    // With gold beside the equipment both happen: the order first, then the follow-up.
    equipment.rewards.set("G", 500);
    scene().openView(equipment);
    core.pass(1.7);
    EXPECT_THAT(happened, ElementsAre("e2", "e2", "done")) << "the gold has landed, too";
}

TEST_F(GainRewardViewTest, AnEmptyOneHoldsUpNoOther) {
    // Each reward is named after its number of entries, so the names are "1", "0" and "1". The
    // empty one ends right behind the first and the last needs a full showing of its own.
    for (const Data& rewards : {gold, Data::map(), gold})
        scene().openViewSeq(reward(rewards, text::of(rewards.size())));
    core.pass(1.8);
    EXPECT_THAT(happened, ElementsAre("1", "0"));
    core.pass(1.8);
    EXPECT_THAT(happened, ElementsAre("1", "0", "1"));
}

TEST_F(GainRewardViewTest, WithoutAPlaceToFlyToItStillEnds) {
    // The question for a target now yields an empty pointer. The panel still stays its usual time
    // and then calls its follow-up.
    counter->remove();
    scene().openView(reward(gold, "no such button"));
    core.pass(1.4);
    EXPECT_THAT(happened, IsEmpty()) << "time to read it";
    core.pass(0.3);
    EXPECT_THAT(happened, ElementsAre("no such button"));
    core.enter(SceneId::LoginScene);
    scene().openView(reward(gold, "login"));
    core.pass(0.1);
    EXPECT_EQ(happened.back(), "login") << "at once";
}

TEST(LordEquip, IsWornAfterItsFlight) {
    TestNet net;
    const Data lord = Data::map(
        {{"sword", 1000},
         {"lv", 10},
         {"equip_on", Data::map({{"1", Data::map({{"id", "EQ2_1"}, {"eq_idu", "e1"}, {"gem_s", 4}})}})},
         {"equip_bag", Data::map({{"e2", Data::map({{"id", "EQ3_1"}})}})}});
    net.server.with([&](localserver::World& world) {
        // The server gets its own clone, so a change the client makes to its data can't pass for
        // one made by the server.
        world.accounts["token"].state = Data::map({{"lord", lord.clone()}});
    });
    gLordMgr->onLogin({.sections = Data::map({{"lord", lord}})}, {});
    gSceneMgr->getScene().openView(GainReward{
        .rewards = Data::map({{"EQ3_1", 1}}), .equip = SetLordEquip{"e2", true, "e1"}, .noFrame = true});
    net.pass(2);

    const Data info = gUser->getModuleData("lordInfo");
    // The two pieces change places: e2 is worn, and e1 goes into the bag with its gem_s of 4
    // intact. The sword value rises from 1000 to 1100.
    EXPECT_EQ(info["equip_on"]["1"]["eq_idu"].text(), "e2");
    EXPECT_EQ(info["equip_bag"]["e1"]["gem_s"].whole(), 4);
    EXPECT_EQ(info["sword"].whole(), 1100);
    net.server.with([](localserver::World& world) {
        EXPECT_EQ(world.accounts["token"].state["lord"]["equip_on"]["1"]["eq_idu"].text(), "e2");
    });
}

}  // namespace
