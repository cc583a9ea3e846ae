/*
 * Shows what the watchtower tells of approaching marches, from the plain conversion of a record up
 * to the whole screen. RevealedTroops is checked first on hand-made records. The screen tests put
 * marches into the server's state with setMarches, open the tower or its warning sign, and compare
 * the visible text or the place they are led to. The last test hands replies straight to
 * HObservationTowerCommand and counts the requests that follow.
 */
#include "base/Json.h"
#include "core/ServerClock.h"
#include "engine/text/Label.h"
#include "game/army/TestArmy.h"
#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"
#include "game/cityfunctions/watchtower/RevealedTroops.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

constexpr const char* askedFor = "WatchtowerAction.all";
constexpr int tower = 3;  ///< its slot

// What the watchtower sees
constexpr const char *attack = R"({"type": 2, "marching_id": "m9", "offensive": {
    "name": "Gruff", "head": 3001, "g_name": "Hollow Men", "k": 1, "x": 90, "y": 200, "tp": 1,
    "c_k": 1, "c_x": 120, "c_y": 240, "have_lord": 2, "hero_num": 2,
    "hero": {"H2": {"lv": 9, "star": 2}, "H4": {"lv": 7, "star": 1}},
    "soldier_num": 1840, "soldier": {"S1": 1200, "S2": 640}}})",
                     *transport = R"({"type": 5, "marching_id": "m11", "offensive": {
    "name": "Ysolde", "head": 2002, "g_name": "Ravens of the Pass", "k": 1, "x": 114, "y": 236, "tp": 1,
    "c_k": 1, "c_x": 120, "c_y": 240}})";

// Replaces the whole list of marches. Data passed by value still refers to the account's state, so
// the caller sees the change. Both times lie 1800 s ahead, which keeps the marches on their way
// while a test looks at them.
void setMarches(Data state, std::initializer_list<const char*> marches) {
    Data seen = Data::list();
    for (const char* march : marches) {
        const Data record = readJson(march).data;
        for (const char* time : {"arrive_time", "end_time"})
            record["offensive"].set(time, getServerTime() + 1800);
        seen.append(record);
    }
    state["more"].set("watchtower", seen);
}

/// All words in a part of the screen but the running time.
std::string words(const Node& part) {
    // Stops at a hidden node together with all that it contains, so text that is laid out but not
    // visible does not count. The running time is skipped because it would differ from run to run.
    if (!part.isVisible() || part.name() == "time") return "";
    const auto* label = dynamic_cast<const Label*>(&part);
    std::string all = label && !label->text().empty() ? label->text() + "|" : "";
    // Children follow their parent in order, so the result also fixes the order of the labels:
    // "Gruff|Hollow Men|".
    for (const auto& child : part.children()) all += words(*child);
    return all;
}

std::string inWords(const RevealedTroops& troops) {
    std::string all = troops.total + "; " + troops.heroes;
    // A kind without a known count leaves a space at its end, as in "arms_name_S1 ".
    for (const auto& [name, count] : troops.kinds) all += text::of("; ", name, " ", count);
    return all;
}

}  // namespace

TEST(Watchtower, ShowsTheBestThatIsKnownOfTroops) {
    const ObservationTowerDataStruct::Counts exact{{"S1", 1234}}, estimated{{"S1", 1000}, {"S3", 200}};
    // What is missing reads "?", but a known zero reads "0". Exact numbers win over estimates:
    // 1234 is shown, not 1200. They also replace the whole estimated list, so S3 with its 200 is
    // gone in the last case. Where just the types are known, "1" and "3" become S1 and S3 without
    // counts.
    const std::pair<ObservationTowerDataStruct::Offensive, const char*> cases[] = {
        {{}, "?; ?"},
        {{.heroNums = 0, .soldierType = {"1", "3"}}, "?; 0; arms_name_S1 ; arms_name_S3 "},
        {{.soldierNumE = 1200, .soldierInfoE = estimated, .soldierType = {"1", "3"}},
         "1200; ?; arms_name_S1 1000; arms_name_S3 200"},
        {{.soldierNums = 1234, .soldierNumE = 1200, .soldierInfo = exact, .soldierInfoE = estimated},
         "1234; ?; arms_name_S1 1234"},
    };
    for (const auto& [march, expected] : cases) EXPECT_EQ(inWords(RevealedTroops(march)), expected);
}

TEST(Watchtower, RevealsMoreWithEachLevel) {
    TestArmy game("veteran");
    // guild is made from comes, so comes has to be declared before it.
    const std::string target = "An enemy marches against: City K:1 X:120 Y:240|Attack|",
                      hint = "A higher watchtower tells more of an army.|Army|",
                      comes = "Arrival|Arrives in|", guild = "Gruff|Hollow Men|" + comes;
    // One text for each level from 1 to 5. Level 2 adds the arrival, level 3 the guild, the kinds
    // and rough totals, level 4 the lord and rough counts, level 5 exact numbers and the levels of
    // the heroes. The rough numbers keep one digit, so 1840 becomes 2000, 1200 becomes 1000 and
    // 640 becomes 600. They need not add up: the two kinds give 1600, not 2000.
    const std::string expected[] = {
        target + "Gruff|Arrival|?|" + hint + "In all: ?|Heroes|In all: ?|",
        target + "Gruff|" + comes + hint + "In all: ?|Heroes|In all: ?|",
        target + guild + hint + "In all: 2000|Militia|Bowmen|Heroes|In all: 2|",
        target + "Led by their lord|" + guild + hint +
            "In all: 2000|Militia|1000|Bowmen|600|Heroes|In all: 2|",
        target + "Led by their lord|" + guild + hint +
            "In all: 1840|Militia|1200|Bowmen|640|Heroes|In all: 2|Lv.9|Lv.7|",
    };
    for (int level = 1; level <= 5; ++level) {
        // The level and the march are set before the tower is opened, so the screen is built from
        // the new state in each round.
        game.server.with([&](localserver::World& world) {
            Data state = world.accounts.at(gNetwork->getToken()).state;
            state["maincity"]["building_list"][std::to_string(tower)].set("build_lv", level);
            setMarches(state, {attack});
        });
        game.tapBuilding(tower);
        game.press("enter");
        expectSoundScreen(game);
        game.click("march_m9.Button");
        expectSoundScreen(game);
        EXPECT_EQ(words(game.part("detail")), expected[level - 1] + "Back|");
        EXPECT_EQ(game.has("detail.sender"), level >= 2);
        game.click("btnBack");
        game.click("btnClose");
    }
}

TEST(Watchtower, TheSignLeadsToTheSendersCastle) {
    TestArmy game("veteran");
    game.comeBackTo([](Data& state) { setMarches(state, {attack, transport}); });
    const auto follow = [&](const char* march) {
        game.click("towerWarning");
        game.click(text::of(march, ".Button"));
        game.tap("detail.sender");
        game.pass(4s);
    };
    follow("march_m9");  // from the city
    // This is x and y of the record, where the sender lives. The target c_x 120, c_y 240 would be
    // the wrong castle.
    EXPECT_EQ(game.text("place"), "X:90  Y:200");
    follow("march_m11");
    // The second sign is followed in the world, where the map moves beneath the open screen. It
    // has to be closed before the place can be read.
    EXPECT_TRUE(game.has("detail.sender")) << "the screen stays";
    game.click("btnClose");
    EXPECT_EQ(game.text("place"), "X:114  Y:236");
}

TEST(Watchtower, AsksOnceWhatHasBecomeOfMarches) {
    TestArmy game;
    game.tapBuilding(tower);
    game.press("enter");
    EXPECT_TRUE(game.has("warnings.nobody"));
    expectSoundScreen(game);

    const double end = getServerTime() + 3;
    const auto list = [&] {
        std::vector<ObservationTowerDataStruct> marches;
        for (const char* id : {"m1", "m2"})
            marches.push_back(
                {.type = ObservationTower_Type::Mass, .marchId = id, .info = {.arriveTime = end}});
        // A record with nothing but the type 99 goes along and must not cause a further request.
        marches.push_back({.type = ObservationTower_Type{99}});
        _GPHC<HObservationTowerCommand>()->handleMsg(Reply<Get_Observation_Tower>{.answer = {marches}});
    };
    // Counted after the tower was opened, so that requests from opening it are left out.
    const auto before = game.server.received(askedFor).size();
    for (int time = 0; time < 3; ++time) {
        // Each round lists the same marches with the same end. The first 5 s pass that end, 3 s
        // away, and lead to one request for both. The later rounds list marches that are already
        // over and must add none, so the sum stays at before + 1.
        list();
        game.pass(5s);
        EXPECT_EQ(game.server.received(askedFor).size(), before + 1) << "though the server listed them again";
    }
}
