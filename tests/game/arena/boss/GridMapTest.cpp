/*
 * Checks how a map in JSON becomes a grid, which paths lead over it and how a faulty map is
 * reported. The fixture writes the text to test.mpt in a temporary folder and puts that folder in
 * front of the resource roots, so GridMap::read finds it by name.
 */
#include "game/arena/boss/GridMap.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "engine/Resources.h"
#include "engine/TestEngine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class GridMapTest : public testing::Test {
protected:
    std::optional<GridMap> read(const std::string& json) {
        files::write(folder / "test.mpt", json);
        engine().resources().addRootInFront(folder.path());
        return GridMap::read("test.mpt");
    }

    TemporaryFolder folder;
    TestEngine test;
};

}  // namespace

TEST_F(GridMapTest, HeWalksRoundWhatStandsInTheWayAndCutsNoCorner) {
    const auto map = read(R"({"tile": 80, "cell": 10, "rows": [
        "........",
        ".~~~~~..",
        ".~...~..",
        ".~...~.o",
        ".~~~~~..",
        "......#."]})");
    ASSERT_TRUE(map);
    // A path leaves out the start and names only the cells where the direction changes, and the
    // end.
    EXPECT_THAT(map->findPath({0, 0}, {0, 4}), ElementsAre(GridPoint{0, 4}));
    // Along the bottom row he would have to step slantwise from (5, 5) to (6, 4), between the ring
    // and the #. That cuts a corner, so he goes round by (0, 0).
    EXPECT_THAT(map->findPath({0, 5}, {6, 0}), ElementsAre(GridPoint{0, 0}, GridPoint{6, 0}));
    // The goal cannot be reached, so the path ends at (3, 0), the nearest cell outside the ring.
    EXPECT_THAT(map->findPath({0, 2}, {3, 2}), ElementsAre(GridPoint{0, 0}, GridPoint{3, 0}))
        << "nobody gets into the ring";
    EXPECT_TRUE(map->findPath({7, 3}, {7, 3}).empty());
    EXPECT_TRUE(map->isTransparent({7, 3}));

    // Points outside are drawn to the edge. Heights grow upwards but rows are counted from the
    // top, so 9999 lands in row 0.
    EXPECT_EQ(map->cellAt({-500, 9999}), (GridPoint{0, 0}));
    EXPECT_EQ(map->cellAt(map->centreOf({3, 4})), (GridPoint{3, 4}));
}

TEST_F(GridMapTest, ABrokenFileIsNamedWithItsField) {
    const std::pair<const char*, const char*> files[] = {
        {R"({"tile": 80, "cell": 10, "rows": ["..", "."]})", "rows, 2"},
        {R"({"tile": 80, "cell": 10, "rows": ["..", ".x"]})", "rows, 2"},
        {R"({"tile": 80, "cell": 0, "rows": [".."]})", "cell"},
        {R"({"tile": 80, "rows": [".."]})", "cell"},
        {R"({"tile": 80, "cell": 10, "rows": 7})", "rows"},
        {"{", ""},
    };
    // Exactly one error for each file is demanded. Rows are counted from one in it: "rows, 2" is
    // the short or unreadable second row.
    for (const auto& [json, field] : files) {
        LoggedErrors errors;
        EXPECT_FALSE(read(json)) << json;
        EXPECT_THAT(errors.take(), ElementsAre(testing::AllOf(HasSubstr("test.mpt"), HasSubstr(field))));
    }
}
