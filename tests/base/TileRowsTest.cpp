/*
 * Packs a small set of tile rows, reads it back and then offers damaged versions, each of which
 * has to be refused. Most of these are properly deflated, so that it is their content that fails
 * and not the decompression.
 */
#include "base/TileRows.h"

#include "base/Inflate.h"

#include <gtest/gtest.h>

TEST(TileRows, DamagedFilesAreRefused) {
    const std::string good =
        TileRows{.first = 3, .columns = 2, .ground = {1, 300}, .overlay = {0, 5}}.packed();
    ASSERT_TRUE(TileRows::unpacked(good));
    EXPECT_EQ(TileRows::unpacked(good)->ground[1], 300);

    // The lengths are given because a zero byte would otherwise end the text. Behind first and
    // columns, a row of two columns needs four numbers, two of ground and two of overlay; the last
    // two cases bring two and three.
    const std::string two("\2\0", 2), none("\0\0", 2);
    const std::string bad[] = {"",
                               "text",
                               good.substr(0, good.size() - 3),
                               deflated("odd"),
                               deflated(two),
                               deflated(none + none + two + two),        // no columns
                               deflated(none + two + two + two),         // half a row
                               deflated(none + two + two + two + two)};  // no overlay for the second column
    for (const std::string& file : bad) EXPECT_FALSE(TileRows::unpacked(file));
}
