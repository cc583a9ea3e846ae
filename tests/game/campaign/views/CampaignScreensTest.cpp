/*
 * Plays the campaign from the map through chapter and stage dialogs to battles and sweeps, and
 * checks what the player sees after each step. Player wraps a logged-in game and adds the waiting
 * that taps, pop-ups and claimed boxes need. Some tests change the server's account and have to
 * log in again or fetch it through a request, while others set values on the client alone and then
 * make the screen redraw. The last test opens and closes the screens repeatedly to show that no
 * nodes or pictures stay behind.
 */
#include "battle/BattleBase.h"
#include "battle/BattleRecord.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Label.h"
#include "game/SoundScreen.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/ChapterMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/views/FightStage.h"
#include "game/campaign/views/ShakingBox.h"
#include "game/lord/LordGame.h"
#include "game/lord/LordTables.h"
#include "game/lord/LordViewMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

using State = ShakingBox::State;

BaseScene& scene() { return gSceneMgr->getScene(); }

// Logs in on construction and lets a second pass after each action, so that the next line meets a
// settled screen. Where a test needs the moment in between, it calls the inherited tap and pass
// itself.
class Player : public LordGame {
public:
    explicit Player(std::string account = "veteran") : LordGame(std::move(account)) { pass(1s); }

    void open(const ViewArguments& view) {
        scene().openViewEx(view);
        pass(1s);
    }
    void press(const std::string& name) {
        tap(name);
        pass(1s);
    }
    // Gives up silently after 100 tries, so the check that follows has to notice a part that never
    // came.
    void waitFor(const std::string& name) {
        for (int tries = 0; tries < 100 && !has(name); ++tries) wait();
        pass(1s);
    }
    // Touches a point near the left edge of the screen, away from the dialogs' buttons.
    void tapAnywhere() {
        engine().touches().tap({8, 320});
        pass(1s);
    }
    /// Until the pop-up of a claimed box has gone.
    void collect() {
        // This ends only the helper when there is no pop-up; the test itself goes on with the
        // failure recorded.
        ASSERT_TRUE(scene().getView<GainReward>());
        // The pop-up gets 8 s to leave by itself before a tap sends it away.
        for (int tries = 0; tries < 8 && scene().getView<GainReward>(); ++tries) pass(1s);
        if (scene().getView<GainReward>()) tapAnywhere();
    }
    /// From the stage's dialog to the map again.
    void fight() { fightStage(*this, "land"); }
    // The named part must be a ShakingBox that already has a state: another kind of node throws,
    // and an absent state must not be dereferenced.
    State stateOf(const std::string& box) { return *dynamic_cast<ShakingBox&>(part(box)).state(); }
    bool isEnabled(const std::string& button) { return dynamic_cast<QVButton&>(part(button)).isEnabled(); }
    /// What a tap on a tile makes the game say.
    std::string promptOf(const std::string& tile) {
        // Lets an earlier prompt fade first, because its text would otherwise be taken for the
        // answer to this tap.
        pass(3s);
        press(tile);
        return has("prompt") ? text("prompt") : "";
    }
    // Compares only the horizontal centres, to within one unit, so the arrow's height above its
    // target doesn't matter.
    bool pointsAt(const std::string& arrow, const std::string& target) {
        return has(arrow) && std::abs(box(arrow).centre().x - box(target).centre().x) < 1;
    }
};

// Counts the node itself and everything below it, so a node without children gives 1.
std::size_t countNodes(const Node& node) {
    std::size_t count = 1;
    for (const auto& child : node.children()) count += countNodes(*child);
    return count;
}

}  // namespace

// A fresh account goes through the whole first chapter. The order matters: stages are won one
// after another, the star box opens on the way, the boss box after the last stage, and the sweep
// then spends a ticket from that box.
TEST(CampaignScreens, ANewPlayerWinsTheFirstChapterTakesItsBoxesAndSweeps) {
    Player game("guest");
    game.press("BARRIERALL");
    EXPECT_TRUE(game.has("cont_CP1_1.sword") && game.pointsAt("chapterArrow", "CP1_1"));
    expectSoundScreen(game);
    for (const std::string stage : {"BR1_1", "BR1_2", "BR1_3", "BR1_4"}) {
        SCOPED_TRACE(stage);
        // Once a box waits in the chapter, its sign on the map is pressed instead of the tile and
        // has to lead to the same place.
        game.press(game.has("cont_CP1_1.boxWaits") ? "cont_CP1_1.boxWaits" : "CP1_1");
        // Six stars, such as two stages won with three each, earn the first box. It then presents
        // itself when the chapter is opened, and this happens once because it is open afterwards.
        if (gDungeonMgr->progress().chapterStars("CP1") >= 6 && game.stateOf("starBox1") != State::Open) {
            game.waitFor("openBox");
            game.tapAnywhere();
            game.collect();
            EXPECT_EQ(game.stateOf("starBox1"), State::Open);
        }
        EXPECT_TRUE(game.has(stage + ".fire") && game.pointsAt("stageArrow", stage));
        // Checked before each of the four battles, so the boss's chest must stay locked even when
        // only BR1_4 is left.
        EXPECT_EQ(game.stateOf("box_BR1_4"), State::Locked);
        game.press(stage);
        // A stage that hasn't been won yet offers no sweep.
        EXPECT_FALSE(game.has("sweeps"));
        expectSoundScreen(game);
        game.fight();
        ASSERT_TRUE(gDungeonMgr->progress().boolClearStage(stage));
    }
    EXPECT_TRUE(game.has("cont_CP1_1.boxWaits") && game.has("tabNormal.dot") && !game.has("tabElite.dot"));
    game.press("btnBack");
    EXPECT_TRUE(game.has("BARRIERALL.redTip") && game.has("rewards"));
    scene().closeAllOpenView();

    game.press("BARRIERALL");
    const Rect tile = game.box("CP1_1");
    engine().touches().tap(tile.centre() + Vec2{0, tile.height * 0.3f});  // on the landmark itself
    game.waitFor("openBox");
    game.tapAnywhere();
    game.collect();
    EXPECT_EQ(game.stateOf("box_BR1_4"), State::Open);
    engine().touches().tap(game.box("box_BR1_4").centre() - Vec2{25, 25});
    game.pass(1s);
    EXPECT_TRUE(scene().getViewEx<StageReward>()) << "the boss beside it takes no tap on the chest";
    game.press("btnClose");
    for (const char* box : {"starBox2", "starBox3"}) {
        // How many stars the battles brought isn't fixed here, so a box that wasn't earned is
        // passed over.
        if (game.stateOf(box) != State::Waiting) continue;
        game.press(box);
        game.press("btn1");
        game.collect();
        EXPECT_EQ(game.stateOf(box), State::Open);
    }
    expectSoundScreen(game);

    game.press("BR1_1.plate");
    game.press("sweepOne.btnSweep");
    // One battle takes the first row, and the second holds the total.
    EXPECT_TRUE(game.has("row2.drop_G"));
    game.press("btnClose");
    // This makes 5 + 5 - 1 = 9, so the account had five tickets before the box.
    EXPECT_EQ(game.text("tickets"), "9") << "five from the boss box, one spent";
    game.press("btnClose");
    game.press("btnClose");
    EXPECT_FALSE(game.has("cont_CP1_1.boxWaits") || game.has("tabNormal.dot"));
    game.press("tabElite");
    EXPECT_TRUE(game.has("cont_CP1_1.sword") && game.has("cont_CP2_2.lock"));
    game.press("btnBack");
    EXPECT_FALSE(game.has("BARRIERALL.redTip") || game.has("rewards"));
}

TEST(CampaignScreens, AWatchedDefeatByTheShownEnemyCostsNoStarAndNoAttempt) {
    Player game("guest");
    // The numbers are stars per stage. They are written on the server, so the client knows them
    // only after the new login.
    game.onServer([](Data state) {
        state["more"]["campaign"]["dungeon"].set("no_",
                                                 Data::map({{"BR4_4", 1}, {"BR5_3", 2}, {"BR5_4", 1}}));
    });
    game.loginAgain();
    const int stamina = gLordMgr->stamina.getLordPower();
    game.open(DungeonMap{});
    game.open(StageDetail{"BR5_4"});
    game.press("btnBattle");
    game.press("btnChallenge.caption");
    // Confirms any question that comes up before the battle and otherwise waits, for at most 100
    // turns.
    for (int tries = 0; tries < 100 && !game.has("btnAuto"); ++tries)
        game.has("btn1") ? game.press("btn1") : game.wait();
    // Both maps go from place to hero, so the comparison also fails when the right heroes stand in
    // the wrong places.
    std::map<int, std::string> shown, met;
    for (const auto& [place, hero] : barrier::getEnemyFormationBySId("BR5_4").order) shown[place] = hero.id;
    for (const auto& team : gBattleMgr->runningBattle()->teams())
        if (team.enemy) met[team.record->team_pos] = team.heroId;
    EXPECT_EQ(met, shown);

    game.pass(2s);
    // The battle is watched from here on, with up to 120 s for its end, rather than computed at
    // once.
    game.press("btnAuto");
    for (int seconds = 0; seconds < 120 && !game.has("btnOk"); ++seconds) game.pass(1s);
    game.pass(2s);
    game.tap("btnOk");
    game.waitFor("land");
    // The defeat still costs 2 stamina, while the star won earlier remains.
    EXPECT_EQ(gLordMgr->stamina.getLordPower(), stamina - 2);
    EXPECT_EQ(gDungeonMgr->progress().getStageStar("BR5_4"), 1);
    EXPECT_EQ(gDungeonMgr->progress().getBattleCountByTypeAndSId("BR4_4").cur, 0);
}

TEST(CampaignScreens, TilesFollowTheDifficultyAndSayWhatIsMissing) {
    Player game;
    tell(RunToTransferMatrix{DUNGEON_TYPE::HERO});
    game.pass(1s);
    EXPECT_FALSE(game.has("CP3_3") || game.has("cont_CP3_3"));
    EXPECT_EQ(game.text("staminaTip"), "");
    EXPECT_EQ(game.promptOf("CP2_2"), _T("copy_tips15").text);

    game.press("tabElite");
    EXPECT_EQ(game.promptOf("CP3_3"), _T("copy_tips13").text);
    EXPECT_EQ(game.promptOf("CP4_4"), "") << "further ahead";
    // One level short of what chapter 4 asks for. The value is set on the client, and changing the
    // tab makes the map draw itself with it.
    gUser->getModuleData("lordInfo").set("lv", 9);
    game.press("tabNormal");
    EXPECT_EQ(game.text("cont_CP4_4.lockText"), "Lord level 10");
    EXPECT_EQ(game.promptOf("CP4_4"), _T("msg_code_10").text);
    // Two of the marks are lit and the third is not.
    EXPECT_TRUE(game.has("cont_CP3_3.lit2") && !game.has("cont_CP3_3.lit3"));

    game.press("CP1_1");
    // Raised while the chapter covers the map, so closing the chapter has to bring the map up to
    // date. The new level is announced only when the map is left.
    gUser->getModuleData("lordInfo").set("lv", 21);
    game.press("btnClose");
    EXPECT_TRUE(game.has("cont_CP6_6.sword") && game.pointsAt("chapterArrow", "CP6_6"));
    expectSoundScreen(game);
    game.press("btnBack");
    EXPECT_TRUE(scene().getView<LordLvUp>());
}

TEST(CampaignScreens, TheMapBeginsAtTheWantedChapterAndEndsWithThePackage) {
    Player game;
    game.open(DungeonMap{.chapterId = "CP20"});
    EXPECT_EQ(game.box("CP20_20").centre().x, engine().screen().width / 2);
    // The wanted chapter counts for the first showing only: the other difficulty, and the first
    // one when shown again, begin where the player goes on.
    game.press("tabElite");
    EXPECT_TRUE(game.has("cont_CP2_2.sword")) << "where he goes on there";
    game.press("tabNormal");
    EXPECT_EQ(game.box("CP6_6").centre().x, engine().screen().width / 2);
    game.press("btnBack");

    gEdition->IS_SMALL_PKG = true;
    // The small package ends at chapter 12, so a wish for chapter 20 must neither build the
    // missing land nor break the map.
    game.open(DungeonMap{.chapterId = "CP20"});
    EXPECT_TRUE(game.has("CP12_12") && !game.has("CP13_13"));
    // Pulls the land to the right although it already begins at the left edge.
    game.drag("CP2_2", {60, 0});
    game.pass(1s);
    EXPECT_EQ(game.box("CP1_1").x, 29) << "the land's edge stays at the screen's";
}

// The lead goes to a stage that is still locked. The arrow points there until a tap shows that it
// can't be entered, then moves to BRE2_1, and leaving the map forgets the lead.
TEST(CampaignScreens, ALeadStageOpensItsChapterAndTheArrowLeavesItWhenItIsLocked) {
    Player game;
    game.open(DungeonMap{.bAutoOpen = true, .stageId = "BRE2_3"});
    game.pass(1s);
    EXPECT_EQ(game.text("labelTitle"), "Elite");
    EXPECT_TRUE(game.has("BRE2_3.fire") && !game.has("BRE2_1.fire") && game.pointsAt("stageArrow", "BRE2_3"));
    // The stage must also be found through the controls' registry under its own name, not just on
    // the screen.
    EXPECT_TRUE(gControls->getControlById("btn_battlefield_BRE2_1"));
    EXPECT_FALSE(game.isEnabled("btnNext"));
    game.press("BRE2_3");
    EXPECT_EQ(game.text("prompt"), _T("copy_notOpen").text);
    EXPECT_TRUE(game.pointsAt("stageArrow", "BRE2_1"));
    game.press("btnClose");
    game.press("btnBack");
    EXPECT_EQ(gDungeonMgr->getCurLeadStageId(), "");
}

TEST(CampaignScreens, PagesAreBuiltNearTheShownOneAndOnlyTheFirstBoxesPresentThemselves) {
    Player game;
    game.open(ChapterDetail{"CP3"});
    // With chapter 3 shown, the neighbouring page of chapter 4 exists already, while chapters 1
    // and 5 are too far away to be built.
    EXPECT_TRUE(game.has("BR4_1") && !game.has("BR5_1") && !game.has("BR1_1"));
    game.press("btnNext");
    EXPECT_EQ(game.text("starCount"), "9/12");
    EXPECT_EQ(game.stateOf("starBox2"), State::Waiting);
    EXPECT_EQ(game.stateOf("starBox3"), State::Locked);
    // A box waits on this page, yet no dialog has opened by itself, unlike in the first chapter.
    EXPECT_FALSE(scene().getViewEx<BoxRecv>());

    game.server.upset("AttackAction.getDungeonReward", {.refusal = "word_notAllowed"});
    game.press("starBox2");
    game.press("btn1");
    // The refused claim must give the button back, so that the player can try again.
    EXPECT_TRUE(game.isEnabled("btn1"));
    game.press("btnClose");
    // This box was taken before, so its dialog only leads back, and the count of requests stays at
    // the one refused above.
    game.press("starBox1");
    EXPECT_EQ(game.text("btn1"), "Back");
    game.press("btn1");
    EXPECT_EQ(game.server.received("AttackAction.getDungeonReward").size(), 1u);

    game.tap("btnNext");
    // Half a second is short enough to catch the chest still in flight.
    game.pass(0.5s);
    ASSERT_TRUE(game.has("flyingBox"));
    game.tapAnywhere();
    EXPECT_EQ(game.stateOf("box_BR5_4"), State::Waiting) << "a tap during the flight claims nothing";
    // The first tap ended the flight; only this one claims the box.
    game.tapAnywhere();
    EXPECT_EQ(game.stateOf("box_BR5_4"), State::Open);
    game.collect();
    game.press("btnNext");
    EXPECT_TRUE(game.pointsAt("stageArrow", "BR6_1"));
    expectSoundScreen(game);
}

TEST(CampaignScreens, ASweepBuysItsTicketsListsItsBattlesAndOffersTheReset) {
    Player game;
    std::string ended;
    // Appends instead of assigning, so an event sent twice would show as a doubled name.
    gEvent->addTaskListener<RAIDS_END>(game.scope, [&](const RAIDS_END& end) { ended += end.stage_id; });
    game.open(StageDetail{"BRE1_3"});
    game.press("sweepOne.btnSweep");
    EXPECT_EQ(game.text("prompt"), _T("copy_tips9").text);
    game.press("btnClose");

    game.give("BS1", 1);
    gUser->getModuleData("actorInfo").set("double_act", Data::map({{"dungeon", Data::map()}}));
    // StageDetail without an id shows the lead stage, so the lead has to be set first.
    gDungeonMgr->setCurLeadStageId("BRE1_1", DungeonMgr::ByItemSource);
    game.open(StageDetail{});
    EXPECT_TRUE(game.has("doubled"));
    expectSoundScreen(game);
    game.press("sweepMany.btnSweep");
    // One ticket is too few for three battles, and this confirms buying the others.
    game.tap("btn1");
    game.pass(0.5s);
    // The rows appear one after another, and the button stays disabled until the list is complete.
    EXPECT_TRUE(game.has("row1") && !game.has("row4") && !game.isEnabled("btnContinue"));
    game.pass(2s);
    EXPECT_EQ(game.text("row3.title") + " " + game.text("row3.exp"), "Battle 3 40");
    // Three battles of 40 each make 120, in a fourth row behind them.
    EXPECT_EQ(game.text("row4.title") + " " + game.text("row4.exp"), "Total spoils 120");
    EXPECT_EQ(game.text("row4.drop_G"), "720");
    EXPECT_EQ(game.text("attempts") + " " + game.text("tickets"), "0 0");
    expectSoundScreen(game);

    game.give("BS1", 3);
    lookPastSurpriseBox();
    game.press("btnContinue");
    // No attempts are left, so continuing first offers the reset at 20, which brings back three.
    EXPECT_EQ(game.text("btn1"), "20");
    game.press("btn1");
    EXPECT_EQ(game.text("attempts"), "3");
    lookPastSurpriseBox();
    // A refused and an unreadable answer must end alike: the old rows stay, and the button can be
    // pressed again.
    for (const localserver::Trouble& trouble :
         {localserver::Trouble{.refusal = "word_notAllowed"}, {.garbled = true}}) {
        game.server.upset("AttackAction.rushDungeon", trouble, 3);
        game.press("btnContinue");
        EXPECT_TRUE(game.has("row4") && game.isEnabled("btnContinue"));
        // Takes away whatever trouble is left over, so that it can't reach the next turn or the
        // steps after the loop.
        game.server.calm();
    }

    tell(CloseRaids{});
    game.wait();
    EXPECT_EQ(ended, "BRE1_1");
    gLordMgr->stamina.setLordPower(9);
    // The dialog is still open, so its cost has to turn red as soon as the stamina falls to 9.
    EXPECT_EQ(dynamic_cast<Label&>(game.part("cost")).options().color, QVColor::red);
    game.press("btnClose");
    EXPECT_EQ(gDungeonMgr->getCurLeadStageId(), "");
}

TEST(CampaignScreens, ALevelThatASweepBringsIsToldOnceWithoutAMapToo) {
    Player game;
    // Leaves the server's lord one point short of the next level, so any experience from a single
    // sweep is enough to reach it.
    game.onServer(
        [](Data state) { state["lord"].set("exp", *lordExp::getNeedExp(gLordMgr->getLordLv() + 1) - 1); });
    game.give("BS1", 1);
    gDungeonMgr->setCurLeadStageId("BR1_1", DungeonMgr::ByItemSource);
    game.open(StageDetail{});
    game.press("sweepOne.btnSweep");
    // The news must wait while the sweep's results are shown and come when they are closed.
    EXPECT_FALSE(scene().getView<LordLvUp>());
    game.press("btnClose");
    ASSERT_TRUE(scene().getView<LordLvUp>());
    game.tapAnywhere();
    game.press("btnClose");

    // Leaving the map also announces new levels, so it must know that this one has been told.
    game.open(DungeonMap{});
    game.press("btnBack");
    EXPECT_FALSE(scene().getView<LordLvUp>());
}

TEST(CampaignScreens, MapAndChapterLeaveNothingBehind) {
    Player game;
    // Frees unused pictures before adding up, so only those still held by something are counted.
    const auto pictureBytes = [] {
        engine().pictures().freeUnused();
        std::size_t bytes = 0;
        for (const auto& picture : engine().pictures().describe()) bytes += picture.bytes;
        return bytes;
    };
    // Measured before the first opening, so whatever the screens keep counts as left behind.
    const std::size_t nodes = countNodes(scene()), bytes = pictureBytes();
    for (int round = 0; round < 20; ++round) {
        scene().openViewEx(DungeonMap{});
        scene().openViewEx(ChapterDetail{"CP2"});
        // Rounds 0, 4, 8, 12 and 16 let the loading go on for a while; the others close the
        // screens at once, so pictures that arrive late must not be kept either.
        if (round % 4 == 0) game.pass(0.7s);  // otherwise the bosses' sheets come too late
        scene().closeAllViewEx();
        game.pass(0.2s);
        // The nodes must match exactly in each round, while the pictures may also take less than
        // at the start.
        ASSERT_EQ(countNodes(scene()), nodes) << round;
        ASSERT_LE(pictureBytes(), bytes) << round;
    }
}
