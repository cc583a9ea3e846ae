// Every text has its English words: those that the code, the layouts and the config tables name. Keys that
// are put together at run time are seen by the tests of their screens.

#include "base/Data.h"
#include "base/Files.h"
#include "base/Json.h"
#include "base/Text.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;

Data contentOf(const fs::path& file) { return readJson(files::read(file).value_or("")).data; }

std::set<std::string> englishKeys() {
    std::set<std::string> keys;
    for (const auto& file : fs::directory_iterator("assets/lang/en"))
        contentOf(file).each([&](std::string_view key, const Data&) { keys.emplace(key); });
    return keys;
}

/// Numbers and signs are shown as they stand, and "$title" is filled in by the layout that includes this one.
void collectOfLayout(const Data& part, std::set<std::string>& keys) {
    static const std::regex noKey(R"(\$.*|[\d\s[:punct:]]*)");
    part.each([&](std::string_view field, const Data& value) {
        if (value.isContainer()) return collectOfLayout(value, keys);
        const bool isText = field == "text" || field == "title" || field == "placeholder";
        if (isText && !std::regex_match(value.text(), noKey)) keys.insert(value.text());
    });
}

/// In calls and options that take a key.
std::set<std::string> keysOfCode(const std::string& code) {
    static const std::regex comment("//.*"),
        key(R"re((?:\b_T[CBMQ]?\(|\bshowMsg\(|\.(?:text|title) = )"([^"]*[^"\d][^"]*)")re");
    const std::string plain = std::regex_replace(code, comment, "");
    std::set<std::string> keys;
    for (std::sregex_iterator found(plain.begin(), plain.end(), key), end; found != end; ++found)
        if (const std::string name = (*found)[1]; !name.ends_with("_")) keys.insert(name);
    return keys;
}

void collect(const Data& row, std::set<std::string>& keys) {
    static const std::regex key("[A-Za-z]+(_[A-Za-z0-9]+)+"), nameKey("[A-Za-z]+_name_\\w+");
    row.each([&](std::string_view field, const Data& value) {
        if (value.isContainer()) return collect(value, keys);
        const bool isText =
            field == "describe" || field == "key" || field == "name_key" || field == "desc_key";
        if (std::regex_match(value.text(), isText ? key : nameKey)) keys.insert(value.text());
    });
}

/// Names and descriptions go by the ids of these tables.
const std::map<std::string, std::vector<std::string>> prefixesOfTables = {
    {"item", {"item_name_", "item_desc_"}},
    {"lord_fashion", {"fashion_name_"}},
    {"lord_mount_special", {"mount_name_"}},
};

}  // namespace

TEST(LangKeys, HaveEnglishTexts) {
    const auto english = englishKeys();
    std::set<std::string> missing;
    const auto check = [&](const std::set<std::string>& keys) {
        for (const std::string& key : keys)
            if (!english.contains(key)) missing.insert(key);
    };
    for (const char* floor : {"src/core", "src/ui", "src/net", "src/game"})
        for (const auto& file : fs::recursive_directory_iterator(floor))
            if (file.path().extension() == ".cpp") check(keysOfCode(files::read(file.path()).value_or("")));
    for (const auto& file : fs::recursive_directory_iterator("assets/layout")) {
        std::set<std::string> keys;
        if (file.is_regular_file()) collectOfLayout(contentOf(file), keys);
        check(keys);
    }
    for (const auto& file : fs::directory_iterator("assets/config")) {
        std::set<std::string> keys;
        const Data table = contentOf(file);
        collect(table, keys);
        if (const auto found = prefixesOfTables.find(file.path().stem()); found != prefixesOfTables.end())
            table.each([&](std::string_view id, const Data&) {
                for (const std::string& prefix : found->second) keys.insert(prefix + std::string(id));
            });
        check(keys);
    }
    EXPECT_THAT(missing, testing::IsEmpty());
}

// Sorted lines let the work of several people merge. This sorts a file:
//     python3 -m json.tool --sort-keys --indent 0 --no-ensure-ascii FILE FILE
TEST(LangKeys, StandOnceAndSortedWithOneToALine) {
    std::map<std::string, fs::path> fileOfKey;
    for (const auto& file : fs::directory_iterator("assets/lang/en")) {
        std::vector<std::string> keys;
        for (const std::string& line : text::split(files::read(file.path()).value_or(""), '\n'))
            if (line.starts_with('"')) keys.push_back(line.substr(1, line.find("\":") - 1));
        EXPECT_EQ(keys.size(), contentOf(file).size()) << file << ": each key begins a line of its own";
        const auto stray = std::is_sorted_until(keys.begin(), keys.end());
        EXPECT_TRUE(stray == keys.end()) << file << ": " << *stray << " belongs further up";
        for (const std::string& key : keys)
            EXPECT_TRUE(fileOfKey.emplace(key, file).second)
                << key << " stands in " << fileOfKey[key] << " and again in " << file;
    }
}
