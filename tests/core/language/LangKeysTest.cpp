// Every text has its English words: those that the code names and those of the config tables. Keys that are
// put together at run time are seen by the tests of their screens.

#include "base/Data.h"
#include "base/Files.h"
#include "base/Json.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;

std::set<std::string> englishKeys() {
    std::set<std::string> keys;
    const auto pack = readJson(files::read("assets/lang/langConfig_en.json").value_or(""));
    pack.data.each([&](std::string_view key, const Data&) { keys.emplace(key); });
    return keys;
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
    {"hero", {"hero_name_"}},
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
    for (const auto& file : fs::directory_iterator("assets/config")) {
        std::set<std::string> keys;
        const Data table = readJson(files::read(file.path()).value_or("")).data;
        collect(table, keys);
        if (const auto found = prefixesOfTables.find(file.path().stem()); found != prefixesOfTables.end())
            table.each([&](std::string_view id, const Data&) {
                for (const std::string& prefix : found->second) keys.insert(prefix + std::string(id));
            });
        check(keys);
    }
    EXPECT_THAT(missing, testing::IsEmpty());
}
