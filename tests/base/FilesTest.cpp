/*
 * Tries the file functions on real folders, with symbolic links, leftovers of broken writes and
 * odd paths. Failure is told by false or by an empty optional, not by an exception. Where
 * something is deleted, the tests also look at what must stay.
 */
#include "base/Files.h"

#include "base/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace fs = std::filesystem;

TEST(Files, AreWrittenWholeWithTheirFolders) {
    const TemporaryFolder folder;
    const auto path = folder / "a/b/c.txt";
    EXPECT_EQ(files::read(path), std::nullopt);
    EXPECT_TRUE(files::write(path, "one"));
    // Replaces "one" as a whole. The length is given because the text holds a zero byte.
    EXPECT_TRUE(files::write(path, std::string_view("t\0o", 3)));
    EXPECT_TRUE(files::append(path, "!!"));
    EXPECT_EQ(files::read(path), std::string("t\0o!!", 5));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / "a/b"), {}), 1) << "no temporary file stays";

    EXPECT_FALSE(files::write(path + "/below", "a file is no folder"));
    EXPECT_FALSE(files::write(folder / "a", "a folder is no file"));
    EXPECT_EQ(files::read(folder / "a"), std::nullopt);
    EXPECT_FALSE(files::remove(folder / "a"));
    EXPECT_TRUE(files::remove(path));
    EXPECT_FALSE(files::exists(path));
}

TEST(Files, WhatAKilledWriteLeftIsRemovedAndNothingElse) {
    const TemporaryFolder folder;
    // A leftover ends in a number and ".new" behind a name: "what.is.new" has no number, "1.new"
    // no name before it.
    for (const char* name : {"a/b.txt.12.new", "a/b.txt", "a/what.is.new", "1.new"})
        files::write(folder / name, "x");
    files::removeUnfinished(folder.path());
    EXPECT_FALSE(files::exists(folder / "a/b.txt.12.new"));
    for (const char* name : {"a/b.txt", "a/what.is.new", "1.new"})
        EXPECT_TRUE(files::exists(folder / name)) << name;
}

TEST(Files, OnlyTreesBelowTheRootAreDeleted) {
    const TemporaryFolder folder;
    files::write(folder / "keep/file", "x");
    files::write(folder / "root/old/deep/file", "x");
    fs::create_directory_symlink(folder / "keep", folder / "root/link");
    fs::create_directory_symlink(folder / "keep", folder / "root/old/link");

    // An empty name and "." would be the root itself; the others lead out of it, by "..", from "/"
    // or through a link.
    for (const char* name : {"", ".", "..", "../keep", "/tmp", "old/../../keep", "link", "link/file"})
        EXPECT_FALSE(files::removeTree(folder / "root", name)) << name;
    // The link inside "old" goes, but the folder that it points to keeps its file.
    EXPECT_TRUE(files::removeTree(folder / "root", "old"));
    EXPECT_FALSE(files::exists(folder / "root/old"));
    EXPECT_TRUE(files::exists(folder / "keep/file"));
}

TEST(Files, PlainPathsStayWhereTheyArePut) {
    // "..a" only begins with dots and is a name like any other.
    for (const char* good : {"a", "res/a.png", "..a", "a b"}) EXPECT_TRUE(files::isPlainPath(good)) << good;
    for (const char* bad : {"", "/a", "a/", "a//b", "..", "a/../b", "./a", "a\\b", "C:a"})
        EXPECT_FALSE(files::isPlainPath(bad)) << bad;
    EXPECT_FALSE(files::isPlainPath(std::string_view("a\0b", 3)));
}
