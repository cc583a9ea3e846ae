/*
 * Plays the lord's manager against a test server: the record from the login, stamina, icon,
 * experience, names, rating and what the next account finds. A test typically changes the server's
 * state with onServer, gives the manager an order and waits for the answer before it checks the
 * result. What onServer changes is not pushed to the client; a login or an answer such as the lord
 * view brings it, so the order of these calls matters. Some tests also count the requests that
 * arrived, to show that nothing was sent twice or needlessly.
 */
#include "game/lord/UserLordMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/activity/ActivityMessages.h"
#include "game/hero/HeroTable.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordAttributes.h"
#include "game/lord/LordGame.h"
#include "game/lord/SwordWatcher.h"
#include "net/ProxyManager.h"
#include "net/TestNet.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

using testing::ElementsAre;

namespace {

// Moving the clock by 300 seconds is worth one point of stamina; the 0.2 seconds that follow let
// the request and its answer run.
void waitFiveMinutes(TestNet& net) {
    net.clock.pass(300);
    net.pass(0.2);
}

}  // namespace

TEST(UserLordMgr, KeepsTheRecordAndAsksForStaminaAsLongAsItComesBack) {
    TestNet net;
    const Data lord = Data::map({{"lv", 10}, {"sword", 12400}, {"name", "Ana"}, {"power", 119}});
    net.server.with([&](localserver::World& world) {
        // The server gets a clone, so that what the client later writes into its own record does
        // not change the server's.
        world.accounts["token"].state = Data::map({{"lord", lord.clone()}, {"reg_time", net.clock.now()}});
    });
    EXPECT_EQ(gLordMgr->fashion.getLordFashion(), "1001") << "before the login";
    gLordMgr->onLogin({.sections = Data::map({{"lord", lord}})}, {});
    EXPECT_EQ(ask(LordLevel{}), 10);
    EXPECT_EQ(ask(LordName{}), "Ana");
    EXPECT_EQ(gLordMgr->getLordIcon(), "LordIcon_1001.png");

    // The same rating comes twice and then none at all. Neither the repetition nor the empty value
    // may push 12400 out of the old rating.
    tell(SetLordSword{13000});
    gLordMgr->setLordSword(13000);
    gLordMgr->setLordSword(std::nullopt);
    EXPECT_EQ(gLordMgr->getLordSword(), 13000);
    EXPECT_EQ(gLordMgr->getOldLordSword(), 12400);

    const auto asked = [&] { return net.server.received("LordAction.reflashLordStamina").size(); };
    waitFiveMinutes(net);
    EXPECT_EQ(gLordMgr->stamina.getLordPower(), 120);
    // This wait starts at 120 and still sends a request. The next one starts at 121, above the
    // limit, and must send none.
    waitFiveMinutes(net);
    EXPECT_EQ(asked(), 2u) << "also at the limit itself";
    tell(SetLordPower{121});
    waitFiveMinutes(net);
    EXPECT_EQ(asked(), 2u);
}

TEST(UserLordMgr, ALordViewReplacesTheServersFieldsAndKeepsTheGamesOwn) {
    LordGame game;
    EXPECT_EQ(gLordMgr->getServerLv(), 40);
    gLordMgr->setLordIcon("mine.png");
    gLordMgr->setPeerageInfo({true, 3});
    const Data bag = gLordMgr->equipment.getLordEquipInBag();
    game.onServer([](Data state) {
        state["lord"].set("lv", 11);
        // An empty value takes the field away. Without a power from the server, the client has to
        // stay at its 80.
        state["lord"].set("power", {});
        state["lord"]["equip_bag"].set("e3", {});
    });
    // The second call comes while the first is still unanswered and sends nothing of its own, so
    // one lordView arrives.
    gLordMgr->getLordInfo();
    gLordMgr->getLordInfo();
    game.wait();
    EXPECT_EQ(game.server.received("LordAction.lordView").size(), 1u);
    EXPECT_EQ(gLordMgr->getLordLv(), 11);
    EXPECT_FALSE(bag.has("e3")) << "screens stay bound to the same record";
    EXPECT_FALSE(gItemMgr->equipList().has("e3"));
    EXPECT_EQ(gLordMgr->stamina.getLordPower(), 80);
    EXPECT_EQ(gLordMgr->getLordIcon(), "mine.png");
    EXPECT_EQ(gLordMgr->getPeerageInfo().peerageLv, 3);
    EXPECT_EQ(lordInfo()["fashionNum"].whole(), 1);
}

TEST(UserLordMgr, StaminaThatCameBackIsThereAtTheLoginAndWithEveryLordView) {
    LordGame game;
    // Sets the server's stamina time back, as if the lord had been away for that long.
    const auto beAway = [&](double seconds) {
        game.onServer([&](Data state) { state["lord"].set("stamina_time", game.clock.now() - seconds); });
    };
    // 950 seconds hold three full spans of 300, so 80 becomes 83; the 50 seconds left over add no
    // point.
    beAway(950);
    gLordMgr->updateLordInfo();
    game.wait();
    EXPECT_EQ(gLordMgr->stamina.getLordPower(), 83);
    // A whole day would be worth 288 points, but stamina comes back no further than 120.
    beAway(86400);
    game.loginAgain();
    EXPECT_EQ(gLordMgr->stamina.getLordPower(), 120);
}

TEST(UserLordMgr, TheIconIsTheHeadUnlessPlayersHavePicturesOfTheirOwn) {
    // With head_icon at 0 the icon follows the head, 1005, whatever img says. At 1 the picture
    // counts, and one that can't be used gives way to the fashion, 2001, and not to the head.
    const struct {
        int head_icon;
        const char *img, *icon;
    } cases[] = {{0, "lock_icon.png", "LordIcon_1005.png"},
                 {1, "lock_icon.png", "lock_icon.png"},
                 {1, "nowhere.png", "LordIcon_2001.png"}};
    LordGame game;
    for (const auto& [head_icon, img, icon] : cases) {
        game.onServer([&](Data state) {
            state.set("head_icon", head_icon);
            state["lord"].set("head", 1005);
            state["lord"].set("fashion", 2001);
            state["lord"].set("img", img);
        });
        game.loginAgain();
        EXPECT_EQ(gLordMgr->getLordIcon(), icon);
    }
}

TEST(UserLordMgr, ItemsAndTasksRaiseTheLevelUpToTheTop) {
    LordGame game;
    LordExperience& experience = gLordMgr->experience;
    std::vector<std::string> heard;
    gEvent->addTaskListener<LORD_LVUP>(game.scope, [&](const auto&) { heard.push_back("risen"); });
    gQuestions->obey<ShowRewardPanel>(
        game.scope, [&](const auto& order) { heard.push_back(text::of(order.oldLv, " to ", order.newLv)); });
    experience.callBackLordLvUpByItem.connect(
        game.scope, [&](const auto& used) { heard.push_back(text::of(used.item_id, " +", used.lvUpNum)); });

    // Both orders go out before the wait, yet just the EXPL2 is named in what comes back. The rise
    // from 10 to 12 is told once, as a task first, then as a panel, and the item's own callback
    // comes last.
    experience.lordLvUpToServer("EXPL4");
    experience.lordLvUpToServer("EXPL2", 2);
    game.wait();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("risen", "10 to 12", "EXPL2 +2"));
    EXPECT_EQ(experience.getLordExp(), 506);
    EXPECT_EQ(inBag("EXPL2"), 7);
    EXPECT_GT(gLordMgr->getLordSword(), 12400);
    EXPECT_EQ(_GPHC<HLordCommand>()->getLordLv(), 12);
    EXPECT_EQ(ask(LordAtt{"H1"})->at("hp"), std::floor(16 * hero::getHeroCoe("H1", "a_hp")));
    EXPECT_DOUBLE_EQ(getLordToSoldierAttr()[0].atk_p, 64 * 0.23 * 0.3);

    // Nine points are too few for a level. Nine million lead from 12 to 90 with one event and one
    // panel, and the experience stops at 262870, so the last five change nothing.
    experience.addLordExp({.exp = 9});
    experience.addLordExp({.exp = 9'000'000});
    experience.addLordExp({.exp = 5});
    EXPECT_THAT(heard, ElementsAre("risen", "12 to 90"));
    EXPECT_EQ(experience.getLordExp(), 262870);
}

TEST(UserLordMgr, SeveralPotionsInOneRequestCountAsOneForTheDay) {
    LordGame game;
    LordStamina& stamina = gLordMgr->stamina;
    game.onServer([](Data state) { state["vipView"].set("vip_end", 1e12); });
    // The two potions cost 200 and 300, and with 50 points each they lift 80 to 180. The day's
    // count treats them as one: one purchase and 50 points.
    stamina.addLordStamina("PW2", LordStamina::Potion::Bought, 2);
    game.wait();
    EXPECT_EQ(stamina.getLordPower(), 180);
    EXPECT_EQ(gUser->getItem("D"), 100);
    EXPECT_EQ(stamina.getLordUsePowerPotionNum(), 2);
    EXPECT_EQ(stamina.getLordDayPower(), 50);
    EXPECT_EQ(stamina.boughtToday("PW2"), 1);

    const double potions = inBag("PW2");
    stamina.addLordStamina("PW2", LordStamina::Potion::FromBag, 2);
    game.wait();
    // Another 100 points on top of 280 are refused, so the bag has lost two potions in the end and
    // not four.
    stamina.addLordStamina("PW2", LordStamina::Potion::FromBag, 2);
    game.wait();
    EXPECT_EQ(game.text("prompt"), "The lord can't hold so much stamina.");
    EXPECT_EQ(stamina.getLordPower(), 280);
    EXPECT_EQ(inBag("PW2"), potions - 2);
}

TEST(UserLordMgr, ANameCostsTheCardAndThenDiamonds) {
    LordGame game;
    std::vector<std::string> answers;
    // Waits for the answer each time, so that one name is settled, and paid for, before the next
    // is asked for.
    const auto rename = [&](const char* name, const char* guideId = "") {
        gLordMgr->names.changeName(name, guideId, game.scope,
                                   [&](const auto& msg) { answers.push_back(msg); });
        game.wait();
    };
    rename("Gruff");
    rename("Robin", "G5");
    EXPECT_EQ(inBag("CN1"), 1) << "refused, then free in the tutorial";
    // The card pays for this name and the diamonds stay at 600. With no card left, the next name
    // costs 100 of them.
    rename("Marian");
    EXPECT_EQ(inBag("CN1"), 0);
    EXPECT_EQ(gUser->getItem("D"), 600);
    rename("word_ok");
    EXPECT_EQ(gUser->getItem("D"), 500);
    EXPECT_THAT(answers, ElementsAre("lord_nameTaken", "success", "success", "success"));

    gLordMgr->names.changeNickName("the Red", game.scope,
                                   [](const auto&) { ADD_FAILURE() << "its dialog has gone"; });
    // The scope ends while the request is under way: the callback must not run any more, but the
    // new nickname must still arrive in the record.
    game.scope.end();
    game.wait();
    EXPECT_EQ(_GPHC<HLordCommand>()->getLordNickName(), "the Red");
    game.loginAgain();
    EXPECT_EQ(gLordMgr->getLordName(), "word_ok");
}

TEST(UserLordMgr, AScreenThatLeavesOnAHigherRatingHasTheRiseShown) {
    LordGame game;
    // Tells whether leaving a screen has made the new rating the historic one. The watch has to be
    // set before the rating changes, and removing the screen is what brings the rise to light.
    const auto celebrates = [&](int sword) {
        auto& screen = gSceneMgr->getScene().make<Node>();
        watchSword(screen);
        gLordMgr->setLordSword(sword);
        screen.remove();
        return gLordMgr->getLordHistorySword() == sword;
    };
    // Set while no screen is watched, this is the level to beat: 13000 again is no rise, 13100 is
    // one.
    gLordMgr->setLordSword(13000);
    EXPECT_FALSE(celebrates(13000));
    EXPECT_TRUE(celebrates(13100));
}

TEST(UserLordMgr, TheNextAccountSeesNothingOfForgeTitlesOrWayBack) {
    LordGame game("veteran");
    // Counts the forge's openings by the requests that the server has received so far, so an
    // unchanged number means that the forge stayed shut.
    const auto forgeOpenings = [&] {
        gLordMgr->openAllRelevantView();
        game.wait();
        return game.server.received("BuildingAction.forgingView").size();
    };
    gLordMgr->saveCloseViewData({ACCESS_WAY::forgingHouseStreng, "e1"});
    gLordMgr->titles.titleToServer(game.scope, {});
    EXPECT_EQ(forgeOpenings(), 1u);

    // The veteran leaves a way back, a locked forge and an order for titles behind. None of it may
    // show for the guest, so the count has to stay at one.
    gApp->returnToLogin();
    game.pass(2s);
    game.login("guest");
    EXPECT_EQ(forgeOpenings(), 1u);
    EXPECT_FALSE(gLordMgr->forge.getForgingStCd().clean);
    EXPECT_FALSE(gLordMgr->titles.isWearLordTitle());
    EXPECT_FALSE(gLordMgr->titles.bolGainFirstTitle());
}
