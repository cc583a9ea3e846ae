/*
 * Plays the gem screens by touch: the tab for putting gems into gear, the tab for composing them
 * and the shop for gem boxes. The fixture opens a view on a 960 by 640 display, and taps there
 * send requests whose effects are read from the view's named parts, from the gem manager and from
 * the requests the server received. Prompts are taken off the screen as they are read, so a later
 * check can't find an old one.
 */
#include "core/messages/PlotEvents.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/lord/gems/GemGame.h"
#include "game/lord/gems/views/GemEquipList.h"
#include "game/redtips/RedTips.h"
#include "ui/rewards/RewardMessages.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Pair;

namespace {

class GemViewsTest : public testing::Test {
protected:
    // The cast is unchecked and relies on the piece list being the first child of its holder, so
    // the gem view must be open before this is called.
    GemEquipList& list() { return static_cast<GemEquipList&>(*game.part("pieces").children().front()); }
    std::vector<std::string> rows() {
        std::vector<std::string> keys;
        for (const auto& row : list().getAllBindItems()) keys.push_back(row.key);
        return keys;
    }
    void choose(const std::string& idu) {
        // The row may lie outside the visible part of the list, and a tap needs it on the screen.
        list().scrollToItem(idu);
        game.tap(idu);
    }
    void openCompose() {
        game.open(GemTab{});
        game.tap("tabCompose");
    }

    // Members are built in this order and destroyed in reverse, so the display exists before the
    // game and outlasts it.
    TestDisplay display{960, 640};
    GemGame game;
};

}  // namespace

// --- Inlay

TEST_F(GemViewsTest, WornPiecesComeFirstAndTheListFollowsTheirLevels) {
    game.changeLord([](Data lord) {
        lord["equip_bag"].set("e10", Data::map({{"id", "EQ4_2"}, {"streng", 1}}));
    });
    game.open(GemTab{});
    // The first four are worn and the rest come from the bag. The special piece e8 is missing,
    // since it has no sockets.
    EXPECT_THAT(rows(), ElementsAre("e5", "e1", "e6", "e7", "e9", "e10", "e4", "e2", "e3"));
    EXPECT_TRUE(game.has("e5.light"));
    game.drag("e1", {0, 100});
    EXPECT_TRUE(game.has("e5.light")) << "a drag selects nothing";
    // At level 2 the piece e4 passes e10, which has level 1, and moves from the seventh place to
    // the sixth while the view stays open.
    game.changeLord([](Data lord) { lord["equip_bag"]["e4"].set("streng", 2); });
    EXPECT_EQ(rows()[5], "e4");
}

TEST_F(GemViewsTest, WithoutPiecesThePanelStaysEmpty) {
    game.changeLord([](Data lord) {
        for (const char* place : {"equip_on", "equip_bag"}) lord.set(place, Data::map());
    });
    for (const ViewArguments& view : {ViewArguments(GemTab{}), ViewArguments(GemForge{})}) {
        game.open(view);
        // With no piece chosen there is nothing to refresh, and the news of a purchase must not
        // bring up the detail panel.
        gEvent->dispatchTaskEvent(GEM_BUY_SUCCESS{});
        EXPECT_FALSE(game.has("detail"));
        game.press("btnClose");
    }
}

TEST_F(GemViewsTest, GemsGoInAndOutAndTheRiseOfTheRatingIsToldOnce) {
    std::vector<std::string> events;
    gEvent->addTaskListener<EnterView>(game.scope, [&](const auto&) { events.push_back("entered"); });
    gEvent->addTaskListener<HISTORY_SWORD_UP>(game.scope, [&](const auto&) { events.push_back("risen"); });
    gEvent->addTaskListener<ViewTabBarChange>(
        game.scope, [&](const auto& tab) { events.push_back(text::of(tab.index)); });
    game.open(GemTab{});
    EXPECT_FALSE(game.isEnabled("btnTakeOutAll"));
    EXPECT_EQ(game.text("socket4.label"), "Needs gear of level 80");

    game.press("strip.GEM1_2");
    EXPECT_EQ(game.prompt().text, _T("GEM_tips2").text);
    EXPECT_EQ(game.text("socket1.label"), "Attack");
    EXPECT_EQ(game.text("socket1.bonus"), "+2%");
    EXPECT_TRUE(game.isEnabled("btnTakeOutAll"));
    game.press("strip.GEM2_6");
    EXPECT_FALSE(game.has("strip.GEM2_6"));
    expectSoundScreen(game);

    game.press("socket1.gem");
    EXPECT_THAT(gGemMgr->getInsertData("e5"), ElementsAre(Pair(2, "GEM2_6")));
    choose("e9");
    game.press("btnTakeOutAll");
    EXPECT_EQ(game.prompt().text, _T("GEM_tips3").text);
    EXPECT_FALSE(game.has("socket3.gem"));
    // Taking out everything is sent without a position; a single gem's request names its socket.
    EXPECT_EQ(game.server.received("GemAction.gemSet").back().has("position"), false);
    game.expectInStep();

    game.tap("tabCompose");
    game.press("btnClose");
    game.open(GemTab{});
    game.press("btnClose");
    // Neither opening reports a tab or an entered view: "2" comes from the tap on the compose tab.
    // The rise follows when the view closes, once for all changes, and the second opening and
    // closing, which changes nothing, adds no other.
    EXPECT_THAT(events, ElementsAre("2", "risen"));
}

TEST_F(GemViewsTest, AGemGoesToTheLowestEmptySocketIfThatIsOpen) {
    game.open(GemTab{});
    // Each pair is a piece and the socket its request should name, with 0 for no request. The
    // order matters, as the gems stay in: e6 takes one gem in its single socket and then refuses,
    // and e9, filled at 1 and 3, takes 2 and then 4. Once it is full, the next request names
    // socket 1 and the player reads that it is filled.
    const std::pair<const char*, int> taps[] = {{"e7", 0}, {"e6", 1}, {"e6", 0},
                                                {"e9", 2}, {"e9", 4}, {"e9", 1}};
    for (const auto& [piece, socket] : taps) {
        const auto before = game.server.received("GemAction.gemSet").size();
        choose(piece);
        game.press("strip.GEM1_1");
        const auto sent = game.server.received("GemAction.gemSet");
        EXPECT_EQ(sent.size() > before ? sent.back()["position"].whole() : 0, socket) << piece;
        if (socket == 0) EXPECT_THAT(game.prompt().text, testing::StartsWith("Needs gear of level"));
    }
    EXPECT_EQ(game.prompt().text, _T("gem_socketFilled").text);
    game.press("piece");
    EXPECT_FALSE(game.has("btnWear"));
}

TEST_F(GemViewsTest, TheArrowsStopAtTheEndsOfTheStrip) {
    game.open(GemTab{});
    EXPECT_FALSE(game.isEnabled("btnLeft"));
    for (int i = 0; i < 3; ++i) game.press("btnRight");
    EXPECT_FALSE(game.isEnabled("btnRight"));
    EXPECT_TRUE(game.isEnabled("btnLeft"));
    game.press("strip.GEM10_1");
    EXPECT_TRUE(game.has("socket1.gem"));
}

TEST_F(GemViewsTest, TheLordsShortcutLeadsHereAndItsDotFollows) {
    game.changeLord([](Data lord) {
        lord.set("equip_bag", Data::map());
        for (const char* position : {"1", "3"}) lord["equip_on"].set(position, {});
    });
    for (const auto& gem : gGemMgr->gemNumGet()) game.give(gem.id, gem.id == "GEM2_6");
    // The call leaves the lord's screen open, and the press on the gem shortcut after the first
    // check depends on that.
    const auto shortcutHasDot = [this] {
        game.press("LORD");
        game.pass(1s);
        return game.part("HeroMainView_icon_gem_.dot").children().front()->isShown();
    };
    EXPECT_TRUE(shortcutHasDot());
    game.press("HeroMainView_icon_gem_");
    EXPECT_TRUE(game.has("tabInlay.redPoint"));
    game.press("strip.GEM2_6");
    EXPECT_FALSE(game.has("tabInlay.redPoint"));
    EXPECT_TRUE(game.has("noGems"));
    game.press("btnClose");
    game.pass(4s);
    // The dot on the lord's button gathers other hints as well. These are cleared so that gems
    // alone decide the checks below.
    gRedTips->lord.talentData.set(0);
    gRedTips->lord.suits.at("suit_1").set(0);
    EXPECT_FALSE(game.has("LORD.redTip"));
    game.give("GEM1_1", 4);
    EXPECT_TRUE(game.has("LORD.redTip")) << "four can be composed";
    game.give("GEM1_1", 0);
    EXPECT_FALSE(shortcutHasDot());
}

// --- Compose

TEST_F(GemViewsTest, ComposingTakesFourForEachAndTheCountsFollowBothTabs) {
    game.give("GEM4_3", 0);
    openCompose();
    EXPECT_EQ(game.text("level2.count"), "(4)") << "without the tenth kind";
    EXPECT_EQ(game.text("input"), "3");
    EXPECT_FALSE(game.isEnabled("btnAdd"));
    expectSoundScreen(game);
    // One step down from the most makes two gems for eight GEM1_1. What remains is enough for one
    // more, so there is nothing left to choose and the whole count input is locked.
    game.tap("btnMinus");
    game.press("btnCompose");
    EXPECT_EQ(gGemMgr->getNum("GEM1_2"), 5);
    EXPECT_EQ(game.text("GEM1_2.count"), "(1)");
    EXPECT_FALSE(game.isEnabled("btnMinus") || game.isEnabled("btnAdd") || game.part("input").isTouchable());
    game.expectInStep();

    game.tap("tabInlay");
    // The three sockets of e5 take three GEM1_1 and leave three, one short of a composition: the
    // third place shows a gem, the fourth a button to get one.
    for (int i = 0; i < 3; ++i) game.press("strip.GEM1_1");
    game.tap("tabCompose");
    EXPECT_FALSE(game.isEnabled("btnCompose") || game.has("detail.glow"));
    EXPECT_TRUE(game.has("material3.icon") && game.has("material4.btnGet"));

    EXPECT_TRUE(game.has("tabCompose.redPoint"));
    // The red point stood for these two kinds, and with three of each no four are left.
    for (const char* gem : {"GEM2_1", "GEM1_2"}) game.give(gem, 3);
    EXPECT_FALSE(game.has("tabCompose.redPoint"));
}

TEST_F(GemViewsTest, ATypedCountThatDoesNotFitBecomesTheMost) {
    openCompose();
    // The columns are the typed text, the prompt while typing, the count after Return and the
    // prompt then. A sign, a point or too large a number is reported at once; 0 and an empty field
    // are reported on Return, since the player may still be typing.
    const struct {
        const char *typed, *whileTyping, *count, *atTheEnd;
    } cases[] = {{"2", "", "2", ""},           {"0", "", "3", "GEM_tips9"},
                 {"", "", "3", "GEM_tips9"},   {"9999999999", "GEM_tips10", "3", "GEM_tips10"},
                 {"-1", "GEM_tips9", "3", ""}, {"1.5", "GEM_tips9", "3", ""}};
    const auto textOf = [](std::string key) { return key.empty() ? key : _T(key).text; };
    for (const auto& [typed, whileTyping, count, atTheEnd] : cases) {
        game.tap("input");
        game.key("Backspace");
        game.type(typed);
        EXPECT_EQ(game.prompt().text, textOf(whileTyping)) << typed;
        game.key("Return");
        EXPECT_EQ(game.prompt().text, textOf(atTheEnd)) << typed;
        EXPECT_EQ(game.text("input"), count) << typed;
    }
}

TEST_F(GemViewsTest, AHeaderChangesThePanelOnlyAfterAPurchase) {
    openCompose();
    game.tap("GEM3_2");
    game.tap("level2");
    EXPECT_FALSE(game.has("GEM3_2"));
    game.tap("level8");
    // Level 8 is now unfolded, but the panel still shows the gem chosen before. The purchase event
    // makes it follow the open level.
    EXPECT_EQ(game.text("after.name"), "Small Emerald");
    gEvent->dispatchTaskEvent(GEM_BUY_SUCCESS{});
    EXPECT_EQ(game.text("after.name"), "Royal Ruby");

    game.drag("level6", {0, 200});
    // The list needs time to come to rest, or the row would move between the two measurements by
    // itself.
    game.pass(2s);
    const Rect row = game.box("GEM3_8");
    game.tap("GEM3_8");
    EXPECT_EQ(game.box("GEM3_8").y, row.y) << "the list stays where it was";
    expectSoundScreen(game);

    game.press("material1.btnGet");
    // The entry has no name of its own that the test could press, so it is given one.
    game.part("ways").children().front()->children().front()->setName("way");
    game.press("way");
    EXPECT_TRUE(game.has("GEM_BOX1"));
}

// --- Boxes

TEST_F(GemViewsTest, BoxesAreBoughtFromLevel58On) {
    game.open(GemTab{});
    gLordMgr->setLordLv(57);
    game.press("btnBuy");
    EXPECT_EQ(game.prompt().text, "Gems are sold from lord level 58 on");
    // Nothing is changed on the server. The fetch replaces the level 57, which was set on the
    // client alone, with the real one.
    game.changeLord([](Data) {});
    game.pass(1s);
    game.press("btnBuy");

    game.press("GEM_BOX1.btnMinus");
    // With every count at zero the purchase line must not send a request.
    game.press("totalLine");
    EXPECT_TRUE(game.server.received("ShopAction.buy").empty());
    for (const char* box : {"GEM_BOX1", "GEM_BOX1", "GEM_BOX3"}) game.tap(text::of(box, ".btnAdd"));
    EXPECT_EQ(game.text("total"), "15.1k");
    expectSoundScreen(game);
    game.press("totalLine");
    EXPECT_EQ(game.server.received("ShopAction.buy").at(0)["item"].text(), R"({"GEM_BOX1":2,"GEM_BOX3":1})");
    EXPECT_EQ(game.text("total"), "0");
    EXPECT_EQ(game.text("GEM_BOX1.count"), "0/20");

    game.drag("GEM_BOX2.thumb", {400, 0});
    game.press("totalLine");
    EXPECT_EQ(game.prompt().text, _T("msg_code_2").text);
    // A refused purchase keeps the chosen counts, while the successful one above set them back to
    // zero.
    EXPECT_EQ(game.text("GEM_BOX2.count"), "20/20");
    game.expectInStep();
}

TEST_F(GemViewsTest, GemsFromTheBagsBoxesAreAllShownAndLastOverANewLogin) {
    const auto gemsHeld = [] {
        int sum = 0;
        for (const auto& gem : gGemMgr->gemNumGet()) sum += gem.num;
        return sum;
    };
    const int before = gemsHeld(), boxes = 60;
    game.give("GEM_BOX1", boxes);
    for (const char* step : {"PACK", "GEM_BOX1", "btnUse", "btnOk"}) game.press(step);
    const auto& shown = gGemMgr->getView<GainReward>()->children();
    ASSERT_GT(shown.size(), 12) << "more kinds than fit side by side";
    for (const auto& part : shown) {
        // The part's own rectangle is converted to screen coordinates, so the check holds however
        // deep it lies in scaled or moved parents.
        const Rect box = part->toScreen().box({0, 0, part->size().width, part->size().height});
        EXPECT_TRUE(box.x >= 0 && box.right() <= 960) << box.x;
    }
    game.pass(2s);
    game.press("btnClose");
    game.open(GemTab{});
    game.press("strip.GEM1_1");
    const auto rating = gLordMgr->getLordSword();

    game.restart();
    game.login("collector");
    // All 60 boxes gave one gem each, and one gem has gone from the bag into e5, hence the minus
    // one.
    EXPECT_EQ(gemsHeld(), before + boxes - 1);
    EXPECT_EQ(gItemMgr->getItemById("GEM_BOX1"), 0);
    EXPECT_THAT(gGemMgr->getInsertData("e5"), ElementsAre(Pair(1, "GEM1_1")));
    EXPECT_EQ(gLordMgr->getLordSword(), rating);
}
