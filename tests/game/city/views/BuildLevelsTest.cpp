// The upgrade dialog with its list of effects, and the table of levels behind it.

#include "game/SoundScreen.h"
#include "game/buffs/BuffMgr.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/views/EffectDescView.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/items/lists/ItemListMessages.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/tips/QVIconTips.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;
using testing::Not;

namespace {

// Waits until the dialog has come up, then checks the screen as a whole, so that a test which
// opens a view covers its layout as well.
void open(TestCity& city, const ViewArguments& view) {
    gCityMgr->openView(view);
    city.pass(0.6s);
    expectSoundScreen(city);
}

// Changes the server's record and comes back to the city, since the game learns of the new level
// by reading that record.
void setLevel(TestCity& city, const char* slot, int lv) {
    city.comeBackTo([&](Data& state) { state["maincity"]["building_list"][slot].set("build_lv", lv); });
}

}  // namespace

TEST(BuildLvUpDialog, AMissingBuildingStopsDiamondsTooAndItsArrowLeadsThere) {
    TestCity city;
    // Two needs are unmet at once: the warehouse on slot 23 is one level short, and there is too
    // little stone. The plain upgrade names the stone first.
    setLevel(city, "23", 3);
    gUser->getUserInfo()["score"].set("S", 10);
    open(city, BuildLvUpCommon{1});
    city.tap("btnUpgrade");
    EXPECT_EQ(city.text("prompt"), "You have too little Stone.");
    city.pass(0.7s);  // into the first blink
    EXPECT_EQ(city.box("needs.outline").width, city.box("needs").width / 2);

    // Diamonds can replace resources but not a building, so even after the yes no request may be
    // sent.
    city.tap("btnUpgradeNow");
    city.pass(0.6s);
    city.confirm();
    EXPECT_EQ(city.text("prompt"), "Warehouse has to reach level 4 first.");
    EXPECT_TRUE(city.server.received("BuildingAction.immediatelyBuildingUpgrade").empty());

    city.tap("btnGo");
    city.pass(1s);
    EXPECT_FALSE(city.has("btnUpgrade"));
    const CityCamera camera = getCityView()->camera();
    // The camera may not be able to centre a place, so it is compared with the position as fixed()
    // returns it.
    EXPECT_LT(length(camera.position - camera.lookingAt(CityView::placeOf(23)).fixed().position), 1);
}

TEST(BuildLvUpDialog, DiamondsRaiseAtOnceOrLeadToTheShop) {
    TestCity city;
    city.hear<SHOW_PAYMENT_VIEW>();
    // With this mark the dialog does not ask before it spends, which is why no confirm follows the
    // tap below.
    gPromptMarks->addPromtKey("build_upgrade_immed");
    open(city, BuildLvUpCommon{45});
    EXPECT_THAT(city.text("harvest"), HasSubstr("Ready to harvest"));
    // The price is read from the dialog, so what is shown and what is paid have to be the same.
    const double left = gUser->getItem("D") - std::stod(city.text("price"));
    const auto power = [] { return gUser->getModuleData("lordInfo")["sword"].whole(); };
    const std::int64_t powerBefore = power();
    city.tap("btnUpgradeNow");
    city.pass(1.2s);
    EXPECT_EQ(city.on(45).build_lv(), 5);
    EXPECT_EQ(gUser->getItem("D"), left);
    EXPECT_GT(power(), powerBefore);

    // Without diamonds a question comes up instead; its yes closes the dialog and asks for the
    // shop.
    gUser->getUserInfo()["score"].set("D", 0);
    open(city, BuildLvUpCommon{45});
    city.tap("btnUpgradeNow");
    city.pass(0.6s);
    city.tap("btnOk");
    EXPECT_EQ(city.heard(), "SHOW_PAYMENT_VIEW");
    EXPECT_FALSE(city.has("btnUpgradeNow"));
}

TEST(BuildLvUpDialog, ABuffShortensTimeAndPrice) {
    TestCity city;
    city.comeBackTo([](Data& state) { state["more"]["late"]["update_buff"].set("10_spd_build", 0.25); });
    open(city, BuildLvUpCommon{1});
    // The buff raises the speed and does not cut the time: 13:40 are 820 seconds, and 820 / 1.25 =
    // 656, which is 10:56. A quarter off would have been 615.
    EXPECT_EQ(city.text("buffedTime") + " " + city.text("usualTime"), "00:10:56 00:13:40");
    const double left = gUser->getItem("D") - std::stod(city.text("price"));
    city.tap("btnUpgradeNow");
    city.pass(0.6s);
    city.confirm();
    EXPECT_EQ(city.on(1).build_lv(), 6);
    EXPECT_EQ(gUser->getItem("D"), left);
}

TEST(BuildLvUpDialog, TheLastShieldedCastleAsksFirst) {
    TestCity city;
    // One level below the step that ends the shield, so the upgrade has to ask first.
    setLevel(city, "1", 7);
    gBuffMgr->setTimeShieldBuff(Data::list({Data::map({{"add", 2}, {"endTime", city.clock.now() + 600}})}));
    open(city, BuildLvUpCommon{1});
    // The no comes first: a prompt left over from the yes would hide a mistake there.
    for (const auto& [answer, goesOn] : {std::pair{"btn2", false}, {"btn1", true}}) {
        city.tap("btnUpgrade");
        city.pass(0.6s);
        city.tap(answer);
        city.pass(0.3s);
        EXPECT_EQ(city.has("prompt"), goesOn) << "what is missing is told only after a yes";
    }
}

TEST(BuildLvUpDialog, AShortItemIsOfferedForSale) {
    TestCity city;
    BuildingRow row = building::getConfigById_Lv("B1", 6);
    // Three more than the player owns, so the shop must be asked for exactly the 3 that are
    // missing, not for the whole need.
    row.need_item = {{"GH", 3 + gUser->getItem("GH")}};
    // The castle stands at 5, and the dialog reads the row of the level to come.
    buildingTable.overlay("B1_6", row);
    gNotificationCenter->addEventListener<SHOW_BATCHBUYVIEW>(
        city.scope, [&](const auto& sale) { city.note(text::of(sale.item_id, " ", *sale.item_num)); });
    open(city, BuildLvUpCommon{1});
    city.tap("shortCost.btnAdd");
    EXPECT_EQ(city.heard(), "GH 3");
}

TEST(BuildLvUpDialog, FollowsItsBuildingWhenTheRunningWorkEnds) {
    TestCity city;
    const int farm = 74, lv = city.on(farm).build_lv();
    open(city, BuildLvUpCommon{farm});
    // Ends the farm's work while the dialog is open. It has to show the new level and drop the
    // button for a work that no longer runs.
    city.clock.pass(90);
    city.pass(1.5s);
    EXPECT_EQ(city.text("labelTitle"), text::of("Farm Lv.", lv + 1));
    EXPECT_FALSE(city.has("btnHurry"));
}

TEST(BuildLvUpDialog, AWorkThatEndsBeforeItIsBoughtOffCostsNothing) {
    TestCity city;
    const int farm = 74, lv = city.on(farm).build_lv();
    const double diamonds = gUser->getItem("D");
    open(city, BuildLvUpCommon{farm});
    city.tap("btnUpgrade");
    EXPECT_EQ(city.text("prompt"), "Farm is being raised");
    city.tap("btnUpgradeNow");
    city.pass(0.6s);
    // The question is already open when the work ends by itself. The late yes must neither cost
    // anything nor raise the farm once more: lv + 1, not lv + 2.
    city.clock.pass(90);
    city.pass(1.5s);
    city.confirm();
    EXPECT_EQ(city.on(farm).build_lv(), lv + 1);
    EXPECT_EQ(gUser->getItem("D"), diamonds);
}

TEST(BuildLvUpDialog, TheTopLevelHasNoButtonsButItsTable) {
    TestCity city;
    setLevel(city, "23", 30);
    open(city, BuildLvUpCommon{23});
    EXPECT_TRUE(city.has("topLevel"));
    EXPECT_FALSE(city.has("btnUpgrade") || city.has("btnUpgradeNow"));
    // There is no next level to show, but the table still opens, with row 30 as the chosen one.
    city.tap("Button_1");
    city.pass(0.6s);
    EXPECT_EQ(city.text("chosenLevel.column1") + " " + city.text("chosenLevel.column2"), "30 98000");
}

TEST(BuildLvUpTable, ThePrisonListsTimesTopEffectAndBonuses) {
    TestCity city;
    open(city, BuildLvUpDesc{"B25", 3});
    EXPECT_EQ(city.text("chosenLevel.column2"), "48 hours");
    for (const char* piece : {"The shortest wait", "21-40", "5%"})
        EXPECT_THAT(city.text("prison"), HasSubstr(piece));
}

TEST(BuildLvUpTable, ManyColumnsShareTheWidthAndTheirTextsStayInTheirRows) {
    TestCity city;
    BuildingRow row = building::getConfigById_Lv("B1", 1);
    // A copied row still shares its effect_show with the table. Without the clone the new keys
    // would end up in the original row too.
    row.effect_show = row.effect_show.clone();
    for (const char* key : {"trap_num", "def_hero", "limit_res"}) row.effect_show.set(key, 1);
    buildingTable.overlay("B1_1", row);
    open(city, BuildLvUpDesc{"B1", 2});
    // Nine columns share a width of 890, and the middle of the last one lies at 8.5 / 9 of it,
    // about 840.6.
    EXPECT_NEAR(city.part("chosenLevel.column9").position().x, 890 * 8.5 / 9, 1);
}

TEST(EffectDescView, ListsWhatALevelGives) {
    using enum EffectDescView::Show;
    TestCity city;
    // A level that adds no power and has no effects, for the case that expects "Power +0" and
    // "None".
    buildingTable.overlay("B19_2", [] {
        BuildingRow row = building::getConfigById_Lv("B19", 2);
        row.power_num = building::getConfigById_Lv("B19", 1).power_num;
        row.effect_show = {};
        return row;
    }());
    struct Case {
        const char* id;
        int lv;
        EffectDescView::Show show;
        std::vector<const char*> shown, absent;
    };
    // Next shows what the coming level adds and Present what this one gives. At the top level, 30,
    // Next falls back to "Gives now". A castle step does not mention power at all, and B15 shows
    // neither heading nor power.
    const Case cases[] = {
        {"B20", 1, Next, {"Upgrade Effects", "Power +30", "14000", "Iron: 11000"}, {}},
        {"B20", 30, Next, {"Gives now", "98000"}, {"Upgrade Effects"}},
        {"B18", 1, Present, {"Gives now", "Power +66", "500"}, {}},
        {"B1", 5, Next, {"Hospital, altar"}, {"Power"}},
        {"B19", 1, Next, {"Power +0", "None"}, {}},
        {"B15", 1, Next, {}, {"Upgrade Effects", "Power"}},
    };
    for (const auto& [id, lv, show, shown, absent] : cases) {
        Node& list = getCityView()->make<EffectDescView>(id, lv, show);
        list.setName("tried");
        for (const char* piece : shown) EXPECT_THAT(city.text("tried"), HasSubstr(piece)) << id;
        for (const char* piece : absent) EXPECT_THAT(city.text("tried"), Not(HasSubstr(piece))) << id;
        // The next list gets the same name, so this one has to go first or the search could find
        // the old text.
        list.remove();
    }
}

TEST(ResourceTips, AStandingWarehouseGivesTheLimits) {
    TestCity city;
    gTips->show({.data = ResTips{}, .at = Vec2{100, 500}});
    EXPECT_THAT(city.tree(), HasSubstr("/100.0k"));
}
