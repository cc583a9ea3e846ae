/*
 * Checks on a temporary disk how listed files are found, stored and applied. findWanted sorts out
 * what is already here, store checks and writes one file, and applyList puts a package's new files
 * in place and records its hash, which findApplied reads back. Until that last step the package's
 * old files and old record stay as they are.
 */
#include "game/update/UpdateFolders.h"

#include "base/Digest.h"
#include "base/Files.h"
#include "base/Inflate.h"
#include "base/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

struct UpdateFoldersTest : testing::Test {
    const TemporaryFolder disk;
    // Has to stand after disk, since members are initialised in the order of their declaration and
    // these paths are built from it.
    const UpdateFolders folders{disk / "update", disk / "packages", disk / "installed"};
    const FileList mainList{.name = FileList::main, .hash = "h2"};
    const FileList camelot{.name = "camelot", .hash = "c2"};
};

}  // namespace

TEST_F(UpdateFoldersTest, WantsOnlyWhatIsNowhereYet) {
    files::write(disk / "update/res/here.png", "new");
    files::write(disk / "installed/shipped.png", "new");
    files::write(disk / "update/res/old.png", "old");
    std::vector<ListedFile> listed;
    for (const char* name : {"res/here.png", "res/shipped.png", "res/old.png"})
        listed.push_back({.origin = name, .md5 = md5("new"), .size = 3});

    // All three names are listed with the md5 of "new". Two match, one of them in the installed
    // folder, and make 6 present bytes. The third differs, so its 3 bytes are wanted.
    const WantedFiles wanted = findWanted(mainList, listed, folders);
    ASSERT_EQ(wanted.files.size(), 1u);
    EXPECT_EQ(wanted.files[0].path, disk / "update/res/old.png");
    EXPECT_EQ(wanted.bytes, 3);
    EXPECT_EQ(wanted.presentBytes, 6);
    EXPECT_FALSE(files::exists(disk / "update/res/old.png"));

    // Only the first res/BigPackage/ is cut off, and the second stays part of the path.
    const ListedFile packed{.origin = "res/BigPackage/res/BigPackage/a.png"};
    EXPECT_EQ(folders.pathOf(camelot, packed), disk / "packages/res/BigPackage/a.png");
}

TEST_F(UpdateFoldersTest, AFileOfAPackageGivesWayOnlyWhenAllNewOnesAreHere) {
    const std::string old = disk / "packages/old.png", record = disk / "packages/camelot.dat";
    files::write(old, "old");
    files::write(record, "c1");
    std::vector<ListedFile> listed;
    for (const char* name : {"old.png", "more.png"})
        listed.push_back({.origin = std::string("res/BigPackage/") + name, .md5 = md5("new"), .size = 3});

    for (const WantedFile& file : findWanted(camelot, listed, folders).files)
        EXPECT_EQ(store(file, "new"), UpdateFault::None);
    EXPECT_EQ(files::read(old), "old");
    EXPECT_EQ(files::read(record), "c1");

    // A second search, as after a restart, finds the stored files and wants nothing more. What
    // still has to take the place of old files comes in replaced.
    const WantedFiles nextRun = findWanted(camelot, listed, folders);
    EXPECT_TRUE(nextRun.files.empty());
    EXPECT_TRUE(applyList(camelot, nextRun.replaced, folders));
    EXPECT_EQ(files::read(old), "new");
    EXPECT_EQ(findApplied(folders), (std::map<std::string, std::string>{{"camelot", "c2"}}));
}

TEST_F(UpdateFoldersTest, StoresOnlyWhatIsWholeAndRight) {
    const WantedFile file{{.origin = "res/a.json", .md5 = md5("text"), .compressed = true},
                          disk / "update/res/a.json"};
    EXPECT_EQ(store(file, "text"), UpdateFault::Inflate);
    EXPECT_EQ(store(file, deflated("tex")), UpdateFault::Download);
    EXPECT_FALSE(files::exists(file.path));
    EXPECT_EQ(store(file, deflated("text")), UpdateFault::None);
    EXPECT_EQ(files::read(file.path), "text");

    WantedFile blocked = file;
    // By now a.json is a file, so nothing can be created below it: the content is right and only
    // the writing fails.
    blocked.path = file.path + "/below a file";
    EXPECT_EQ(store(blocked, deflated("text")), UpdateFault::Write);
}
