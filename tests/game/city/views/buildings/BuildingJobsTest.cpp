// Training, cure, research and alchemy as the map shows them, and the help with a construction.

#include "core/Timer.h"
#include "core/messages/PlotEvents.h"
#include "game/army/SoldierWalkMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/city/CityMessages.h"
#include "game/city/Costs.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/items/HItemsCommand.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "game/task/TaskMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

constexpr int castle = 1, alchemist = 10, institute = 20, barracks = 41, usedHospital = 69, highHospital = 70;

const SoldierDataStruct& infantry() { return _GPHC<HBarracksCommand>()->getData().soldierData.at("S1"); }

int levelOf(const char* tech) {
    const auto& known = _GPHC<HTechnologyCommand>()->getData().alreadyHaveTechnology;
    return known.contains(tech) ? known.at(tech).lv : 0;
}

void hearTrainings(TestCity& city) {
    gEvent->addTaskListener<TRAIN_SOLDIER>(
        city.scope, [&](const TRAIN_SOLDIER& done) { city.note(text::of("trained ", done.num)); });
    gQuestions->obey<SoldierMove>(city.scope,
                                  [&](const SoldierMove& walk) { city.note("walk " + walk.soldier); });
}

/// Presses the ring's item button and returns what the item list is asked for.
SHOW_USE_ITEM_LIST_VIEW askForItems(TestCity& city) {
    SHOW_USE_ITEM_LIST_VIEW asked;
    const Scope scope;
    gNotificationCenter->addEventListener<SHOW_USE_ITEM_LIST_VIEW>(scope,
                                                                   [&](const auto& list) { asked = list; });
    city.press("job_item");
    return asked;
}

/// Buys the rest of the building's job, and expects it to cost what its time is priced at.
void finishForDiamonds(TestCity& city, int slot, const std::string& timer) {
    city.tapBuilding(slot);
    const double diamonds = gUser->getItem("D"),
                 price = getNeedDiamond({.need_time = gTimer->getCountDown(timer)});
    city.press("job_imme");
    city.confirm();
    EXPECT_NEAR(diamonds - gUser->getItem("D"), price, 1);
    EXPECT_FALSE(city.isOver(slot, "countDown"));
    EXPECT_FALSE(city.isOver(slot, "collect"));
}

/// Who asks for help without a guild is shown how to find one.
void closeGuilds(TestCity& city) {
    city.pass(0.5s);
    if (city.has("btnJoin")) city.tap("btnJoin");
    city.pass(0.5s);
    while (city.has("btnClose")) {
        city.tap("btnClose");
        city.pass(0.5s);
    }
}
void askForHelp(TestCity& city) {
    city.tapOver(institute, "help");
    closeGuilds(city);
}

void freeTheQueue(TestCity& city) {
    gCityMgr->orders.finishForFree(city.on(74));
    city.pass(1.2s);
}

}  // namespace

TEST(BuildingJobs, AFinishedTrainingIsCollectedOnceAndCountsOnlyWhenAccepted) {
    TestCity city("veteran");
    hearTrainings(city);
    EXPECT_FALSE(city.isOver(barracks, "countDown"));
    city.server.upset("TRAIN_SOLDIER_FINSH", {.refusal = "word_notAllowed"});
    city.tapBuilding(barracks);
    EXPECT_TRUE(city.isOver(barracks, "collect"));
    EXPECT_EQ(city.heard(), "");

    city.server.upset("TRAIN_SOLDIER_FINSH", {.late = 2});
    city.tapBuilding(barracks);
    EXPECT_FALSE(city.isOver(barracks, "collect"));
    _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh("41", false);
    city.pass(2s);
    EXPECT_EQ(city.server.received("TRAIN_SOLDIER_FINSH").size(), 2);
    EXPECT_EQ(infantry().sum, 325);
    EXPECT_EQ(city.heard(), "trained 25 walk S1");
    EXPECT_EQ(city.ring(), "");
    EXPECT_FALSE(city.has("building41.drill"));
    EXPECT_TRUE(city.has("building41.BuildingIdel"));
}

TEST(BuildingJobs, ATrainingFollowsItsBarracksAndChangesAnOpenRingWhenItEnds) {
    TestCity city;
    gCityMgr->orders.move(city.on(barracks), 42);
    city.pass(0.3s);
    _GPHP<HBarracksProxy>()->requestTrainSoldier("42", "S1", 4, false);
    city.pass(0.3s);
    EXPECT_TRUE(city.isOver(42, "countDown"));
    gCityMgr->orders.move(city.on(42), 43);
    city.pass(0.3s);
    EXPECT_TRUE(city.isOver(43, "countDown"));

    city.comeBackTo([](Data&) {});
    gEvent->addTaskListener<TrainComplete>(city.scope,
                                           [&](const TrainComplete& done) { city.note(done.id); });
    city.tapBuilding(43);
    EXPECT_EQ(city.ring(), "buildingInfo enter job_item job_imme");
    EXPECT_FALSE(city.has("building43.BuildingIdel"));
    const Weak<Node> drill = city.part("building43.drill");
    city.clock.pass(70);
    city.pass(1.5s);
    EXPECT_EQ(city.ring(), "buildingInfo upgrade enter");
    EXPECT_TRUE(city.isOver(43, "collect"));
    EXPECT_TRUE(drill) << "the same soldiers all the time";
    EXPECT_EQ(city.heard(), "S1");
}

TEST(BuildingJobs, ATrainingIsBoughtOffOrOrderedAtOnce) {
    TestCity city;
    hearTrainings(city);
    _GPHP<HBarracksProxy>()->requestTrainSoldier("41", "S1", 10, false);
    city.pass(0.3s);
    finishForDiamonds(city, barracks, _GPHC<HBarracksCommand>()->getTimerID("41"));
    EXPECT_EQ(city.heard(), "trained 10 walk S1");
    _GPHP<HBarracksProxy>()->requestTrainSoldier("41", "S1", 7, true);
    city.pass(0.5s);
    EXPECT_EQ(city.heard(), "trained 7 walk S1");
    EXPECT_EQ(infantry().sum, 317);
}

TEST(BuildingJobs, AllHospitalsShareOneCure) {
    TestCity city("veteran");
    const auto time = [&](int slot) { return city.text(text::of("over", slot, ".countDown.time")); };
    city.tapBuilding(highHospital);
    EXPECT_EQ(city.ring(), "buildingInfo job_item job_imme");
    const auto asked = askForItems(city);
    EXPECT_EQ(asked.item_type, ITEM_TYPE::TAP);
    EXPECT_EQ(asked.work.build_idu, text::of(usedHospital));
    EXPECT_NEAR(asked.need_num.value(), 1195, 5);

    city.comeBackTo([](Data& state) { state["bagView"]["item_list"].set("SPDT4", 1); });
    const double left = gTimer->getCountDown(gHospitalCure->getTimerID());
    _GPHP<HItemsProxy>()->requestUseItem({.itemId = "SPDT4", .itemNum = 1, .isDiamond = 1, .object = "70"});
    city.pass(1.2s);
    EXPECT_NEAR(gTimer->getCountDown(gHospitalCure->getTimerID()), left - item::getFirstEffect("SPDT4"), 3);
    EXPECT_EQ(time(usedHospital), time(highHospital));

    city.clock.pass(left);
    city.pass(1.2s);
    EXPECT_TRUE(city.isOver(usedHospital, "collect"));
    city.tapBuilding(highHospital);
    const auto sent = city.server.received("BuildingAction.finishCure");
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0]["build_idu"].whole(), usedHospital);
    EXPECT_EQ(infantry().hurt, 5);

    _GPHP<HBarracksProxy>()->requestFireSoldier("S1", 1);
    city.pass(1.5s);
    for (const int slot : {usedHospital, highHospital}) {
        EXPECT_FALSE(city.isOver(slot, "collect"));
        EXPECT_TRUE(city.isOver(slot, "wounded"));
    }
    city.tapBuilding(highHospital);
    EXPECT_EQ(city.ring(), "buildingInfo upgrade treat");
}

TEST(BuildingJobs, ACureIsBoughtOffAtTheHighestHospital) {
    TestCity city("veteran");
    city.comeBackTo([](Data& state) {
        for (Data& kind : state["soldier_list"].values()) kind.set("cnum", kind["hurt"]);
    });
    gCityMgr->orders.remove(city.on(highHospital));
    city.pass(3s);
    finishForDiamonds(city, usedHospital, gHospitalCure->getTimerID());
    EXPECT_EQ(city.server.received("BuildingAction.finishCure").at(0)["build_idu"].whole(), highHospital)
        << "it was not torn down while soldiers were wounded";
    city.tapBuilding(usedHospital);
    EXPECT_EQ(city.ring(), "buildingInfo upgrade");
}

TEST(BuildingJobs, AConstructionKeepsItsBarAndButtonWhenTheJobEnds) {
    TestCity city("veteran");
    city.comeBackTo([&](Data& state) {
        state["maincity"]["queue"]["1"].set("build_idu", highHospital);
        state["maincity"]["queue"]["1"].set("time", city.clock.now() + 200);
        state["maincity"]["building_list"]["69"].set("curetime", city.clock.now() + 20);
    });
    city.clock.pass(30);
    city.pass(1.2s);
    EXPECT_FALSE(city.isOver(usedHospital, "countDown"));
    EXPECT_TRUE(city.isOver(highHospital, "countDown"));
    EXPECT_TRUE(city.isOver(highHospital, "free"));
}

TEST(BuildingJobs, AResearchEndsOutsideTheCityWithOneLevelMore) {
    TestCity city;
    askForHelp(city);
    city.tapBuilding(institute);
    EXPECT_EQ(city.ring(), "buildingInfo study job_item job_imme");

    gSceneMgr->enterWorld();
    city.pass(3s);
    city.clock.pass(900);
    city.pass(1.2s);
    EXPECT_EQ(levelOf("TCD1"), 1);
    gSceneMgr->enterMainCity();
    city.pass(3s);
    EXPECT_EQ(levelOf("TCD1"), 1);
    EXPECT_TRUE(city.has("building20.BuildingIdel"));
    city.tapBuilding(institute);
    EXPECT_EQ(city.ring(), "buildingInfo upgrade study");

    city.comeBackTo([](Data&) {});
    EXPECT_EQ(levelOf("TCD1"), 1) << "also when it ended before the login";
}

TEST(BuildingJobs, AResearchIsHurriedByTheGuildAndBoughtOff) {
    TestCity city;
    askForHelp(city);
    const std::string timer = HTechnologyCommand::getTimerID("TCD1");
    finishForDiamonds(city, institute, timer);
    EXPECT_EQ(levelOf("TCD1"), 1);

    _GPHP<HTechnologyProxy>()->requestStudyTechnology("20", {.tech_id = "TCE1", .tech_lv = 2});
    city.pass(0.3s);
    EXPECT_TRUE(city.isOver(institute, "help")) << "each research has its own request";
    askForHelp(city);
    city.tapBuilding(institute);
    city.press("job_imme");
    tell(HurryResearch{city.clock.now()});
    city.pass(1.2s);
    EXPECT_EQ(levelOf("TCE1"), 2);
    city.confirm();
    EXPECT_EQ(city.server.received("Immediately_Study_Technology").size(), 1) << "nothing was left to buy";
}

TEST(BuildingJobs, TheAlchemistsMarkerIsGoneAtTheNextEntryUntilHisDataComes) {
    TestCity city("veteran");
    city.hear<SHOW_ALCHEMY_VIEW>();
    EXPECT_TRUE(city.isOver(alchemist, "countDown"));
    city.clock.pass(900);
    city.pass(1.2s);
    EXPECT_FALSE(city.isOver(alchemist, "countDown"));
    EXPECT_FALSE(city.has("building10.BuildingIdel"));
    EXPECT_TRUE(city.isOver(alchemist, "collect"));

    gSceneMgr->enterMainCity();
    city.pass(3s);
    EXPECT_FALSE(city.isOver(alchemist, "collect"));
    city.comeBackTo([](Data&) {});
    city.hear<SHOW_ALCHEMY_VIEW>();
    city.tapOver(alchemist, "collect");
    EXPECT_EQ(city.heard(), "SHOW_ALCHEMY_VIEW");
    EXPECT_FALSE(city.server.received("Alchemy_View").empty());
}

TEST(BuildingJobs, HelpIsAskedOnceAndTheFreeFinishComesAtItsTime) {
    TestCity city;
    city.hear<SHOW_GUILD_LIST_VIEW>();
    freeTheQueue(city);
    gCityMgr->orders.levelUp(city.on(castle));
    city.pass(0.5s);
    EXPECT_TRUE(city.isOver(castle, "help"));
    city.tapBuilding(castle);
    EXPECT_EQ(city.heard(), "SHOW_GUILD_LIST_VIEW");
    closeGuilds(city);
    EXPECT_EQ(city.ring(), "");
    EXPECT_FALSE(city.isOver(castle, "help"));
    city.tapBuilding(castle);
    EXPECT_EQ(city.ring(), "buildingInfo speedUp_imme speedUp_item information gain");

    city.clock.pass(city.on(castle).need_time - 303);
    city.pass(1.2s);
    EXPECT_FALSE(city.isOver(castle, "free"));
    city.pass(3s);
    EXPECT_TRUE(city.isOver(castle, "free"));
}

TEST(BuildingJobs, TheGuildsListDecidesOnHelpAndLosesOnlyTheOwnRequest) {
    TestCity city;
    auto& guild = *_GPHC<HGuildCommand>();
    guild.enter({.guild = {.guildId = "1"}});
    gQuestions->obey<AskGroupHelp>(city.scope, [&](const AskGroupHelp& order) {
        city.note(text::of(order.build_idu, '/', static_cast<int>(order.type)));
    });
    city.obey<RequestGuildHelpList>();
    city.tapOver(institute, "help");
    EXPECT_EQ(city.heard(), "20/2");

    freeTheQueue(city);
    EXPECT_EQ(city.heard(), "RequestGuildHelpList");
    const Data request =
        Data::map({{"1", Data::map({{"type", 1}, {"idu", castle}, {"start_time", 1}, {"end_time", 2}})}});
    guild.setHelpList(
        Data::map({{gUser->getModuleData("lordInfo")["uidk"].text(), request}, {"other", request}}));
    gCityMgr->orders.levelUp(city.on(castle));
    city.pass(0.5s);
    EXPECT_FALSE(city.isOver(castle, "help"));
    city.clock.pass(900);
    city.pass(1.2s);
    ASSERT_EQ(guild.getHelpList().size(), 1);
    EXPECT_EQ(guild.getHelpList().begin()->second.userId, "other");
}

TEST(BuildingJobs, AnOpenRingLeavesTheCountDownReadable) {
    TestCity city("veteran");
    const Vec2 foot = city.part("over70.countDown").position();
    city.tapBuilding(highHospital);
    const Rect bar = city.box("over70.countDown");
    for (const char* button : {"buildingInfo", "job_item", "job_imme"}) {
        const Rect box = city.box(text::of("buildControl.", button));
        EXPECT_LE(box.top(), bar.y) << button;
    }
    getCityView()->unselectAllBuildings();
    EXPECT_EQ(city.part("over70.countDown").position(), foot);
}

TEST(BuildingJobs, TheFreeButtonLiesOverAMarkerAndGoesWithItsAnswer) {
    TestCity city("veteran");
    city.comeBackTo([](Data& state) { state["maincity"]["queue"]["1"].set("build_idu", barracks); });
    city.lookAt(barracks);
    city.tap("over41.free");
    city.pass(0.1s);
    EXPECT_FALSE(city.isOver(barracks, "free"));
    EXPECT_EQ(city.server.received("BuildingAction.freeBuild").size(), 1);
    EXPECT_TRUE(city.isOver(barracks, "collect")) << "one touch presses one button";
    city.tapOver(barracks, "collect");
    EXPECT_EQ(infantry().sum, 325);
}

TEST(BuildingJobs, AConstructionThatEndsBeforeItsPurchaseArrivesCostsNothing) {
    TestCity city;
    const double diamonds = gUser->getItem("D");
    city.server.with([&](localserver::World& world) {
        world.accounts.at(gNetwork->getToken()).state["maincity"]["queue"]["1"].set("time", 1);
    });
    gCityMgr->orders.finishAtOnce(city.on(74));
    city.pass(1.5s);
    EXPECT_EQ(city.on(74).build_lv(), 4);
    EXPECT_EQ(gUser->getItem("D"), diamonds);
}
