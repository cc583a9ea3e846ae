/*
 * Opens the older main screen in place of the present one and checks its icons, bars, offers and
 * panels. CommunicateUIView::getInstance makes the screen on demand and clearUIView takes it away,
 * so a test that needs it built anew calls one after the other. What it shows comes from shared
 * managers, the user's module data and answered questions; the tests write to these and then look
 * at the parts by name. Levels and offers that the first build must already see are set before
 * open.
 */
#include "game/army/queues/QueueMessages.h"
#include "game/gifts/sales/LimitSaleMgr.h"
#include "game/guild/GuildGame.h"
#include "game/hud/views/older/CommunicateUIView.h"

#include "core/ServerClock.h"
#include "core/SystemSetting.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/chat/older/ChatMgr.h"
#include "game/city/CityMgr.h"
#include "game/gifts/targets/TargetGiftMgr.h"
#include "game/gifts/targets/TargetTable.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/hud/OlderHudMessages.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/hud/views/older/EntryBars.h"
#include "game/hud/views/older/ItemUIView.h"
#include "game/hud/views/older/OlderPlayerPanel.h"
#include "game/items/ItemsMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/task/TaskMessages.h"
#include "game/world/views/WorldScene.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class OlderHudTest : public testing::Test {
protected:
    OlderHudTest() {
        game.login();
        gCommunicateUIMgr->setIsNotFirstInit(true);  // else the reward centre would open over the screen
    }

    // Half a second lets the screen settle. The reference must not be used once clearUIView has
    // run.
    CommunicateUIView& open() {
        CommunicateUIView& hud = CommunicateUIView::getInstance();
        game.pass(0.5s);
        return hud;
    }
    std::vector<std::string> iconsOf(const std::string& bar) {
        std::vector<std::string> names;
        for (const auto& icon : game.part(bar + "Bar").children()) names.push_back(icon->name());
        return names;
    }
    // Keeps a reference to the value, not a copy: a test can change its variable later and the
    // next answer follows. The variable must therefore live as long as the question may be asked.
    template <class Question, class Value>
    void answer(const Value& value) {
        gQuestions->answer<Question>(scope, [&value](const auto&) { return value; });
    }
    // Writes through the returned Data reach the user's own record, which is how the tests plant
    // offers and times.
    static Data actor() { return gUser->getModuleData("actorInfo"); }

    TestGame game;
    Scope scope;
    // A member because answer keeps a reference; a literal true would be gone right after the
    // call.
    const bool yes = true;
};

}  // namespace

TEST_F(OlderHudTest, ThePresentMainScreenIsTheSameAfterwards) {
    // Kept to show that the functions have their former places again once the older screen is
    // gone.
    const auto bottom = functions::getButtonByDirection(MAINUI_POS::MP_Buttom, SceneId::CityScene);
    // A message to update the bar must not bring the older screen into being.
    tell(UpdateTopMenuBar{});
    EXPECT_FALSE(gCommunicateUIMgr->getUIViewInstance());

    gLordMgr->setLordLv(30);
    CommunicateUIView& hud = open();
    EXPECT_EQ(&hud, &CommunicateUIView::getInstance());
    EXPECT_THAT(iconsOf("bottom"), ElementsAre("lord", "hero", "mail", "pack"));
    EXPECT_EQ(hud.bars().getIconPos("UNION")->bar, "more");
    EXPECT_FALSE(hud.bars().getIconPos("CAMELOT") || hud.bars().getIconPos("MAP"));
    EXPECT_TRUE(gControls->getControlById("btn_hero")->ctrl->isInside(hud));

    gCommunicateUIMgr->clearUIView();
    game.pass(0.1s);
    EXPECT_EQ(functions::getButtonByDirection(MAINUI_POS::MP_Buttom, SceneId::CityScene), bottom);
    EXPECT_TRUE(gControls->getControlById("btn_hero")->ctrl->isInside(game.part("HERO")));
}

TEST_F(OlderHudTest, AnEntryNeedsItsLevelAndALaterTask) {
    std::string task;
    answer<NowMQTaskId>(task);
    gLordMgr->setLordLv(10);
    // A level equal to the limit is enough, but the task must be past its limit. MQ_10 counts as
    // later than MQ_9, although as text it would sort before it. With no current task a task limit
    // is not met.
    const struct {
        int level;
        const char *limit, *current;
        bool isShown;
    } cases[] = {{10, "", "", true},
                 {11, "", "", false},
                 {1, "MQ_9", "MQ_10", true},
                 {1, "MQ_9", "MQ_9", false},
                 {1, "MQ_9", "", false}};
    for (const auto& [level, limit, current, isShown] : cases) {
        task = current;
        EXPECT_EQ(UIViewHelp::bolConditionMatch({.levelLimit = level, .taskLimit = limit}), isShown)
            << level << limit << current;
    }
}

TEST_F(OlderHudTest, AnOfferCountsDownUntilItIsBoughtAndALateOneStaysAway) {
    answer<CanBuyRandomBox>(yes);
    gLordMgr->setLordLv(10);
    actor().set("panic_buying", Data::map({{"last_time", 3600}}));
    actor().set("rand_gift_data", {});
    // 600 of the 3600 seconds are gone before the screen opens and about 2.5 more pass until the
    // check, which leaves some 2997 seconds, or 49:57. The last digit is left open.
    game.clock.pass(600);
    open();
    game.pass(2s);
    EXPECT_THAT(game.text("flash_sale.countDown"), testing::StartsWith("00:49:5"));

    gLimitSaleMgr->setCanBuy(false);
    actor().set("rand_gift_data", Data::map({{"last_time", 3600}}));
    tell(UpdateTopMenuBar{});
    // The timer must have stopped as well, which a missing icon alone would not show.
    EXPECT_FALSE(game.has("flash_sale") || game.has("random_chest") || gTimer->isRunning("FLASH_SALE"));
}

TEST_F(OlderHudTest, AnIconGlowsUntilItsFirstTapAndFollowsItsRecord) {
    gLordMgr->setLordLv(10);
    CommunicateUIView& hud = open();
    EXPECT_TRUE(game.has("gift.glow"));
    game.tap("gift");
    EXPECT_FALSE(game.has("gift.glow"));
    // Updating the bar must not bring the glow back after the first tap.
    hud.updateTopMenuBar();
    EXPECT_FALSE(game.has("gift.glow"));

    ItemUIView& icon = *hud.getIcon("gift");
    // On, off and on again, since each mark must also return after it has been taken away.
    for (const bool on : {true, false, true}) {
        for (const char* truth : {"bNotice", "bShake", "bShowName"}) icon.getBindData().set(truth, on);
        // The moment matters for the shake: the check needs the button turned away from 0.
        game.pass(0.07s);
        EXPECT_EQ(game.has("gift.bNotice"), on);
        EXPECT_EQ(game.has("gift.bShowName"), on);
        EXPECT_EQ(icon.button().rotation() != 0, on);
    }
}

TEST_F(OlderHudTest, IconsLeadToTheirFunctions) {
    gLordMgr->setLordLv(30);
    open();
    game.tap("pack");
    EXPECT_TRUE(gSceneMgr->getScene().getView<Bag>());
    gSceneMgr->getScene().removeView<Bag>();

    joinGuild(game);
    _GPHC<HGuildCommand>()->beAgreed();
    game.pass(1s);
    // The union icon stands in the bar that this button folds out, and the wait lets it unfold
    // before the tap.
    game.tap("btnReduceMore");
    game.pass(0.4s);
    game.tap("union");
    game.pass(1s);
    EXPECT_TRUE(gSceneMgr->getScene().getView<GuildMain>());
    EXPECT_FALSE(_GPHC<HGuildCommand>()->isAgreed()) << "he has been welcomed";
}

TEST_F(OlderHudTest, TheTaskIconSlidesItsPanelOnceThereIsOne) {
    CommunicateUIView& hud = open();
    tell(ShowTaskQuickGuide{false});
    hud.onOpenTaskBtn();
    std::vector<bool> slides;
    // Recording starts only now, so the direct call above leaves no entry. The two taps do, first
    // in and then out.
    gQuestions->obey<PopQuickLeadTaskView>(scope, [&](const auto& pop) { slides.push_back(pop.out); });
    game.tap("task");
    game.tap("task");
    EXPECT_THAT(slides, ElementsAre(false, true));
}

TEST_F(OlderHudTest, TheNoviceGiftWaitsForItsRewardAndTheCity) {
    // The gift itself is not looked for: the flag is cleared, and finding it set after the screen
    // was shown counts as opened.
    const auto opensWithTheScreen = [this] {
        gCommunicateUIMgr->setIsNotFirstInit(false);
        open();
        gCommunicateUIMgr->clearUIView();
        return gCommunicateUIMgr->isNotFirstInit();
    };
    EXPECT_TRUE(opensWithTheScreen());
    gSceneMgr->replaceScene(std::make_unique<WorldScene>());
    game.pass(0.1s);
    EXPECT_FALSE(opensWithTheScreen());

    Data taken = Data::map();
    for (int day = 1; day <= 30; ++day) taken.set(text::of(day), 2);
    game.server.with([&](localserver::World& world) {
        world.accounts.at(gNetwork->getToken())
            .state.set("noobView", Data::map({{"login_days", 30}, {"state", taken}}));
    });
    // The days were marked on the server alone, so the client learns of them by logging in again.
    game.login();
    EXPECT_FALSE(opensWithTheScreen()) << "he has had them all";
}

TEST_F(OlderHudTest, OnlyAHigherPowerIsARecord) {
    CommunicateUIView& hud = open();
    gLordMgr->setLordHistorySword(500);
    const auto before = hud.children().size();
    // Only the first 600 beats the record: 500 equals the old one, the second 600 equals the new
    // one and 400 is lower. So just one child is added.
    for (const int sword : {500, 600, 600, 400}) gEvent->dispatchTaskEvent(HISTORY_SWORD_UP{sword});
    EXPECT_EQ(gLordMgr->getLordHistorySword(), 600);
    EXPECT_EQ(hud.children().size(), before + 1);
}

TEST_F(OlderHudTest, PanelsFoldAndIgnoreTapsMeanwhile) {
    gLordMgr->setLordLv(30);
    gSystemSetting->set(setting::debugShowView, true);
    CommunicateUIView& hud = open();
    hud.player().addDiamond();
    game.tap("btnReduceMore");
    // This tap comes while the bar is still unfolding and must be ignored. If it were obeyed, the
    // bar would fold again and union would be missing below.
    game.tap("btnReduceMore");
    game.tap("march");
    _GSN(REMOVE_LEGIONINFOVIEW{});
    game.pass(1s);
    EXPECT_TRUE(game.has("union") && game.has("marchLines"));
    EXPECT_GE(game.box("moreBar").y, game.box("bottomBar").top());
    expectSoundScreen(game);

    game.tap("march");
    _GSN(REMOVE_LEGIONINFOVIEW{});
    hud.bars().addReduceBottom();
    // Measured before folding, as the icon has to come back to this place, give or take a tenth
    // for the rounding of its movement.
    const float home = game.box("hero").x;
    game.tap("btnReduceBottom");
    game.pass(1.2s);
    EXPECT_FALSE(game.has("union") || game.has("hero") || game.has("marchLines"));
    game.tap("btnReduceBottom");
    game.pass(1s);
    EXPECT_NEAR(game.box("hero").x, home, 0.1);
}

TEST_F(OlderHudTest, ResourcesAboveTheStoresTurnRed) {
    gUser->setItem("W", gCityMgr->getStoreLimit("W"));
    open();
    const auto color = [this] { return static_cast<Label&>(game.part("W.count")).options().color; };
    EXPECT_EQ(color(), QVColor::ricewhite);
    // Exactly at the limit the count keeps its usual colour; one unit more turns it red.
    gUser->setItem("W", gCityMgr->getStoreLimit("W") + 1);
    EXPECT_EQ(color(), QVColor::red);
    EXPECT_FALSE(gCommunicateUIMgr->TIPS_RES_OVERFLOW);
}

TEST_F(OlderHudTest, TheChatStripShowsTheTwoNewestMessagesAsWritten) {
    open();
    Data channels = gChatMgr->channels();
    std::string umlauts = "x";
    // Each ä takes two bytes and the x one, so letters end at odd byte counts. The 39 bytes
    // expected below are the x and 19 whole letters; a cut at 40 would split one.
    for (int letter = 0; letter < 60; ++letter) umlauts += "ä";
    const auto message = [](int tp, int time, const std::string& content) {
        return Data::map({{"tp", tp}, {"mtime", time}, {"name", "Ann"}, {"content", content}});
    };
    // The notice has the latest time, 9, but its tp of 2 keeps it out. The messages of times 3 and
    // 2 fill the two rows, newest first, and that of time 1 drops out.
    channels.set("2", Data::list({message(1, 2, umlauts), message(2, 9, "notice"), message(1, 1, "old"),
                                  message(1, 3, "<color=red>hi</color>")}));

    auto& list = static_cast<ListView&>(game.part("chatList"));
    const auto line = [&](int row) {
        return static_cast<RichText*>(list.row(row).child("chatLine"))->text();
    };
    ASSERT_EQ(list.rowCount(), 2);
    EXPECT_EQ(line(1), "【Ann】<color=red>hi</color>");
    EXPECT_EQ(line(2), "【Ann】" + umlauts.substr(0, 39) + "...");

    // Sixty wide letters put the width to the test: the shortened line must still end inside the
    // list.
    channels.set("2", Data::list({message(1, 4, std::string(60, 'W'))}));
    EXPECT_THAT(line(1), testing::EndsWith("W..."));
    EXPECT_LE(game.box("chatLine").right(), game.box("chatList").right());
}

TEST_F(OlderHudTest, HelpForOthersPushesTheMysteryBoxAside) {
    open();
    const Rect first = game.box("mysterybox");
    // A request under the player's own id brings no button.
    gEvent->dispatchTaskEvent(GuildAskHelp{*ask(LordUid{})});
    EXPECT_FALSE(game.has("helpAll"));
    joinGuild(game);
    gEvent->dispatchTaskEvent(GuildAskHelp{"other"});
    // The server refuses once, so after the first tap the button must remain, in the place the box
    // had. The second tap is accepted, the button goes and the box moves back.
    game.server.upset("Help_All", {.refusal = "msg_code_2"}, 1);
    game.tap("helpAll");
    game.pass(0.5s);
    EXPECT_EQ(game.box("helpAll").centre(), first.centre());
    EXPECT_GT(game.box("mysterybox").x, first.right());
    game.tap("helpAll");
    game.pass(0.5s);
    EXPECT_FALSE(game.has("helpAll"));
    EXPECT_EQ(game.box("mysterybox"), first);
}

TEST_F(OlderHudTest, AGuildIsRecommendedOnceFromLevelTwenty) {
    _GPHC<HGuildCommand>()->setRecommendGroupInfo(Data::map({{"g_name", "Ravens"}}));
    actor().set("recommend_group", Data::map());
    gLordMgr->setLordLv(19);
    open();
    EXPECT_FALSE(game.has("btnJoin"));
    gLordMgr->setLordLv(20);
    // Makes the open screen look at the level again, which is now just high enough.
    gEvent->dispatchTaskEvent(LORD_LVUP{});
    ASSERT_TRUE(game.has("btnJoin"));
    EXPECT_GE(game.box("btnJoin").y, game.box("bottomBar").top());
    gCommunicateUIMgr->clearUIView();
    // A new screen at the same level shows that the offer is not repeated.
    open();
    EXPECT_FALSE(game.has("btnJoin"));
}

TEST_F(OlderHudTest, TheTargetGiftStandsWhileItsChainRuns) {
    open();
    Data target = gTargetGiftMgr->data();
    EXPECT_FALSE(game.has("targetGift"));
    target.set("cur_id", 1);
    EXPECT_TRUE(game.has("targetGift"));
    // One above the highest id means that the chain is over. No message is sent here; the screen
    // follows the data.
    target.set("cur_id", target::getMaxId() + 1);
    EXPECT_FALSE(game.has("targetGift"));
}

TEST_F(OlderHudTest, TheKingsBoxesAreAnnouncedCountedAndGone) {
    const double now = getServerTime();
    // Announced a second ago, starting in 5 seconds and over in 9. The checks below fall at about
    // 0.5, 6.5 and 10.5 seconds, one in each phase.
    const Data time =
        Data::map({{"notice", Data::map({{"10", now - 1}})}, {"start", now + 5}, {"end", now + 9}});
    actor().set("king_box_time", Data::map({{"2", time}}));
    game.server.with([&](localserver::World& world) {
        // The server gets a clone, so that the two sides do not share one record.
        world.accounts.at(gNetwork->getToken()).state.set("king_box_time", Data::map({{"2", time.clone()}}));
    });
    open();
    EXPECT_TRUE(game.has("kingTime") && !game.has("boxCount"));
    game.pass(6s);
    EXPECT_EQ(game.text("boxCount") + " " + game.text("pickedUp"), "Boxes left: 4 Picked up: 0/12");
    EXPECT_FALSE(game.has("kingTime"));
    game.pass(4s);
    EXPECT_FALSE(game.has("kingTitle"));
}

TEST_F(OlderHudTest, TheSoulStoneLockEndsWithTheServersDays) {
    const double days = functions::getConfigById("STONESTORE").server_day * 86400.0;
    // The start is put back by the whole lock less 3 seconds, so the lock ends 3 seconds from now.
    // A lock of 2 days, or 172800 seconds, would put it 172797 seconds back.
    actor().set("s_start_time", getServerTime() - days + 3);
    int calls = 0;
    UIViewHelp::addSoulStoneUnLock(scope, [&] { ++calls; });
    EXPECT_TRUE(UIViewHelp::bolSoulStoneTimelock());
    // Runs 3 seconds past the end of the lock, so a callback that came more than once in that time
    // would show in the count.
    game.pass(6s);
    EXPECT_FALSE(UIViewHelp::bolSoulStoneTimelock());
    EXPECT_EQ(calls, 1);
}
