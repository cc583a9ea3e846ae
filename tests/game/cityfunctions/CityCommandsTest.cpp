// Research, wall and the functions of the city's buildings, as the server knows them.

#include "core/ServerClock.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/HCompensateCommand.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/HAlchemyCommand.h"
#include "game/cityfunctions/altar/HAltarCommand.h"
#include "game/cityfunctions/embassy/SEmbassyCommand.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/cityfunctions/ship/HShipCommand.h"
#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/research/HTechnologyCommand.h"
#include "game/wall/HCityWallCommand.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

// The answer to an immediate study and the technology list that follows it both carry the new
// level. The test checks the level once between the two and once after both, so a level counted
// twice would show as 2.
TEST(Technology, FinishingAtOnceEmptiesTheQueueAndGivesOneLevel) {
    TestPlayer player;
    const auto& data = _GPHC<HTechnologyCommand>()->getData();
    EXPECT_EQ(data.alreadyHaveTechnology.at("TCM1").lv, 2);
    EXPECT_TRUE(data.technologyQueue.contains("TCD1"));
    // Holding this list back makes the first check, at 0.3, see what the study's own answer did.
    // The check after a further 1 sees the data once the list has come too.
    player.server.upset("GET_All_Technology_Data", {.late = 1});
    _GPHP<HTechnologyProxy>()->requestImmediatelyStudyTechnology({.tech_id = "TCD1"});
    player.pass(0.3);
    EXPECT_TRUE(data.technologyQueue.empty());
    EXPECT_EQ(data.alreadyHaveTechnology.at("TCD1").lv, 1) << "before the list has come";
    player.pass(1);
    EXPECT_EQ(data.alreadyHaveTechnology.at("TCD1").lv, 1);

    _GPHP<HTechnologyProxy>()->requestStudyTechnology({.tech_id = "TCE1", .tech_lv = 2});
    player.pass(0.3);
    // An ordinary study stays in the queue with its end as a server time, here 120 seconds ahead.
    // The margin of 2 takes up the time that passes between request and check.
    EXPECT_NEAR(data.technologyQueue.at("TCE1").endTime - getServerTime(), 120, 2);
}

// The wall's durability is worked out from the clock between two messages. It stands still until
// fire_time and then rises so that it is full at end_time. One message is sent, and the clock is
// then moved into the burning span, the climbing span and past the end.
TEST(Wall, BurningKeepsItsDurabilityThenItClimbsToFull) {
    TestPlayer player;
    auto& wall = *_GPHC<HCityWallCommand>();
    const double now = getServerTime();
    const auto tell = [&](double hp, double fire, double end) {
        wall.setCityWallData(
            Data::map({{"wall_data", Data::map({{"wall_info", Data::map({{"hp", hp},
                                                                         {"max_hp", 2000},
                                                                         {"fire_type", 2},
                                                                         {"fire_time", fire},
                                                                         {"end_time", end}})}})}}));
    };
    // The numbers agree with each other: 2000 - 1200 = 800 missing points, at 40 a second, take
    // the 20 seconds between the fire's end at 10 and the full wall at 30.
    tell(1200, now + 10, now + 30);
    player.pass(5);
    EXPECT_EQ(wall.getStateData().useHp, 1200);
    EXPECT_TRUE(wall.isBurning());
    player.pass(10);  // 40 a second at level 4
    // At 15 seconds the wall has climbed for 5 of them: 1200 + 5 * 40 = 1400, the same as counting
    // 15 seconds back from full. The margin of 45 allows a little more than one second's step.
    EXPECT_NEAR(wall.getStateData().useHp, 2000 - 15 * 40, 45);
    // This brings the total to 31 seconds, one past the end, where the value must stop at max_hp
    // exactly.
    player.pass(16);
    EXPECT_EQ(wall.getStateData().useHp, 2000);
}

TEST(Wall, TrapsAreBuiltAndRepaired) {
    TestPlayer player;
    const auto& wall = _GPHC<HCityWallCommand>()->getData();
    const auto& proxy = *_GPHP<HCityWallProxy>();
    EXPECT_EQ(wall.haveTraps.at("T1").sum(), 46);
    EXPECT_EQ(wall.recoveryData->num, 4);
    // The two requests differ in their last argument. Whatever the second one does, trainData must
    // still hold work afterwards, or the cancelling below would have nothing to cancel.
    proxy.requestTrainTraps("T2", 5, false);
    proxy.requestTrainTraps("T1", 1, true);
    player.pass(0.3);
    EXPECT_TRUE(wall.trainData);
    proxy.requestCancleTrainTraps();
    proxy.requestCancleRecoveryTraps();
    player.pass(0.3);
    EXPECT_FALSE(wall.trainData);
    EXPECT_FALSE(wall.recoveryData);

    // nothing to repair takes no time, so the wall is asked for
    const auto before = player.asked("City_Wall_View_Data");
    // The answer goes straight to the handler with a default TrapWork, not through a request. The
    // extra City_Wall_View_Data counted below therefore comes from handling it, and exactly one is
    // expected.
    _GPHC<HCityWallCommand>()->handleMsg(Reply<Recovery_Traps>{.answer = {TrapWork{}}});
    player.pass(0.3);
    EXPECT_FALSE(wall.recoveryData);
    EXPECT_EQ(player.asked("City_Wall_View_Data"), before + 1);
}

// One player goes through all the functions in turn, on one clock and with one stock of soldiers
// and items. The steps build on each other: soldiers sheltered early are still counted later, and
// the 900 seconds for the alchemist pass for everything after him.
TEST(CityFunctions, OfACityThatHasThem) {
    TestPlayer player("veteran");
    const auto& boosts = *_GPHC<HCityIncreaseCommand>();
    EXPECT_TRUE(boosts.checkHaveShield());
    EXPECT_EQ(boosts.getData().soldierCave["time_id"].whole(), 2);

    // the sanctuary lets its soldiers go
    const auto& shelter = _GPHC<HSanctuaryCommand>()->getData();
    // The reference follows the command's own data, so the same name shows the shelter full here,
    // empty after the return and filled again by the next request.
    EXPECT_EQ(shelter->formation.soldier.at("S2"), 40);
    _GPHP<HSanctuaryProxy>()->requestShelterSoldiersGoBack();
    player.pass(0.3);
    EXPECT_FALSE(shelter);
    _GPHP<HSanctuaryProxy>()->requestShelterSoldiers(3, {.soldier = {{"S1", 100}}});
    player.pass(0.3);
    // The first argument of the request, 3, leads to a stay of 7200 seconds, which is two hours.
    EXPECT_NEAR(shelter->endTime - getServerTime(), 7200, 2);
    // Soldiers in the shelter count as marching: the 100 just sent and the 50 who gather make 150.
    EXPECT_EQ(_GPHC<HBarracksCommand>()->getData().soldierData.at("S1").march,
              150);  // 50 of them are gathering

    // the ship: ordinary goods first, and what was bought is gone
    const auto& goods = _GPHC<HShipCommand>()->getData().itemList;
    EXPECT_EQ(goods.size(), 4u);
    EXPECT_TRUE(goods.back().isSpecial);
    // Buying doesn't shorten the list. The first entry stays in its place and changes its state to
    // Bought.
    _GPHP<HShipProxy>()->requestBuyItem(1);
    player.pass(0.3);
    EXPECT_EQ(goods.front().state, HShipCommand::Bought);
    EXPECT_EQ(gItemMgr->getItemById("EXPH3"), 14);

    // the watchtower, until the scouts have come
    _GPHP<HObservationTowerProxy>()->requestAllData();
    player.pass(0.3);
    EXPECT_EQ(_GPHC<HObservationTowerCommand>()->getData().info.at(0).info.name, "Gruff");

    // the alchemist
    const auto& alchemy = _GPHC<HAlchemyCommand>()->getData();
    EXPECT_EQ(alchemy.alchemyQueue->item_id, "ORE2");
    player.pass(900);
    // The listener writes into this string by reference. It is declared before the scope and so
    // outlives it.
    std::string changed;
    Scope scope;
    gNotificationCenter->addEventListener<SHOW_ALCHEMY_GET_ITEM_VIEW>(
        scope, [&](const auto& shown) { changed = shown.de_id + "->" + writeJson(shown.item_list); });
    _GPHP<HAlchemyProxy>()->requestAlchemyViewData();
    player.pass(0.2);
    _GPHP<HAlchemyProxy>()->requestGetItem(1);
    player.pass(0.3);
    // One comparison covers both halves of the message: the ore that was put in and, as JSON, what
    // came out of it.
    EXPECT_EQ(changed, R"(ORE2->{"H2S":2})");
    EXPECT_FALSE(alchemy.alchemyQueue);

    // prison, altar, compensation
    auto& prison = *_GPHC<HPrisonCommand>();
    _GPHP<HPrisonProxy>()->requestPrisonViewData();
    _GPHP<HAltarProxy>()->requestPrisonAltar();
    _GPHP<HCompensateProxy>()->requestBreakCityCompensateItemList();
    player.pass(0.3);
    EXPECT_EQ(prison.getData().prisonViewData.at("u5").ransom, 400);
    EXPECT_GT(_GPHC<HAltarCommand>()->getData().endTime, getServerTime());
    EXPECT_EQ(_GPHC<HCompensateCommand>()->item_list()["W"].whole(), 500);
    // Letting u5 go leaves one other prisoner, and taking the compensation leaves none to take.
    // Both answers are awaited in one pass, as the requests don't depend on each other.
    _GPHP<HPrisonProxy>()->requestPrisonReleaseLord("u5");
    _GPHP<HCompensateProxy>()->requestGetBreakCityCompensate();
    player.pass(0.3);
    EXPECT_EQ(prison.getPrisonerNums(), 1);
    EXPECT_EQ(_GPHC<HCompensateCommand>()->getCompensateStatus(), HCompensateCommand::None);
}

// The flag haveArmy is read anew from the bind data each time. No lord is stationed here, so
// sending the reinforcements home is enough to turn it false.
TEST(Embassy, KnowsWhetherOtherLordsHaveSoldiersThere) {
    TestPlayer player;
    const auto& embassy = *_GPSC<SEmbassyCommand>();
    _GPSP<SEmbassyProxy>()->requestEmbassyData();
    player.pass(0.5);
    EXPECT_TRUE(embassy.getBindData()["haveArmy"].truth());
    EXPECT_EQ(embassy.refinForceFormation().soldier.at(0).k, "S2");
    EXPECT_FALSE(embassy.stationLordData());
    EXPECT_TRUE(_GPSP<SEmbassyProxy>()->requestRepatriate(SEmbassyProxy::Reinforcements));
    player.pass(0.5);
    EXPECT_FALSE(embassy.getBindData()["haveArmy"].truth());
}
