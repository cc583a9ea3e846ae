/*
 * Runs the text helpers on small inputs with known results: numbers as text, UTF-8, numbered
 * places, splitting, replacing and escaping. Broken input has a defined result too: such bytes are
 * counted, kept or repaired.
 */
#include "base/Text.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(Text, WritesNumbersWithoutNoise) {
    // 0.07 * 100 and 0.1 + 0.2 miss 7 and 0.3 by a trace in binary. Fourteen digits, as 1.0 / 3
    // shows, are few enough to round that away. Minus zero loses its sign.
    EXPECT_EQ(text::of(0.07 * 100, ' ', 0.1 + 0.2, ' ', 1e15, ' ', -0.0, ' ', 1.0 / 3),
              "7 0.3 1000000000000000 0 0.33333333333333");
    EXPECT_EQ(text::of("icon_", 3, true, 0.1f, std::string("x")), "icon_3true0.1x");
}

TEST(Text, CountsAndCutsWholeCharacters) {
    struct Case {
        std::string text;
        std::size_t length;
        // The limit of 4 is in bytes, while length counts characters: 城 and 主 take three bytes
        // each, so just the first fits.
        std::string cutAt4;
    };
    const Case cases[] = {
        {"", 0, ""},
        {"城主a", 3, "城"},
        {"abcdef", 6, "abcd"},
        {"ab\xe5\x9f", 3, "ab\xe5\x9f"},  // the last character is incomplete
        {"\x80\xff", 2, "\x80\xff"},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(text::length(c.text), c.length) << c.text;
        EXPECT_EQ(text::cut(c.text, 4), c.cutAt4) << c.text;
        // Splitting into characters loses no byte, not even a broken one.
        EXPECT_EQ(text::join(text::characters(c.text), ""), c.text);
    }
    EXPECT_THAT(text::characters("aé城"), ElementsAre("a", "é", "城"));
}

TEST(Text, TellsBrokenUtf8) {
    for (const char* good : {"", "aé城😀"}) EXPECT_TRUE(text::isUtf8(good)) << good;
    // In order: a stray continuation byte, an overlong form, a character cut short, a surrogate, a
    // code point above 10FFFF and a byte that UTF-8 doesn't use.
    for (const char* bad : {"\x80", "\xc0\x80", "\xe5\x9f", "\xed\xa0\x80", "\xf4\x90\x80\x80", "\xff"}) {
        EXPECT_FALSE(text::isUtf8(bad));
        EXPECT_TRUE(text::isUtf8(text::repaired(bad)));
    }
    EXPECT_EQ(text::repaired("城\xe5 x"), "城? x");
}

TEST(Text, FillsNumberedPlacesInOnePass) {
    // The {2} that is put in for {1} is not filled in its turn.
    EXPECT_EQ(text::fill("{2} of {1}, {2}", {"{2}", "a"}), "a of {2}, a");
    // Places count from 1, so {0} stays, as do numbers without a value and braces without a number
    // or an end.
    EXPECT_EQ(text::fill("{0} {3} {} {x} {1", {"a", "b"}), "{0} {3} {} {x} {1");
}

TEST(Text, SplitsAndReplaces) {
    EXPECT_THAT(text::split("a,b,", ','), ElementsAre("a", "b", ""));
    EXPECT_THAT(text::split("", ','), ElementsAre(""));
    EXPECT_EQ(text::replaced("novice_%s.png", "%s", "%s"), "novice_%s.png");
    // The search goes from the left and continues behind each replacement: the first two letters
    // become b, and one a is left.
    EXPECT_EQ(text::replaced("aaa", "aa", "b"), "ba");
}

TEST(Text, EscapedAndEncodedTextIsHarmless) {
    EXPECT_EQ(text::escaped("<b a='1'>&\""), "&lt;b a=&#39;1&#39;&gt;&amp;&quot;");
    const std::string odd = "a b&c=d/é%\n+~";
    EXPECT_EQ(text::percentEncoded(odd), "a%20b%26c%3Dd%2F%C3%A9%25%0A%2B~");
    EXPECT_EQ(text::percentDecoded(text::percentEncoded(odd)), odd);
    // A + is read as a space although encoding writes %20, and a % without two hex digits behind
    // it stays.
    EXPECT_EQ(text::percentDecoded("a+b%4%zz%"), "a b%4%zz%");
}
