/*
 * Runs the diamond factory from its markers and windows through to the server and back. A
 * composition uses up materials, runs four hours on the server's clock and then pays its diamonds
 * once. Gifts from friends add materials up to a daily limit, and gifts can be sent to chosen
 * friends in turn. Most tests change the server's state or refuse a request first, then compare
 * windows, markers, the manager's data and what the server received. Reloading the state with
 * comeBackTo is needed before a change made there shows in the city.
 */
#include "base/Json.h"
#include "core/ServerClock.h"
#include "core/SystemSetting.h"
#include "engine/widgets/CheckBox.h"
#include "game/SoundScreen.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"
#include "game/cityfunctions/factory/FactoryActions.h"
#include "game/cityfunctions/factory/FactoryMessages.h"
#include "game/settings/PushNoticeHelp.h"

#include <gtest/gtest.h>

namespace {

constexpr int factory = 8;

// A request that makes the friend u3 send a gift, so that one can arrive while the test runs. Its
// answer has no fields, as the effect shows elsewhere.
struct GiftFromFriend {
    static constexpr auto action = "ServerAction.giftFromFriend";
    Data fields() const { return Data::map({{"from", "u3"}}); }
    struct Answer {};
};

/// The new player has the materials for the first recipe, and two gifts wait.
class FactoryCity : public TestCity {
public:
    using TestCity::TestCity;

    /// Taps, and waits for the dialog or the answer that follows.
    void choose(const std::string& part) {
        tap(part);
        pass(0.6s);
    }
    void open(const ViewArguments& view) {
        gDiamondFactoryMgr->openView(view);
        pass(1s);
    }
    void getAGift() {
        gNetwork->request(scope, GiftFromFriend{});
        pass(0.5s);
    }
    // The cast to a reference throws if the named part is not a PushButton, so a wrong name can't
    // pass as a disabled button.
    bool isEnabled(const std::string& button) { return dynamic_cast<PushButton&>(part(button)).isEnabled(); }
};

}  // namespace

TEST(DiamondFactory, ACompositionRunsItsTimeAndPaysOnce) {
    FactoryCity city;
    city.phone.kind = "android";
    gPushNotices->isOpen = true;
    gSystemSetting->setPnStateById(PN_ID::D_FACTORY_F, true);
    // Calls made while the city was starting are dropped, so those counted later belong to the
    // composition.
    city.phone.calls.clear();
    city.tapBuilding(factory);
    city.press("compose");
    city.choose("recipe2");
    EXPECT_FALSE(city.isEnabled("btnCompose"));
    EXPECT_EQ(city.text("needs.GIFT1.held"), "14/");
    EXPECT_FALSE(city.has("needs.GIFT3.held"));
    expectSoundScreen(city);
    city.choose("recipe1");
    city.choose("btnCompose");
    EXPECT_TRUE(city.has("progress"));
    EXPECT_FALSE(city.has("materials.GIFT2")) << "all six are used up";
    // Other calls to the phone may come in between. Only the notices are kept, and there must be
    // exactly one.
    std::erase_if(city.phone.calls, [](const PhoneCall& call) { return call.method != "pushNotice"; });
    ASSERT_EQ(city.phone.calls.size(), 1u);
    // The notice is due when the composition ends: 4 * 3600 = 14400 seconds from now, give or take
    // 10.
    EXPECT_NEAR(readJson(city.phone.calls[0].arguments[0].text()).data["tip_time"].number(),
                getServerTime() + 4 * 3600, 10);
    // While one recipe is at work, another shows neither a button to start it nor a clock of its
    // own.
    city.choose("recipe2");
    EXPECT_FALSE(city.has("btnCompose") || city.has("clock") || city.has("progress"));
    city.choose("btnClose");
    EXPECT_TRUE(city.isOver(factory, "countDown"));

    // Jumping the clock ends the composition without four hours of frames. The pass after it gives
    // the markers time to change.
    city.clock.pass(4 * 3600);
    city.pass(2s);
    EXPECT_FALSE(city.isOver(factory, "countDown") || city.isOver(factory, "friendGifts"));
    const double diamonds = gUser->getItem("D");
    city.tapOver(factory, "diamonds");
    city.pass(1s);
    city.choose("btnCollect");
    EXPECT_EQ(gUser->getItem("D"), diamonds + 5);
    EXPECT_TRUE(city.has("btnCompose"));
    EXPECT_FALSE(city.isOver(factory, "diamonds"));
    // A second collection and a fresh load of the state must both leave the count at the 5
    // diamonds already paid.
    gDiamondFactoryMgr->getCompositionDiamond({});
    city.pass(0.5s);
    city.comeBackTo([](Data&) {});
    EXPECT_EQ(gUser->getItem("D"), diamonds + 5);
}

// The window stays open across the end of the composition and has to change by itself from
// progress to collecting.
TEST(DiamondFactory, AnOpenWindowOffersTheDiamondsWhenTheirTimeIsOver) {
    FactoryCity city;
    city.tapBuilding(factory);
    city.press("compose");
    city.choose("recipe1");
    city.choose("btnCompose");
    city.clock.pass(4 * 3600);
    city.pass(2s);
    EXPECT_FALSE(city.has("progress"));
    city.choose("btnCollect");
    EXPECT_TRUE(city.has("btnCompose"));
}

TEST(DiamondFactory, GiftsArePushedAndReceivedUpToTheDaysLimit) {
    FactoryCity city;
    // With 47 received today and a limit of 50, there is room for exactly the three gifts: the two
    // that wait and the one sent next.
    city.comeBackTo([](Data& state) { state["more"]["factory"].set("today_get", 47); });
    city.getAGift();
    EXPECT_EQ(city.text("friendGifts.count"), "3");
    city.tapOver(factory, "friendGifts");
    city.pass(1s);
    EXPECT_FALSE(city.has("recipe1"));
    expectSoundScreen(city);

    city.choose("btnReceive");
    EXPECT_EQ(city.text("received") + " " + city.text("waiting"), "48/50 2");
    int materials = 0;
    for (const auto& [id, count] : gDiamondFactoryMgr->getMaterialList()) materials += count;
    EXPECT_EQ(materials, 31 + 1);
    // These two bring the count from 48 to 50 and the waiting gifts from 2 to 0, so the button
    // goes dead and the marker disappears.
    for (int more = 0; more < 2; ++more) gDiamondFactoryMgr->getGift();
    city.pass(8s);
    EXPECT_TRUE(city.has("noGifts"));
    EXPECT_FALSE(city.isEnabled("btnReceive"));
    EXPECT_FALSE(city.isOver(factory, "friendGifts"));
}

TEST(DiamondFactory, ANewGiftShowsBesideDiamondsThatWait) {
    FactoryCity city("veteran");
    EXPECT_TRUE(city.isOver(factory, "diamonds"));
    EXPECT_FALSE(city.isOver(factory, "friendGifts"));
    // The count is taken before the push, because this kind of refresh must not make the city ask
    // for the factory again.
    const auto before = city.server.received(ViewFactory::action).size();
    city.server.pushSide("COM_REFRESH_INF", readJson(R"({"info": {"type": 1}})").data);
    city.pass(0.5s);
    EXPECT_EQ(city.server.received(ViewFactory::action).size(), before);
    city.getAGift();
    EXPECT_TRUE(city.isOver(factory, "diamonds") && city.isOver(factory, "friendGifts"));
}

TEST(DiamondFactory, GiftsGoToTheChosenFriendsOnceADay) {
    FactoryCity city;
    city.open(DiamondSendGift{});
    EXPECT_EQ(city.text("chosenCount"), "Chosen friends: 14");
    // The two lists show one choice: removing a friend from the chosen ones also clears the tick
    // in the other list.
    city.choose("chosen.u2.btnRemove");
    EXPECT_FALSE(dynamic_cast<CheckBox&>(city.part("friends.u2.tick")).isChecked());
    // With one friend left out, this button leaves nobody chosen, and with nobody chosen there is
    // nothing to send.
    city.choose("all");
    EXPECT_FALSE(city.isEnabled("btnSendGifts"));
    city.choose("friends.u1.tick");

    city.tap("search");
    city.type("Tamsin");
    city.type("a");
    city.key("Return");
    city.pass(0.1s);
    // The search hides u1 but doesn't drop the choice. Both u1 and u6 are sent below.
    EXPECT_FALSE(city.has("friends.u1"));
    city.choose("friends.u6.tick");

    // The refusal keeps the choice of two, so the same button can simply be pressed again.
    city.server.upset(SendFriendGift::action, {.refusal = "word_notAllowed"});
    city.choose("btnSendGifts");
    EXPECT_EQ(city.text("chosenCount"), "Chosen friends: 2");
    city.choose("btnSendGifts");
    EXPECT_EQ(city.server.received(SendFriendGift::action).back()["fid_arr"].text(), "u1,u6");
    EXPECT_EQ(city.text("chosenCount"), "Chosen friends: 0");
    // Friends who got a gift leave the list, and the others are shown again.
    EXPECT_TRUE(city.has("friends.u2") && !city.has("friends.u1"));

    city.choose("btnClose");
    city.open(DiamondSendGift{});
    // Opening the window chooses everybody who can still get a gift: 14 less the two served today
    // makes 12.
    EXPECT_EQ(city.text("chosenCount"), "Chosen friends: 12");
}

TEST(DiamondFactory, OddAnswersShowAsNothing) {
    // An empty list stands here where a map of materials is usual, and the other lists are absent.
    // Reading must turn all of these into empty containers.
    const ViewFactory::Answer bare = ViewFactory::read(readJson(R"({"end_time": 0, "my_gift": []})").data);
    EXPECT_TRUE(bare.my_gift.empty() && bare.gift_list.empty() && bare.friends_list.empty());

    FactoryCity city("veteran");
    city.comeBackTo([](Data& state) {
        // With this type no diamonds are offered, and with an empty my_gift the window has no
        // materials to compose from.
        state["more"]["factory"].set("type", 9);
        state["more"]["factory"].set("my_gift", Data::map());
    });
    EXPECT_FALSE(city.isOver(factory, "diamonds"));
    city.open(DiamondFactoryWindow{});
    EXPECT_TRUE(city.has("noMaterials"));
    EXPECT_FALSE(city.isEnabled("btnCompose"));
    expectSoundScreen(city);
}

// The state is loaded once for each level, and the lock must be there at lord level 1 and gone at
// 2.
TEST(DiamondFactory, OpensOneLordLevelAboveItsRow) {
    FactoryCity city;
    for (const int lv : {1, 2}) {
        city.comeBackTo([lv](Data& state) { state["lord"].set("lv", lv); });
        EXPECT_EQ(city.has("building8.lock"), lv == 1);
    }
}
