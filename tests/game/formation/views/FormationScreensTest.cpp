/*
 * Plays through the formation screens in a running test game: heroes are tapped and dragged, a
 * battle is begun and ended, and the way back is followed. The fixture logs in, and its helpers
 * let game time pass after their input, since screens and server answers need it. A test then
 * compares three things: what the screen shows, what the server received, and what the managers
 * hold afterwards. Saving and fighting are told apart by the two request names below, whose
 * form_json carries the formation.
 */
#include "base/Json.h"
#include "battle/BattleBase.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/formation/FormationDraft.h"
#include "game/formation/FormationMgr.h"
#include "game/formation/PreWarMessages.h"
#include "game/formation/views/FormationPos.h"
#include "game/formation/views/HeroDrag.h"
#include "game/guild/boss/BossGame.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/HeroMgr.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TaskMgr.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/WallMessages.h"
#include "localserver/arena/ArenaOffer.h"
#include "net/ProxyManager.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using enum battle::BATTLE_TYPE;
using testing::HasSubstr;

namespace {

constexpr auto preInfo = "AttackAction.attackPreInfo", set = "AttackAction.setFormation";
const PreWarBattle stage{.battleType = PVE_DUNGEON, .stageData = {.index = "BR1_1"}};

/// The marshal may place five of his eight heroes. His first preset has H4, H2, H5 and H1 on the places 1, 2,
/// 3 and 5; H5 leads the last 8 of the soldiers "S5".
class FormationScreens : public testing::Test {
protected:
    FormationScreens() { game.login("marshal"); }

    static BaseScene& scene() { return gSceneMgr->getScene(); }
    void open(const ViewArguments& screen) {
        scene().openViewEx(screen);
        game.pass(1s);
    }
    // The pause lets the tap take effect, so that the next tap or check meets the new state.
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(0.6s);
    }
    // The target's centre is measured before the finger goes down, so nothing that shifts during
    // the drag changes where he is dropped.
    void move(const std::string& from, const std::string& to) { moveHero(game, from, game.box(to).centre()); }
    // Advances the game in steps of 0.1 s until the condition holds, for 200 steps or 20 s of game
    // time at the longest. A failed ASSERT_TRUE leaves just this function: the test is marked as
    // failed, but its next lines still run.
    void waitFor(const std::function<bool()>& isThere) {
        for (int tries = 0; tries < 200 && !isThere(); ++tries) game.pass(0.1s);
        ASSERT_TRUE(isThere());
    }
    void enterBattle() {
        waitFor([] { return gBattleMgr->runningBattle(); });
    }
    // Needs a running battle, so enterBattle() comes first. The result may close with either of
    // two buttons, and the way back may end in the city or in the world; both pairs are accepted
    // here, and the tests check afterwards where they are.
    void finishBattleAndReturn() {
        gBattleMgr->runningBattle()->runToEnd();
        waitFor([&] { return game.has("btnConfirm") || game.has("btnOk"); });
        game.pass(2s);
        game.tap(game.has("btnConfirm") ? "btnConfirm" : "btnOk");
        waitFor([] {
            return scene().getSceneId() == SceneId::CityScene || scene().getSceneId() == SceneId::WorldScene;
        });
        game.pass(0.5s);
    }
    /// Of the main task. Then no way back opens the campaign's map.
    static void letRewardWait() { gTaskMgr->updateTaskInfo(readJson(R"({"MQ_210": {"fn": 3}})").data); }
    // Needs at least one request of that name to have arrived, because back() of an empty list is
    // undefined. Tests that expect silence check received() for emptiness instead.
    Data lastSent(const char* action) { return game.server.received(action).back(); }

    TestGame game;
    // Listeners and answers of a test are bound to this. It is declared after the game and
    // therefore destroyed before it.
    Scope scope;
};

}  // namespace

// Follows one change from the compare screen to the battle: H4 goes from place 1 to 7, and H1 on
// place 5 gets row 2 and the soldiers S6. The change must outlive the closing of the soldier list
// and the return from the compare screen, because it is sent with the challenge later on.
TEST_F(FormationScreens, WhatIsChosenBesideTheEnemyFightsAndTheResultLeadsBack) {
    gDungeonMgr->setCurLeadStageId("BR1_1");
    gDungeonMgr->setCurLeadTaskId("MQ_30");
    letRewardWait();
    const std::int64_t power = gLordMgr->getLordSword();
    open(FormationPreWar{stage});
    EXPECT_EQ(game.text("btnEnemy.sword"), "1580");
    EXPECT_TRUE(game.has("thumbPlace3.hero") && !game.has("thumbPlace1.hero"));
    expectSoundScreen(game);

    tap("btnEnemy");
    move("place1", "place7");
    tap("place5");
    tap("row2");
    tap("soldier_S6");
    expectSoundScreen(game);
    tap("btnClose");
    expectSoundScreen(game);
    tap("btnReturn");

    // The challenge first asks a question. With btn2 nothing may reach the server; the same
    // question answered with btn1 starts the battle.
    tap("btnChallenge");
    tap("btn2");
    EXPECT_TRUE(game.server.received(preInfo).empty());
    tap("btnChallenge");
    tap("btn1");
    enterBattle();
    std::string fighters;
    // A team is written as hero@place/row soldiers*number, so "H1@5/2 S6*12" is H1 on place 5, row
    // 2, with 12 of S6. A missing row would read -1 and could not pass for row 0.
    for (const battle::TeamRecord& team : gBattleMgr->getLastBattleData().data->record.campList[0])
        fighters += text::of(team.heroid, '@', team.team_pos, '/', team.hero_pos.value_or(-1), ' ',
                             team.soldier.id, '*', team.soldier.num, ';');
    EXPECT_EQ(fighters, "H2@2/0 S1*12;H5@3/0 S5*8;H1@5/2 S6*12;H4@7/0 S3*12;");
    EXPECT_EQ(gLordMgr->getLordSword(), power);
    finishBattleAndReturn();
    // Joined, the two ids equal "" just when both are empty, so one check proves that stage and
    // task were cleared on the way back.
    EXPECT_EQ(gDungeonMgr->getCurLeadStageId() + gDungeonMgr->getCurLeadTaskId(), "");

    open(FormationPreWar{stage});
    tap("btnChallenge");
    EXPECT_FALSE(lastSent(preInfo).has("form_json")) << "saved with the battle, and nobody asks again";
}

// A refused request must not count as saved. H6 is put on place 8, the first challenge is refused,
// and the second has to carry the changed formation once more. The refusal meets a single request,
// so the same button leads to the battle the second time.
TEST_F(FormationScreens, ARefusedChallengeLeavesTheChangeForTheNext) {
    letRewardWait();
    open(FormationPreWar{stage});
    move("head_H6", "place8");
    game.server.upset(preInfo, {.refusal = "word_notAllowed"});
    tap("btnChallenge");
    tap("btnChallenge");
    enterBattle();
    ASSERT_EQ(game.server.received(preInfo).size(), 2u);
    // form_json is itself JSON text, keyed by the place as a string; the hero's id stands under
    // "heroidu".
    EXPECT_EQ(readJson(lastSent(preInfo)["form_json"].text()).data["8"]["heroidu"], "H6");
    finishBattleAndReturn();
    EXPECT_TRUE(game.has("hero_H6")) << "on the parade ground";
}

// Where the battle returns to depends on where it was started. Coming from an item that H2 needs,
// the player lands at the hero again and no campaign map opens; coming from the world by way of
// the stage, he finds the map open. letRewardWait() is left out here, as it would keep the map
// closed.
TEST_F(FormationScreens, AnItemSourceLeadsBackToTheHeroAndTheWorldToTheCampaignsMap) {
    const auto fight = [this] {
        tap("btnBattle");
        // H6 joins the four of the preset and fills the fifth and last place; no question has to
        // be answered after the challenge.
        move("head_H6", "place8");
        tap("btnChallenge");
        enterBattle();
        finishBattleAndReturn();
        game.pass(2s);
    };
    gHeroMgr->openView(ItemAccess{.item = "MR1_1", .asker = "H2", .typeId = ACCESS_WAY::heroMainSoul});
    game.pass(1s);
    tap("stageWay");
    fight();
    EXPECT_TRUE(game.has("btnSoul"));
    EXPECT_FALSE(scene().getViewEx<DungeonMap>());

    gDungeonMgr->setCurLeadStageId();
    gSceneMgr->enterWorld();
    game.pass(3s);
    open(StageDetail{"BR1_1"});
    fight();
    ASSERT_TRUE(scene().getViewEx<DungeonMap>());
    ASSERT_TRUE(game.has("mainCity"));
    // The button exists, as the line before proves, so the exception comes from the tap: a part
    // that lies under another one can't be tapped.
    EXPECT_THROW(game.tap("mainCity"), std::runtime_error) << "the HUD lies under the map";
}

// Outside the tutorial an unchanged formation goes without form_json. With the guide's task
// unfinished it is sent all the same, and its 4 entries are H4, H2, H5 and H1 of the first preset.
TEST_F(FormationScreens, DuringTheTutorialTheFormationIsSentEvenUnchanged) {
    gQuestions->answer<IsGuideTaskFinish>(scope, [](const auto&) { return false; });
    open(FormationPreWar{stage});
    tap("btnChallenge");
    tap("btn1");
    EXPECT_EQ(readJson(lastSent(preInfo)["form_json"].text()).data.size(), 4u);
}

// The boss can be fought once a guild is joined and he is summoned. The item is already counted
// when the battle starts, and the reward view at the end must not add it a second time, so the
// amount is compared twice with the one from before.
TEST_F(FormationScreens, TheBossPaysOnceWithItsAnswer) {
    joinGuild(game);
    summonBoss(game);
    const double before = gItemMgr->getItemById("EXPH1");
    open(FormationPreWar{{.battleType = PVE_BOSS}});
    EXPECT_EQ(game.text("btnEnemy.sword"), "???");
    EXPECT_TRUE(game.has("thumbPlace2.hero"));
    move("head_H6", "place8");
    tap("btnChallenge");
    enterBattle();
    EXPECT_EQ(gItemMgr->getItemById("EXPH1"), before + 1);
    // Formation and attack are two requests here, and both must describe the same line-up.
    EXPECT_EQ(lastSent(set)["form_json"], lastSent("AttackAction.attack")["form_json"]);
    finishBattleAndReturn();
    game.pass(2s);
    EXPECT_TRUE(scene().getView<GainReward>());
    game.pass(6s);
    EXPECT_EQ(gItemMgr->getItemById("EXPH1"), before + 1);
}

TEST_F(FormationScreens, AnArenaOpponentWhoHasGrownIsAnnounced) {
    offerArenaPlaces(game.server, {1});
    // The server's value is 21000 in both rounds, and the callback hears it even if it equals the
    // listed one. Listed as 21000, 21000 < 21000 is false and no prompt appears; listed as 20000,
    // the opponent has grown and the prompt is due.
    for (const double listed : {21000, 20000}) {
        double heard = 0;
        open(FormationPreWar{
            {.rank = 1, .sword = listed, .onSwordChange = [&](double sword) { heard = sword; }}});
        EXPECT_EQ(heard, 21000);
        EXPECT_EQ(game.has("prompt"), listed < heard);
        tap("btnReturn");
    }
}

TEST_F(FormationScreens, TheGuideLeadsOnTheCompareScreenToo) {
    int moves = 0;
    gEvent->addTaskListener<FormationMoveEnd_1>(scope, [&](const auto&) { ++moves; });
    open(FormationPreWar{stage});
    // The guide finds its targets by these ids, so they must be registered while the screen is
    // open; the compare screen adds its own for the way back.
    EXPECT_TRUE(gControls->getControlById("btn_warF_challenge") && gControls->getControlById("btn_enemyF"));
    tell(showFmtThumbLight{});
    EXPECT_TRUE(game.has("btnEnemy.light"));
    tap("btnEnemy");
    EXPECT_TRUE(gControls->getControlById("btn_back_warF"));

    // The guide asks for the move from place 1 to 4. The drag from 1 to 6 misses the target and
    // the one from 2 to 4 has the wrong start, so neither is reported; the third fits both and
    // raises moves to 1.
    ask(doGuide{.bGuide = true, .guide_step = doGuide::PlaceToPlace, .org_pos = 1, .tag_pos = 4});
    move("place1", "place6");
    move("place2", "place4");
    EXPECT_EQ(moves, 0);
    move("place1", "place4");
    EXPECT_EQ(moves, 1);
}

// A tapped row is taken over when the next hero is chosen or the list is closed. So row1 goes to
// H4 as H5 is tapped, and row2 goes to H5 with btnClose. Opening and closing without a choice
// changes nothing, and saving then sends no request.
TEST_F(FormationScreens, ARowWaitsForTheNextHeroAndTheSoldiersTurnToTheChosenOne) {
    open(FormationNor{});
    tap("btnAdjust");
    tap("btnClose");
    tap("btnSave");
    EXPECT_TRUE(game.server.received(set).empty());

    tap("btnAdjust");
    EXPECT_TRUE(game.has("soldier_S3.chosen")) << "H4 stands on the lowest place";
    tap("row1");
    tap("heroes.head_H5");
    EXPECT_FALSE(game.has("btnProduction")) << "presets count full squads";
    const Rect list = game.box("soldierList");
    EXPECT_TRUE(list.contains(game.box("soldier_S5").centre()));
    // Turning needs a certain length: after 50 the list springs back to S5, after 80 the page
    // before it stands at the left edge. The tolerance of 1 absorbs fractions in the position.
    game.drag("soldierList", {50, 0});
    game.pass(1s);
    EXPECT_NEAR(game.box("soldier_S5").x, list.x, 1) << "too short to turn the page";
    game.drag("soldierList", {80, 0});
    game.pass(1s);
    EXPECT_NEAR(game.box("soldier_S6").x, list.x, 1) << "the higher grade comes first";
    tap("soldier_S7");
    tap("row2");
    tap("btnClose");
    tap("btnSave");

    // The rows and soldiers are read after a restart and a new login, so they must have outlived
    // the session in which they were chosen.
    game.restart();
    game.login("marshal");
    EXPECT_EQ(gHeroMgr->store.find("H4")->hero_pos, 1);
    EXPECT_EQ(gHeroMgr->store.find("H5")->hero_pos, 2);
    EXPECT_EQ(gHeroMgr->store.find("H5")->soldier_id, "S7");
}

// H5 on place 3 has just the last 8 of his soldiers, which marks his place and offers the way to
// production. H4, who is chosen first, has a full squad and no such button. Both rounds must end
// in the barracks with the formation closed, whether they start in the city or in the world.
TEST_F(FormationScreens, AShortSquadIsMarkedAndLeadsToItsBarracks) {
    for (const bool isInWorld : {false, true}) {
        if (isInWorld) gSceneMgr->enterWorld();
        game.pass(3s);
        open(FormationPreWar{stage});
        // The cast to a reference throws if the part is of another type, so a wrong name fails the
        // test rather than reading a null pointer.
        EXPECT_THAT(dynamic_cast<FormationPos&>(game.part("place3")).getRes(), HasSubstr("lack"));
        tap("btnAdjust");
        EXPECT_FALSE(game.has("btnProduction"));
        tap("heroes.head_H5");
        expectSoundScreen(game);
        tap("btnProduction");
        waitFor([] { return scene().getView<Barracks>(); });
        EXPECT_FALSE(scene().getViewEx<FormationPreWar>());
    }
}

TEST_F(FormationScreens, TheWallTakesAsManyDefendersAsItHoldsAndShowsThem) {
    _GPHC<HHerosCommand>()->setMarching("H2", true);
    gFormationMgr->clearCash();
    // No time passes between this request and the opening of the defence, so the answer with the
    // presets arrives while that screen is there. It must not fill the wall: the count stays at
    // 0/1.
    gFormationMgr->getFormation({});
    open(FormationDefence{});
    EXPECT_EQ(game.text("heroCount"), "Heroes: 0/1") << "the presets' answer is not the defence";
    tap("btnReturn");

    _GSN(SHOW_CITY_WALL_MAIN_VIEW{});
    game.pass(1s);
    tap("btnHero");
    EXPECT_TRUE(game.has("march_H2") && !game.has("march_H1"));
    // The wall holds one defender. H1 is dropped first and takes the place; H4 is turned away, and
    // the manager counts 1 after saving.
    for (int hero : {1, 4}) move(text::of("head_H", hero), text::of("place", hero));
    EXPECT_FALSE(game.has("figure_H4"));
    game.pass(4s);
    expectSoundScreen(game);
    tap("btnSave");
    EXPECT_EQ(lastSent(set)["form"].whole(), 100);
    tap("btnReturn");
    EXPECT_FALSE(scene().getViewEx<FormationDefence>());
    EXPECT_EQ(gCityWallMgr->heroes().value, 1);
}

TEST_F(FormationScreens, ASixthSquadHasItsPageAndAnEmptyBarracksItsHint) {
    // The draft is shared with the view, so the test sees in it what the view writes.
    const auto draft =
        std::make_shared<FormationDraft>(formationKind(FORMATION_TYPE::eAncientEpPre), FormationLimit{});
    // Six heroes are loaded, H7 on place 9 being the sixth; his head is tapped after btnDown has
    // turned the page.
    draft->load(1, {{1, "H1"}, {2, "H2"}, {3, "H3"}, {4, "H4"}, {5, "H5"}, {9, "H7"}}, gHeroMgr->store.had(),
                {.expedition = 20});
    open(HeroInBattleInfo{draft});
    EXPECT_TRUE(game.has("noSoldiers") && !game.has("pageBar"));
    EXPECT_EQ(game.text("stock"), "Soldiers in stock: 20");
    expectSoundScreen(game);
    tap("btnDown");
    tap("head_H7");
    EXPECT_EQ(game.text("recommended"), "Recommended: cavalry, infantry.");
    // The tap alone leaves the draft untouched. Closing hands the row over, and that marks the
    // draft as changed even though the row is the same.
    tap("row0");
    EXPECT_FALSE(draft->isChanged());
    tap("btnClose");
    EXPECT_TRUE(draft->isChanged()) << "also by the row that was his already";
}
