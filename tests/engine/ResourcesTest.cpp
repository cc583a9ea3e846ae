/*
 * Tries name lookup over several resource roots with real files in a temporary folder. The tests
 * write files through the fixture, build a Resources over some of the folders and ask it by
 * relative name. The order of the roots decides which file wins, and names that lead out of a root
 * must stay unknown.
 */
#include "engine/Resources.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

namespace fs = std::filesystem;

namespace {

class ResourcesTest : public testing::Test {
protected:
    void write(const std::string& name, const std::string& text) { files::write(at(name), text); }
    std::string at(const std::string& name) const { return folder / name; }

    TemporaryFolder folder;
};

}  // namespace

TEST_F(ResourcesTest, TheFirstRootThatHasANameWins) {
    write("assets/config/soldiers.json", "shipped");
    write("assets/config/heroes.json", "shipped");
    write("update/config/soldiers.json", "updated");
    // The last folder doesn't exist; a missing root must neither fail nor hide the others.
    Resources resources({at("update"), at("assets"), at("never made")});

    EXPECT_EQ(resources.read("soldiers.json"), "updated");
    EXPECT_EQ(resources.read("config/soldiers.json"), "updated");
    EXPECT_EQ(resources.read("heroes.json"), "shipped");
    EXPECT_EQ(resources.findAll("soldiers.json"),
              (std::vector{at("update/config/soldiers.json"), at("assets/config/soldiers.json")}));
    // A name found in two roots is listed once, and the list is sorted.
    EXPECT_EQ(resources.list("config/"),
              (std::vector<std::string>{"config/heroes.json", "config/soldiers.json"}));

    const auto path = resources.find("heroes.json");
    ASSERT_TRUE(path);
    // A path that find has returned can be asked for again and leads to itself.
    EXPECT_EQ(resources.find(*path), path);
}

TEST_F(ResourcesTest, ANewRootInFrontCountsAtOnceAndNewFilesAfterARebuild) {
    write("assets/a.txt", "old");
    write("update/a.txt", "new");
    Resources resources({at("assets")});
    resources.addRootInFront(at("update"));
    EXPECT_EQ(resources.read("a.txt"), "new");

    write("update/b.txt", "late");
    resources.rebuild();
    EXPECT_EQ(resources.read("b.txt"), "late");
}

TEST_F(ResourcesTest, NamesThatLeadOutAreUnknown) {
    write("secret.txt", "secret");
    write("assets/deep/inside.txt", "inside");
    // The first two links lead out of the root and must not be followed. The third has a relative
    // target that stays inside, so it must work.
    fs::create_symlink(at("secret.txt"), at("assets/link.txt"));
    fs::create_directory_symlink(folder.path(), at("assets/up"));
    fs::create_symlink("deep/inside.txt", at("assets/alias.txt"));
    Resources resources({at("assets")});

    // The last name needs its length of 15, since a plain literal would end at the zero byte and
    // lose ".png".
    for (const std::string& name :
         {std::string(), std::string("."), std::string(".."), std::string("/"), std::string("../secret.txt"),
          std::string("deep/../../secret.txt"), at("secret.txt"), at("assets/../secret.txt"),
          std::string("C:secret.txt"), std::string("..\\secret.txt"), std::string("link.txt"),
          std::string("up/secret.txt"), std::string("secret.txt"), std::string("deep"),
          std::string("inside.txt\0.png", 15)})
        EXPECT_FALSE(resources.has(name) || resources.read(name)) << name;
    EXPECT_EQ(resources.read("alias.txt"), "inside");
}
