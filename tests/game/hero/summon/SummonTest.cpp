/*
 * These tests play the tavern as a player would: they tap a summon, let the local server draw,
 * watch the cards one by one and go back to the city. They check free summons and their waits, the
 * scrolls paid, and that heroes and soul stones are booked once even if the screen closes midway.
 * The helpers of Tavern pass game time in small steps until a part appears, since reveals depend
 * on animations. Some tests change the server's pools or feed cards straight into the sequence,
 * and the last ones check the lottery tables and the reward views.
 */
#include "base/Json.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/VainRestart.h"
#include "game/city/CityMgr.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/guide/GuideMessages.h"
#include "game/hero/HeroTable.h"
#include "game/hero/TestHeroes.h"
#include "game/hero/summon/SummonDraw.h"
#include "game/hero/summon/SummonMessages.h"
#include "game/hero/summon/SummonRecord.h"
#include "game/hero/summon/SummonTables.h"
#include "game/hero/summon/views/SummonSequence.h"
#include "game/hero/summon/views/older/SummonCardItemSpecial.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/task/DeedMessages.h"
#include "net/http/GameNetwork.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"

using testing::ElementsAre;

namespace {

// A lottery request with a free choice of type, so that a test can send numbers for which the
// tavern has no button.
struct AnyLottery {
    static constexpr auto action = "FeedAction.lottery";
    int type;
    Data fields() const { return Data::map({{"type", type}}); }
    struct Answer {};
};

// Unlike the other hero fixtures this one doesn't log in by itself, so a test can first prepare
// the game or the bag; enter() does the login and opens the tavern.
struct Tavern : TestHeroes {
    void open() {
        gCityMgr->openView(Summon{});
        game.pass(0.5s);
    }
    void enter() {
        game.login();
        open();
    }
    /// Every card of a normal summon is this hero.
    void drawOnly(const char* hero) {
        // One entry that covers all numbers from 1 to 1,000,000, so whatever the server draws is
        // this hero.
        const Data entry =
            Data::map({{"r1", 1}, {"r2", 1'000'000}, {"type", "hero"}, {"item", Data::map({{hero, 1}})}});
        game.server.with([&](localserver::World& world) {
            // Changes the local server's tables only, and must come before the tap whose cards it
            // is to decide.
            for (const char* pool : {"1", "2"})
                world.tables.rows("f_lottery_list").set(pool, Data::list({entry}));
        });
    }
    /// Cards that the local server would never send.
    void play(const char* reward) {
        // Needs the tavern to be open, as the sequence is part of its screen; a part of another
        // type would make the cast throw.
        dynamic_cast<SummonSequence&>(game.part("sequence"))
            .play(std::make_shared<SummonDraw>(scope, readJson(reward).data), false);
    }
    void waitFor(const std::string& part) {
        // Gives up after 600 steps of 0.05 seconds, thus 30 seconds of game time. The assertion
        // below ends only this helper, so the caller goes on after a failure.
        for (int frame = 0; frame < 600 && !game.has(part); ++frame) game.pass(0.05s);
        ASSERT_TRUE(game.has(part)) << part;
    }
    void unrollHero() {
        waitFor("tapToContinue");
        game.tap("tapToContinue");
        game.pass(1.5s);
    }
    void seeHero() {
        unrollHero();
        // The conversion into soul stones appears only for a hero who is already owned, and has to
        // be closed before the stage's button is tapped.
        if (game.has("conversion")) game.tap("conversion.btnOk");
        game.tap("stage.btnOk");
    }
    /// Taps a summon's button and sees all its cards.
    void draw(const std::string& button) {
        game.tap(button);
        // Cards without a reveal pass by themselves; only heroes wait for a tap. The limit of 600
        // steps keeps a sequence that never ends from hanging the test.
        for (int step = 0; step < 600 && !game.has("btnAgain"); ++step) {
            if (game.has("tapToContinue")) seeHero();
            game.pass(0.2s);
        }
        // Time for the arrow of the way back to slide in; before that goBack() would have no
        // effect.
        game.pass(0.8s);
    }
    void goBack() {
        // Read before the first tap, because that tap replaces the button.
        const Vec2 place = game.box("topBar.btnReturn").centre();
        game.tap("topBar.btnReturn");
        engine().touches().tap(place);  // a double tap doesn't leave the tavern
        game.pass(0.8s);
    }
    // Looks a node up by the id under which the tutorial finds it, and gives null if nothing is
    // registered, so tests can also check that a step isn't offered yet.
    static Node* control(const char* id) {
        const Controls::Control* found = gControls->getControlById(id);
        return found ? found->ctrl.get() : nullptr;
    }
    // The red part of the tint stands for the brightness: 255 is the untouched city, 175 the city
    // behind the tavern, 70 behind the cards.
    static int cityBrightness() { return getCityView()->children().front()->tint().r; }
    // Leaving must undo all that the tavern did to the city: the dimming, the hidden resources and
    // its effects.
    void expectCityAsFound() {
        game.pass(0.5s);
        EXPECT_FALSE(gCityMgr->getView<Summon>());
        EXPECT_EQ(cityBrightness(), 255);
        EXPECT_TRUE(game.has("resources"));
        EXPECT_FALSE(game.has("summon_top_thunder"));
    }
};

}  // namespace

TEST_F(Tavern, ANewPlayerTakesHisFreeSummonsAndSpendsHisScrolls) {
    constexpr auto lottery = "FeedAction.lottery";
    restartInVain(game, lottery);
    enter();
    std::vector<std::pair<int, int>> drawn;
    gEvent->addTaskListener<PUB_DRAW>(scope,
                                      [&](const PUB_DRAW& one) { drawn.emplace_back(one.type, one.num); });
    EXPECT_FALSE(game.has("resources"));
    EXPECT_EQ(cityBrightness(), 175);
    EXPECT_EQ(game.text("normal.btnOne.free"), "Free (5)");

    // Three garbled answers in a row make the first tap fail. It must leave no trace: the same
    // button works right afterwards, and the list of draws at the end doesn't contain it.
    game.server.upset(lottery, {.refusal = "unread", .garbled = true}, 3);
    game.tap("normal.btnOne");  // without an answer the buttons stay his
    game.pass(0.5s);
    draw("normal.btnOne");
    // The player starts with three heroes. The first card is either a fourth or one of the three
    // turned into soul stones, so the sum is 4 whichever is drawn.
    EXPECT_EQ(gHeroMgr->store.had().size() + game.has("card1.soulStone"), 4) << "the first card is a hero";
    EXPECT_EQ(cityBrightness(), 70);
    EXPECT_EQ(control("btn_tavern_close"), &game.part("topBar.btnReturn"));
    goBack();
    EXPECT_EQ(control("btn_summon_close"), &game.part("topBar.btnClose"));
    EXPECT_EQ(cityBrightness(), 175);
    draw("top.btnOne");
    goBack();
    EXPECT_TRUE(game.has("normal.wait") && game.has("top.wait"));
    // Both draws so far were free, so all 12 scrolls are left; the ten cards below then take ten
    // of them.
    EXPECT_EQ(game.text("CALL_REEL1.count"), "12");
    expectSoundScreen(game);

    draw("normal.btnTen");
    EXPECT_TRUE(game.has("card10.hero"));
    EXPECT_EQ(game.text("CALL_REEL1.count"), "2");
    EXPECT_EQ(game.text("btnAgain.count"), "10");
    expectSoundScreen(game);
    // Two scrolls are too few for another ten, so the button leads to the ways of getting more
    // instead of drawing.
    game.tap("btnAgain");
    EXPECT_TRUE(gCityMgr->getView<ItemAccess>());
    gCityMgr->removeView<ItemAccess>();
    goBack();
    // The free top summon is used up, so this draw and the repeat below take the two top scrolls.
    draw("top.btnOne");
    draw("btnAgain");
    EXPECT_EQ(inBag("CALL_REEL2"), 0);
    goBack();
    game.tap("topBar.btnClose");
    expectCityAsFound();
    // Pairs of type and number of cards, in the order drawn: 1 is a single normal summon, 2 is ten
    // normal ones, 3 a single top one.
    EXPECT_THAT(drawn, ElementsAre(std::pair(1, 1), std::pair(3, 1), std::pair(2, 10), std::pair(3, 1),
                                   std::pair(3, 1)));
    expectServerAgrees();
}

TEST_F(Tavern, MissingTopScrollsAreOfferedForSale) {
    enter();
    std::optional<int> offered;
    gNotificationCenter->addEventListener<SHOW_BATCHBUYVIEW>(
        scope, [&](const auto& buy) { offered = buy.item_num; });
    game.tap("top.btnTen");
    game.pass(0.5s);
    // Ten are needed and two are there. The offer comes from the client alone, so no lottery
    // request may have been sent.
    EXPECT_EQ(offered, 8);
    EXPECT_TRUE(game.server.received("FeedAction.lottery").empty());
}

// A free summon starts a wait of 300 seconds, during which the button shows its price. The loop
// uses four of the five and checks each wait shortly before and after its end.
TEST_F(Tavern, FiveNormalSummonsADayAreFreeAndWaitForEachOther) {
    enter();
    const auto summon = [&] {
        // Asks for the summon directly, which skips the cards and leaves the tavern's panels in
        // view.
        gSummons->requestSummon(SummonRecord::Type::One, {});
        answer();
    };
    for (int left = 4; left > 0; --left) {
        summon();
        // The clock jumps without drawing anything; the second that follows lets the panel notice
        // the new time.
        game.clock.pass(290);
        game.pass(1s);
        EXPECT_TRUE(game.has("normal.wait") && game.has("normal.btnOne.price"));
        game.clock.pass(10);
        game.pass(1s);
        EXPECT_FALSE(game.has("normal.wait"));
        EXPECT_EQ(game.text("normal.btnOne.free"), text::of("Free (", left, ")"));
    }
    summon();
    // The fifth summon was still free, so the scrolls are untouched. The sixth costs one although
    // the wait is over, and starts no new wait.
    EXPECT_EQ(inBag("CALL_REEL1"), 12);
    game.clock.pass(301);
    summon();
    EXPECT_EQ(inBag("CALL_REEL1"), 11);
    EXPECT_FALSE(game.has("normal.wait") || game.has("normal.btnOne.free"));

    gCityMgr->removeView<Summon>();
    game.clock.pass(86400);
    open();
    EXPECT_EQ(game.text("normal.btnOne.free"), "Free (5)");
}

// Waits must follow the clock, not the frames, as no frames run in the background. The panel's
// wait and the tavern's sign in the city have to change at the same moment.
TEST_F(Tavern, ThePanelsWaitAndTheTavernsSignEndTogetherAfterTheBackground) {
    enter();
    // Both free summons are used, since one that was still open would keep the tavern's sign lit.
    for (const char* button : {"top.btnOne", "normal.btnOne"}) {
        draw(button);
        goBack();
    }
    game.phone.raise(Phone::toBackground);
    // Skips all but five seconds of the wait: three seconds later it still runs, after six it is
    // over.
    game.clock.pass(SummonRecord::termsOf(SummonRecord::Type::One).wait - 5);
    game.phone.raise(Phone::toForeground);
    game.pass(3s);
    EXPECT_TRUE(game.has("normal.wait"));
    EXPECT_FALSE(game.has("freeSummon"));
    game.pass(3s);
    EXPECT_FALSE(game.has("normal.wait"));
    EXPECT_TRUE(game.has("freeSummon"));
}

TEST_F(Tavern, TheLocalServerRefusesATypeThatDoesNotExist) {
    game.login();
    std::vector<std::string> answers;
    // The numbers just below and just above the four types.
    for (const int type : {0, 5}) {
        gNetwork->request(scope, AnyLottery{type}, [&](const auto& reply) { answers.push_back(reply.msg); });
        answer();
    }
    EXPECT_THAT(answers, ElementsAre("word_notAllowed", "word_notAllowed"));
}

// The screen is left at three moments: before the answer, during a hero's reveal, and by a change
// of scene. The 30 scrolls pay for exactly these three draws, and the comparison with the server
// shows that no card was lost or booked twice.
TEST_F(Tavern, NoCardIsLostOrGivenTwiceHoweverTheScreenGoes) {
    game.login();
    give("CALL_REEL1", 30);
    open();
    game.tap("normal.btnTen");
    // No time passes between the tap and this line, so the answer arrives when the view is already
    // gone.
    gCityMgr->removeView<Summon>();
    expectCityAsFound();

    open();
    game.tap("normal.btnTen");
    unrollHero();
    gSceneMgr->getScene().closeAllOpenView();
    expectCityAsFound();

    open();
    game.tap("normal.btnTen");
    game.pass(2.5s);
    gSceneMgr->enterMainCity();
    game.pass(3s);
    expectCityAsFound();
    EXPECT_EQ(inBag("CALL_REEL1"), 0);
    expectServerAgrees();
}

// With every card the same hero, the first makes him join and the second must become soul stones.
// Both are booked at a fixed point of the reveal, which the checks in between pin down.
TEST_F(Tavern, AHeroJoinsAtHisFirstCardAndIsSoulStonesAtHisSecond) {
    enter();
    drawOnly("H7");
    game.tap("normal.btnTen");
    waitFor("flash");
    // He is in the store by the time of the flash, before the player has confirmed anything.
    EXPECT_GT(heroOf("H7").sword, 0);
    EXPECT_EQ(heroOf("H7").soldier_id, "S3") << "he leads his own type";
    game.tap("background");
    seeHero();

    waitFor("tapToContinue");
    EXPECT_EQ(game.box("bust").centre().x, game.box("halo").centre().x);
    // The stones arrive when the scroll unrolls, not when the card appears, and closing the two
    // dialogs afterwards must not add them again.
    EXPECT_EQ(inBag("H7S"), 0);
    unrollHero();
    EXPECT_EQ(inBag("H7S"), 10);
    EXPECT_EQ(game.text("conversion.count"), "10");
    expectSoundScreen(game);
    game.tap("conversion.btnOk");
    expectSoundScreen(game);
    game.tap("stage.btnOk");
    EXPECT_EQ(inBag("H7S"), 10);
}

// An empty draw has to reach the final buttons as well, or the player would be stuck. An unknown
// hero is passed over without joining, and the card after him is still booked.
TEST_F(Tavern, NoCardsOrUnknownOnesEndTheSequenceToo) {
    enter();
    play("[]");
    game.pass(1s);
    EXPECT_TRUE(game.has("btnAgain"));
    play(R"([{"id": "H99"}, {"id": "HS1", "num": 2}])");
    game.pass(2.5s);
    EXPECT_FALSE(gHeroMgr->store.find("H99"));
    EXPECT_EQ(inBag("HS1"), 2);
}

TEST_F(Tavern, TheWayBackOpensWhenItsArrowHasSlidIn) {
    enter();
    game.tap("normal.btnOne");
    waitFor("tapToContinue");
    seeHero();
    waitFor("topBar.btnReturn");
    game.pass(0.4s);
    // Taps the bare place while the arrow is still moving. The cards must stay, and the same
    // button must work a second later.
    engine().touches().tap(game.box("topBar.btnReturn").centre());
    game.pass(1s);
    EXPECT_TRUE(game.has("btnAgain"));
    goBack();
    EXPECT_FALSE(game.has("btnAgain"));
}

TEST_F(Tavern, ARefusalLeavesEveryWayOpen) {
    enter();
    // Only the server's count is set to 0. The client still believes in its scrolls, so it sends
    // the request and has to cope with the refusal.
    onServer([](Data state) { state["bagView"]["item_list"].set("CALL_REEL1", 0); });
    game.tap("normal.btnTen");
    answer();
    EXPECT_EQ(game.text("prompt"), _T("msg_code_233").text);
    draw("normal.btnOne");
    draw("btnAgain");
    EXPECT_FALSE(game.has("card1"));
    goBack();
    game.tap("topBar.btnClose");
    expectCityAsFound();
    // The refused ten, the free single one and its repeat: all three reached the server.
    EXPECT_EQ(game.server.received("FeedAction.lottery").size(), 3);
}

// Records what the tutorial hears, in order. It relies on the ids of the controls and on each
// being registered only when its step can be taken, so the test checks both presence and absence.
TEST_F(Tavern, TheTutorialFindsEveryStepAndGoesOnInTheCity) {
    game.login();
    std::vector<std::string> steps;
    // Set before the tavern opens; while the guide is still running, a confirmed card leads
    // straight back to the city.
    gQuestions->answer<IsGuideTaskOver>(scope, [](const auto&) { return false; });
    gQuestions->obey<ClickSummonNormalFreeBtn>(scope, [&](const auto&) { steps.push_back("summon"); });
    gQuestions->obey<ClickSummonCardHeroContine>(
        scope, [&](const auto& tap) { steps.push_back("tap " + tap.hero); });
    gQuestions->obey<ClickSummonCardHeroComfirmBtn>(
        scope, [&](const auto& ok) { steps.push_back("ok " + ok.hero); });
    // Other views also open and close, so only those of the summon are noted.
    const auto note = [&](const char* what, const ViewNode& view) {
        if (view.getViewId().starts_with("view_Summon")) steps.push_back(what + view.getViewId());
    };
    gEvent->addTaskListener<EnterView>(scope, [&](const EnterView& event) { note("+", *event.view.get()); });
    gEvent->addTaskListener<ExitView>(scope, [&](const ExitView& event) { note("-", *event.view.get()); });
    open();
    EXPECT_EQ(control("btn_tavern_gold_one"), &game.part("normal.btnOne"));
    EXPECT_EQ(control("btn_tavern_diamond_one"), &game.part("top.btnOne"));
    drawOnly("H21");
    game.tap("normal.btnOne");
    waitFor("flash");
    EXPECT_TRUE(control("btn_tavern_click"));
    EXPECT_FALSE(control("btn_tavern_click_continue"));
    waitFor("tapToContinue");
    EXPECT_EQ(control("btn_tavern_click_continue"), &game.part("tapToContinue"));
    EXPECT_FALSE(control("btn_tavern_confirm"));
    unrollHero();
    EXPECT_EQ(control("btn_tavern_confirm"), &game.part("stage.btnOk"));
    game.tap("stage.btnOk");
    // Nothing but the card's button was tapped; the tavern has closed by itself, the hero's view
    // first and the tavern's own after it.
    expectCityAsFound();
    EXPECT_THAT(steps, ElementsAre("+view_SummonView", "summon", "+view_SummonCardHero", "tap H21", "ok H21",
                                   "-view_SummonCardHero", "-view_SummonView"));
}

// The keys are texts but must be sorted as numbers; sorted as texts, "10" would come first and the
// result would be "cab".
TEST_F(Tavern, CardsStandInTheOrderOfTheirNumbers) {
    game.login();
    const SummonDraw draw(scope, readJson(R"({"10": {"id": "c"}, "2": {"id": "a"}, "9": {"id": "b"}})").data);
    std::string ids;
    for (const SummonCard& card : draw.cards()) ids += card.id;
    EXPECT_EQ(ids, "abc");
}

TEST_F(Tavern, ThePoolsCoverEveryNumberWithThingsThatExist) {
    for (int pool = 1; pool <= 4; ++pool) {
        int last = 0;
        for (const LotteryEntry& entry : lotteryPools[pool]) {
            const std::string& id = entry.item.at(0).first;
            EXPECT_TRUE(entry.type == "hero" ? bool(heroes.find(id)) : bool(items.find(id))) << id;
            // Each entry has to begin one above the end of the one before, starting at 1, so a gap
            // or an overlap fails at the entry that causes it. The exchange stores the new end and
            // hands back the old one.
            EXPECT_EQ(entry.r1, std::exchange(last, entry.r2) + 1) << id;
        }
        EXPECT_EQ(last, 1'000'000) << pool;
    }
}

// The list joins both normal pools and must drop the duplicates. A tap on a hero opens a different
// view depending on whether he is owned: H4 isn't, H1 is.
TEST_F(Tavern, TheRewardListNamesEachOnceAndLeadsToItsHeroes) {
    enter();
    const auto isH4 = [](const LotteryEntry& entry) { return entry.item.front().first == "H4"; };
    EXPECT_EQ(std::ranges::count_if(f_lottery_list::getRewards(false), isH4), 1) << "he is in both pools";
    game.tap("normal.btnRewards");
    game.pass(0.5s);
    game.tap("rewards.H4.avatar");
    EXPECT_TRUE(gHeroMgr->getView<HeroNoOwn>());
    gHeroMgr->removeView<HeroNoOwn>();
    game.pass(0.5s);
    game.tap("rewards.H1.avatar");
    EXPECT_TRUE(gHeroMgr->getView<HeroMain>());
}

TEST_F(Tavern, TheTrialCardOpensADetailForASingleReward) {
    enter();
    auto& card = game.part("topBar").make<SummonCardItemSpecial>(SummonCard{.id = "HS1"}, 3);
    // The tap is simulated once the card has reached its place. The card belongs to the top bar,
    // so the reference in the callback stays valid.
    card.moveToEndPosition({200, 300}, [&card] { card.onTouchHandler(); });
    game.pass(2s);
    EXPECT_EQ(game.text("lines"), "HS1\n1\n3");
    game.tap("cardDetail.btnReturn");
    EXPECT_FALSE(game.has("cardDetail"));
}
