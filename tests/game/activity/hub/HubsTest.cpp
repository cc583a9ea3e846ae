/*
 * Plays the two hubs, ACTIVITY and STRENGTHEN, by taps against the local server. A test logs in at
 * a chosen level, enters a hub by its button, follows a card and then looks for a part that
 * belongs to the place it leads to. Time moves only through the game's passes and clock, so each
 * tap is followed by a pass long enough for the screen to change. Guild membership, a summoned
 * boss or an upset server answer is set up before the hub opens.
 */
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/player/User.h"
#include "engine/TestDisplay.h"
#include "engine/widgets/ScrollView.h"
#include "game/SoundScreen.h"
#include "game/guild/boss/BossGame.h"
#include "game/hud/HudMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"
#include "localserver/Actions.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/screens/ViewNode.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

// The display is declared before the game, so it exists when the game starts and outlives it.
class HubGame : public testing::Test {
protected:
    void login(const std::string& account, int level) {
        game.login(account);
        // The level is set on the server and in the client's own data, since both decide what is
        // open. The message then makes the main buttons follow the new level.
        game.server.with([&](localserver::World& world) {
            for (auto& [token, entry] : world.accounts) entry.state["lord"].set("lv", level);
        });
        gUser->getModuleData("lordInfo").set("lv", level);
        _GSN(UPDATE_MAINUI_BUTTON{});
        game.pass(0.5s);
    }
    void enter(const char* button) {
        game.tap(button);
        game.pass(1.5s);
    }
    /// Scrolls to the card and taps its button.
    void follow(const std::string& card, const char* button = ".btnGo") {
        Node& shown = game.part(card);
        // Walks up through all parents and shifts each scroll view found, as a card beyond the
        // edge could not be tapped. The offset brings a card at x 300 in an unscrolled list to 25.
        for (Node* node = shown.parent(); node; node = node->parent())
            if (auto* row = dynamic_cast<ScrollView*>(node)) row->setOffset({25 - shown.box().x, 0});
        game.pass(0.1s);
        look(card.c_str());
        game.tap(card + button);
        game.pass(2s);
    }
    bool isEnabled(const std::string& button) {
        return dynamic_cast<QVButton&>(game.part(button)).isEnabled();
    }
    void look(const char* state) { expectSoundScreen(game, state); }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(HubGame, TheCardsOfTheEventsLeadThere) {
    login("guest", 45);
    // Only with a guild does the UNIONBARRIER card lead anywhere, and the test expects to find
    // btnSummon there.
    joinGuild(game, G_M_Status::Leader);
    const struct {
        const char *card, *place, *close;
    } ways[] = {{"ARENA", "btnFormation", "btnReturn"},    {"CROSS_ARENA", "btnFormation", "btnReturn"},
                {"WORLDBOSS", "btnInspire", "btnClose"},   {"PERSONAL_ACTIVITY", "sources", "btnClose"},
                {"UNIONBARRIER", "btnSummon", "btnClose"}, {"EXPEDITION_A", "btnReturn", "btnReturn"}};
    // The hub closes when a card is followed, so each turn enters it anew. The place is a part
    // that shows the right screen has opened, and close is the button that leads back from it.
    for (const auto& [card, place, close] : ways) {
        enter("ACTIVITY");
        follow(card);
        EXPECT_FALSE(game.has(card)) << "the hub has closed";
        ASSERT_TRUE(game.has(place)) << card;
        game.tap(close);
        game.pass(1s);
    }
    enter("ACTIVITY");
    follow("DUNGEON");
    EXPECT_TRUE(game.has("DG1"));
}

TEST_F(HubGame, ATapOnTheRewardOfACardOnlyExplainsIt) {
    login("guest", 45);
    enter("ACTIVITY");
    // The reward icon gets a name here so that follow can address it as a part of the card.
    game.part("PERSONAL_ACTIVITY.rewards").children().front()->setName("reward");
    follow("PERSONAL_ACTIVITY", ".reward");
    EXPECT_TRUE(gTips->shown());
    EXPECT_TRUE(game.has("PERSONAL_ACTIVITY")) << "the hub stays";
}

TEST_F(HubGame, ABossWhoIsThereIsFoughtStraightFromHisCard) {
    login("guest", 45);
    joinGuild(game, G_M_Status::Leader);
    // With the boss summoned beforehand, the card is followed by btnBattle instead of btnGo and
    // leads to the fight.
    summonBoss(game);
    enter("ACTIVITY");
    follow("UNIONBARRIER", ".btnBattle");
    EXPECT_TRUE(game.has("btnChallenge"));
}

TEST_F(HubGame, AWorldBossWhoIsThereIsMetStraightFromHisCard) {
    login("guest", 45);
    enter("ACTIVITY");
    follow("WORLDBOSS", ".btnBattle");
    // The way leads into another scene, which takes longer than the two seconds in follow.
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::WorldBossScene);
}

TEST_F(HubGame, ACardClosesWithItsPhaseAndTheGuildsBossCanBeSummonedAgain) {
    login("guest", 45);
    joinGuild(game, G_M_Status::Leader);
    summonBoss(game);
    enter("ACTIVITY");
    EXPECT_TRUE(isEnabled("UNIONBARRIER.btnBattle"));
    // Without this refusal a new list would replace the cards after the day's jump, and none would
    // be seen running out.
    game.server.upset("AttackAction.ActivityView", {.refusal = "word_notAllowed"});  // for the new day's list
    game.clock.pass(86400);
    game.pass(5s);
    for (const char* card : {"WORLDBOSS", "PERSONAL_ACTIVITY", "EXPEDITION_A"}) {
        EXPECT_TRUE(game.part(text::of(card, ".closed")).isVisible()) << card;
        EXPECT_FALSE(isEnabled(text::of(card, ".btnGo"))) << card;
    }
    EXPECT_EQ(game.text("UNIONBARRIER.caption"), "Not summoned");
    EXPECT_FALSE(isEnabled("UNIONBARRIER.btnBattle"));
    look("over");
    // His battle button is off, yet btnGo still works and leads to where he can be summoned again.
    follow("UNIONBARRIER");
    EXPECT_TRUE(game.has("btnSummon"));
}

TEST_F(HubGame, TheHintForTheArenaFindsItsButtonWhenTheListComesLate) {
    login("guest", 45);
    int entered = 0;
    Scope scope;
    // The listener checks at the very moment of the message that the arena's button is registered,
    // because a hint looks for it then.
    gEvent->addTaskListener<EnterView>(scope, [&](const EnterView& event) {
        if (event.view->getViewId() != "view_activity_entry") return;
        ++entered;
        EXPECT_TRUE(gControls->getControlById("btn_activities_arena"));
    });
    // The answer takes 2 seconds and enter passes 1.5, so the view must not have been announced
    // yet. One more second brings it, exactly once.
    game.server.upset("AttackAction.ActivityView", {.late = 2});
    enter("ACTIVITY");
    EXPECT_EQ(entered, 0);
    game.pass(1s);
    EXPECT_EQ(entered, 1);
    look("events");
}

TEST_F(HubGame, WhoIsNoMemberOrTooLowFindsGreyCards) {
    // Level 16 is one short of the 17 that CROSS_ARENA asks for.
    login("guest", 16);
    enter("ACTIVITY");
    EXPECT_TRUE(game.has("CROSS_ARENA.lock"));
    EXPECT_EQ(game.text("CROSS_ARENA.level"), "Lord Lv.17");
    look("locked");
}

TEST_F(HubGame, ThreeCardsOpenForgeGemsAndSuits) {
    login("veteran", 45);
    // One piece of equipment to enhance lights the dot on the INTENSIFY card, checked in each
    // turn.
    gRedTips->enhance.equipNums.set(1);
    for (const auto& [card, place] :
         {std::pair("INTENSIFY", "anvil"), {"GEM", "tabInlay"}, {"LORD_SUIT", "leftBtn"}}) {
        enter("STRENGTHEN");
        EXPECT_TRUE(game.part("INTENSIFY.dot").children().front()->isVisible());
        look("strengthen");
        game.tap(std::string(card) + ".btnRule");
        game.pass(0.3s);
        // The cover must go first, as it lies over the cards; the tap on it must not follow a card
        // either.
        game.tap("ruleCover");  // only closes the rule
        game.pass(0.3s);
        follow(card);
        EXPECT_FALSE(game.has(card));
        ASSERT_TRUE(game.has(place)) << card;
        game.tap("btnClose");
        game.pass(1s);
    }
}

TEST_F(HubGame, TheForgeStrengthensUnlessAPieceCanBeAdvanced) {
    login("guest", 20);
    for (const char* button : {"btnStrengthen", "btnAdvance"}) {
        enter("STRENGTHEN");
        follow("INTENSIFY");
        ASSERT_TRUE(game.has(button));
        EXPECT_TRUE(isEnabled(button));
        game.tap("btnClose");
        game.pass(1s);
        // The materials come after the first round has found btnStrengthen, so the second round,
        // by the same card, finds btnAdvance.
        for (const char* material : {"EQIT3", "EQIT4", "EQIT8"}) gItemMgr->setItem(material, 9);
    }
}

TEST_F(HubGame, ALowLordLearnsWhenSuitsOpen) {
    login("veteran", 20);
    enter("STRENGTHEN");
    // Level 20 is below 30: the card answers with a prompt and opens nothing.
    follow("LORD_SUIT");
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 30");
    EXPECT_FALSE(game.has("leftBtn"));
}
