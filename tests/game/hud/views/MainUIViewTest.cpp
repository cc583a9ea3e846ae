/*
 * Plays the main screen of city and world through taps, messages and changed data, and checks
 * which buttons, badges and panels it shows and where they lie. Tests on the fixture start from a
 * finished login; the others prepare their display or phone before they log in themselves. Where
 * several display sizes are walked through, each gets a new game, and the tests compare boxes or
 * ask which node takes a tap. Some parts follow changed data at once, others are sent a message
 * first.
 */
#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/Finger.h"
#include "game/SoundScreen.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"
#include "game/guild/GuildMessages.h"
#include "game/hud/FreeMapAreaMessages.h"
#include "game/hud/HudMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/task/TaskMessages.h"
#include "game/world/WorldMessages.h"
#include "game/world/WorldMgr.h"
#include "game/world/views/WorldScene.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

class MainUIViewTest : public testing::Test {
protected:
    MainUIViewTest() { game.login(); }

    TestGame game;
    // Declared after game, so it is destroyed first, while the game still stands.
    Scope scope;
};

/// Whether a tap there is for the part, or something in it.
bool isReached(const Node& part, Vec2 place) {
    const auto touched = Touches::touchedAt(*engine().scene(), place);
    // The first touched node that swallows the tap decides. A later one does not count even if it
    // belongs to the part, and without a taker the answer is false.
    const auto taker = std::ranges::find_if(touched, [](Node* node) { return Touches::swallows(*node); });
    return taker != touched.end() && (*taker)->isInside(part);
}

}  // namespace

TEST_F(MainUIViewTest, CityAndWorldHaveButtonsOfTheirOwn) {
    // Lists the names in the fixed order below, not in that of the screen, each followed by a
    // space.
    const auto shown = [this] {
        std::string names;
        for (const char* name :
             {"world", "mainCity", "LORD", "GIFT", "INCREASE", "MARCH", "MAP", "FORMATION"})
            if (game.has(name)) names += std::string(name) + " ";
        return names;
    };
    EXPECT_EQ(shown(), "world LORD GIFT INCREASE MARCH ");
    gSceneMgr->replaceScene(std::make_unique<WorldScene>());
    game.pass(0.1s);
    EXPECT_EQ(shown(), "mainCity LORD MARCH MAP ");
    gLordMgr->setLordLv(12);
    _GSN(UPDATE_MAINUI_BUTTON{});
    game.tap("reduceMore");
    game.pass(0.5s);
    EXPECT_EQ(shown(), "mainCity LORD MARCH MAP FORMATION ");
}

TEST_F(MainUIViewTest, TheGuildUnlocksWithTheLordsLevel) {
    int lists = 0;
    // Counts the requests, so a tap below level 11 must leave 0 and the one at level 11 exactly 1.
    gNotificationCenter->addEventListener<SHOW_GUILD_LIST_VIEW>(scope, [&](const auto&) { ++lists; });
    game.tap("UNION");
    EXPECT_EQ(lists, 0);
    EXPECT_EQ(game.text("prompt"), "Guilds open at lord level 11.");
    gLordMgr->setLordLv(11);
    game.tap("UNION");
    EXPECT_EQ(lists, 1);
}

TEST_F(MainUIViewTest, ATapOnTheCaptionCountsForItsButton) {
    game.tap("moreRows");
    game.pass(0.5s);
    const Rect cell = game.box("TOTALLOGIN");
    // Four units above the lower edge, where the caption is, and not the middle of the button.
    engine().touches().tap({cell.centre().x, cell.y + 4});
    game.pass(1s);
    EXPECT_EQ(game.text("labelTitle"), "Loyalty Gift");
}

TEST_F(MainUIViewTest, ADoubleTapLeavesOpenWhatItHasOpened) {
    for (const auto& [button, opened] : {std::pair("reduceMore", "SHOP"), {"MARCH", "btnClose"}}) {
        // Measured before the first tap, so the second one lands on the same spot whatever has
        // opened there since.
        const Vec2 place = game.box(button).centre();
        for (int taps = 0; taps < 2; ++taps) fingerTap(game, place, 0.4s);
        game.pass(0.5s);
        EXPECT_TRUE(game.has(opened)) << button;
    }
}

TEST_F(MainUIViewTest, ResourcesFillTheWarehouse) {
    const auto wood = [this] {
        // The width is cut to a whole number: 18,500 of 20,000 is 92.5 percent and reads as 92, as
        // the full bar is 100 wide.
        return game.text("W.count") + " " + std::to_string(int(game.box("W.fill").width));
    };
    EXPECT_EQ(wood(), "18.5k 92");
    gUser->setItem("W", 20000);
    EXPECT_EQ(wood(), "20.0k 100");
    // The level is written straight into the building, and the message makes the bar read its
    // limit again. The same 20,000 now fill 40 of 100, so the limit has become about 50,000.
    gCityMgr->buildings.getBuildingByBuildId("B20")->lv = 14;
    _GSN(UPDATE_MAINUI_RIGHT_BAR{});
    EXPECT_EQ(wood(), "20.0k 40");
}

TEST_F(MainUIViewTest, EveryRewardHasItsPlaceWhileTheScreenIsShown) {
    // Addresses are compared, so the answer must be that very node and not just one that looks
    // alike.
    for (const auto& [code, part] : {std::pair("D", "diamondIcon"), {"W", "W.icon"}, {"PW2", "PACK"}})
        EXPECT_EQ(ask(RewardTarget{code})->get(), &game.part(part)) << code;
    EXPECT_EQ(ask(RewardTarget{"1002", true})->get(), &game.part("LORD"));
    _GSN(REMOVE_MAINUIVIEW{});
    EXPECT_FALSE(ask(RewardTarget{"D"}));
}

TEST_F(MainUIViewTest, BadgesCatchUpWithWhatCameWhileItWasHidden) {
    // Both values are cleared first, so the badge is known to be off before the test turns it on.
    gRedTips->lord.talentData.set(0);
    gRedTips->lord.equipData.set(0);
    EXPECT_FALSE(game.has("LORD.redTip"));
    _GSN(REMOVE_MAINUIVIEW{});
    gRedTips->lord.talentData.set(1);
    gRedTips->guild.helpNums.set(3);
    _GSN(SHOW_MAINUIVIEW{});
    game.pass(2s);
    EXPECT_TRUE(game.has("LORD.redTip"));
    EXPECT_EQ(game.text("UNION.redTip"), "3");
    EXPECT_TRUE(game.has("btnGuildHelp"));
    // While the screen is shown a change counts at once, without a message or any time passing.
    gRedTips->lord.talentData.set(0);
    gRedTips->guild.helpNums.set(0);
    EXPECT_FALSE(game.has("LORD.redTip"));
    EXPECT_FALSE(game.has("btnGuildHelp"));
}

TEST_F(MainUIViewTest, ANotchPushesTheSideBarsIn) {
    const float left = game.box("left").x, right = game.box("right").x;
    // The sign picks the side: 41 pushes the left bar in by 41, -41 the right one. Offsets count
    // from the home position and do not add up, so the second message also brings the left bar
    // back.
    _GSN(UPDATE_MAINUI_LEFT_POS{41});
    EXPECT_EQ(game.box("left").x, left + 41);
    EXPECT_EQ(game.box("right").x, right);
    _GSN(UPDATE_MAINUI_LEFT_POS{-41});
    EXPECT_EQ(game.box("left").x, left);
    EXPECT_EQ(game.box("right").x, right - 41);
}

TEST(MainUIView, TurningAPhoneWithANotchMovesTheLeftIcons) {
    TestGame game({.edition = "IOS", .system = "ios"});
    game.phone.answers["deviceType"] = 19;
    game.login();
    game.pass(1s);
    const auto leftEdgeAfter = [&](const char* orientation) {
        game.phone.raise("StatusBarOrientationChange", orientation);
        game.pass(0.5s);
        return game.box("left").x;
    };
    EXPECT_EQ(leftEdgeAfter("3"), 41);
    EXPECT_EQ(leftEdgeAfter("4"), 0);
}

TEST(MainUIView, NothingCoversTheOffersOnASmallDisplay) {
    TestDisplay display(960, 640, TestDisplay::Pixels::NotDrawn);
    TestGame game;
    game.login("veteran");
    const Rect offers = game.box("topLeft");
    // Boxes grow upwards, so y is the lower edge: the offers must end above quickLead and to the
    // left of the resources.
    EXPECT_GE(offers.y, game.box("quickLead").top());
    EXPECT_LE(offers.right(), game.box("resources").x);
    game.tap("PAYMENT");  // in sight also while both sales run
    game.pass(1s);
    EXPECT_EQ(game.text("labelTitle"), "Top Up");
}

TEST(MainUIView, ACaptionBelongsToItsButtonAlsoWhereTheUpperOnesStandInTwoRows) {
    for (const auto& [width, height] : {std::pair{960, 640}, {1024, 768}}) {
        SCOPED_TRACE(width);
        TestDisplay display(width, height, TestDisplay::Pixels::NotDrawn);
        TestGame game;
        game.login("veteran");
        for (const char* name : {"ACTIVITY_GATHER", "ACTIVITY", "PAYMENT", "DIAMOND", "SEVENDAY", "SEVENDAY2",
                                 "GIFT", "FLASH_SALE"}) {
            const Node& button = game.part(name);
            // The point lies in the middle, a tenth of the height above the lower edge, on the
            // caption. For a button 80 high that is 8 units up.
            EXPECT_TRUE(isReached(button, button.toScreen(button.size().at({0.5f, 0.1f})))) << name;
        }
    }
}

TEST(MainUIView, TheOpenMenuLiesOverWhatIsBesideIt) {
    for (const int width : {960, 1136}) {
        SCOPED_TRACE(width);
        TestDisplay display(width, 640, TestDisplay::Pixels::NotDrawn);
        TestGame game;
        game.login("collector");  // has all buttons
        // Makes btnGuildHelp appear. The open menu must then take the tap even at the centre of
        // that button.
        gRedTips->guild.helpNums.set(1);
        game.tap("reduceMore");
        game.pass(1s);
        expectSoundScreen(game, text::of("Menu", width));
        const Node& menu = game.part("more");
        for (const char* button : {"RANKING", "BLACKLIST", "btnGuildHelp"})
            EXPECT_TRUE(isReached(menu, game.box(button).centre())) << button;
    }
}

TEST(MainUIView, LeavesFreeWhereThePlayerActsOnTheMap) {
    struct Display {
        int width, height;
    };
    // The shapes run from 4:3 (1024 by 768) over 3:2 (960 by 640) to nearly 16:9 (the other two).
    for (const auto& [width, height] : {Display{960, 640}, {1136, 640}, {1334, 750}, {1024, 768}}) {
        SCOPED_TRACE(width);
        TestDisplay display(width, height, TestDisplay::Pixels::NotDrawn);
        TestCity city("veteran");
        // Guards the loop over the strips below: with an empty list it would compare nothing and
        // pass.
        ASSERT_EQ(city.part("queues").children().size(), 9);
        const auto boxOf = [](const auto& node) {
            return node->toScreen().box({0, 0, node->size().width, node->size().height});
        };
        for (const int slot : {1, 3}) {
            SCOPED_TRACE(slot);
            city.lookAt(slot);
            getCityView()->getBuilding(slot)->select();
            city.pass(1.5s);
            expectSoundScreen(city, text::of("City", width, "Slot", slot));
            for (const auto& button : city.part("buildControl").children()) {
                if (button->name().empty()) continue;
                const Rect box = boxOf(button);
                EXPECT_GE(box.x, city.box("quickLead").right()) << button->name();
                EXPECT_GE(box.y, ask(FreeMapArea{})->y) << button->name();
                for (const auto& strip : city.part("queues").children())
                    EXPECT_TRUE(boxOf(strip).intersection(box).isEmpty()) << button->name();
            }
        }

        gSceneMgr->enterWorld();
        city.pass(3s);
        expectSoundScreen(city, text::of("World", width));
        // Stays empty if a part of the screen takes the tap before the map does, and the
        // comparison then fails.
        std::optional<MeshId> touched;
        // Declared after touched, so it ends first in each round, before the variable that the
        // listener writes to is gone.
        const Scope listening;
        gNotificationCenter->addEventListener<TOUCH_TILE>(listening,
                                                          [&](const auto& touch) { touched = touch.meshId; });
        engine().touches().tap(engine().screen().at(anchor::centre));
        city.pass(0.5s);
        EXPECT_EQ(touched, gWorldMgr->getLastCenterMeshId());
    }
}

TEST_F(MainUIViewTest, TheTaskPanelStaysOutDuringTheGuide) {
    bool isOver = false;
    std::string task = "MQ_151";
    std::string ways;
    // Both answers read the locals by reference, so changing isOver or task changes the next
    // answer.
    gQuestions->answer<IsGuideTaskOver>(scope, [&](const auto&) { return isOver; });
    gQuestions->answer<NowMQTaskId>(scope, [&](const auto&) { return task; });
    _GSN(REMOVE_TASKQUICKGUILDVIEW{});
    _GSN(SHOW_QUICK_LEAD_TASK{});
    // Three taps give three directions: out while the guide runs, then in and out again once it is
    // over.
    gQuestions->obey<PopQuickLeadTaskView>(scope, [&](const auto& pop) { ways += pop.out ? "out " : "in "; });
    game.tap("TASK");
    isOver = true;
    game.tap("TASK");
    game.tap("TASK");
    EXPECT_EQ(ways, "out in out ");

    const auto isMadeAnew = [this] {
        // The present panel gets another name for a moment. If a quickLead then exists, it is a
        // new one; if not, the old name is given back so that the next call starts alike.
        game.part("quickLead").setName("before");
        _GSN(CHECK_QUICK_LEAD_TASK_GUIDE{});
        const bool isNew = game.has("quickLead");
        if (!isNew) game.part("before").setName("quickLead");
        return isNew;
    };
    EXPECT_FALSE(isMadeAnew());
    task = "MQ_320";
    EXPECT_TRUE(isMadeAnew()) << "its arrow points again";
    // The last recorded way was out, so this tap sends the panel in, and the same message must now
    // leave it alone.
    game.tap("TASK");
    EXPECT_FALSE(isMadeAnew()) << "slid away, it stays there";
}

TEST_F(MainUIViewTest, TheFlagOfTheTasksTellsWhetherTheirPanelIsOut) {
    const auto isFlagOut = [this] {
        // The flag is found by position, as the first child of the first child. The cast to a
        // reference throws if another kind of node stands there, so a changed structure cannot go
        // unnoticed.
        const auto& flag = dynamic_cast<Sprite&>(*game.part("TASK").children().front()->children().front());
        return flag.picture().texture == engine().pictures().get("btn_flag_normal2.png").texture;
    };
    EXPECT_TRUE(isFlagOut());
    gQuestions->answer<IsGuideTaskOver>(scope, [](const auto&) { return true; });
    game.tap("TASK");
    EXPECT_FALSE(isFlagOut());
}

TEST_F(MainUIViewTest, AWarningGoesByItself) {
    // The warning ends 5 seconds from now, so it is still there after 4 and gone after 6.
    _GPHC<HObservationTowerCommand>()->setPromptData(ObservationTower_Type::Investigation,
                                                     getServerTime() + 5);
    game.pass(4s);
    EXPECT_TRUE(game.has("towerWarning"));
    game.pass(2s);
    EXPECT_FALSE(game.has("towerWarning"));
}

TEST_F(MainUIViewTest, OnlyANewHeightOfPowerIsCelebrated) {
    const auto celebrates = [this](int sword) {
        gUser->getModuleData("lordInfo").set("sword", sword);
        _GSN(LORD_SWORD_CHANGE{});
        game.pass(0.1s);
        const bool shows = !game.part("guests").children().empty();
        // Long enough for a celebration to leave the guests, so that the next call does not count
        // it again.
        game.pass(10s);
        return shows;
    };
    EXPECT_TRUE(celebrates(13000));
    // The record is 13000 by now. 12000 is below it and the second 13000 only equals it, so
    // neither is celebrated.
    EXPECT_FALSE(celebrates(12000));
    EXPECT_FALSE(celebrates(13000));
    EXPECT_EQ(gLordMgr->getLordHistorySword(), 13000);
}
