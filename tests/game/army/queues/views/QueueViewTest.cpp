// The strips of the main screen, and the list of marches.

#include "base/Json.h"
#include "core/MyApp.h"
#include "core/ServerClock.h"
#include "engine/text/RichText.h"
#include "game/SoundScreen.h"
#include "game/army/ArmyMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/queues/QueueMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/guild/GuildMassMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/hud/HudMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/redtips/RedTips.h"
#include "game/research/TechnologyMessages.h"
#include "game/wall/HCityWallCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

// Node names of the strips. Tests put a child's name behind them, as in march + ".clickButton", to
// reach a part of one strip.
const std::string building = "QueueViewBuildUpCell", training = "QueueViewTrainSoldierCell",
                  hospital = "QueueViewHospitalCell", research = "QueueViewTechCell",
                  march = "QueueViewMarchCell", rally = "QueueViewMassCell", alchemy = "QueueViewAlchemyCell",
                  idleBuilders = "QueueFreeViewCell3", idleInstitute = "QueueFreeViewCell5";

// The test city with shortcuts for the strips. Its methods let time pass after acting, because
// answers and redrawn strips come with later frames; a check made at once would see the old state.
class TestQueues : public TestCity {
public:
    using TestCity::TestCity;

    // The text is a RichText, and the cast to a reference throws if the strip has another kind of
    // node there.
    std::string line(const std::string& strip) {
        return dynamic_cast<RichText&>(part(strip + ".labelDes")).text();
    }
    void press(const std::string& strip, const char* part = ".clickButton") {
        tap(strip + part);
        pass(1.5s);
    }
    /// Lists the strips anew, and waits until they show what runs rather than their names.
    void reopen() {
        _GSN(REMOVE_QUEUE_VIEW{});
        _GSN(SHOW_QUEUE_VIEW{});
        // The texts alternate between a strip's name and its work. The research strip stands for
        // all of them, so this needs a city where research runs; it gives up after 4 s.
        for (int second = 0; second < 4 && line(research) == "Research"; ++second) pass(1s);
    }
    /// As if the app had been in the background.
    void skip(std::chrono::duration<double> time) {
        // The clock jumps first, and the 1.5 s after it give the strips the frames they need to
        // notice.
        clock.pass(time.count());
        pass(1.5s);
    }

    // start and end are seconds from now and may be negative. A push with an id that is already
    // known replaces that march, which the tests use to change its type or state.
    void pushMarch(const std::string& id, March_Type type, March_State state, double start, double end) {
        const double now = std::floor(getServerTime());
        Data record = readJson(R"({"startPosX": 120, "startPosY": 240, "endPosX": 7, "endPosY": 9})").data;
        record.set("marchId", id);
        record.set("marchTp", int(type));
        record.set("marchTo", int(state));
        record.set("sTime", now + start);
        record.set("eTime", now + end);
        server.push("Ack_March_Queue_Data", Data::map({{"marchQueueInfo", record}}));
        pass(1.5s);
    }
};

}  // namespace

TEST(QueuePanel, ListsEveryWorkInColumnsAndAlternatesTheirTexts) {
    TestQueues game("veteran");
    game.reopen();
    std::string lines;
    // The children come in the order in which the strips are listed, so the joined string checks
    // the texts and their order together.
    for (const auto& strip : game.part("queues").children())
        lines += dynamic_cast<RichText&>(*strip->child("labelDes")).text() + "|";
    EXPECT_EQ(lines,
              "To X:124 Y:246|Training done|Farm Lv.4|15 wounded|Trap making Lv.1|Troops in hiding|City wall|"
              "4 broken traps|Lair Ore Lv.2|");
    expectSoundScreen(game);

    _GSN(UPDATE_TASK_LAYOUT_SIZE{100});
    // The task list takes 100 off the first column. March heads it at 370, and the hospital is the
    // fourth strip, three steps of 32 lower at 274; alchemy in the next column keeps the full 470.
    EXPECT_EQ(game.part(march).position(), (Vec2{70, 370}));
    EXPECT_EQ(game.part(hospital).position(), (Vec2{70, 274}));
    EXPECT_EQ(game.part(alchemy).position(), (Vec2{320, 470})) << "only the first column gives way";

    game.pass(3.1s);
    // After about three seconds running work shows its name instead of its details, but finished
    // training goes on saying so.
    EXPECT_EQ(game.line(march) + game.line(research), "MarchResearch");
    EXPECT_EQ(game.line(training), "Training done");
}

TEST(QueuePanel, ButtonsOpenTheSpeedUpsOfTheirWork) {
    TestQueues game("veteran");
    // Kept outside the lambda, so a press that asks for nothing would leave the former answer
    // here. The checks notice that because no two neighbouring ones expect the same text.
    SHOW_USE_ITEM_LIST_VIEW asked;
    const auto ask = [&](const std::string& strip, const char* part = ".clickButton") {
        // A scope for each call, so that the listeners of earlier calls do not pile up.
        const Scope listening;
        gNotificationCenter->addEventListener<SHOW_USE_ITEM_LIST_VIEW>(
            listening, [&](const auto& list) { asked = list; });
        game.press(strip, part);
        // The list is closed again, as it would otherwise lie over the next strip.
        _GSN(REMOVE_USE_ITEM_LIST_VIEW{});
        game.pass(0.5s);
        return text::of(int(asked.item_type), " on ", asked.work.build_idu,
                        asked.show_type == 2 ? " with bar" : "");
    };
    // The strip names 69, where the cure is kept, just as the ring's item button does.
    EXPECT_EQ(ask(hospital), "148 on 69 with bar");
    EXPECT_NEAR(*asked.need_num, 1200, 10);
    EXPECT_EQ(ask(research), "14 on 20 with bar");
    EXPECT_EQ(ask("QueueViewCityWallRecoveryCell"), "16 on 2");
    EXPECT_EQ(ask("QueueViewTrapsRecoveryCell"), "16 on repair");

    gSceneMgr->enterWorld();
    game.pass(3s);
    // On the world map the same strips ask for the same items, but without the bar.
    EXPECT_EQ(ask(research), "14 on 20");
    EXPECT_EQ(ask(hospital, ".labelDes"), "148 on 69") << "its text is no way through to the map";

    // The repair is cancelled first and its answer awaited, so that the trap makers are free when
    // the new traps are ordered.
    _GPHP<HCityWallProxy>()->requestCancleRecoveryTraps();
    game.pass(0.5s);
    _GPHP<HCityWallProxy>()->requestTrainTraps("T1", 3, false);
    game.pass(0.5s);
    game.reopen();
    EXPECT_EQ(game.line("QueueViewTrapsBuildCell"), "3 " + _T("arms_name_T1").text);
    EXPECT_EQ(ask("QueueViewTrapsBuildCell"), "16 on train");
}

TEST(QueuePanel, SanctuaryAlchemyAndARallysAttackLeadToTheirScreens) {
    TestQueues game("veteran");
    game.hear<SHOW_SANCTUARYINFOVIEW, SHOW_ALCHEMY_VIEW, SHOW_GUILD_VIEW, SHOW_GUILD_MASS_VIEW>();
    // The id m1 is that of the veteran's own march, so the rally takes its place and one march
    // strip remains.
    game.pushMarch("m1", March_Type::MARCH_TP_RALLY_ATK, March_State::Go, 0, 100);
    for (const std::string& strip : {std::string("QueueViewSanctuaryCell"), alchemy, march}) {
        game.press(strip);
        // Each screen is removed before the next strip is pressed; removing one that is not open
        // does no harm here.
        _GSN(REMOVE_SANCTUARYINFOVIEW{});
        _GSN(REMOVE_ALCHEMY_VIEW{});
    }
    // The last press accounts for two messages: the guild's screen opens first and the list of
    // rallies on top of it.
    EXPECT_EQ(game.heard(), "SHOW_SANCTUARYINFOVIEW SHOW_ALCHEMY_VIEW SHOW_GUILD_VIEW SHOW_GUILD_MASS_VIEW");
}

TEST(QueuePanel, StripsAndBuildingsAgreeAfterTheBackgroundASpeedUpAndANewLogin) {
    TestQueues game("veteran");
    game.comeBackTo([](Data& state) {
        // The veteran's training is already done and has no countdown, so it is set to end in 400
        // s to give the strip and the barracks something to compare.
        state["maincity"]["building_list"]["41"]["train"].set("time", std::floor(getServerTime()) + 400);
    });
    // Reads a time as HH:MM:SS by fixed positions, so 00:20:05 gives 60 * 20 + 5 = 1205. Anything
    // but digits there makes value() throw.
    const auto seconds = [](const std::string& time) {
        const auto part = [&](int at) { return double(text::toWhole(time.substr(at, 2)).value()); };
        return 3600 * part(0) + 60 * part(3) + part(6);
    };
    const auto expectAgreement = [&] {
        // The hospital's strip is compared with the bar over 70, although the cure is kept on 69,
        // so this also covers the shared countdown.
        for (const auto& [strip, slot] : {std::pair{training, 41}, {hospital, 70}, {research, 20}}) {
            const std::string bar = game.text(text::of("over", slot, ".countDown.time"));
            EXPECT_NEAR(seconds(game.text(strip + ".leftTime")), seconds(bar), 1) << strip;
        }
    };
    game.skip(20s);
    expectAgreement();

    const double before = seconds(game.text(hospital + ".leftTime"));
    game.press(hospital);
    for (const char* button : {"SPDT2.btnUse", "btnOk"}) {
        game.tap(button);
        game.pass(1s);
    }
    _GSN(REMOVE_USE_ITEM_LIST_VIEW{});
    game.pass(0.5s);
    // btnOk uses three items of 300 s each. The other 4 s are the waits since before was read: 1.5
    // after the press, 1 after each of two taps and 0.5 after closing.
    EXPECT_NEAR(seconds(game.text(hospital + ".leftTime")), before - 3 * 300 - 4, 1);
    expectAgreement();

    game.comeBackTo([](Data&) {});
    // The data has been loaded anew, so the shortened cure must have reached the server and not
    // just the strip.
    expectAgreement();
}

TEST(QueuePanel, AFreeUpgradeEndsWithOneTapOnTheWorldMapAndTheIdleStripsComeBack) {
    TestQueues game;
    gSceneMgr->enterWorld();
    game.pass(3s);
    EXPECT_FALSE(game.has(idleBuilders) || game.has(idleInstitute));
    // No item list opens here: the one press ends the upgrade, and the idle strip takes the place
    // of the building's.
    game.press(building);
    EXPECT_FALSE(game.on(74).isWorkedOn());
    EXPECT_TRUE(game.has(idleBuilders) && !game.has(building));

    game.skip(900s);
    // After 900 s nothing runs any more, and the two idle strips are the whole panel. They start
    // where the task list has its origin and follow each other 32 apart.
    ASSERT_EQ(game.part("queues").children().size(), 2u);
    const Vec2 belowTasks = game.box("quickLead").origin();
    EXPECT_EQ(game.part(idleBuilders).position(), belowTasks);
    EXPECT_EQ(game.part(idleInstitute).position(), belowTasks - (Vec2{0, 32}));

    game.tap(idleInstitute);
    game.pass(6s);
    EXPECT_TRUE(game.has("branch1"));
    _GSN(REMOVE_RESEARCHINSTITUTEVIEW{});
    game.pass(0.1s);
    // Even with this building at level 1, the idle strip must lead to one whose ring offers an
    // upgrade.
    gCityMgr->buildings.getBuildingByBuildId("B15")->lv = 1;  // the tavern, which has no buttons
    game.tap(idleBuilders);
    game.pass(1s);
    EXPECT_TRUE(game.has("buildControl.upgrade"));
}

TEST(QueuePanel, FinishedTrainingCureAndAlchemyWaitToBeCollected) {
    TestQueues game("veteran");
    // A reference to the live record, so the later reading includes what was collected; before has
    // to be copied as a number.
    const auto& infantry = _GPHC<HBarracksCommand>()->getData().soldierData.at("S1");
    const int before = infantry.currentCanUseNum();
    // Long enough for the cure, the alchemy and the march to end. Finished work keeps its strip
    // until it is pressed.
    game.skip(1200s);
    EXPECT_EQ(game.text(alchemy + ".leftTime"), "00:00:00");
    EXPECT_EQ(game.line(hospital), "Healed");
    game.press(training);
    game.press(hospital);
    EXPECT_FALSE(game.has(training) || game.has(hospital));
    constexpr int fromTheField = 50;
    // 25 come from training, 15 from the hospital, and 50 are the marchers who have returned
    // meanwhile.
    EXPECT_EQ(infantry.currentCanUseNum(), before + 25 + 15 + fromTheField);
}

TEST(QueuePanel, AStripLeavesWithItsRecord) {
    TestQueues game;
    game.pushMarch("a", March_Type::MARCH_TP_LORD_BACK, March_State::Back, 0, 100);
    // A lord on his way back has a march too, but nothing on its strip can be pressed.
    EXPECT_FALSE(game.has(march + ".clickButton"));
    for (const March_State state : {March_State::Stay, March_State::End}) {
        // Each round sets the march going again, since the round before has taken its strip away;
        // otherwise the second state would be checked on a strip already gone.
        game.pushMarch("a", March_Type::MARCH_TP_COLLECT, March_State::Go, 0, 100);
        EXPECT_TRUE(game.has(march + ".clickButton"));
        game.pushMarch("a", March_Type::MARCH_TP_COLLECT, state, 0, 100);
        EXPECT_FALSE(game.has(march));
    }

    // Both rallies are aimed at the player's own guild and differ in the member attacked, so the
    // strip must tell them apart by the uid.
    const auto rallyOf = [&](const char* id, const std::string& target) {
        const Data attacked = Data::map({{"uid", target}, {"gId", _GPHC<HGuildCommand>()->getGid()}});
        return Data::map({{"massId", id},
                          {"endTime", getServerTime() + 500},
                          {"publisher", Data::map({{"uid", "u5"}, {"gId", "3"}})},
                          {"beAttack", attacked}});
    };
    const auto pushRallies = [&](std::vector<Data> rallies) {
        game.server.push("Ack_Mass_View_Data", Data::map({{"massList", Data::list(std::move(rallies))}}));
        game.pass(1.5s);
    };
    // The rally against the player is second in the list, so opening simply the first would show
    // up as the wrong id.
    pushRallies({rallyOf("other", "u1"), rallyOf("own", _GPHC<HWorldCommand>()->getUserUidk())});
    gNotificationCenter->addEventListener<SHOW_PARTAKEMASSVIEW>(
        game.scope, [&](const auto& shown) { game.note(text::of(shown.options.massId, shown.tp)); });
    game.press(rally);
    EXPECT_EQ(game.heard(), "own2");
    // A push replaces the whole list. What remains is aimed at another member, and that alone
    // earns no strip.
    pushRallies({rallyOf("other", "u1")});
    EXPECT_FALSE(game.has(rally));
}

TEST(QueuePanel, ServerTextIsNoMarkup) {
    TestQueues game("veteran");
    // What follows GEM is shown as the level, so the tag ends up in the strip's text and must be
    // readable there instead of breaking the line.
    game.comeBackTo([](Data& state) { state["alchemy_data"]["1"].set("id", "GEM<br/>1"); });
    game.reopen();
    EXPECT_EQ(game.line(alchemy), "Lair Ore Lv.<br/>1");
}

TEST(QueuePanel, AnotherAccountHasNoneOfTheFormersStrips) {
    TestQueues game("veteran");
    // Back at the login the same app goes on running, so whatever the former account left in its
    // managers would appear after the next login.
    gApp->returnToLogin();
    game.pass(1s);
    game.login();
    EXPECT_FALSE(game.has(march) || game.has(training) || game.has(hospital));
    EXPECT_EQ(gRedTips->marchNums.get(), 0);
}

TEST(MarchList, AMarchIsInspectedSpedUpAndRecalled) {
    TestQueues game("veteran");
    const auto tap = [&](const char* name) {
        game.tap(name);
        game.pass(1s);
    };
    EXPECT_EQ(gRedTips->marchNums.get(), 1);

    tap("MARCH");
    expectSoundScreen(game);
    EXPECT_EQ(game.text("march_m1.target"), "Farmland Lv.3 (X:124 Y:246)");
    // Looking at the soldiers closes the list of marches, which is why it is opened anew below.
    tap("btnGetInfo");
    EXPECT_FALSE(game.has("marches"));
    EXPECT_EQ(game.text("soldiers.count"), "50");
    EXPECT_EQ(game.text("heading"), "Soldiers") << "no heroes and no lord";
    tap("btnClose");

    tap("MARCH");
    tap("btnRecall");
    tap("RECALL_M.btnUse");
    game.reopen();
    // The recalled march now heads for 120, 240, where it had set out from.
    EXPECT_EQ(game.line(march), "To X:120 Y:240");
    tap("MARCH");
    EXPECT_EQ(game.text("march_m1.doing"), "Returning");
    EXPECT_FALSE(game.has("btnRecall"));
    // Without a recall button the remaining one moves to the place meant for a single button.
    EXPECT_EQ(game.part("btnGo").position(), game.part("singleButton").position());

    // A live reference: the 50 marchers are read here and again, as 0, once the army is home.
    const auto& infantry = _GPHC<HBarracksCommand>()->getData().soldierData.at("S1");
    EXPECT_EQ(infantry.march, 50);
    tap("btnAccelerate");
    // The item covers the rest of the way, so within 2 s the march, its strip and the badge have
    // to go together.
    tap("SPD_M1.btnUse");
    _GSN(REMOVE_USE_ITEM_LIST_VIEW{});
    game.pass(2s);
    EXPECT_TRUE(game.has("noMarch") && !game.has(march));
    EXPECT_EQ(gRedTips->marchNums.get(), 0);
    EXPECT_EQ(infantry.march, 0);
}

TEST(MarchList, AnArmyIsCalledHomeARallyDismissedAndAMarchFoundOnTheMap) {
    TestQueues game("veteran");
    game.comeBackTo(
        [](Data& state) { state["more"]["marches"]["m1"].set("marchTo", int(March_State::Stay)); });
    // Opens the list and presses one button in it. Each order closes the list, so the next one has
    // to open it again.
    const auto order = [&](const char* button) {
        for (const char* name : {"MARCH", button}) {
            game.tap(name);
            game.pass(1s);
        }
        EXPECT_FALSE(game.has("marches")) << button;
    };
    EXPECT_FALSE(game.has(march));
    order("btnBack");
    EXPECT_TRUE(game.has(march));

    game.pushMarch("a", March_Type::MARCH_TP_RALLY_ATK, March_State::Go, 0, 100);
    // This button belongs to the rally; m1 is also listed but offers others, and so btnGo is
    // reached through march_m1 below.
    order("btnDismiss");
    EXPECT_EQ(game.server.received("Req_Mass_Cancle_By_Publisger").size(), 1u);

    order("march_m1.btnGo");
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::WorldScene);
}

TEST(MarchList, FollowsThePushesInTheOrderOfDeparture) {
    TestQueues game;
    _GSN(SHOW_LEGIONINFOVIEW{});
    EXPECT_TRUE(game.has("noMarch"));
    // It sets out and arrives in 100 s, a way of no length for which no progress can be shown.
    game.pushMarch("a", March_Type::MARCH_TP_RALLY_ATK, March_State::Go, 100, 100);
    // Pushed second but set out 10 s ago, so it must stand above the other; y grows upwards.
    game.pushMarch("b", March_Type::MARCH_TP_SCOUT, March_State::Go, -10, 4);
    EXPECT_FALSE(game.has("noMarch"));
    EXPECT_GT(game.box("march_b").y, game.box("march_a").y);
    EXPECT_TRUE(game.has("march_a.btnDismiss") && !game.has("march_a.progress")) << "it ends as it starts";
    EXPECT_TRUE(game.has("march_b.progress"));
    // With the 1.5 s inside pushMarch more than the 4 s have gone by, and the bar vanishes without
    // another push.
    game.pass(4s);
    EXPECT_TRUE(game.has("march_b.btnGo") && !game.has("march_b.progress"));
}
