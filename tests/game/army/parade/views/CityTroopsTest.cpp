// The figures on the city map: walkers, patrol, parade ground and the opening march.

#include "engine/nodes/Sprite.h"
#include "game/army/SoldierWalkMessages.h"
#include "game/army/parade/CityTroopsMessages.h"
#include "game/army/parade/views/CitySoldier.h"
#include "game/army/parade/views/EnemyFormation.h"
#include "game/army/parade/views/SoldierFormation.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/redtips/RedTips.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

MATCHER_P(IsAt, place, "") {
    *result_listener << "at " << arg.x << ", " << arg.y;
    // Positions are computed in floats, so a distance below 0.1 counts as equal.
    return length(arg - place) < 0.1f;
}

// Looks at the direct children of the city view. The pointers own nothing and hold only as long as
// the nodes stay on the map.
std::vector<Node*> onMap(std::string_view name) {
    std::vector<Node*> found;
    for (const auto& child : getCityView()->children())
        if (child->name() == name) found.push_back(child.get());
    return found;
}

SoldierFormation& ground() { return dynamic_cast<SoldierFormation&>(*getCityView()->child("parade")); }

int figuresOnParade() {
    int count = 0;
    // Twenty squares in four rows of five: number 7 is row 1, place 2. A square that is not there
    // comes back as null and adds nothing.
    for (int number = 0; number < 20; ++number)
        if (const Node* square = ground().getSoldiers(number / 5, number % 5))
            count += int(square->children().size());
    return count;
}

// The patrol's figures are named walker too, so this number is part of each count of walkers on
// the map.
constexpr std::size_t patrol = 5;

}  // namespace

TEST(WalkRoute, LeadsFromEveryBarracksSlotToTheParadeGround) {
    const Vec2 ends[] = {{0, -40},        {-221.1f, 80},   {-200, -160}, {-470, -35},
                         {-569.9f, -335}, {-801.1f, -230}, {-780, -450}, {-1040, -340}};
    // Slots 41 to 48 belong to ends[0] to ends[7]; their neighbours 40 and 49 have no route.
    for (int slot = 41; slot <= 48; ++slot)
        EXPECT_THAT(WalkRoute::fromBarracks({}, slot)->points.back(), IsAt(ends[slot - 41])) << slot;
    EXPECT_FALSE(WalkRoute::fromBarracks({}, 40) || WalkRoute::fromBarracks({}, 49));

    std::string codes;
    for (const Vec2 way : {Vec2{-2, 1}, {-2, -1}, {2, -1}, {2, 1}, {0, -1}, {-1, 0}, {0, 1}, {1, 0}, {0, 0}})
        codes += text::of(int(directionOf(way)));
    // The four slanted ways give 0 to 3. Of the rest, (0, -1) and (-1, 0) count as 1, while (0,
    // 1), (1, 0) and standing still count as 3.
    EXPECT_EQ(codes, "012311333");
}

TEST(Parade, SquaresFollowTheStock) {
    TestGame game;
    // A square holds up to nine figures, and there are up to 20 squares. S2 with 30 - 2 - 3 = 25
    // fills 9, 9 and 7; S6 counts as S1, so 4 + 6 fill 9 and 1. More than 180 soldiers are scaled
    // down: of 201, a hundred become 100 * 180 / 201 = 89, and the single S3 vanishes. In the
    // third case S1 takes 14 squares for 120 figures, so the 60 of S2 are cut to the six squares
    // left.
    const struct {
        std::map<std::string, SoldierDataStruct> stock;
        const char* squares;
    } cases[] = {
        {{{"S1", {.sum = 5}}, {"S2", {.sum = 30, .hurt = 2, .march = 3}}}, "S2:997 S1:5"},
        {{{"S1", {.sum = 4}}, {"S6", {.sum = 6}}, {"S2", {}}, {"unknown", {.sum = 50}}}, "S1:91 S2:0"},
        {{{"S1", {.sum = 240}}, {"S2", {.sum = 120}}}, "S1:99999999999993 S2:999999"},
        {{{"S1", {.sum = 100}}, {"S2", {.sum = 100}}, {"S3", {.sum = 1}}}, "S1:9999999998 S2:9999999998"},
    };
    for (const auto& [stock, expected] : cases) {
        std::string squares, kind;
        for (const parade::Square& square : parade::squaresOf(stock)) {
            // exchange returns the kind of the square before, so a heading is written where the
            // kind changes. Its leading blank is what substr(1) cuts off below.
            if (std::exchange(kind, square.kind) != square.kind) squares += " " + kind + ":";
            squares += text::of(square.figures);
        }
        EXPECT_EQ(squares.substr(1), expected);
    }
}

TEST(Parade, HeroesStandInTheOrderOfTheirPlaces) {
    // Places 1, 7 and 9 decide the order, whatever the gaps between them; H5 stands in team 2 and
    // stays out.
    const FormationStore store{{{1, {{7, "H17"}, {9, "H2"}, {1, "H27"}}}, {2, {{1, "H5"}}}}};
    using parade::Leader;
    EXPECT_THAT(parade::firstTeamOf(store),
                ElementsAre(Leader{"H27", "S2"}, Leader{"H17", "S1"}, Leader{"H2", "S4"}));
    EXPECT_TRUE(parade::firstTeamOf({}).empty());
}

TEST(CityTroops, CollectedSoldiersWalkOutAndJoinTheParade) {
    TestCity city("veteran");
    city.comeBackTo([](Data& state) {
        state.set("soldier_list", Data::map({{"S1", Data::map({{"soldier_id", "S1"}, {"sum", 10}})}}));
    });
    EXPECT_EQ(figuresOnParade(), 10);
    city.tap("QueueViewTrainSoldierCell.clickButton");
    city.pass(0.3s);
    // The 25 collected soldiers are added to the ten at once, while the four walkers who stand for
    // them are still on their way.
    EXPECT_EQ(figuresOnParade(), 35);
    EXPECT_EQ(onMap("walker").size(), patrol + 4);
    city.pass(0.6s);
    EXPECT_EQ(onMap("walker").size(), patrol + 1) << "the last one set out 0.6 s after the first";
    city.pass(0.3s);
    EXPECT_EQ(onMap("walker").size(), patrol);
}

TEST(CityTroops, AWalkerEndsWithItsRouteUnlessThatIsEndless) {
    TestCity city;
    const auto send = [&](const char* id, bool forever) {
        WalkRoute route = WalkRoute::from({100, 100}, {{Heading::Right, 50}, {Heading::Up, 50}});
        route.forever = forever;
        Soldier& walker = createSoldier(
            *getCityView(),
            {.position = {100, 100}, .id = id, .lv = 2, .callback = [&city, id] { city.note(id); }});
        walker.moveSequence(route);
        // The weak handle turns empty when the walker is destroyed, which is how the test sees
        // that a route has ended.
        return Weak<Node>(walker);
    };
    const auto seen = send("S1", false), unseen = send("S9", false), endless = send("S2", true);
    city.pass(0.5s);
    EXPECT_EQ(seen->children().size(), 1u) << "by the mirror image of its direction";
    EXPECT_TRUE(unseen->children().empty());
    city.pass(1.5s);
    EXPECT_EQ(city.heard(), "S1 S9");
    ASSERT_TRUE(!seen && !unseen && endless);
    // The first leg runs level at 100 and the second climbs to 150, so 100 shows that the walker
    // has begun again.
    EXPECT_EQ(endless->position().y, 100) << "on its second round";
}

TEST(CityTroops, EveryVisitHasOnePatrolAndOneParade) {
    TestCity city;
    for (int visit = 0; visit < 3; ++visit) {
        gSceneMgr->enterWorld();
        city.pass(3s);
        gSceneMgr->enterMainCity();
        city.pass(3s);
    }
    EXPECT_EQ(onMap("parade").size(), 1u);
    city.pass(45s);
    ASSERT_EQ(onMap("walker").size(), patrol);
    const Node& walker = *onMap("walker").front();
    const float x = walker.position().x;
    city.pass(1s);
    EXPECT_LT(walker.position().x, x) << "on the way back";
}

TEST(CityTroops, TheStartHeroesLeaveTheirRowForTheOpeningMarch) {
    TestCity city;
    gRedTips->setHasLord(false);
    tell(ApplyHeros{});
    tell(ApplyHeros{});
    city.pass(0.5s);
    ASSERT_EQ(ground().getHeroIndex("H31"), 1);
    EXPECT_EQ(ground().getHeros(0)->parent()->children().size(), 5u) << "the first answer came too late";

    // Eighteen marchers join the patrol, and the callback waits for the march to end: it is silent
    // after 2 s and heard after 4.3 s.
    tell(StartAttackMonster{[&] { city.note("done"); }});
    city.pass(2s);
    EXPECT_TRUE(!city.has("hero_H4") && !city.has("hero_H31") && city.has("hero_H5"));
    EXPECT_EQ(onMap("walker").size(), patrol + 18);
    EXPECT_EQ(city.heard(), "");
    city.pass(2.3s);
    EXPECT_EQ(city.heard(), "done");
    EXPECT_THAT(city.part("marching_H4").position(), IsAt(Vec2{2595, 990}));
}

TEST(CityTroops, EnemiesStandOnASlantedGrid) {
    TestGame game;
    // From (120, 0) one direction of the grid adds (60, 30) and the other (60, -30); both together
    // lead to (240, 0).
    const enemy_formation block("C1", 2, 2);
    std::vector<Vec2> places;
    for (const auto& enemy : block.getAllEnemies()) places.push_back(enemy->position());
    EXPECT_THAT(places, ElementsAre(Vec2{120, 0}, Vec2{180, 30}, Vec2{180, -30}, Vec2{240, 0}));
}
