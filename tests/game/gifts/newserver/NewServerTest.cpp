// The events of a new server, played against the local server.

#include "core/ServerClock.h"
#include "core/player/User.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/newserver/NewServerActions.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/ChargeMgr.h"
#include "localserver/gifts/GiftCodes.h"
#include "localserver/login/Accounts.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

// Tests either tap through the windows or talk to the server by ask, which shows the answers that
// a window would hide.
class NewServer : public testing::Test {
protected:
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    template <class Arguments>
    void open(const Arguments& arguments) {
        gSceneMgr->getScene().openView(arguments);
        game.pass(2s);
    }
    void look(const char* name) { expectSoundScreen(game, name); }
    // Makes a request look like a plain call: the callback fills the local reply while a second of
    // game time passes, and the reply is then returned. Without an answer in that time it stays as
    // it was built.
    template <class Action>
    Reply<Action> ask(const Action& action) {
        Reply<Action> received;
        gNetwork->request(scope, action, [&](const Reply<Action>& reply) { received = reply; });
        game.pass(1s);
        return received;
    }
    /// In the tower's second difficulty.
    void clearFloors(const char* player, int floors) {
        // Writes straight into the server's state instead of playing the floors. The floors count
        // from 1, their keys are texts, and each gets the grade 3. The tower's old state is
        // replaced as a whole, so the number given is the new total and is not added to the old
        // one.
        game.server.with([&](localserver::World& world) {
            Data grades = Data::map();
            for (int floor = 1; floor <= floors; ++floor) grades.set(text::of(floor), 3);
            localserver::accountOf(world, player)
                ->state["more"]
                .set("tower",
                     Data::map({{"difficulties", Data::map({{"DG2", Data::map({{"grades", grades}})}})}}));
        });
        ask(ViewNewServer{});  // the server notes the places
    }
    // Throws if the kind, the goal or its state is missing, so a lost answer fails the test
    // instead of reading as some state.
    static GiftState stateOf(const char* kind, int number) {
        return gNewServerActivityMgr->getData().at(kind).list.at(number).fn.value();
    }
    bool isEnabled(const char* button) {
        return dynamic_cast<const QVButton&>(game.part(button)).isEnabled();
    }
    static double have(const char* item) { return gItemMgr->getItemById(item); }

    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(NewServer, AClaimInTheRaceLowersWhatOthersSeeAsLeft) {
    game.login("veteran");
    game.server.with([](localserver::World& world) {
        // The change made through this variable reaches the account itself, as the claimable goal
        // below shows.
        const Data city = localserver::accountOf(world, "veteran")->state["maincity"];
        city["building_list"]["1"].set("build_lv", 10);
    });
    // A copy of the race before the claim, with which the other player's view is compared later.
    const auto castle = ask(ViewNewServer{}).answer.race.at(3);
    EXPECT_EQ(castle.list.at(1).fn, GiftState::Claimable);
    EXPECT_EQ(castle.list.at(2).fn, GiftState::NotReached);
    EXPECT_GT(castle.close_time, castle.last_time);
    const auto reply = ask(ClaimNewServerGoal{"3", 1});
    EXPECT_EQ(reply.answer.item_list, (Amounts<double>{{"MT4", 20}, {"MT2", 1000}}));
    EXPECT_FALSE(ask(ClaimNewServerGoal{"3", 1})) << "taken";
    // Castle level 10 is enough for the first goal but not for the second, and the server checks
    // that itself.
    EXPECT_FALSE(ask(ClaimNewServerGoal{"3", 2})) << "not reached";
    EXPECT_FALSE(ask(ClaimNewServerGoal{"6", 3})) << "the ranking still moves";

    game.restart();
    game.login();
    const auto seenByOther = ask(ViewNewServer{}).answer.race.at(3);
    // The number of claims is common to all players and has risen by one, while the state of the
    // goal belongs to the player who asks.
    EXPECT_EQ(seenByOther.list.at(1).get, castle.list.at(1).get + 1);
    EXPECT_EQ(seenByOther.list.at(1).fn, GiftState::NotReached);
}

TEST_F(NewServer, ARefusalLeavesTheGoalsOutAndTheLoginGoesOn) {
    // The refusal is set before the login, because the login itself asks for the goals.
    game.server.upset(ViewNewServer::action, {.refusal = "word_notAllowed"}, 2);
    game.login();
    EXPECT_TRUE(gNewServerActivityMgr->getData().empty());
    EXPECT_TRUE(game.server.received("FeedAction.viewAccumulateReward").empty());
    // A later update must fill in everything that the refused one left out.
    tell(UpdateNewServerActivity{});
    game.pass(1s);
    EXPECT_EQ(gNewServerActivityMgr->getData().size(), 6u);
}

TEST_F(NewServer, BothMonthCardsAreBoughtOnTheirPage) {
    game.login();
    const double diamonds = gUser->getItem("D"), meals = have("PW2");
    open(ActivitySets{"LODIN"});
    tap("monthCard.button");
    look("monthCards");
    EXPECT_EQ(game.text("card1001.button"), "$4.99");
    // Each card bought adds one claim that waits, so the red tip counts 1 and then 2.
    for (const auto& [card, waiting] : {std::pair{"card1001.button", 1}, {"card1002.button", 2}}) {
        tap(card);
        game.pass(4s);
        EXPECT_EQ(game.text(card), "Claim");
        EXPECT_EQ(gRedTips->welfare.monthGift.get(), waiting);
    }
    // Both cards bring 350 + 50 + 1200 + 200 = 1800 diamonds at the purchase, before anything is
    // claimed.
    EXPECT_EQ(gUser->getItem("D"), diamonds + 350 + 50 + 1200 + 200);
    look("monthCardsBought");
    // The cards are claimed separately: the second is taken here and the first must go on waiting.
    tap("card1002.button");
    game.pass(4s);
    EXPECT_EQ(game.text("card1002.button"), "Received");
    EXPECT_EQ(game.text("card1001.button"), "Claim");
    EXPECT_EQ(have("PW2"), meals + 3);
}

TEST_F(NewServer, WhatTheHeroShopPaysOfAMonthCardIsTakenEverywhere) {
    game.login("veteran");
    open(Store{2});
    // The claim is made in the shop; the two pages below must both know of it without a claim of
    // their own.
    tap("btnMonthCard");
    game.pass(4s);
    gSceneMgr->getScene().removeView<Store>();
    EXPECT_EQ(gRedTips->welfare.ordinary.get(), 0);
    open(ActivitySets{"MONTH_CARD"});
    EXPECT_EQ(game.text("card1001.button"), "Received");
    tap("tabLODIN.button");
    EXPECT_EQ(game.text("monthCard.button"), "Received");
}

TEST_F(NewServer, DiamondsBoughtAreRewardedAtOnce) {
    game.login();
    open(ActivitySets{"FOURTEEN_PAYMENT"});
    EXPECT_TRUE(game.has("goal6"));
    EXPECT_FALSE(game.has("goal7")) << "for a higher super-VIP level";
    // Nothing is bought yet, so the button closes this page in favour of the payment screen.
    tap("goal1.button");
    EXPECT_FALSE(game.has("goal1")) << "it leads to the payment screen";
    gChargeMgr->buyItem("android_reroruduzur_month_1001", 350);
    game.pass(3s);

    // Read after the purchase, so that the 500 coins are those of the goal.
    const double coins = have("SF");
    open(ActivitySets{"FOURTEEN_PAYMENT"});
    look("fourteenDays");
    // The 350 diamonds reach the first goal and not the second, which still asks for a purchase.
    EXPECT_EQ(game.text("goal2.button"), "Top Up");
    tap("goal1.button");
    game.pass(4s);
    EXPECT_TRUE(game.has("goal1.taken"));
    EXPECT_EQ(have("SF"), coins + 500);
    EXPECT_EQ(stateOf(newServerActivityMgr::purchases, 1), GiftState::Taken) << "in the event window, too";
}

TEST_F(NewServer, AfterTwoWeeksRewardsWaitForTwoMoreDays) {
    game.login("veteran");
    clearFloors("veteran", 3);
    const auto& goals = gNewServerActivityMgr->getData();
    // Moves the clock by what is left until the end, so the test doesn't depend on the length of
    // the event. This has to come before the restart, while the goals are loaded.
    game.clock.pass(goals.at("lord_lv").last_time.value() - getServerTime());
    game.restart();
    game.login("veteran");
    open(ActivitySets{});
    // The reward centre stays, with the page for codes but without the one for the fourteen days.
    EXPECT_TRUE(game.has("tabGIFT_CODE"));
    EXPECT_FALSE(game.has("tabFOURTEEN_PAYMENT"));
    gSceneMgr->getScene().removeView<ActivitySets>();
    open(NewSvrActMain{});
    tap("tab_lord_lv");
    EXPECT_EQ(game.text("time.status"), "It has ended");
    // The event is over, but a goal reached in time can still be claimed in these two days.
    tap("goal1.button");
    game.pass(4s);
    EXPECT_EQ(stateOf("lord_lv", 1), GiftState::Taken);
    EXPECT_TRUE(ask(ClaimNewServerGoal{"6", 2})) << "the ranking has settled";

    // Now the time for claims is over as well: the server refuses them and no longer sends the
    // race.
    game.clock.pass(2 * 86400);
    EXPECT_FALSE(ask(ClaimNewServerGoal{"B1_lv", 1}));
    EXPECT_TRUE(ask(ViewNewServer{}).answer.race.empty());
    game.restart();
    game.login("veteran");
    EXPECT_TRUE(gNewServerActivityMgr->getData().empty());
}

TEST_F(NewServer, TheTowersPrizesGoByThePlacesAtTheEnd) {
    // Logs the player in before changing the floors, since the request that follows is made in
    // that player's name and notes the place.
    const auto climb = [&](const char* player, int floors) {
        game.restart();
        game.login(player);
        clearFloors(player, floors);
    };
    const auto placeOf = [&] { return ask(ViewNewServer{}).answer.goals.at("dungeon_rank").now; };
    climb("veteran", 7);
    EXPECT_EQ(placeOf(), "1");
    // Eight floors against seven put the rival first and push the veteran to the second place.
    climb("rival", 8);
    EXPECT_EQ(placeOf(), "1");
    // Ends the race with the rival first. The places noted up to here decide the prizes.
    game.clock.pass(gNewServerActivityMgr->getData().at("lord_lv").last_time.value() - getServerTime());

    // Nine floors beat the rival's eight and give the first place again, but too late: the veteran
    // may claim the second prize and not the first.
    climb("veteran", 9);
    EXPECT_EQ(placeOf(), "1");
    EXPECT_FALSE(ask(ClaimNewServerGoal{"6", 1})) << "he was the second when it ended";
    EXPECT_TRUE(ask(ClaimNewServerGoal{"6", 2}));
    game.restart();
    game.login("rival");
    // The rival gets the first prize, although the veteran now stands above him.
    EXPECT_TRUE(ask(ClaimNewServerGoal{"6", 1}));
}

TEST_F(NewServer, AGiftCodeWorksOnceAndAnInviterIsNamedOnce) {
    game.login();
    const double meals = have("PW2");
    open(ActivitySets{"GIFT_CODE"});
    look("codes");
    const auto send = [&](const std::string& row, const std::string& code) {
        game.tap(row + ".field");
        game.type(code);
        tap(row + ".button");
        game.pass(4s);
    };
    // With an empty field the tap must not even reach the server.
    tap("gift.button");
    EXPECT_TRUE(game.server.received("FeedAction.activateSerialNumber").empty());
    send("gift", "LORWICK");
    EXPECT_EQ(have("PW2"), meals + 10);
    // A second try with the same code pays nothing: the meals stay at 10 more, not 20.
    tap("gift.button");
    EXPECT_EQ(have("PW2"), meals + 10);

    // Gives back the server's message, which tells the kinds of refusal apart.
    const auto nameInviter = [&](const std::string& uid) {
        return ask(ActivateCode{localserver::invitationCodeOf(uid), true}).msg;
    };
    EXPECT_EQ(nameInviter("nobody"), "giftCode_unknown");
    EXPECT_EQ(nameInviter("guest"), "invitation_ownCode");
    // The two refusals before it have not used up the one chance to name an inviter; this success
    // does, so the next name is refused.
    EXPECT_EQ(nameInviter("u2"), "success");
    EXPECT_EQ(nameInviter("u3"), "invitation_hasInviter");
}

TEST_F(NewServer, TheEventWindowShowsAllItsTabs) {
    game.login("veteran");
    open(NewSvrActMain{});
    EXPECT_EQ(game.text("sums"), "400 diamonds in all, and gifts every day");
    look("month_card");
    // B1_lv has to stay last, because the claim after the loop is made on the page that is then
    // open.
    for (const char* tab : {"D_payment", "barrier_challenge", "lord_lv", "dungeon_rank", "B1_lv"}) {
        tap(text::of("tab_", tab));
        look(tab);
    }
    tap("goal1.button");
    game.pass(4s);
    EXPECT_TRUE(game.has("goal1.taken"));
    EXPECT_EQ(game.text("goal3.button"), "Not reached");
    // The last tabs lie below the visible part of the list and must be dragged into reach.
    game.drag("tab_lord_lv", {0, 200}, 1s);
    for (const char* tab : {"activation_code", "Invitation_tips4"}) {
        tap(text::of("tab_", tab));
        look(tab);
    }
}
