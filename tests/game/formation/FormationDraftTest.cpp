/*
 * Edits a formation without any screen: heroes are dropped on places, squads are filled, and the
 * result is compared with what was last loaded or saved. The fixture makes four equal heroes, and
 * open() loads them into a fresh draft with a kind, an order, a supply and a limit. Most tests
 * then call drop or choose and look at order(), isChanged() or lineUp(). The last one checks how
 * entries from the server are read before they reach a draft.
 */
#include "game/formation/FormationDraft.h"

#include "base/Json.h"
#include "core/TestCore.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using enum FORMATION_TYPE;
using Drop = FormationDraft::Drop;
using testing::ElementsAre;

namespace {

const FormationOrder stored{{1, "H1"}, {5, "H2"}};
constexpr DropTarget recycle{DropTarget::Recycle}, head{DropTarget::Head};
DropTarget place(int number) { return {.place = number}; }

SoldierSupply barracksWith(const std::map<std::string, int>& counts) {
    SoldierSupply supply;
    // Five wounded are added to the sum and counted as hurt, so exactly count soldiers can be
    // used: 30 becomes a sum of 35 with 5 hurt.
    for (const auto& [id, count] : counts)
        supply.barracks[id] = {.soldierId = id, .sum = count + 5, .hurt = 5};
    return supply;
}

struct FormationDraftTest : testing::Test {
    FormationDraftTest() {
        // soldier_id keeps its default here. Tests that need a hero without soldiers reset it.
        for (const char* id : {"H1", "H2", "H3", "H4"})
            records[id] = {.id = id, .sword = 100, .soldier_num = 14};
    }
    // With the default limit of 3, the two stored heroes leave room for one more.
    FormationDraft open(FORMATION_TYPE kind = eNormal, FormationOrder order = stored,
                        SoldierSupply supply = {}, int limit = 3) const {
        FormationDraft draft(formationKind(kind), {.maxFmtCount = limit, .allowed = limit});
        draft.load(draft.form(), order, records, supply);
        return draft;
    }
    static std::vector<int> squadsOf(const FormationDraft& draft) {
        std::vector<int> counts;
        for (const auto& [number, hero] : draft.order()) counts.push_back(draft.find(hero)->soldier_num);
        return counts;
    }

    TestCore core;
    HeroRecords records;
};

}  // namespace

TEST_F(FormationDraftTest, DropsFollowTheTableAndTheGuide) {
    // move permits just the way from place 1 to place 2, and bring just H3 from the list to place
    // 4.
    const doGuide move{true, doGuide::PlaceToPlace, 1, {}, 2}, bring{true, doGuide::ListToPlace, {}, "H3", 4};
    // A hero from the list replaces the one he is dropped on, while a hero who already stands
    // somewhere swaps with him. Dropping on a head, on place 10 or with the unknown H9 is refused.
    // Under a guide the hero, the start and the target must all fit; the last guide names no hero,
    // so nothing passes.
    const struct {
        const char* hero;
        DropTarget target;
        doGuide guide;
        std::optional<FormationOrder> after;  ///< nothing when the drop is refused
    } cases[] = {
        {"H3", place(9), {}, {{{1, "H1"}, {5, "H2"}, {9, "H3"}}}},
        {"H3", place(5), {}, {{{1, "H1"}, {5, "H3"}}}},
        {"H1", place(2), {}, {{{2, "H1"}, {5, "H2"}}}},
        {"H1", place(5), {}, {{{1, "H2"}, {5, "H1"}}}},
        {"H1", recycle, {}, FormationOrder{{5, "H2"}}},
        {"H1", head},
        {"H3", head},
        {"H3", recycle},
        {"H3", place(10)},
        {"H9", place(2)},
        {"H1", place(2), move, {{{2, "H1"}, {5, "H2"}}}},
        {"H1", place(3), move},
        {"H1", recycle, move},
        {"H2", place(2), move},
        {"H3", place(2), move},
        {"H3", place(4), bring, {{{1, "H1"}, {4, "H3"}, {5, "H2"}}}},
        {"H3", place(6), bring},
        {"H4", place(4), bring},
        {"H1", place(4), {true, doGuide::ListToPlace, {}, {}, 4}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        FormationDraft draft = open();
        draft.setGuide(each.guide);
        EXPECT_EQ(draft.drop(each.hero, each.target), each.after ? Drop::Done : Drop::Refused);
        // A refused drop must leave the order as it was stored and must not count as a change.
        EXPECT_EQ(draft.order(), each.after.value_or(stored));
        EXPECT_EQ(draft.isChanged(), each.after.has_value());
    }
}

TEST_F(FormationDraftTest, AFullFormationTakesAHeroOnlyInPlaceOfAnother) {
    FormationDraft draft = open(eNormal, stored, {}, 2);
    EXPECT_TRUE(draft.isFmtMaxMatch());
    // Place 2 is empty, so H3 would be a third hero where two are allowed. On place 1 he replaces
    // H1 and the number stays at two.
    EXPECT_EQ(draft.drop("H3", place(2)), Drop::OverLimit);
    EXPECT_EQ(draft.order(), stored);
    EXPECT_EQ(draft.drop("H3", place(1)), Drop::Done);

    EXPECT_FALSE(open(eNormal, stored, {}, 6).isFmtMaxMatch());
    // Leaves H1 and H2, both of whom are placed. The formation then counts as full although the
    // limit is 6, because nobody is left to add.
    std::erase_if(records, [](const auto& entry) { return entry.first > "H2"; });
    EXPECT_TRUE(open(eNormal, stored, {}, 6).isFmtMaxMatch());
}

TEST_F(FormationDraftTest, EachKindFillsItsSquadsInItsOwnWay) {
    const FormationOrder three{{2, "H3"}, {5, "H1"}, {7, "H2"}};
    SoldierSupply supply = barracksWith({{"S1", 30}});
    supply.expedition = 20;
    // Squads take up to 12 and are filled in the order of their places. The 30 in the barracks
    // give 12, 12 and 6; the 20 of the expedition give 12, 8 and 0. The kinds below are opened
    // without a supply: two of them show full squads, and the arena shows the 14 from the hero's
    // record.
    EXPECT_THAT(squadsOf(open(ePreWar, three, supply)), ElementsAre(12, 12, 6));
    EXPECT_THAT(squadsOf(open(eAncientEpPre, three, supply)), ElementsAre(12, 8, 0));
    EXPECT_THAT(squadsOf(open(eNormal, three)), ElementsAre(12, 12, 12));
    EXPECT_THAT(squadsOf(open(eDefence, three)), ElementsAre(12, 12, 12));
    EXPECT_THAT(squadsOf(open(eArenaPreWar, three)), ElementsAre(14, 14, 14));

    FormationDraft draft = open(ePreWar, three, supply);
    // H2 now stands first and is filled first: place 1 gets 12, place 2 gets 12, and place 5 is
    // left with 6. Place 7 is empty and so lacks nothing.
    draft.drop("H2", place(1));
    EXPECT_FALSE(draft.isLack(1));
    EXPECT_TRUE(draft.isLack(5));
    EXPECT_FALSE(draft.isLack(7));
}

TEST_F(FormationDraftTest, AHeroWithoutSoldiersGetsTheBestOfHisFirstTypeOrAnyThatHeCanLead) {
    for (auto& [id, hero] : records) hero.soldier_id.reset();
    // H1 leads type 4, H2 type 1, and H3 types 2 and 4.
    const auto draft =
        open(ePreWar, {{1, "H3"}}, barracksWith({{"S1", 50}, {"S6", 7}, {"S9", 0}, {"S4", 3}}));
    // The better S6 is chosen with its 7 soldiers, although there are 50 of S1. In the same way H1
    // gets S9, of which none are left.
    EXPECT_EQ(draft.find("H2")->soldier_id, "S6");
    EXPECT_EQ(draft.find("H2")->soldier_num, 7);
    EXPECT_EQ(draft.find("H1")->soldier_id, "S9");
    EXPECT_EQ(draft.find("H3")->soldier_id, "S4");
    // Without a supply a hero who has no soldiers stays without them.
    EXPECT_FALSE(open().find("H1")->soldier_id);
}

TEST_F(FormationDraftTest, ALineUpHasThePowerAndTheJsonOfThePlacedHeroes) {
    records["H1"].fsword = 700;
    records["H1"].soldier_id.reset();
    FormationDraft draft = open();
    draft.choose("H2", "S7", 2);
    // The fsword of 700 counts in place of H1's sword of 100, and H2 adds his 100. Adding both
    // values of H1 would give 900.
    EXPECT_EQ(draft.lineUp().sword(), 800);
    EXPECT_EQ(draft.lineUp().formJson(),
              R"({"1":{"heroidu":"H1","hero_pos":0},"5":{"heroidu":"H2","hero_pos":2,"soldier_id":"S7"}})");
}

TEST_F(FormationDraftTest, WhatWasEditedAfterASaveWasSentStaysAChange) {
    FormationDraft draft = open();
    draft.drop("H1", place(2));
    draft.drop("H1", place(1));
    // A draft is compared with its saved state, not with its history, so going there and back is
    // no change.
    EXPECT_FALSE(draft.isChanged());

    draft.choose("H1", "S2", {});
    const LineUp first = draft.lineUp();
    draft.choose("H1", {}, 1);
    // first was taken before the position of H1 was chosen. Saving it covers S2 but not that later
    // choice, which still has to be saved.
    draft.takeSaved(first);
    EXPECT_TRUE(draft.isChanged());

    const LineUp second = draft.lineUp();
    draft.drop("H3", place(3));
    draft.takeSaved(second);
    EXPECT_TRUE(draft.isChanged());
    // Without H3 the draft equals second, which is now the saved state.
    draft.takeOff("H3");
    EXPECT_FALSE(draft.isChanged());

    // The answer arrives when another preset is shown.
    draft.load(2, {{9, "H1"}}, records, {});
    // The late answer must not bring the old places into preset 2, but what was chosen for a hero
    // goes with him: H1 on place 9 now has S2.
    draft.takeSaved(second);
    EXPECT_FALSE(draft.isChanged());
    EXPECT_EQ(draft.heroAt(9)->soldier_id, "S2");
}

TEST_F(FormationDraftTest, BadEntriesOfTheServerAreLeftOut) {
    const Formations read = readFormations(readJson(R"({"1": {"order": {
        "H1": {"team_pos": "4"}, "H2": 4, "H3": 10, "H9": 7, "H4": "2"}}, "2": [], "x": {}})")
                                               .data);
    // The empty preset "2" is kept, and "x" is dropped because it is no number.
    EXPECT_EQ(read.size(), 2u);
    const FormationDraft draft = open(eNormal, read.at(1));
    // Places may come as text, alone or inside an object. H2 loses place 4 to H1, place 10 does
    // not exist, and H9 is not among the records. Leaving them out must not look like an edit by
    // the player.
    EXPECT_EQ(draft.order(), (FormationOrder{{2, "H4"}, {4, "H1"}}));
    EXPECT_FALSE(draft.isChanged());

    const EnemyFormation enemy = readEnemyFormation(readJson(R"({"hsword": 1200, "hformation": {"order": {
        "a": {"team_pos": "7", "hero": {"id": "H5", "hero_pos": 3, "soldier": {"soldier_id": "S3"}}},
        "b": {"team_pos": 2}, "c": {"hero": {"id": "H6"}}, "d": {"team_pos": 1, "hero": {"id": "H7"}}}}})")
                                                        .data);
    EXPECT_EQ(enemy.hsword, "1200");
    // "b" has no hero and "c" no place, so two remain. A hero without a soldier is kept.
    ASSERT_EQ(enemy.order.size(), 2u);
    EXPECT_EQ(enemy.order.at(7).soldier_id, "S3");
    // A hero_pos of 3 is not taken over and becomes 0.
    EXPECT_EQ(enemy.order.at(7).hero_pos, 0);
    EXPECT_FALSE(enemy.order.at(1).soldier_id);
}
