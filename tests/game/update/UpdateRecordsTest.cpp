/*
 * Feeds JSON texts to readVersion and readFileList and expects either a whole record or nothing at
 * all. One good version file and one good list serve as the base. The faulty cases change a single
 * field in a freshly read copy, so a refusal can be put down to that field.
 */
#include "game/update/UpdateRecords.h"

#include "base/Json.h"

#include <gtest/gtest.h>

using namespace std::string_view_literals;

namespace {

const char* const version =
    R"({"engineVersion": 1.13, "hashString": "h", "BigPackHash": "b", "BigPackSize": 70,
        "preDownload": [{"name": "camelot", "hash": "c", "size": 30, "needWifi": true}]})";
const char* const list = R"([{"origin": "res/lang/en.json", "md5": "0123456789ABCDEF0123456789abcdef",
                             "size": 3, "compressed": true}])";

struct Change {
    const char* field;
    const char* value;  ///< as JSON
};

}  // namespace

TEST(UpdateRecords, AVersionFileTellsWhatThereIs) {
    const auto read = readVersion(version);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->mainList.hash, "h");
    // One package comes from preDownload. The other is the full one, made from BigPackHash and
    // BigPackSize, and stands after it.
    ASSERT_EQ(read->packages.size(), 2u);
    EXPECT_TRUE(read->packages[0].needWifi);
    EXPECT_TRUE(read->packages[1].isFull());
    EXPECT_FALSE(read->needTaskId);
    EXPECT_FALSE(readVersion("<html>not found</html>"));
}

TEST(UpdateRecords, AFaultyFieldSpoilsTheVersionFile) {
    constexpr Change changes[] = {{"engineVersion", "\"1.13\""}, {"hashString", "\"\""},
                                  {"hashString", "null"},        {"BigPackSize", "true"},
                                  {"resVersion", "3"},           {"isShield", "\"no\""},
                                  {"preDownload", "{}"},         {"preDownload", "[{\"name\": \"a\"}]"}};
    for (const auto& [field, value] : changes) {
        const Data changed = readJson(version).data;
        // The field is set through a temporary copy, yet changed is what gets written, so copies
        // of a Data share their content. Its lists count from 1, so index 1 takes the only element
        // out of the brackets.
        Data(changed).set(field, readJson(std::string("[") + value + "]").data[1]);
        EXPECT_FALSE(readVersion(writeJson(changed))) << field << ": " << value;
    }
    const auto withPackage = [](std::string_view name) {
        const Data changed = readJson(version).data;
        changed["preDownload"][1].set("name", name);
        return readVersion(writeJson(changed));
    };
    // The names are string views because the last one ends in a zero byte, which a plain character
    // pointer would lose. The reserved name counts only as a whole, so fileCache below is
    // accepted.
    for (const auto name : {""sv, ".."sv, "a/b"sv, "a\\b"sv, "bigFileCache"sv, "bigFileCache.dat\0"sv})
        EXPECT_FALSE(withPackage(name)) << name;
    EXPECT_TRUE(withPackage("fileCache").value().packages[0].isPackage());
}

TEST(UpdateRecords, AFaultyEntrySpoilsTheWholeList) {
    const auto files = readFileList(list);
    ASSERT_TRUE(files);
    EXPECT_EQ(files->front().md5, "0123456789abcdef0123456789abcdef");
    EXPECT_TRUE(readFileList("[]"));
    // The first text is broken JSON, the others are valid but no list. An empty list, in contrast,
    // is accepted above.
    for (const char* noList : {"[{}", "{}", "null", "7"}) EXPECT_FALSE(readFileList(noList)) << noList;

    // An origin becomes a path on disk, so it must be relative, stay below res and have no empty
    // part or drive. The name camelot.dat is kept for the package's record, whether as a file or
    // as a folder.
    constexpr Change changes[] = {{"origin", "\"/res/a\""},
                                  {"origin", "\"res/../../a\""},
                                  {"origin", "\"res//a\""},
                                  {"origin", "\"res/c:a\""},
                                  {"origin", "\"romsetting/a\""},
                                  {"origin", "\"res/BigPackage/camelot.dat\""},
                                  {"origin", "\"res/BigPackage/camelot.dat/a\""},
                                  {"md5", "\"0123\""},
                                  {"size", "-1"},
                                  {"compressed", "1"}};
    for (const auto& [field, value] : changes) {
        const Data changed = readJson(list).data;
        changed[1].set(field, readJson(std::string("[") + value + "]").data[1]);
        EXPECT_FALSE(readFileList(writeJson(changed))) << field << ": " << value;
    }
}
