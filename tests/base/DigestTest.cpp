/*
 * Checks md5 against known digests and md5OfFile against md5, with zero bytes that must not end
 * the content early; a missing file gives no digest.
 */
#include "base/Digest.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"

#include <gtest/gtest.h>

TEST(Digest, OfBytesAndOfAFileIsTheSame) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("The quick brown fox jumps over the lazy dog"), "9e107d9d372bb6826bd81d3542a419d6");
    const TemporaryFolder folder;
    const std::string content(200'000, '\0');
    files::write(folder / "file", content);
    EXPECT_EQ(md5OfFile(folder / "file"), md5(content));
    EXPECT_EQ(md5OfFile(folder / "none"), std::nullopt);
}
