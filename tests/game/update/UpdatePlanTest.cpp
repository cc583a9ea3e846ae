/*
 * Checks planUpdate, which compares the hashes of a version file with the records on disk and
 * sorts the lists into changed, complete and missing. The other tests cover findWanted and store,
 * which decide for single files what has to be fetched and what may be kept. Each test gets a
 * fresh temporary disk, so the files on it come from the test itself.
 */
#include "game/update/UpdatePlan.h"

#include "base/Digest.h"
#include "base/Files.h"
#include "base/Inflate.h"
#include "base/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

struct UpdatePlanTest : testing::Test {
    const TemporaryFolder disk;
    const UpdateFolders folders{disk / "update", disk / "packages", disk / "installed"};
    const FileList mainList{.name = FileList::main, .hash = "h2"};
    // With sizes of 30 and 70 a sum tells which packages were counted: 30 is camelot alone and 100
    // is both.
    const FileList camelot{.name = "camelot", .hash = "c2", .size = 30};
    const FileList full{.name = FileList::full, .hash = "b", .size = 70};
};

}  // namespace

TEST_F(UpdatePlanTest, ComparesWhatIsAppliedWithWhatThereIs) {
    const VersionInfo version{.mainList = mainList, .packages = {camelot, full}};
    UpdatePlan plan = planUpdate(version, folders);
    ASSERT_EQ(plan.changed.size(), 1u);
    EXPECT_EQ(plan.missing.size(), 2u);

    recordApplied(mainList, folders);
    // A record with the older hash c1 makes camelot complete, since it can be used, and also
    // changed, since c2 is offered. The full package has no record and stays missing.
    files::write(disk / "packages/camelot.dat", "c1");
    plan = planUpdate(version, folders);
    ASSERT_EQ(plan.changed.size(), 1u);
    EXPECT_EQ(plan.changed[0].name, "camelot");
    EXPECT_TRUE(plan.complete.contains("camelot"));
    EXPECT_EQ(plan.missing.size(), 1u);
    EXPECT_EQ(plan.presentBytes, 30);
    EXPECT_EQ(plan.packageBytes, 100);

    forgetApplied(camelot, folders);
    plan = planUpdate(version, folders);
    EXPECT_EQ(plan.changed.size(), 1u);
    EXPECT_TRUE(plan.complete.contains("camelot")) << "the player keeps what it opens";
}

TEST_F(UpdatePlanTest, WantsOnlyWhatIsNowhereYet) {
    files::write(disk / "update/res/here.png", "new");
    files::write(disk / "installed/shipped.png", "new");
    files::write(disk / "update/res/old.png", "old");
    std::vector<ListedFile> listed;
    for (const char* name : {"res/here.png", "res/shipped.png", "res/old.png"})
        listed.push_back({.origin = name, .md5 = md5("new"), .size = 3});

    const WantedFiles wanted = findWanted(mainList, listed, folders);
    ASSERT_EQ(wanted.files.size(), 1u);
    EXPECT_EQ(wanted.files[0].path, disk / "update/res/old.png");
    EXPECT_EQ(wanted.bytes, 3);
    EXPECT_EQ(wanted.presentBytes, 6);
    // For the main list the outdated copy is deleted by the search itself, before the new one has
    // come.
    EXPECT_FALSE(files::exists(disk / "update/res/old.png"));

    const ListedFile packed{.origin = "res/BigPackage/res/BigPackage/a.png"};
    EXPECT_EQ(folders.pathOf(camelot, packed), disk / "packages/res/BigPackage/a.png");
}

TEST_F(UpdatePlanTest, StoresOnlyWhatIsWholeAndRight) {
    const WantedFile file{{.origin = "res/a.json", .md5 = md5("text"), .compressed = true},
                          disk / "update/res/a.json"};
    // The contents fail at successive steps: plain text cannot be inflated, and "tex" can, but
    // does not have the listed md5. Neither leaves a file behind.
    EXPECT_EQ(store(file, "text"), UpdateFault::Inflate);
    EXPECT_EQ(store(file, deflated("tex")), UpdateFault::Download);
    EXPECT_FALSE(files::exists(file.path));
    EXPECT_EQ(store(file, deflated("text")), UpdateFault::None);
    EXPECT_EQ(files::read(file.path), "text");

    WantedFile blocked = file;
    blocked.path = file.path + "/below a file";
    EXPECT_EQ(store(blocked, deflated("text")), UpdateFault::Write);
}
