/*
 * Checks the developers' tools: the panel that gives items, its access code, the choice of
 * language and the choice of server by zones. Most tests enter "GM" or "SERVER" through command(),
 * tap what opens and compare the player's goods or the stored choice before and after. Time has to
 * pass after a tap before its result is read. The zone arithmetic is tested on its own, without a
 * game.
 */
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/gm/DeveloperKeys.h"
#include "game/gm/GmMessages.h"
#include "game/gm/panel/GmGifts.h"
#include "game/gm/panel/ServerZones.h"
#include "game/items/UserItemMgr.h"
#include "game/login/NewPlayer.h"
#include "game/login/TestDeveloper.h"
#include "game/lord/UserLordMgr.h"
#include "net/ProxyManager.h"

#include <gmock/gmock.h>

using testing::AnyOf;
using testing::HasSubstr;
using testing::Not;

namespace {

double soldiersOf(const std::string& kind) {
    const auto& soldiers = _GPHC<HBarracksCommand>()->getData().soldierData;
    const auto found = soldiers.find(kind);
    // A kind the player has none of may be missing from the map and counts as 0.
    return found == soldiers.end() ? 0 : found->second.sum;
}

void giveAll(TestGame& game) {
    // One id for each amount that Owned reads: diamonds, stones, equipment and soldiers. A further
    // kind needs an entry in both places.
    for (const char* id : {"D", "HS1", "EQ1_1", "S7"}) {
        giveTyped(id, "2");
        game.pass(0.5s);
    }
}

struct Owned {
    // The initializers read the managers at the moment of construction, so declaring an Owned
    // takes a snapshot, and == compares all four amounts.
    double diamonds = gUser->getItem("D"), stones = gItemMgr->getItemById("HS1"), soldiers = soldiersOf("S7");
    std::size_t pieces = gItemMgr->equipList().size();

    bool operator==(const Owned&) const = default;
};

}  // namespace

TEST(GmPanel, GivesWhatIsTappedAsOftenAsTyped) {
    TestDeveloper game;
    game.login("grown");
    command(game, "GM");
    game.tap("gm_title_3");
    game.fill("count", "500");
    const double diamonds = gUser->getItem("D");
    game.tap("D");
    game.pass(0.5s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 500);

    // Text that is no number is still sent, but as 0, and the diamonds stay as they were.
    game.fill("count", "abc");
    game.tap("D");
    EXPECT_EQ(game.server.received("CheatAction.qwtas").back()["num"].text(), "0");
    EXPECT_EQ(gUser->getItem("D"), diamonds + 500);
}

TEST(GmPanel, WhatItHasGivenIsInItsPlaceAlsoAfterTheNextLogin) {
    TestGame game;
    game.login("grown");
    const Owned before;
    giveAll(game);
    const Owned after;
    EXPECT_EQ(after.diamonds, before.diamonds + 2);
    EXPECT_EQ(after.stones, before.stones + 2);
    EXPECT_EQ(after.soldiers, before.soldiers + 2);
    // Equipment is counted by list entries, so two equal pieces must add two entries rather than
    // share one.
    EXPECT_EQ(after.pieces, before.pieces + 2);

    game.restart();
    game.login("grown");
    EXPECT_EQ(Owned(), after);
}

TEST(GmPanel, LiesAboveTheTutorial) {
    TestGame game;
    addBeginner(game, "new1");
    game.login("new1");
    command(game, "GM");
    game.tap("gm_title_3");
    const double diamonds = gUser->getItem("D");
    // No count is typed here, and a single diamond is given.
    game.tap("D");
    game.pass(0.5s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 1);
    // The prompt must not lie beneath the panel, or the developer would not see it.
    EXPECT_GE(game.part("prompt").order(), gSceneMgr->getScene().getView<GmPanel>()->order());
}

TEST(GmPanel, OpensForDevelopersAccountsOnly) {
    TestGame game;
    game.login("veteran");
    command(game, "GM");
    EXPECT_FALSE(game.has("gm_title_1"));
}

TEST(GmPanel, AsksForTheAccessCodeWhereItIsNotOpen) {
    TestDeveloper game;
    gEdition->GM_OPEN = false;
    game.login("grown");
    command(game, "GM");
    const auto enter = [&](const char* code) {
        game.fill("code", code);
        game.tap("btnOk");
        game.pass(1s);
    };
    // With no code set, even this entry leaves the question standing; once VERTIFY holds it in
    // small letters, another mix of cases is accepted.
    enter("PELKORN3");
    EXPECT_TRUE(game.has("code")) << "no code is set";
    gEdition->VERTIFY = "pelkorn3";
    // "pelkorn" is the code without its last character: the beginning alone is not enough.
    for (const char* wrong : {"", " ", "pelkorn"}) {
        enter(wrong);
        EXPECT_FALSE(game.has("gm_title_1")) << wrong;
    }
    enter("PelKorn3");
    EXPECT_TRUE(game.has("gm_title_1"));
    EXPECT_FALSE(game.has("code"));
    // The fragments cover the three spellings used above and leave out the first letter, so its
    // case makes no difference.
    EXPECT_THAT(game.logged(), Not(AnyOf(HasSubstr("elkorn"), HasSubstr("elKorn"), HasSubstr("ELKORN"))));
}

TEST(GmEntry, AChosenLanguageIsThereAfterTheRestart) {
    TestGame game;
    command(game, "SERVER");
    game.tap("de");
    game.pass(2s);
    EXPECT_EQ(gLanguage->getNowLang(), "de");
    command(game, "SERVER");
    EXPECT_FALSE(dynamic_cast<QVButton&>(game.part("de")).isEnabled());
}

TEST(ServerSwitch, LeadsThroughTheZonesToAServerForTheNextLogin) {
    TestGame game;
    ServerInfo info{.user_server = {{62, "62", 3}}};
    // With ten servers to a zone, ids 62 down to 2 fall one each into zones 7 to 1.
    for (const int id : {62, 52, 42, 32, 22, 12, 2}) info.server.push_back({id, text::of(id)});
    gSceneMgr->getScene().openView(ServerSwitch{info});
    game.pass(1s);
    EXPECT_TRUE(game.has("server62"));
    // The view opens at the player's server 62 in zone 7, with zones 3 to 7 showing. Two steps to
    // the left bring zone 1 to the front, and btnLeft has nowhere further to go.
    for (int scrolls = 0; scrolls < 2; ++scrolls) {
        game.tap("btnLeft");
        game.pass(0.5s);
    }
    EXPECT_FALSE(dynamic_cast<QVButton&>(game.part("btnLeft")).isEnabled());
    game.tap("zone1");
    EXPECT_FALSE(game.has("server62"));
    game.tap("server2");
    game.pass(1s);
    EXPECT_EQ(game.store.text("LOGIN_WORLD"), "2");
}

TEST(ServerZones, HoldTenServersEachAndScrollNoFurtherThanNeeded) {
    // Zone 1 gets 1 and 10, zone 2 gets 11 and 20, zone 3 gets 21. The input runs downwards, yet
    // each zone is expected in rising order.
    const auto zones = zonesOf({{21}, {20}, {11}, {10}, {1}});
    ASSERT_EQ(zones.size(), 3u);
    EXPECT_EQ(zones.at(2).front().back_id, 11);
    EXPECT_EQ(zones.at(2).back().back_id, 20);

    const struct {
        // The chosen zone comes first unless fewer than five would follow from it: of 7, zone 2
        // gives 2, but zone 7 gives 7 - 4 = 3. The result never drops below 1, as with 2 zones.
        int place, zones, first;
    } cases[] = {{1, 5, 1}, {5, 5, 1}, {6, 6, 2}, {2, 7, 2}, {7, 7, 3}, {1, 2, 1}};
    for (const auto& [place, count, first] : cases)
        EXPECT_EQ(firstZoneInView(place, count), first) << place << " of " << count;
}
