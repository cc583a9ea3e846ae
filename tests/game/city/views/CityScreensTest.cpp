// The city's fires, its coach and its screens, against the local server.

#include "game/TestGame.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/CityMgr.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/items/UserItemMgr.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

/// What the server knows of the only player there is.
void change(TestGame& city, const std::function<void(Data& state)>& change) {
    // Alters the server's record and nothing in the running game, which sees the change with its
    // next request or login.
    city.server.with([&](localserver::World& world) {
        for (auto& [token, account] : world.accounts) change(account.state);
    });
}

}  // namespace

TEST(CityScreens, TheCoachWaitsUntilTheServerHasGivenItsLoad) {
    TestGame city;
    city.login();
    EXPECT_FALSE(city.has("coach"));
    change(city, [](Data& state) {
        state.set("compensate_reward_fn", 1);
        state["more"].set("compensation", Data::map({{"ATK_M1", 2}, {"SHIELD_1", 1}}));
    });
    // The load has to be in the record before the login, since the coach is looked for when the
    // city is entered.
    city.restart();
    city.login();
    const auto take = [&] {
        city.tap("coachSign");
        city.pass(0.5s);
        city.tap("btnComfir");
        city.pass(0.5s);
    };
    // The coach drives in first; its sign cannot be tapped before it has arrived.
    city.pass(9s);
    getCityView()->lookAt({2860, 855});
    const auto owned = [] { return gItemMgr->getItemById("ATK_M1"); };
    const double before = owned();

    // With 2 in the record the server refuses to give the load. The coach has to stay and the bag
    // must not change, so that the player can try again.
    change(city, [](Data& state) { state.set("compensate_reward_fn", 2); });
    take();
    EXPECT_TRUE(city.has("coach"));
    EXPECT_EQ(owned(), before);

    // With 1 again the same taps succeed, and the two ATK_M1 of the load arrive once.
    change(city, [](Data& state) { state.set("compensate_reward_fn", 1); });
    take();
    EXPECT_FALSE(city.has("coach"));
    EXPECT_EQ(owned(), before + 2);
}

TEST(CityScreens, TheCityBurnsAsLongAsItsWall) {
    TestGame city;
    city.login();
    EXPECT_FALSE(city.has("fire"));
    change(city, [&](Data& state) {
        state["wall_data"]["wall_info"].set("fire_type", 2);
        // The fire ends by the clock, without another login: 62 seconds are just past its 60.
        state["wall_data"]["wall_info"].set("fire_time", city.clock.now() + 60);
    });
    city.restart();
    city.login();
    EXPECT_TRUE(city.has("fire"));
    city.pass(62s);
    EXPECT_FALSE(city.has("fire"));
}

TEST(CityScreens, ABoostIsShownUntilItsEnd) {
    TestGame city;
    city.login();
    // The server has to own the item, or it would refuse to use it.
    change(city, [](Data& state) { state["bagView"]["item_list"].set("SHIELD_1", 1); });
    _GPHP<HCityIncreaseProxy>()->requestUseIncreaseItem("SHIELD_1");
    city.pass(0.5s);
    // Looks a little beside the castle, so that both the building and the controls that open
    // around it can be tapped.
    getCityView()->lookAt(CityView::placeOf(1) + Vec2{0, 100});
    city.pass(0.5s);
    city.tap("building1.picture");
    city.pass(1s);
    city.tap("buildControl.gain");
    city.pass(0.5s);
    EXPECT_TRUE(city.has("SHIELD.labelTime"));
    // The boost lasts eight hours. The clock jumps over them, and the two seconds after it give
    // the open view time to drop the label.
    city.clock.pass(8 * 3600);
    city.pass(2s);
    EXPECT_FALSE(city.has("SHIELD.labelTime"));
}
