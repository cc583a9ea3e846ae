/*
 * Checks readJson and writeJson against each other: good text comes back unchanged, and bad text
 * gives an error with its line and no data at all. Nesting ends at 64 levels for the reader, and
 * the writer has to keep to that.
 */
#include "base/Json.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

std::string nested(int depth) { return std::string(depth, '[') + '1' + std::string(depth, ']'); }

}  // namespace

TEST(Json, GivesBackWhatItRead) {
    // 9007199254740993 is 2^53 + 1, which a double would turn into ...992, so whole numbers must
    // be kept whole.
    for (const std::string json :
         {R"({"z":1,"a":[],"b":{},"c":[true,false,null,"x"]})", R"({"id":9007199254740993,"share":0.25})",
          R"(["quote \" backslash \\ line \n bell \u0007","城 é"])", R"("text")"}) {
        const auto read = readJson(json);
        EXPECT_EQ(read.error, "") << json;
        EXPECT_EQ(writeJson(read.data), json);
    }
    EXPECT_EQ(readJson("18446744073709551615").data.text(), "18446744073709551615");
    // Of two equal keys the later one wins.
    EXPECT_EQ(readJson(R"({"a":1,"a":2})").data["a"], 2);
}

TEST(Json, IsUnreadableAsAWhole) {
    EXPECT_TRUE(readJson(nested(64)));
    const std::string cases[] = {"",        " ",     "{",        R"({"a":1,})", "[1 2]",          "nul",
                                 "{'a':1}", "[1] x", nested(65), "[\"\xff\"]",  "[\"\xe5\x9f\"]", "[NaN]"};
    for (const auto& json : cases) {
        const auto read = readJson(json);
        EXPECT_FALSE(read) << json;
        EXPECT_TRUE(read.data.isNothing()) << json;
    }
    EXPECT_FALSE(readJson("[1,2]", 4));
}

TEST(Json, NamesTheLineOfAMistake) {
    const std::string cases[] = {
        "{\"a\": 1,\n\"b\" 2}",             // no colon
        "{\"a\": [1, 2],\n}",               // a comma too many
        "[{\"a\": \"}\\\"\"},\ntru]",       // no such word
        "[\"a\",\n\"b]\n]",                 // no closing quotation mark
        "{\"a\":\n{\"b\": 1, \"c\": [2}}",  // the wrong bracket
        "[1]\n x",
    };
    for (const auto& json : cases) EXPECT_EQ(readJson(json).error.substr(0, 8), "line 2: ") << json;
}

TEST(Json, WritesOnlyWhatCanBeReadAgain) {
    Data deep = 1;
    for (int i = 0; i < 64; ++i) deep = Data::list({deep});
    // Holds three things that the reader would refuse: a cut UTF-8 sign, infinity, and 65 levels,
    // as this list adds one to the 64 of `deep`.
    const Data odd = Data::list({"cut \xe5\x9f", std::numeric_limits<double>::infinity(), deep});
    EXPECT_TRUE(readJson(writeJson(odd)));
}
