// The cure as the map shows it.

#include "core/Timer.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/items/HItemsCommand.h"
#include "game/items/lists/ItemListMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

// In the veteran city the cure's record sits on slot 69, so whatever is pressed at 70 must still
// act on 69.
constexpr int usedHospital = 69, highHospital = 70;

const SoldierDataStruct& infantry() { return _GPHC<HBarracksCommand>()->getData().soldierData.at("S1"); }

/// Presses the ring's item button and returns what the item list is asked for.
SHOW_USE_ITEM_LIST_VIEW askForItems(TestCity& city) {
    SHOW_USE_ITEM_LIST_VIEW asked;
    // The listener writes to asked by reference; this scope is declared after asked and so is
    // destroyed before it.
    const Scope scope;
    gNotificationCenter->addEventListener<SHOW_USE_ITEM_LIST_VIEW>(scope,
                                                                   [&](const auto& list) { asked = list; });
    city.press("job_item");
    return asked;
}

}  // namespace

TEST(HospitalBuilding, AllHospitalsShareOneCure) {
    TestCity city("veteran");
    const auto time = [&](int slot) { return city.text(text::of("over", slot, ".countDown.time")); };
    city.tapBuilding(highHospital);
    EXPECT_EQ(city.ring(), "buildingInfo job_item job_imme");
    const auto asked = askForItems(city);
    EXPECT_EQ(asked.item_type, ITEM_TYPE::TAP);
    EXPECT_EQ(asked.work.build_idu, text::of(usedHospital));
    EXPECT_NEAR(asked.need_num.value(), 1195, 5);

    city.comeBackTo([](Data& state) { state["bagView"]["item_list"].set("SPDT4", 1); });
    // The baseline is read after the reload and before the item is used; the tolerance of 3 s
    // below covers the 1.2 s that pass.
    const double left = gTimer->getCountDown(gHospitalCure->getTimerID());
    // The item is aimed at 70 although the cure is kept on 69, and it still shortens the countdown
    // that both hospitals show.
    _GPHP<HItemsProxy>()->requestUseItem({.itemId = "SPDT4", .itemNum = 1, .isDiamond = 1, .object = "70"});
    city.pass(1.2s);
    EXPECT_NEAR(gTimer->getCountDown(gHospitalCure->getTimerID()), left - item::getFirstEffect("SPDT4"), 3);
    EXPECT_EQ(time(usedHospital), time(highHospital));

    // left was read before the item took its share, so it is more than what remains and the cure
    // is surely over.
    city.clock.pass(left);
    city.pass(1.2s);
    EXPECT_TRUE(city.isOver(usedHospital, "collect"));
    city.tapBuilding(highHospital);
    const auto sent = city.server.received("BuildingAction.finishCure");
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0]["build_idu"].whole(), usedHospital);
    // Five infantrymen are still wounded after the cure is collected, which gives the hospitals
    // someone to show and to treat below.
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

TEST(HospitalBuilding, ACureIsBoughtOffAtTheHighestHospital) {
    TestCity city("veteran");
    city.comeBackTo([](Data& state) {
        // Everyone wounded is put into the cure, so nobody is left afterwards and the ring at the
        // end has no treat button.
        for (Data& kind : state["soldier_list"].values()) kind.set("cnum", kind["hurt"]);
    });
    gCityMgr->orders.remove(city.on(highHospital));
    city.pass(3s);
    city.finishForDiamonds(usedHospital, gHospitalCure->getTimerID());
    // The cure was paid for at 69, yet the request names 70.
    EXPECT_EQ(city.server.received("BuildingAction.finishCure").at(0)["build_idu"].whole(), highHospital)
        << "it was not torn down while soldiers were wounded";
    city.tapBuilding(usedHospital);
    EXPECT_EQ(city.ring(), "buildingInfo upgrade");
}
