/*
 * Checks how the start data of an account is put together from JSON files in folders. Most tests
 * write small files into a temporary folder, read them through startOfAccount() and compare the
 * result or the error; the last one reads the real assets. The files of newPlayer are the ground
 * for everybody, and a folder named like the uid is laid over them.
 */
#include "localserver/state/StartData.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace localserver;

namespace {

class StartDataTest : public testing::Test {
protected:
    StartDataTest() {
        // The ground for all tests of this fixture. With the time 1000 used below, "now+60"
        // becomes 1060.
        write("newPlayer/city.json", R"({"lv": 5, "bag": {"wood": 1}, "queue": [7], "ends": "now+60"})");
    }

    void write(const std::string& file, std::string_view json) {
        files::write(folder / ("localserver/" + file), json);
    }
    Data startOf(const std::string& uid) { return startOfAccount(world, uid, 1000); }

    // Must stay above world, which takes its path from it.
    TemporaryFolder folder;
    World world{.assets = folder.path()};
};

}  // namespace

TEST_F(StartDataTest, FeaturesFillOneBagAndAFolderMakesANamedAccount) {
    write("newPlayer/hero.json", R"({"bag": {"soul": 2}})");
    write("collector/city.json", R"({"lv": 9, "bag": {"wood": 8}})");
    write("collector/lord.json", R"({"bag": {"gem": 3}})");
    // No folder has this name, so only newPlayer counts, and the bags of its two files are joined.
    EXPECT_EQ(startOf("anybody"),
              readJson(R"({"lv": 5, "bag": {"wood": 1, "soul": 2}, "queue": [7], "ends": 1060})").data);
    // The named folder replaces single values, here lv 5 with 9 and wood 1 with 8, while soul
    // stays and gem is added.
    EXPECT_EQ(
        startOf("collector"),
        readJson(R"({"lv": 9, "bag": {"wood": 8, "soul": 2, "gem": 3}, "queue": [7], "ends": 1060})").data);
}

TEST_F(StartDataTest, AUidReachesNoOtherFolder) {
    // Files in places that a uid might reach; a level of 99 would show that one of them was read,
    // 5 that only newPlayer was.
    for (const char* file : {"world/a.json", "update/a.json", "../a.json"}) write(file, R"({"lv": 99})");
    for (const char* uid : {"world", "update", "..", "newPlayer/../world"})
        EXPECT_EQ(startOf(uid)["lv"].whole(), 5) << uid;
}

TEST_F(StartDataTest, AnErrorNamesTheFileAndTheValueThatIsGivenTwice) {
    // The first value comes from city.json. Even an equal value counts as given twice, and lists
    // are not joined as maps are.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"bag": {"wood": 1}})", "newPlayer/hero.json: bag.wood is given twice"},
        {R"({"lv": {"now": 5}})", "lv is given twice"},
        {R"({"queue": [8]})", "queue is given twice"},
        {"[1]", "not a map"},
        {"{", "newPlayer/hero.json: "},
    };
    for (const auto& [json, error] : cases) {
        // Writes over the same file each time, so that each case stands alone.
        write("newPlayer/hero.json", json);
        EXPECT_THAT([&] { startOf("anybody"); },
                    testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(error)));
    }
}

TEST(StartData, OurOwnGivesNoValueTwice) {
    const World world{.assets = "assets"};
    EXPECT_NO_THROW(readStart(world, "world", 0));
    // Makes sure that the loop below has accounts to go through, as an empty list would pass
    // unnoticed.
    EXPECT_THAT(namedAccounts(world), testing::Contains("veteran"));
    for (const std::string& uid : namedAccounts(world)) EXPECT_NO_THROW(startOfAccount(world, uid, 0));
}
