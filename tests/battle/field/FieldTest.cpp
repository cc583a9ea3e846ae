/*
 * Checks where teams stand, how far they reach, whom they pick and how they move between the rows.
 * Most tests set teams down in chosen columns with `put`; some then call a single decision
 * function, others run whole frames and look at the events and the taken cells. Camp 1 starts in
 * the high columns facing the lower ones, and camp 2 the other way round. The three rows have
 * their middles at y 8, 15 and 22.
 */
#include "battle/TestBattle.h"
#include "battle/field/Decisions.h"
#include "battle/field/Engagement.h"
#include "battle/field/PlaceSearch.h"

using namespace battle;
using enum TEAM_DIRECTION;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

// Goes through the columns in ascending order, so the results can be compared with ElementsAre
// directly.
std::vector<int> takenColumns(const Grid& grid, int y) {
    std::vector<int> columns;
    for (int x = 1; x <= SCEEN_ROW_CELL; ++x)
        if (grid.isTaken({x, y})) columns.push_back(x);
    return columns;
}

/// Lets the team decide in the next round, while the others still wait out their pace.
void makeFree(BattleTeam& team) {
    while (team.checkMoving()) team.update(0);
}

}  // namespace

TEST(BattleField, CellsAndSlotsHaveTheirPointsOnTheMap) {
    // The two points are 35 columns apart in the same row: 1460 - 35 * 28 = 480 and 700 - 35 * 14
    // = 210. One column up therefore moves a point by (-28, -14).
    EXPECT_EQ(getPositionByPoint({55, 15}), (Point{480, 210}));
    EXPECT_EQ(getPositionByPoint({20, 15}), (Point{1460, 700}));
    EXPECT_EQ(getGridPointByPosition({480, 210}), (Cell{55, 15}));
    // 490 - 10 and 200 + 10 lead back to the cell's own point.
    EXPECT_EQ(getGridPointByPosition({490, 200}, {10, -10}), (Cell{55, 15}));
    // Five slots make a rank. A step along the rank is (28, -14), and the next rank lies (-56,
    // -28) away, which is two columns: slot 1 at (-28, 42) gives slot 11, two ranks on, at (-140,
    // -14).
    const std::pair<int, Point> slots[] = {
        {1, {-28, 42}}, {3, {28, 14}}, {8, {-28, -14}}, {11, {-140, -14}}, {15, {-28, -70}}};
    for (const auto& [slot, offset] : slots) EXPECT_EQ(getPositionByIndex(slot), offset) << slot;
}

TEST(BattleField, TheCampsStartFaceToFace) {
    TestBattle battle({.camp1 = {alone(5, "Knight", R"({"hero_pos": 2})")},
                       .camp2 = {alone(7, "Knight", R"({"hero_pos": 2})")}});
    const auto stanceOf = [](const BattleTeam& team) {
        return std::tuple(team.point, team.getDirection(), team.slots.hero()->index);
    };
    // The same `hero_pos` of 2 means slot 13 for one camp and slot 3 for the other, because they
    // face opposite ways.
    EXPECT_THAT(stanceOf(battle.camp1(5)), FieldsAre(Cell{62, 15}, BACK, 13));
    EXPECT_THAT(stanceOf(battle.camp2(7)), FieldsAre(Cell{6, 8}, FRONT, 3));
}

TEST(BattleField, ATeamCoversAndReachesAsFarAsItsRanks) {
    const struct {
        Shape::Ranks ranks;
        // A team at column x covers x - low + 1 to x + high. With the first rank alone that is x -
        // 2 to x - 1, and without any rank the span is empty. The width runs from the first rank
        // held to the last, so a gap in the middle counts. The first rank facing BACK is the
        // lowest one held, and facing FRONT the highest.
        int low, high, width, firstFacingBack, firstFacingFront;
    } cases[] = {
        {{true, true, true}, 3, 3, 3, 1, 3},     {{true, false, true}, 3, 3, 3, 1, 3},
        {{true, false, false}, 3, -1, 1, 1, 1},  {{false, true, false}, 1, 1, 1, 2, 2},
        {{false, false, true}, -1, 3, 1, 3, 3},  {{false, true, true}, 1, 3, 2, 2, 3},
        {{false, false, false}, -3, 0, 1, 0, 0},
    };
    for (const auto& [ranks, low, high, width, back, front] : cases) {
        EXPECT_THAT(Shape::of(ranks, BACK), FieldsAre(ranks, low, high, width, back));
        EXPECT_EQ(Shape::of(ranks, FRONT).firstRow, front);
    }

    TestBattle battle({.camp1 = {squad(2, "", "Foot", 10)}});
    const Grid& grid = battle.fight().field.grid;
    // Ten soldiers fill two ranks of two columns each, so around column 55 the cells 53 to 56 are
    // taken, and those of the third rank, 57 and 58, stay free.
    for (const int y : {12, 17}) EXPECT_THAT(takenColumns(grid, y), ElementsAre(53, 54, 55, 56));
    for (const int y : {11, 18}) EXPECT_THAT(takenColumns(grid, y), IsEmpty());
}

TEST(BattleField, AtTheHighEdgeTheCellBehindAnswersForTheOneAhead) {
    TestBattle battle({.camp1 = {squad(7, "", "Foot", 15), squad(4, "", "Foot", 15)}});
    Field& field = battle.fight().field;
    EXPECT_TRUE(field.checkMove(battle.camp1(7), +1));
    battle.put(battle.camp1(4), 63);  // now covers column 66
    EXPECT_FALSE(field.checkMove(battle.camp1(7), +1));
}

TEST(BattleField, TeamsCloseInUntilAllTheirRanksReach) {
    TestBattle battle({.camp1 = {squad(1, "", "Bow", 15)}, .camp2 = {squad(1, "", "Foot", 15)}});
    // Without damage nobody dies, so both teams are still there to be measured at frame 600.
    battle.setSwitches({.noHurt = true});
    battle.runTo(30);
    // State steps come every third frame and a cell takes three of them, hence one move in nine
    // frames.
    EXPECT_THAT(battle.framesOf<event::TeamMoved>(&battle.camp1(1)), ElementsAre(9, 18, 27));

    battle.runTo(600);
    BattleTeam &bowmen = battle.camp1(1), &footmen = battle.camp2(1);
    EXPECT_EQ(bowmen.point.x, 46) << "16 columns from the footmen then, and two ranks deep";
    EXPECT_EQ(footmen.point.x, 40) << "right before the bowmen, since their back rank can never reach";
    EXPECT_TRUE(bowmen.isAttacking() && footmen.isAttacking());
    // The footmen cover 38 to 43 and the bowmen 44 to 49: the teams touch without sharing a
    // column.
    EXPECT_THAT(takenColumns(battle.fight().field.grid, 8),
                ElementsAre(38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 48, 49));
}

TEST(BattleField, AnAttackerWaitsForAStrongerLordAndForATeamThatChangesRow) {
    const struct {
        const char *why, *record;
        RowChange targetsChange;
        bool attacks;
    } cases[] = {
        {"equal lords", "{}", RowChange::None, true},
        {"the weaker lord", R"({"lord": {"2": {"sword": 1}}})", RowChange::None, false},
        {"a target on its way", "{}", RowChange::ToLowerY, false},
    };
    for (const auto& [why, record, change, attacks] : cases) {
        TestBattle battle({.camp1 = {alone(1, "Knight")}, .camp2 = {alone(1, "Knight")}, .record = record});
        // From 55 to 52 is three columns, within the Knight's range of 4, so distance never
        // explains a refusal in these cases.
        battle.put(battle.camp2(1), 52);
        battle.camp2(1).setChangeRow(change);
        checkAttack(battle.fight().field, battle.camp1(1), battle.camp2(1));
        EXPECT_EQ(battle.camp1(1).isAttacking(), attacks) << why;
        EXPECT_EQ(battle.heard<event::TeamMet>().size(), attacks ? 1u : 0u) << why;
    }
}

TEST(BattleField, AFreeTeamPicksItsTargetAmongItsNeighbours) {
    constexpr int none = 0;
    const struct {
        const char* why;
        // All the columns lie within the Mage's range of 22 from column 40, so the choice depends
        // on order and distance alone. Enemies at 30 and 48 are 10 and 8 away, which makes 48 the
        // target; at 32 and 48 both are 8 away, and the lower column wins.
        std::vector<int> friends, enemies;  // the team itself stands at column 40
        int attackingFriend, target;
    } cases[] = {
        {"the nearer of two", {}, {30, 48}, none, 48},
        {"the lower on a tie", {}, {32, 48}, none, 32},
        {"a neighbour before a nearer one behind a friend", {43}, {25, 46}, none, 25},
        {"the first beyond a friend", {37}, {25, 30}, none, 30},
        {"between idle friends the nearest", {37, 43}, {28, 50}, none, 50},
        {"beyond the lower friend who attacks", {37, 43}, {28, 50}, 37, 28},
        {"the nearer of both when the higher friend attacks", {37, 43}, {32, 50}, 43, 32},
    };
    for (const auto& [why, friends, enemies, attackingFriend, target] : cases) {
        Setting setting{.camp1 = {alone(1, "Mage")}};
        // Positions go up in threes to keep everybody in the first row: friends take 4 and 7,
        // enemies 1 and 4.
        for (std::size_t i = 0; i < friends.size(); ++i) setting.camp1.push_back(alone(4 + 3 * i, "Knight"));
        for (std::size_t i = 0; i < enemies.size(); ++i) setting.camp2.push_back(alone(1 + 3 * i, "Knight"));
        TestBattle battle(setting);
        battle.put(battle.camp1(1), 40);
        for (std::size_t i = 0; i < friends.size(); ++i) {
            battle.put(battle.camp1(4 + 3 * i), friends[i]);
            if (friends[i] == attackingFriend) battle.camp1(4 + 3 * i).change(TEAM_STATES::ATTACK);
        }
        for (std::size_t i = 0; i < enemies.size(); ++i) battle.put(battle.camp2(1 + 3 * i), enemies[i]);

        // Frees this one team from its pace, so that the single round of decisions below is about
        // its target and nobody else's.
        makeFree(battle.camp1(1));
        decideForAllTeams(battle.fight().field);
        const auto met = battle.heard<event::TeamMet>();
        // Has to stop the test on failure, because the next line reads the first entry.
        ASSERT_EQ(met.size(), 1u) << why;
        EXPECT_EQ(battle.team(met[0].target).cell.x, target) << why;
    }
}

TEST(BattleField, MeleeTeamsSeekGapsAndRangedOnesTheEndsOfARow) {
    const struct {
        const char *why, *hero;
        int column;  // it faces the lower columns, and the enemies stand at 20 and 40
        bool crowded;
        // The places lie six columns to either side of an enemy: 14 and 26 around 20, 34 and 46
        // around 40. Those between the two enemies, 26 and 34, are the gaps; 14 and 46 are the
        // ends of the row.
        int place;
    } cases[] = {
        {"melee", "Knight", 55, false, 34},
        {"ranged", "Mage", 55, false, 46},
        {"the other kind in the same list before the next list", "Knight", 18, false, 14},
        {"turning about when nothing lies ahead", "Knight", 10, false, 26},
        {"its own column", "Knight", 34, true, 34},
    };
    for (const auto& [why, hero, column, crowded, place] : cases) {
        TestBattle battle({.camp1 = {alone(1, hero)}, .camp2 = {alone(2, "Knight"), alone(5, "Knight")}});
        battle.put(battle.camp1(1), column);
        battle.put(battle.camp2(5), 40);
        EXPECT_EQ(findEnemy(battle.fight().field, battle.camp1(1), 2, crowded), place) << why;
    }
}

TEST(BattleField, ACrowdedTeamGoesOnRatherThanTurnForAPlaceInRange) {
    TestBattle battle({.camp1 = {alone(1, "Knight"), alone(2, "Knight")}, .camp2 = {alone(2, "Knight")}});
    battle.put(battle.camp1(1), 30);
    battle.put(battle.camp1(2), 20);
    battle.put(battle.camp2(2), 50);
    // The team faces the lower columns, so the place at 50 - 6 = 44 lies behind it. Crowded, it
    // keeps its direction and gets 20 + 6 = 26, next to its friend.
    EXPECT_EQ(findEnemy(battle.fight().field, battle.camp1(1), 2, false), 44);
    EXPECT_EQ(findEnemy(battle.fight().field, battle.camp1(1), 2, true), 26);
}

TEST(BattleField, ATeamWithoutEnemiesInItsRowFlanksThroughTheMiddleOne) {
    TestBattle battle({.camp1 = {alone(1, "Knight")}, .camp2 = {alone(3, "Knight")}});
    battle.runTo(900);
    EXPECT_THAT(battle.heard<event::RowChanged>(&battle.camp1(1)),
                ElementsAre(FieldsAre(RowChange::ToHigherY), FieldsAre(RowChange::None)));
    EXPECT_EQ(battle.heard<event::RowChanged>(&battle.camp2(3))[0].change, RowChange::ToLowerY);
    EXPECT_EQ(std::pair(battle.camp1(1).point.y, battle.camp2(3).point.y), std::pair(15, 15));
    EXPECT_TRUE(battle.camp1(1).isAttacking());
    // Both teams have left their old rows, and no cell there may stay taken.
    for (const int y : {8, 22}) EXPECT_THAT(takenColumns(battle.fight().field.grid, y), IsEmpty());
}

TEST(BattleField, TheTeamBehindOneThatChangesRowMissesItsTurn) {
    TestBattle battle({.camp1 = {alone(1, "Knight"), alone(4, "Knight")}, .camp2 = {alone(3, "Knight")}});
    // Frame 9 is the state step in which the first team sets out. The one behind it gets its turn
    // in the next step, three frames later.
    battle.runTo(9);
    EXPECT_THAT(battle.framesOf<event::RowChanged>(&battle.camp1(1)), ElementsAre(9));
    EXPECT_THAT(battle.framesOf<event::RowChanged>(&battle.camp1(4)), IsEmpty());
    battle.runTo(12);
    EXPECT_THAT(battle.framesOf<event::RowChanged>(&battle.camp1(4)), ElementsAre(12));
}

TEST(BattleField, NoTeamSetsOutForCellsThatAreTaken) {
    TestBattle battle({.camp1 = {alone(1, "Knight"), alone(2, "Knight")}});
    Field& field = battle.fight().field;
    // Column 58 is still in the way and 59 no longer is. The refused attempt leaves the team as it
    // was, so the second one starts from the same position.
    battle.put(battle.camp1(2), 58);
    field.changeRow(battle.camp1(1), 1, 2);
    EXPECT_EQ(battle.camp1(1).changeRow(), RowChange::None);

    battle.put(battle.camp1(2), 59);
    field.changeRow(battle.camp1(1), 1, 2);
    EXPECT_THAT(field.row(2), ElementsAre(&battle.camp1(1), &battle.camp1(2)));
    EXPECT_EQ(battle.camp1(1).getDirection(), FRONT) << "first in its new row, it has nobody before it";
}
