/*
 * Follows training and dismissal from the request to the client's data, with the local server
 * answering in between. Requests go through the proxy, the command's data and gCityArmy show the
 * result, and each request needs a pass before its effect can be read. The second test looks at
 * what a refused request still brings along.
 */
#include "game/army/barracks/HBarracksCommand.h"

#include "core/ServerClock.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/PushNoticeMessages.h"
#include "game/army/CityArmy.h"
#include "game/army/TestArmy.h"
#include "game/army/hospital/HospitalCure.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(Barracks, SoldiersAreTrainedCollectedAndSentHome) {
    TestPlayer player;
    // A reference to the command's own data, so the later expectations see what the answers
    // changed.
    const auto& army = _GPHC<HBarracksCommand>()->getData();
    const auto& proxy = *_GPHP<HBarracksProxy>();
    EXPECT_EQ(army.barracksData.at("41").build_lv, 5);
    EXPECT_EQ(army.soldierData.at("S1").currentCanUseNum(), 280);
    const Scope scope;
    std::vector<std::string> told;
    gEvent->addTaskListener<StartTrain>(scope, [&](const StartTrain& start) { told.push_back(start.id); });
    gQuestions->obey<PushNotice>(scope, [&](const PushNotice& notice) {
        told.push_back(text::of("notice ", static_cast<int>(notice.id)));
    });

    proxy.requestTrainSoldier("41", "S1", 10, false);
    player.pass(0.2);
    EXPECT_THAT(told, ElementsAre("notice 4", "S1"));
    EXPECT_EQ(gCityArmy->getTrainingNum(), 10);
    EXPECT_EQ(gCityArmy->getTrainingNumByType(SoldierType::Archer), 0);
    // Refers to the entry in the queue, which goes when the training is collected; its totalTime
    // is read before that.
    const auto& training = army.soldierTrainQueue.at("S1");
    EXPECT_NEAR(training.endTime - getServerTime(), training.totalTime, 1);
    proxy.requestTrainSoldierFinsh("41", false);
    player.pass(0.2);
    EXPECT_TRUE(army.soldierTrainQueue.contains("S1")) << "its time is not over";
    player.pass(training.totalTime);
    proxy.requestTrainSoldierFinsh("41", false);
    player.pass(0.2);
    EXPECT_FALSE(army.soldierTrainQueue.contains("S1"));
    // The ten new soldiers count only from here on. Of S1, 280 + 10 = 290 can be used, so
    // dismissing 30 leaves 260, and the total falls from 430 to 400.
    EXPECT_EQ(gCityArmy->getSoldiersTotalNum(), 430);

    int left = 0;
    proxy.requestFireSoldier("S1", 30, {}, [&](const std::string&, int count) { left = count; });
    player.pass(0.3);
    EXPECT_EQ(left, 260);
    EXPECT_EQ(gCityArmy->getSoldiersTotalNum(), 400);
}

TEST(Barracks, ARefusedDismissalStillTellsHowLongTheHospitalHeals) {
    TestArmy game;
    // The returned function runs after this call has ended, so it keeps its own copy of the
    // seconds. The cure's end is a point in time, not a duration.
    const auto healFor = [&](double seconds) {
        return [&game, seconds](Data& state) {
            state["maincity"]["building_list"].set(
                "76",
                Data::map({{"build_id", "B17"}, {"build_lv", 1}, {"curetime", game.clock.now() + seconds}}));
        };
    };
    game.comeBackTo(healFor(100));
    // Changes only the server's side: the client still believes in 100 seconds from its login
    // until an answer corrects it.
    game.server.with(
        [&](localserver::World& world) { healFor(40)(world.accounts.at(gNetwork->getToken()).state); });
    _GPHP<HBarracksProxy>()->requestFireSoldier("S1", 99999);
    game.pass(0.2s);
    EXPECT_TRUE(game.has("prompt"));
    // The dismissal was refused, yet the hospital now ends in about 40 seconds, so the refusal's
    // answer was read for the buildings too.
    EXPECT_NEAR(gHospitalCure->getUsedHospital()->curetime, game.clock.now() + 40, 2);
}
