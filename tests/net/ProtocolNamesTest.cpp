/*
 * Compares the protocol tables under assets with the sources under src. The key of each pattern is
 * also the name of its table file, and the names that the pattern finds in the code must stand in
 * that table.
 */
#include "base/Files.h"
#include "base/Json.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>

namespace fs = std::filesystem;

TEST(ProtocolNames, OurTablesHaveEveryNameOnceAndNoValueTwice) {
    // The first group of each pattern is the name: sendMsg({"Req_X" yields Req_X.
    const std::map<std::string, const char*> ways = {
        {"httpCodes", R"re(HttpProxyCode(?: \w+)?\{"(\w+)")re"},
        {"gateCodes", R"re((?:\bSTPCODE(?: \w+)?|sendMsg\()\{"(\w+)")re"},
        {"sideCodes", R"re(SOCKET_STP(?: \w+)?\{"(\w+)")re"},
    };
    std::map<std::string, std::set<std::string>> known;
    for (const auto& [table, way] : ways) {
        std::set<std::string> values;
        const Data names = readJson(files::read("assets/protocol/" + table + ".json").value_or("")).data;
        for (const auto& [name, value] : names.entries()) {
            known[table].insert(name);
            EXPECT_TRUE(values.insert(value.text()).second) << table << ": " << name;
        }
    }
    // A dot stops at the line's end, so only the comment goes and the next line stays.
    const std::regex comment("//.*");
    int found = 0;
    for (const auto& file : fs::recursive_directory_iterator("src")) {
        if (!file.is_regular_file() || file.path().string().starts_with("src/localserver/")) continue;
        const std::string code = std::regex_replace(files::read(file.path()).value_or(""), comment, "");
        for (const auto& [table, way] : ways) {
            const std::regex use(way);
            for (std::sregex_iterator each(code.begin(), code.end(), use), end; each != end; ++each, ++found)
                EXPECT_TRUE(known[table].contains((*each)[1])) << file.path() << ": " << (*each)[1];
        }
    }
    // Without this, patterns that match nothing would let the test pass unnoticed.
    EXPECT_GT(found, 150);
}
