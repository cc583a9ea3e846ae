/*
 * Writes JSON tables into a temporary folder and reads them as typed rows through Table and
 * PackedTable. Both are made with just a file's name; the Tables object says in which folders to
 * look, and may be made after the Table. Reading waits for the first lookup, so a LoggedErrors
 * made between the two still hears of bad rows.
 */
#include "base/Table.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "base/PackedTable.h"
#include "base/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

struct Row {
    int attack = 1;
    std::string name;
};

struct Unit {
    std::string hero;
    // Tells a row without a level from one whose level is 0.
    std::optional<int> level;
    Data feature;
};

// Joins the keys as the iteration gives them, so that one comparison checks both which rows exist
// and their order.
std::string keysOf(const Table<Row>& table) {
    std::string keys;
    for (const auto& [key, row] : table) keys += key;
    return keys;
}

}  // namespace

template <>
Fields<Row> fieldsOf() {
    return {{"attack", &Row::attack}, {"name", &Row::name}};
}

template <>
Fields<Unit> fieldsOf() {
    return {{"hero", &Unit::hero}, {"level", &Unit::level}, {"feature", &Unit::feature}};
}

TEST(Table, LeavesOutABadRowAndNamesIt) {
    const TemporaryFolder folder;
    files::write(folder / "soldier.json",
                 R"({"S3": {"attack": 5}, "S1": {"attack": "x"}, "2": {"name": "b"}})");
    const Tables tables({folder.path()});
    const Table<Row> soldiers("soldier");
    LoggedErrors errors;
    EXPECT_EQ(soldiers["S3"].attack, 5);
    // A number finds the row whose key is its text, here "2".
    EXPECT_EQ(soldiers[2].name, "b");
    EXPECT_EQ(soldiers.find("S1"), nullptr);
    // Where find gives null, the brackets give a Row of defaults, so attack is 1.
    EXPECT_EQ(soldiers["S1"].attack, 1) << "an empty row";
    // The order is that of the file, S3 before 2, not that of the alphabet.
    EXPECT_EQ(keysOf(soldiers), "S32");
    EXPECT_THAT(errors.take(), ElementsAre("soldier, row S1, attack: not a number"));
}

TEST(Table, TellsOnceOfAFieldThatNobodyReads) {
    const TemporaryFolder folder;
    files::write(folder / "soldier.json", R"({"a": {"atack": 5}, "b": {"atack": 6, "name": "x"}})");
    const Tables tables({folder.path()});
    const Table<Row> soldiers("soldier");
    LoggedErrors warnings(log::Level::Warning);
    EXPECT_EQ(soldiers.size(), 2u);
    // Both rows have the field atack, but the warning names just the first. Neither row is dropped
    // for it.
    EXPECT_THAT(warnings.take(), ElementsAre("soldier, row a, atack: unknown field"));
}

TEST(Table, TakesTheFirstReadableCopy) {
    const TemporaryFolder folder;
    // The outer brace isn't closed, so this copy can't be parsed and the search goes on to the
    // folder "old".
    files::write(folder / "new/soldier.json", R"({"S3": {"attack": 5})");
    files::write(folder / "old/soldier.json", R"({"S3": {"attack": 4}})");
    const Table<Row> soldiers("soldier");
    const Table<Row> missing("hero");
    LoggedErrors errors;
    const Tables tables({folder / "none", folder / "new", folder / "old"});
    EXPECT_EQ(soldiers["S3"].attack, 4);
    // The one error is for the broken copy; the folder "none", which doesn't exist, is passed over
    // in silence.
    EXPECT_EQ(errors.take().size(), 1u);
    EXPECT_EQ(missing.size(), 0u);
    EXPECT_THAT(errors.take(), ElementsAre("hero: no readable table"));
}

TEST(Table, RowsOfTheRunningGameLieOverTheFile) {
    const TemporaryFolder folder;
    files::write(folder / "soldier.json", R"({"a": {"attack": 5}, "b": {"attack": 6}})");
    const Table<Row> soldiers("soldier");
    {
        const Tables tables({folder.path()});
        const Row& old = soldiers["a"];
        soldiers.overlay("a", {.attack = 50});
        soldiers.overlay("c", {.attack = 70});
        // 50 + 70: the overlay replaces a and adds c, which the file doesn't have.
        EXPECT_EQ(soldiers["a"].attack + soldiers["c"].attack, 120);
        EXPECT_EQ(old.attack, 5) << "who holds a row keeps it";
        EXPECT_EQ(keysOf(soldiers), "abc");
    }
    // Overlaid rows last as long as the Tables they were laid over. With a new one, the same Table
    // reads the file again, and c is gone.
    const Tables next({folder.path()});
    EXPECT_EQ(soldiers["a"].attack, 5);
    EXPECT_EQ(keysOf(soldiers), "ab");
}

TEST(PackedTable, BuildsRowsOnDemandAndKeepsFifty) {
    const TemporaryFolder folder;
    // A packed file keeps each column as a list of its own. "__data_keys" gives each row's place
    // in those lists, counted from 1, so U2 takes the second entry of each: H2 and level 7.
    Data keys = Data::map();
    Data heroes = Data::list();
    for (int i = 1; i <= 60; ++i) {
        keys.set(text::of("U", i), i);
        heroes.append(text::of("H", i));
    }
    // Columns may be shorter than the list of keys: level has entries for U1 to U3, the first of
    // them null. A | in a column's name leads into nested maps, so "feature|skill|2" ends up in
    // feature under "skill" and then "2".
    const Data file = Data::map({{"__data_keys", keys},
                                 {"hero", heroes},
                                 {"level", Data::list({{}, 7, "x"})},
                                 {"feature|dmgAdd_1", Data::list({0.42})},
                                 {"feature|skill|2", Data::list({"SK", 0})}});
    files::write(folder / "units.json", writeJson(file));
    const Tables tables({folder.path()});
    const PackedTable<Unit> units("units");

    const auto first = units.find("U1");
    ASSERT_TRUE(first);
    EXPECT_EQ(first->hero, "H1");
    EXPECT_EQ(first->level, std::nullopt);
    EXPECT_EQ(writeJson(first->feature), R"({"dmgAdd_1":0.42,"skill":{"2":"SK"}})");
    EXPECT_EQ(units.find("U2")->level, 7);
    // U4 lies past the end of both feature columns, so not even an empty map is made for it.
    EXPECT_TRUE(units.find("U4")->feature.isNothing());
    EXPECT_EQ(units.find("U61"), nullptr);
    EXPECT_EQ(units.field("U2", "hero"), "H2");
    EXPECT_TRUE(units.field("U61", "hero").isNothing() && units.field("U1", "none").isNothing());

    LoggedErrors errors;
    // The bad level is noticed now that U3 is asked for, not when the file was first read.
    EXPECT_EQ(units.find("U3"), nullptr);
    EXPECT_THAT(errors.take(), ElementsAre("units, row U3, level: not a number"));

    // With these, U1 to U50 have all been asked for, fifty in all, and U1 is still the same
    // object. U51 is one too many: U1 is built anew after it, although it was asked for just
    // before, so being used doesn't keep a row.
    for (int i = 5; i <= 50; ++i) units.find(text::of("U", i));
    EXPECT_EQ(units.find("U1"), first);
    units.find("U51");
    EXPECT_NE(units.find("U1"), first);
    EXPECT_EQ(units.find("U1")->hero, "H1");
}
