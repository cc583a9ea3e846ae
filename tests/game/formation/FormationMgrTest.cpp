/*
 * Fetches formations through gFormationMgr from a test server and applies saved line-ups to the
 * client. The first test follows requests, shared answers and the loss of a store after a task;
 * the second calls what mirrorOf returns, as happens once a save is accepted. The fixture clears
 * the stores after the login, so a test starts with nothing fetched.
 */
#include "game/formation/FormationMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/TestDisplay.h"
#include "game/TestGame.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/UserLordMgr.h"

#include <gtest/gtest.h>

using enum FORMATION_PROXY_TYPE;

namespace {

constexpr auto view = "AttackAction.viewFormation";

struct FormationMgrTest : testing::Test {
    FormationMgrTest() {
        game.login();
        game.pass(1s);
        gFormationMgr->clearCash();
    }
    void fetch(FORMATION_PROXY_TYPE type) {
        // Notes the type that was asked for together with preset 1 of the store, so that got shows
        // both who was answered and in which order.
        gFormationMgr->requestFormationView(type, {scope, [this, type](const FormationStore& store) {
                                                       got.emplace_back(type, store.orderOf(1));
                                                   }});
    }
    static LineUp lineUpOf(int form) {
        return {.form = form,
                .order = {{3, "H3"}},
                .heroes = {{"H3", {.id = "H3", .sword = 200, .hero_pos = 2}}}};
    }

    TestDisplay display{1136, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    Scope scope;
    std::vector<std::pair<FORMATION_PROXY_TYPE, FormationOrder>> got;
};

}  // namespace

TEST_F(FormationMgrTest, AStoreIsFetchedOnceAndGoesOnlyToThoseWhoAskedForItsType) {
    const FormationOrder preset{{2, "H2"}, {5, "H1"}};
    game.server.upset(view, {.refusal = "msg_code_425"});
    // A refusal calls nobody back and leaves no store, so the next fetch has to ask again.
    fetch(PRESET);
    game.pass(1s);
    EXPECT_TRUE(got.empty());

    const std::size_t before = game.server.received(view).size();
    // The PRESET answer takes two seconds. DEFENCE is asked later but answered sooner, and the
    // second PRESET joins the request that is still running. The last PRESET is served from the
    // store at once. This makes four answers from two requests.
    game.server.upset(view, {.late = 2});
    fetch(PRESET);
    game.pass(0.5s);
    fetch(DEFENCE);
    fetch(PRESET);
    game.pass(3s);
    gEvent->dispatchTaskEvent(TaskComplete{"MQ_19"});
    fetch(PRESET);
    EXPECT_EQ(got, (decltype(got){{DEFENCE, {}}, {PRESET, preset}, {PRESET, preset}, {PRESET, preset}}));
    EXPECT_EQ(game.server.received(view).size(), before + 2);

    // MQ_20 drops the presets but not the defence, while MQ_19 above dropped neither.
    gEvent->dispatchTaskEvent(TaskComplete{"MQ_20"});
    EXPECT_FALSE(gFormationMgr->findStore(PRESET));
    EXPECT_TRUE(gFormationMgr->findStore(DEFENCE));
}

TEST_F(FormationMgrTest, TheDefaultPresetMakesTheLordsPowerUnlessTheServerTellsIt) {
    fetch(PRESET);
    game.pass(1s);
    const FormationKind& kind = formationKind(FORMATION_TYPE::ePreWar);
    const std::int64_t before = gLordMgr->getLordSword();
    // Preset 2 is not the default, so the store and the hero take the change but the lord's power
    // stays.
    gFormationMgr->mirrorOf(kind, lineUpOf(2))();
    EXPECT_EQ(gLordMgr->getLordSword(), before);
    EXPECT_EQ(gFormationMgr->findStore(PRESET)->orderOf(2), lineUpOf(2).order);
    EXPECT_EQ(gHeroMgr->store.find("H3")->hero_pos, 2);

    const auto accept = gFormationMgr->mirrorOf(kind, lineUpOf(1));
    // The server tells the power between the making of the mirror and its call. That value must
    // stand and not be replaced by the 200 of H3.
    tell(SetLordSword{before});
    accept();
    EXPECT_EQ(gLordMgr->getLordSword(), before);

    gFormationMgr->mirrorOf(kind, lineUpOf(1))();
    EXPECT_EQ(gLordMgr->getLordSword(), 200);
}
