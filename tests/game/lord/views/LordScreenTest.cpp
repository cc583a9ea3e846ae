// The lord's screen and its dialogs, played by taps.

#include "core/Edition.h"
#include "core/messages/GlobalEvent.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "engine/widgets/TextField.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/VainRestart.h"
#include "game/army/ArmyMessages.h"
#include "game/city/BuildingMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/NewFunction.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/views/FashionCell.h"
#include "game/platform/PlatformMessages.h"
#include "game/world/kingdom/HKingCommand.h"
#include "net/ProxyManager.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVAtlasNum.h"

#include <gtest/gtest.h>

namespace {

class LordScreen : public testing::Test {
protected:
    /// Changes the account on the server and logs in again.
    void loginWith(const std::string& guest, const std::function<void(Data state)>& change) {
        // The first login makes sure that there is an account to change. The restart then drops
        // what the client had read, so the second login starts from the changed record.
        game.login(guest);
        game.server.with([&](localserver::World& world) {
            for (auto& [token, account] : world.accounts) change(account.state);
        });
        game.restart();
        game.login(guest);
    }
    // Waits after the tap. Tests call game.tap directly where they need to look, or tap again,
    // without that pause.
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    void open(const ViewArguments& view) {
        gLordMgr->openView(view);
        game.pass(0.7s);
    }
    // The same button puts a piece on and takes it off. Which of the two happens depends on
    // whether the icon lies in the bag or in a slot.
    void moveEquip(const std::string& icon) {
        game.tap(icon);
        tap("btnWear");
    }
    std::size_t asked(const char* action) { return game.server.received(action).size(); }
    bool isOpen() { return gLordMgr->getView<LordMain>() != nullptr; }
    /// How often the notification is sent from now on.
    template <class Code>
    std::shared_ptr<int> count() {
        // The listener holds its own copy of the pointer, so the counter lives as long as either
        // the test or the listener needs it.
        auto times = std::make_shared<int>();
        gNotificationCenter->addEventListener<Code>(scope, [times](const Code&) { ++*times; });
        return times;
    }

    // C++ destroys members in reverse order, so scope, to which the tests bind their listeners,
    // goes before the game.
    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(LordScreen, ShowsWhoTheLordIsAndWhatHeHolds) {
    game.login();
    _GPHC<HKingCommand>()->setSelfTitleId(3);
    tap("lord.head");
    EXPECT_EQ(game.text("lordName"), gLordMgr->getLordName() + " Lv.10");
    EXPECT_EQ(game.text("expText"), "0/64");
    EXPECT_EQ(game.text("stat_1_3.value"), "420");
    // Stamina may stand above its maximum, and the label shows it uncut.
    gLordMgr->stamina.setLordPower(130);
    EXPECT_EQ(game.text("right.stamina.label"), "130/120");
    game.tap("kingdomTitleIcon");
    EXPECT_NE(game.tree().find("Attack of all soldiers -10%"), std::string::npos);
    gTips->close();

    // Both records are written before the tab is opened, which reads them: the 7% come from
    // buff_info, and the 2% in brackets from lord_buff. An attribute in neither, such as 1_hp,
    // shows 0%.
    lordInfo().set("buff_info", Data::map({{"1", Data::map({{"1_atk_p", 0.07}})}}));
    lordInfo().set("lord_buff", Data::map({{"1", Data::map({{"1_atk_p", 0.02}})}}));
    tap("tabAttribute");
    EXPECT_FALSE(game.has("statistics"));
    EXPECT_EQ(game.text("1_atk_p.value"), "7%");
    EXPECT_EQ(game.text("1_atk_p.remark"), "(2%)");
    EXPECT_EQ(game.text("1_hp.value"), "0%");
    expectSoundScreen(game);
}

TEST_F(LordScreen, ShowsTheTopLevelTheMarchAndANameThatIsStillTheGivenOne) {
    loginWith("guest", [](Data state) {
        Data lord = state["lord"];
        // 90 is the top level, so the bar says MAX whatever experience is left over.
        lord.set("lv", 90);
        lord.set("exp", 262870);
        // A name in the form that the game hands out keeps the rename dot alight.
        lord.set("name", "lord4711");
        lord.set("lordState", LordState::LORD_STATE_MARCH);
    });
    const auto marches = count<SHOW_LEGIONINFOVIEW>();
    tap("LORD");
    EXPECT_EQ(game.text("expText"), "MAX");
    EXPECT_TRUE(game.has("renameDot"));
    EXPECT_FALSE(game.has("HeroMainView_icon_gem_.lock"));
    expectSoundScreen(game);
    tap("left.march");
    EXPECT_EQ(*marches, 1);
}

TEST_F(LordScreen, PiecesGoOnAndOffAndTheRatingFollows) {
    // Unspent talent points, or the price of a suit's part, would keep the dot on the LORD button alight.
    loginWith("guest", [](Data state) {
        state["more"]["talents"].set("genius_point", 0);
        state["bagView"]["item_list"].set("SUIT1_3", {});
    });
    EXPECT_TRUE(game.has("LORD.redTip"));
    std::vector<std::int64_t> rises;
    // Collects each notice of a new highest power. The end of the test checks that they came to a
    // single one.
    gEvent->addTaskListener<HISTORY_SWORD_UP>(scope,
                                              [&](const HISTORY_SWORD_UP& up) { rises.push_back(up.sword); });
    tap("LORD");
    tap("tabThird");
    const auto sword = gLordMgr->getLordSword();
    EXPECT_TRUE(game.has("tabThird.redDot"));
    EXPECT_LT(game.box("e4").x, game.box("e2").x) << "the better piece comes first";
    // The control registered for hints must lie around the best piece, so that a hint points at
    // it.
    EXPECT_TRUE(game.part("e4").isInside(*gControls->getControlById("btn_lord_equip")->ctrl.get()));
    expectSoundScreen(game);

    moveEquip("equipBag.e4");
    EXPECT_EQ(game.text("prompt"), "The lord needs level 60.");
    // The client checks the level itself, so the server is never asked.
    EXPECT_EQ(asked("LordAction.setLordEquip"), 0);

    moveEquip("equipBag.e3");
    EXPECT_TRUE(game.has("slot2.e3"));
    // e1 belongs in the same slot as e3 and takes its place. Taking e1 off afterwards leaves the
    // slot empty and doesn't bring e3 back.
    moveEquip("equipBag.e1");
    moveEquip("slot2.e1");
    EXPECT_TRUE(game.has("slot2.placeholder"));
    moveEquip("equipBag.e1");
    moveEquip("equipBag.e2");
    EXPECT_TRUE(game.has("slot1.e2"));
    EXPECT_FALSE(game.has("equipBag.e2"));
    EXPECT_FALSE(game.has("tabThird.redDot"));
    EXPECT_FALSE(game.has("LORD.redTip"));
    EXPECT_GT(gLordMgr->getLordSword(), sword);
    // The number on the screen must have followed the changes, not only the value in the manager.
    EXPECT_EQ(dynamic_cast<QVAtlasNum&>(game.part("swordNum")).getNum(), gLordMgr->getLordSword());

    // These are the last pieces in the bag, as e1 and e2 are worn. Without them the hint for an
    // empty bag appears.
    for (const char* idu : {"e3", "e4"})
        gLordMgr->equipment.setLordEquipInBag(idu, LordEquip::BagChange::Lost);
    EXPECT_TRUE(game.has("emptyHint"));

    tap("slot2.btnStrengthen");
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(asked("BuildingAction.forgingView"), 1);
    // Pieces went on and off several times, but there is one notice, and it carries the final
    // power.
    EXPECT_EQ(rises, std::vector{gLordMgr->getLordSword()});
}

TEST_F(LordScreen, AHintOpensItAtTheFirstPieceToWear) {
    loginWith("guest", [](Data state) {
        Data lord = state["lord"];
        lord.set("lv", 12);
        // With nothing worn, the hint has a reason to lead to the equipment page as soon as the
        // screen opens.
        lord.set("equip_on", Data::map());
    });
    // The page is built before the server's record has come, which brings another bag.
    tap("LORD");
    EXPECT_TRUE(game.has("equipBag.e4"));
}

TEST_F(LordScreen, ShortcutsSayTheirLevelAndNeedTheFullPackage) {
    game.login();
    const auto talents = count<SHOW_LORDTALENTVIEW>();
    tap("LORD");
    tap("HeroMainView_icon_gem_");
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 45");
    const Image screen = game.picture();
    const Vec2 gem = game.box("HeroMainView_icon_gem_").centre() + Vec2{-20, 12};  // beside the lock
    // Rows of the picture count from the top while y grows upwards, hence the subtraction. Equal
    // red and green are taken as the sign of grey.
    const auto* colour = screen.at(int(gem.x), screen.height - int(gem.y));
    EXPECT_EQ(colour[0], colour[1]) << "it stays grey";
    tap("HeroMainView_icon_ach_title_");
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 12");

    gEdition->IS_SMALL_PKG = true;
    tap("HeroMainView_icon_title_");
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 20") << "the mount's lock comes before the package";
    // The lord is high enough for fashion, but the small package lacks it, so the offer of the
    // full one appears instead.
    tap("HeroMainView_icon_fashion_");
    ASSERT_TRUE(gLordMgr->getView<BigPackageMain>());
    gLordMgr->removeView<BigPackageMain>();
    // Talents work in the small package too, and opening them closes the lord's screen.
    tap("HeroMainView_icon_skill_");
    EXPECT_EQ(*talents, 1);
    EXPECT_FALSE(isOpen());
}

TEST_F(LordScreen, AShortcutOpensAtALevelReachedMeanwhileThoughItsLockStays) {
    game.login();
    const auto fashion = count<SHOW_LORDFASHIONVIEW>();
    tap("LORD");
    // The locks were drawn when the screen opened and aren't redrawn here. The tap goes by the
    // level of the moment, 16, and so opens the page.
    gLordMgr->setLordLv(16);
    EXPECT_TRUE(game.has("HeroMainView_icon_fashion_.lock"));
    tap("HeroMainView_icon_fashion_");
    EXPECT_EQ(*fashion, 1);
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(gLordMgr->getView<LordLvUp>());
}

TEST_F(LordScreen, TheCastleLeadsToExperienceAndNewFunctionsLandOnTheirButtons) {
    loginWith("guest", [](Data state) {
        // A castle at level 6 asks for a higher lord level than 10 for its next step. That need
        // can be tapped and leads to the lord's screen.
        state["maincity"]["building_list"]["1"].set("build_lv", 6);
        for (const auto& [scroll, count] : {std::pair("EXPL1", 7), {"EXPL2", 0}, {"EXPL3", 0}})
            state["bagView"]["item_list"].set(scroll, count);
    });
    open(BuildLvUpCommon{.build_idu = 1});
    tap("tappableNeed");
    ASSERT_TRUE(isOpen());

    // A drag by nothing for one second is a long press.
    game.drag("EXPL1.button", {}, 1s);
    game.pass(0.1s);
    EXPECT_EQ(asked("LordAction.lvUp"), 4) << "three while it is held, and one on release";
    EXPECT_EQ(game.text("labelLvUpTimes"), "X4");
    // 7 - 4 = 3.
    EXPECT_EQ(game.text("EXPL1.count"), "3");
    EXPECT_EQ(game.text("hint"), _T("practice_longPress").text);
    EXPECT_EQ(game.text("levelsGained"), "Level+1");
    // The lord began at 0/64. Four scrolls brought 80, so 20 each: 64 of them fill level 10, and
    // 16 remain towards 70.
    EXPECT_EQ(game.text("header.expText"), "16/70");
    // Another 3 × 20 makes 76, which is 6 past the 70 of level 11. These are single taps, so each
    // sends one request.
    for (int i = 0; i < 3; ++i) game.tap("EXPL1.button");
    EXPECT_EQ(game.text("header.level"), "Lv.12");
    EXPECT_EQ(game.text("hint"), _T("lord_expSources").text) << "there is nothing to hold any more";
    expectSoundScreen(game);
    game.tap("EXPL4.button");
    EXPECT_EQ(game.text("prompt"), "You have none of this item left.");
    // Still 4 + 3: a scroll that he doesn't own sends nothing.
    EXPECT_EQ(asked("LordAction.lvUp"), 7);

    gLordMgr->removeView<LordUseExp>();
    tap("btnClose");
    EXPECT_EQ(game.text("functions.UNION") + game.text("functions.FORMATION"), "GuildFormation");
    EXPECT_FALSE(game.has("functions.SHOP")) << "he had that at level 10";
    // The first tap leads on from the level-up dialog to the notice of new functions, the second
    // sends their icons on their way.
    engine().touches().tap({20, 20});
    game.pass(0.7s);
    ASSERT_TRUE(gLordMgr->getView<NewFunctions>());
    engine().touches().tap({20, 20});
    game.pass(0.1s);
    EXPECT_FALSE(game.has("flying_UNION"));

    // Counting starts after both taps, so the 2 are the refreshes of the flight alone, one for
    // each of the two functions.
    const auto refreshes = count<UPDATE_MAINUI_BUTTON>();
    game.pass(3.5s);
    EXPECT_EQ(*refreshes, 2);
    EXPECT_FALSE(gLordMgr->getView<NewFunctions>());
    EXPECT_EQ(newFunctionOf("UNION").pos, game.box("bottom.UNION").centre());
    // FORMATION's icon lands on the button that unfolds more of the menu, not on a button of its
    // own.
    EXPECT_EQ(newFunctionOf("FORMATION").pos, game.box("reduceMore").centre());
}

TEST_F(LordScreen, AnIconFliesToWhereItsButtonIsAboutToAppear) {
    game.login();
    gLordMgr->setLordLv(15);
    // The target has to be read before the refresh: at this point it is reckoned for a button that
    // isn't in place yet, and the refresh then shows whether the reckoning was right.
    const Vec2 target = newFunctionOf("STRENGTHEN").pos;
    EXPECT_EQ(newFunctionOf("GEM").pos, target) << "gems are reached through that button";
    _GSN(UPDATE_MAINUI_BUTTON{});
    EXPECT_EQ(target, game.box("STRENGTHEN").centre());
}

TEST_F(LordScreen, NoNoticeFollowsWithoutNewFunctionsOrWhenTheTaskHasItsOwn) {
    game.login();
    // In the first case the old level equals the present 10, so nothing has opened. In the second
    // the lord did rise, but the task it names keeps the notice away.
    for (const LordLvUp& rise : {LordLvUp{.oldLv = 10}, LordLvUp{.oldLv = 9, .taskId = "MQ_170"}}) {
        open(rise);
        engine().touches().tap({480, 320});
        game.pass(0.1s);
        EXPECT_FALSE(gLordMgr->getView<LordLvUp>());
        EXPECT_FALSE(gLordMgr->getView<NewFunctions>());
    }
}

TEST_F(LordScreen, ARiseBySeveralLevelsTellsOfAllTheirTalentPoints) {
    game.login();
    // Levels 19, 20 and 21 were gained since 18, and the dialog must add up the points of each.
    gLordMgr->setLordLv(21);
    open(LordLvUp{.oldLv = 18});
    EXPECT_EQ(game.text("talentPoints"), "+5") << "1 + 2 + 2";
}

TEST_F(LordScreen, ACaptiveCountsOnIntoTheNextStateAndIsRansomed) {
    game.login("captive");
    tap("LORD");
    EXPECT_FALSE(game.has("renameCard"));
    tap("tabThird");
    EXPECT_EQ(game.text("captor"), "[HLW]Gruff");
    EXPECT_EQ(game.text("position"), "K:1 X:90 Y:200");
    expectSoundScreen(game);

    // Goes just past the end of the first countdown, at which the screen has to fetch the next
    // state without being touched.
    game.pass(61s);
    const std::string next = game.text("countDown");
    EXPECT_TRUE(next.starts_with("Sentenced in")) << next;
    game.pass(2s);
    EXPECT_NE(game.text("countDown"), next);
    // One request when the screen opened and one when the countdown ran out.
    EXPECT_EQ(asked("LordAction.lordView"), 2);

    // One short of the ransom of 400: the prompt comes together with offers of gold. With exactly
    // 400 the payment goes through.
    gUser->setItem("G", 399);
    tap("prisonLeft.btnPay");
    EXPECT_EQ(game.text("prompt"), "You don't have enough gold.");
    EXPECT_TRUE(game.has("offers.RESG1"));
    tap("frame.btnClose");
    gUser->setItem("G", 400);
    tap("prisonLeft.btnPay");
    tap("btn1");
    EXPECT_FALSE(game.has("prisonLeft"));
    // The sign of prison must also go from the main view beneath.
    EXPECT_FALSE(game.has("lord.prison"));
    EXPECT_TRUE(game.has("statistics"));
    tap("tabThird");
    EXPECT_TRUE(game.has("equipBag.e2"));
}

TEST_F(LordScreen, PoisonEndsTheOfferOfRansom) {
    game.login("captive");
    // The steps open the screen, choose the poison and confirm it.
    for (const char* step : {"LORD", "btnPoison", "btnUse"}) tap(step);
    EXPECT_TRUE(game.text("countDown").starts_with("The poison works in"));
    EXPECT_FALSE(game.has("btnPoison"));
    EXPECT_FALSE(game.has("prisonLeft.btnPay"));
}

TEST_F(LordScreen, AnOpenScreenFollowsTheLordIntoPrisonAndDeath) {
    const auto setState = [](Data state, LordState lordState) { state["lord"].set("lordState", lordState); };
    // The captive account starts out free here, so that it can be imprisoned while the screen is
    // already open.
    loginWith("captive", [&](Data state) { setState(state, LordState::LORD_STATE_NORMAL); });
    for (const char* step : {"LORD", "tabThird"}) tap(step);
    EXPECT_TRUE(game.has("equipBag"));
    game.server.with([&](localserver::World& world) {
        for (auto& [token, account] : world.accounts) {
            setState(account.state, LordState::LORD_STATE_PRISON);
            account.state["lord"]["jail"].set("status", JailState::JAIL_STATE_POISON);
            account.state["lord"]["jail"].set("eTime", game.clock.now() + 30);
        }
    });
    // The server's change isn't pushed, so the client is made to fetch the record anew.
    gLordMgr->getLordInfo(true);
    game.pass(1s);
    EXPECT_TRUE(game.has("prisonLeft"));
    EXPECT_FALSE(game.has("equipBag"));
    tap("tabThird");
    EXPECT_TRUE(game.has("prisonRight"));
    // The poison works after 30 seconds. Once past that, the screen must change to the dead lord
    // by itself.
    game.pass(35s);
    EXPECT_TRUE(game.has("btnReviveNow"));
    EXPECT_FALSE(game.has("tabThird") || game.has("prisonRight"));
    EXPECT_TRUE(game.has("statistics"));
    expectSoundScreen(game, "dead");
}

TEST_F(LordScreen, ADeadLordIsRevivedForFreeWhenHisTimeIsOver) {
    loginWith("captive", [&](Data state) {
        state["lord"].set("lordState", LordState::LORD_STATE_DIED);
        // Thirty seconds are left until the free revival. The wait of 35 below passes that end,
        // and the paid button gives way to the free one.
        state["lord"]["jail"].set("eTime", game.clock.now() + 30);
    });
    tap("LORD");
    EXPECT_FALSE(game.has("tabThird"));
    EXPECT_FALSE(game.has("prisonLeft.btnPay"));
    EXPECT_TRUE(game.has("btnReviveNow"));
    EXPECT_TRUE(game.has("lordExpBar"));
    expectSoundScreen(game);

    game.pass(35s);
    EXPECT_EQ(asked("LordAction.lordView"), 2) << "the ended record is fetched once";
    EXPECT_FALSE(game.has("btnReviveNow"));
    tap("btnFreeRevive");
    EXPECT_TRUE(game.has("fashionCell"));
    EXPECT_TRUE(game.has("tabThird"));
}

TEST_F(LordScreen, ADeadLordIsRevivedAtOnceForAnItem) {
    loginWith("captive", [](Data state) { state["lord"].set("lordState", LordState::LORD_STATE_DIED); });
    for (const char* step : {"LORD", "btnReviveNow"}) tap(step);
    EXPECT_TRUE(game.has("renameCard"));
    // The revival took the item, so none is left.
    EXPECT_EQ(gItemMgr->getItemById("REBIRTH"), 0);
}

TEST_F(LordScreen, ANameIsMeasuredInBytesAndShownAsTyped) {
    restartInVain(game, "LordAction.changeName");
    game.login();
    tap("LORD");
    const auto beginNaming = [&](const char* kind) {
        for (const char* step : {"renameCard", kind, "btnUse"}) tap(step);
    };
    // Clears the field, taps it to give it the focus, types, ends the input with Return and
    // confirms. It doesn't wait, so a test that needs the server's answer to be handled has to
    // pass time itself.
    const auto submit = [&](const std::string& name) {
        dynamic_cast<TextField&>(game.part("input")).setText("");
        game.tap("input");
        game.type(name);
        game.key("Return");
        game.tap("btn1");
    };
    beginNaming("btnName");
    engine().touches().tap({5, 5});  // doesn't close it
    // Spaces at the ends are cut off, so this counts as an empty name.
    submit("   ");
    EXPECT_EQ(game.text("prompt"), "Please type a name.");
    // Each of these characters takes 3 bytes in UTF-8. Five make 15, which is too long, and the
    // field keeps four of them, 12 bytes.
    submit("一二三四五");
    EXPECT_EQ(dynamic_cast<TextField&>(game.part("input")).text(), "一二三四");
    EXPECT_EQ(asked("LordAction.changeName"), 0);
    game.server.upset("LordAction.changeName", {.refusal = "unread", .garbled = true}, 3);
    submit("Aldric");
    game.pass(0.5s);
    submit("Gruff");
    EXPECT_TRUE(gLordMgr->getView<LordNaming>()) << "another lord has that name";
    // The name looks like the key of a text. It must be shown as it was typed, without its outer
    // spaces and without being looked up.
    submit(" word_ok ");
    EXPECT_FALSE(gLordMgr->getView<LordNaming>());
    EXPECT_EQ(game.text("lordName"), "word_ok Lv.10");
    EXPECT_EQ(gItemMgr->getItemById("CN1"), 0);

    const double diamonds = gUser->getItem("D");
    beginNaming("btnNickName");
    submit("the Wise");
    EXPECT_EQ(game.text("nickName"), "the Wise");
    // The nickname is paid for in diamonds, unlike the name, which used up the item CN1.
    EXPECT_EQ(gUser->getItem("D"), diamonds - 300);
}

TEST_F(LordScreen, TheFigureFallsBackPieceByPiece) {
    game.login();
    // Compares textures, which tells which picture a piece really shows. A piece that isn't there
    // gives false and no crash.
    const auto shows = [](const FashionCell& figure, const char* piece, int id) {
        const auto* sprite = dynamic_cast<Sprite*>(figure.child(piece));
        return sprite && sprite->picture().texture ==
                             engine().pictures().get(text::of("lord_", piece, "_", id)).texture;
    };
    // Three cases in one figure: an unknown id for the clothes, no id for the weapon, and 0 for
    // the wings, which means none.
    const FashionCell other({.dressClothes = 2099, .dressWing = 0});
    EXPECT_TRUE(shows(other, "body", 2001)) << "an unknown piece is the default of its own race";
    EXPECT_TRUE(shows(other, "weapons", 1101)) << "a missing one is the viewer's";
    EXPECT_FALSE(other.child("wings"));
    // A figure of the 3000 series must have its weapon drawn in front of the body.
    const FashionCell third({3003, 3103, 3203});
    EXPECT_GT(third.child("weapons")->order(), third.child("body")->order());

    gEdition->IS_SMALL_PKG = true;
    // In the small package clothes 2003 fall back to 1001, while weapon 2101 is still shown as
    // itself.
    const FashionCell small({2003, 2101, 2203});
    EXPECT_TRUE(shows(small, "body", 1001));
    EXPECT_TRUE(shows(small, "weapons", 2101));
}
