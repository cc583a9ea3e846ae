/*
 * Sets up teams in battles and checks their figures: slots, attributes, strikes, cooling, walking
 * into gaps and turning, and then walls and monsters that join later. The close fights use Duel,
 * whose teams stay idle until a test makes one attack. A strike is decided at once, but its damage
 * arrives frames later, so these tests read Struck directly and Hurt after running the battle.
 * Expected slots rest on three ranks of five, 1 to 5, 6 to 10 and 11 to 15.
 */
#include "battle/TestBattle.h"
#include "battle/teams/Attack.h"

using namespace battle;
using testing::DoubleNear;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

/// Two teams of row 1 that touch, and do nothing by themselves.
struct Duel : TestBattle {
    // The base is built first, so the camps exist when the two references are bound to them.
    explicit Duel(const Setting& setting) : TestBattle(setting), own(camp1(1)), enemy(camp2(1)) {
        put(enemy, 49);
        standStill();
    }
    /// The slots of those who strike in one attack of the player's team, each with its victim's.
    std::vector<std::pair<int, int>> strikes() {
        // Earlier events are dropped so that the result holds this attack alone. Whoever needs
        // them, such as the start of a walk, has to read them before calling this.
        events.clear();
        attack(own, enemy);
        std::vector<std::pair<int, int>> slots;
        for (const event::Struck& strike : heard<event::Struck>())
            slots.emplace_back(strike.slot, strike.targetSlot);
        return slots;
    }
    BattleTeam &own, &enemy;
};

using Strikes = std::vector<std::pair<int, int>>;

}  // namespace

// The hero takes the middle of a rank and the places on both sides of him: 2, 3 and 4 with
// hero_pos 0, otherwise 7, 8 and 9. Twelve soldiers fill exactly the rest. The third team shows
// that hero_pos 0 keeps these places free even when no hero is there.
TEST(BattleTeam, SoldiersLeaveThreeSlotsToTheHero) {
    TestBattle battle(
        {.camp1 = {squad(1, "Knight", "Foot", 12, R"({"hero_pos": 0})"), squad(2, "Knight", "Foot", 7),
                   squad(3, "", "Foot", 2, R"({"hero_pos": 0})"), squad(4, "", "Foot", 3)}});
    EXPECT_THAT(soldierSlots(battle.camp1(1)), ElementsAre(1, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15));
    EXPECT_THAT(soldierSlots(battle.camp1(2)), ElementsAre(1, 2, 3, 4, 5, 6, 10));
    EXPECT_THAT(soldierSlots(battle.camp1(3)), ElementsAre(1, 5));
    EXPECT_THAT(soldierSlots(battle.camp1(4)), ElementsAre(1, 2, 3));
}

TEST(BattleTeam, TheRecordIsLaidOverTheRowsAndTheHerosBonus) {
    TestBattle battle({
        .camp1 = {squad(1, "Knight", "Foot", 1, R"({
            "property": {"spd_m": 1, "tra": "arrow", "anger": 120}, "buff": {"atk_p": 0.3, "hp": 100},
            "soldier": {"property": {"lv": 7, "def_m": 9}}, "soldier_buff": {"dmg": 0.1, "hp": 0.5}})"),
                  squad(2, "Mage", "Foot", 1),
                  squad(3, "Mage", "Foot", 1, R"({"property": [], "soldier": {"property": []}})")},
        .tables = R"({"hero": {"Knight": {"sort": 1, "str": 10, "int": 100, "con": 30, "spd_m": 5}},
                      "hero2": {"Knight": {"tra": "effect"}},
                      "skill_atk_params": {"s1_1": {"atk_params": 30}, "s1_7": {"atk_params": 90}}})",
    });
    BattleTeam& team = battle.camp1(1);
    const Attributes& soldier = team.slots.firstSoldier()->attributes();
    // Level and def_m come from the record: level 7 selects the row "s1_7" and so 90 instead of
    // 30.
    EXPECT_THAT(std::tuple(soldier.atk_p, soldier.atk_m, soldier.def_p, soldier.def_m, soldier.atk_params),
                FieldsAre(52, 0.5, 20, 9, 90));
    // A whole number is added and a fraction multiplies: 630 * 1.5 = 945. The flat amounts have to
    // be added before the share is applied.
    EXPECT_EQ(team.slots.firstSoldier()->getMaxHp(), (500 + 30 + 100) * 1.5);
    EXPECT_EQ(team.getHp(), 20 * 30 + 100);
    // The team's atk_p bonus stays with the hero, and the bonus from "soldier_buff" goes to the
    // soldiers.
    EXPECT_THAT(std::tuple(team.heroBuff.atk_p, team.soldierBuff.atk_p, team.soldierBuff.dmg),
                FieldsAre(0.3, 0, 0.1));
    // The record doesn't win everywhere: the speed stays at the row's 5 against its 1, and the
    // trajectory at effect against its arrow, while its anger of 120 is taken.
    EXPECT_THAT(std::tuple(team.moveLeftTime(), team.getAnger(), team.slots.hero()->attributes().tra),
                FieldsAre(5, 120, Trajectory::Effect));

    BattleTeam& plain = battle.camp1(2);
    EXPECT_THAT(std::tuple(plain.getHp(), plain.getAnger(), plain.getHpRate()), FieldsAre(2000, 500, 0.8));
    EXPECT_EQ(plain.slots.firstSoldier()->attributes().atk_params, defaultAtkParams);
    // An empty map may arrive as [] in the record. It has to be read as no properties, not as an
    // error; the soldier then has level 1 and finds "s1_1".
    BattleTeam& withEmptyMaps = battle.camp1(3);
    EXPECT_EQ(withEmptyMaps.getHp(), 1000);
    EXPECT_EQ(withEmptyMaps.slots.firstSoldier()->attributes().atk_params, 30);
}

TEST(BattleTeam, OnlyThePlayersH16StartsAngrierAndOnlyInTheGuide) {
    for (const bool guide : {true, false}) {
        TestBattle battle({.camp1 = {alone(1, "H16"), alone(2, "Knight")},
                           .camp2 = {alone(1, "H16")},
                           .tables = R"({"hero": {"H16": {}}})",
                           .record = guide ? R"({"guide": true})" : "{}"});
        // The knight beside him and the H16 of the other side serve as controls: both keep 500 in
        // either kind of battle.
        EXPECT_EQ(battle.camp1(1).getAnger(), guide ? 975 : 500);
        EXPECT_EQ(battle.camp1(2).getAnger(), 500);
        EXPECT_EQ(battle.camp2(1).getAnger(), 500);
    }
}

TEST(BattleTeam, FiguresInReachStrikeTheirOwnPlaceThenBesideItThenTheNextRank) {
    Duel full({{squad(1, "Knight", "Foot")}, {squad(1, "Knight", "Foot")}});
    // The teams face each other, so the player's rank 1 to 5 meets the enemy's 11 to 15. Places
    // repeat every five slots: 1 and 6 both go for 11, and 5 and 10 for 15.
    EXPECT_EQ(full.strikes(),
              (Strikes{{1, 11}, {2, 12}, {3, 13}, {4, 14}, {5, 15}, {6, 11}, {10, 15}, {8, 13}}))
        << "the back rank is out of reach, and the hero comes last";
    EXPECT_THAT(full.strikes(), IsEmpty()) << "all are cooling down";

    Duel thin({{squad(1, "", "Bow", 5)}, {squad(1, "", "Foot", 5)}});
    // Victims 2 and 5 are gone, so their strikers turn to a neighbour: 2 takes 3, and 5 takes 4.
    for (const int slot : {2, 5}) slay(*thin.enemy.slots.at(slot));
    EXPECT_EQ(thin.strikes(), (Strikes{{1, 1}, {2, 3}, {3, 3}, {4, 4}, {5, 4}}));
}

TEST(BattleTeam, CoolingRunsWhileTheTeamAttacksAndABonusLengthensIt) {
    TestBattle battle({{alone(1, "Knight", R"({"buff": {"spd_a": 0.5}})")}, {alone(1, "Knight")}});
    battle.put(battle.camp2(1), 52);
    battle.runTo(200);
    // Strikes come 63 frames apart without a bonus and 93 with 0.5. That fits 60 frames of
    // cooling, lengthened to 90, and 3 more in both cases.
    EXPECT_THAT(battle.framesOf<event::Struck>(&battle.camp2(1)), ElementsAre(9, 72, 135, 198));
    EXPECT_THAT(battle.framesOf<event::Struck>(&battle.camp1(1)), ElementsAre(9, 102, 195));
}

TEST(BattleTeam, AHitLandsHalfASecondLaterOrAfterItsFlight) {
    Duel duel({{alone(1, "Mage", R"({"property": {"hp": 500, "hp_max": 900}, "buff": {"vampire": 0.5}})")},
               {alone(1, "Knight")}});
    duel.put(duel.enemy, 35);  // 626 pixels away, at 600 a second
    duel.strikes();
    const double damage = duel.heard<event::Struck>().at(0).damage;
    // The hero starts at 500 of 900 so that the drain has room; at full health it could not be
    // seen.
    EXPECT_EQ(duel.own.getHp(), 500 + damage / 2) << "the drain comes at once";
    // Anger moves with the strike as well, before the shot lands: 100 for the striker and 50 for
    // the one struck.
    EXPECT_EQ(std::pair(duel.own.getAnger(), duel.enemy.getAnger()), std::pair(600.0, 550.0));

    duel.run(60);
    EXPECT_THAT(duel.framesOf<event::ShotLoosed>(), ElementsAre(16));
    // 626 / 600 is about 1.04 seconds, or 31 frames after the shot leaves in frame 16. The hit
    // points fall then and not before.
    EXPECT_THAT(duel.framesOf<event::Hurt>(), ElementsAre(47));
    EXPECT_EQ(duel.enemy.getHp(), 2000 - damage);
}

TEST(BattleTeam, AKillGivesAngerOnceHoweverManyHitsAreOnTheirWay) {
    Duel duel({{squad(1, "Knight", "Foot", 5)},
               {squad(1, "", "Foot", 1, R"({"soldier": {"property": {"hp": 1}}})"), alone(2, "Knight")}});
    // The lone soldier is in slot 1, the rear rank of his side, so the enemy is set closer than
    // usual for all six figures to reach him.
    duel.put(duel.enemy, 53);
    EXPECT_EQ(duel.strikes().size(), 6u);
    duel.run(20);
    // Six strikes are under way at a soldier with 1 hit point. The first to land kills him; the
    // other five find him dead and cause no second Hurt, anger or count.
    EXPECT_THAT(duel.framesOf<event::Hurt>(), ElementsAre(16));
    EXPECT_EQ(duel.own.getAnger(), 525);
    EXPECT_EQ(duel.statistics().team(2, 1)->soldierDead, 1);
}

TEST(BattleTeam, TwoSoldiersWalkUpWhenOneDies) {
    Duel duel({{squad(1, "Knight", "Foot", 12, R"({"hero_pos": 0})")}, {squad(1, "", "Bow", 15)}});
    // Both figures are picked before the death, since the slots name others once the gap closes.
    BattleHuman &first = *duel.own.slots.at(7), &second = *duel.own.slots.at(13);
    slay(*duel.own.slots.at(1));
    // The gap moves backwards: the man from 7 goes to 1, and the man from 13 takes his place at 7.
    // A figure's index changes when the walk begins, not when it ends.
    EXPECT_THAT(duel.heard<event::WalkBegun>(),
                ElementsAre(FieldsAre(1, DoubleNear(0.505, 0.001)), FieldsAre(7, DoubleNear(0.505, 0.001))));
    EXPECT_EQ(std::pair(first.index, second.index), std::pair(1, 7));
    EXPECT_EQ(duel.strikes(), (Strikes{{5, 15}, {6, 11}, {8, 13}, {9, 14}, {10, 15}, {3, 13}}))
        << "walkers don't";

    // Column 61 puts the enemy on the other side, where the player's slots 11 to 15 are nearest.
    // The third strike aims at slot 13, so a walker can still be hit at the place he is leaving.
    duel.put(duel.enemy, 61);
    attack(duel.enemy, duel.own);
    EXPECT_EQ(duel.heard<event::Struck>(&duel.enemy).at(2).target, second.no) << "slot 13 still names him";

    duel.run(16);
    // 0.505 seconds are a little more than 15 frames, so the walk ends in the sixteenth.
    EXPECT_THAT(duel.framesOf<event::WalkEnded>(), ElementsAre(16, 16));
}

TEST(BattleTeam, FewerThanFiveSoldiersCloseNoGap) {
    Duel duel({{alone(1, "Knight")}, {squad(1, "", "Foot", 6)}});
    slay(*duel.enemy.slots.at(6));
    // Five are left after the first death, and that is still enough: the man from slot 1 moves up
    // to 6.
    EXPECT_THAT(soldierSlots(duel.enemy), ElementsAre(2, 3, 4, 5, 6));
    // Lets the walk finish, so that the second death meets a team at rest.
    duel.run(20);
    slay(*duel.enemy.slots.at(6));
    // Now four are left and slot 6 stays empty.
    EXPECT_THAT(soldierSlots(duel.enemy), ElementsAre(2, 3, 4, 5));
}

TEST(BattleTeam, TheSameFiguresStayInFrontWhenATeamTurns) {
    TestBattle battle(
        {.camp1 = {squad(1, "Knight", "Foot", 12, R"({"hero_pos": 0})"), squad(2, "", "Foot", 10)}});
    BattleTeam &full = battle.camp1(1), &twoRanks = battle.camp1(2);
    const BattleHuman &corner = *full.slots.at(1), &middle = *full.slots.at(6),
                      &front = *twoRanks.slots.at(2);
    full.face(+1);
    twoRanks.face(+1);
    // Turning renumbers the places without moving anyone: with three ranks 1 becomes 11 and the
    // hero's 3 becomes 13, while the middle rank keeps its numbers. With two ranks the step is 5,
    // so 2 becomes 7.
    EXPECT_THAT(std::tuple(full.slots.hero()->index, corner.index, middle.index, front.index),
                FieldsAre(13, 11, 6, 7));
    EXPECT_THAT(battle.heard<event::WalkBegun>(), IsEmpty()) << "the hero blocks the slots beside him";
}

TEST(BattleTeam, AWallFallsToStrikesOrLeavesAfterItsTime) {
    TestBattle battle({{alone(9, "Knight")}, {alone(1, "Knight")}});
    // addWall gives the number of the new team, or 0 when the place is taken, so the result has to
    // be tested before it is used.
    const TeamNo struck = battle.addWall({.row = 1, .column = 27, .hp = 150});
    EXPECT_EQ(battle.addWall({.row = 3, .column = 72, .hp = 150}), 0) << "a team stands there";
    const TeamNo brief = battle.addWall({.row = 2, .column = 70, .hp = 150, .time = 1});
    battle.runTo(90);

    // The second strike takes 100 from the remaining 50, and the rest is reported as -50, not cut
    // off at 0. The statistics likewise count the full 200.
    EXPECT_THAT(battle.heard<event::WallHurt>(),
                ElementsAre(FieldsAre(100, 50, 150), FieldsAre(100, -50, 150)));
    // The wall with a time of 1 leaves first, in frame 33; the struck one falls in frame 84.
    EXPECT_THAT(battle.framesOf<event::TeamRemoved>(), ElementsAre(33, 84));
    EXPECT_TRUE(battle.team(struck).removed && battle.team(brief).removed);
    EXPECT_THAT(*battle.statistics().team(2, 1), testing::Field(&TeamStatistics::output, 200));
    EXPECT_THAT(battle.heard<event::TeamMet>(), IsEmpty());
}

TEST(BattleTeam, AMonsterFightsFor15Seconds) {
    TestBattle battle({{alone(1, "Knight", R"({"property": {"hp": 90000}})")}, {alone(9, "")}});
    const TeamNo monster = battle.addMonster({.row = 1,
                                              .column = 50,
                                              .heroId = "Knight",
                                              .enemy = true,
                                              .teamPos = 2,
                                              .atk_p_coff = 3,
                                              .hp_coff = 2});
    EXPECT_THAT(battle.heard<event::TeamEntered>(), ElementsAre(FieldsAre(15)));
    EXPECT_EQ(battle.events.size(), 1u);
    // The coefficient doubles a knight's usual 2000 hit points.
    EXPECT_EQ(battle.team(monster).hp, 4000);

    battle.runTo(460);
    // A plain knight takes 100 from the wall in the test above, so a hit beyond 270 shows that the
    // threefold attack is applied.
    EXPECT_GT(battle.heard<event::Hurt>(&battle.camp1(1)).at(0).amount, 270);
    // 15 seconds at 30 frames are 450, and the monster goes a few frames later. It is then booked
    // as a dead hero with no residual hit points, although its time ran out.
    EXPECT_THAT(battle.framesOf<event::TeamRemoved>(), ElementsAre(456));
    EXPECT_EQ(battle.statistics().team(2, 2)->heroDead, "Knight");
    EXPECT_EQ(battle.statistics().team(2, 2)->residualHP, std::nullopt);
}
