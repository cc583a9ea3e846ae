#include "engine/standins/StandIns.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "engine/Resources.h"

#include <gtest/gtest.h>

#include <set>
#include <string>

namespace {

struct Size2 {
    int width, height;
    // Lets one EXPECT_EQ compare width and height together.
    friend bool operator==(Size2, Size2) = default;
};

Size2 sizeOf(const Image& image) { return {image.width, image.height}; }

}  // namespace

TEST(StandIns, OurOwnTablesHaveNoFaults) {
    // Stands before StandIns is built, so that errors from reading the tables are counted as well.
    LoggedErrors errors;
    const Resources resources({"assets"});
    const StandIns standIns(resources);
    EXPECT_EQ(sizeOf(standIns.draw("up_lace.png")), (Size2{65, 81}));
    EXPECT_EQ(errors.take(), std::vector<std::string>{});
}

// A row with its own numbers fixes the size; otherwise the size is read from the name, and failing
// that it is 80 by 80. The star also matches nothing, so a__b.png gets 9 by 8, while a_b.png lacks
// the second underscore and falls to *.png. The question mark takes exactly one character, so
// abc.jpg passes a?.jpg by and ends at the star in common.json.
TEST(StandIns, TheFirstMatchTellsLookAndSize) {
    const TemporaryFolder folder;
    files::write(folder / "images/b.json",
                 R"({"a_*_b.png": ["plate", 9, 8], "*.png": "plate", "a?.jpg": "box"})");
    files::write(folder / "images/common.json", R"({"*": ["plate", 7, 7]})");
    const Resources resources({folder.path()});
    const StandIns standIns(resources);
    const struct {
        const char* name;
        Size2 size;
    } cases[] = {
        {"a__b.png", {9, 8}},        {"a_b_b_b.png", {9, 8}},
        {"a_b.png", {80, 80}},       {"x_160_50_normal.png", {160, 50}},
        {"run_3_001.png", {80, 80}}, {"circle_40x30.png", {40, 30}},
        {"9999_9999.png", {80, 80}}, {"ab.jpg", {80, 80}},
        {"abc.jpg", {7, 7}},
    };
    for (const auto& [name, size] : cases) EXPECT_EQ(sizeOf(standIns.draw(name)), size) << name;
}

TEST(StandIns, AFaultyRowAloneIsLeftOut) {
    const TemporaryFolder folder;
    // Each row but the last has one fault: an unknown look, a side of 5000, a side of 0, a missing
    // height, a bare number as value, a misspelt option, an unknown colour and a second emoji.
    files::write(folder / "images/a.json", R"({"look.png": "nonsense", "big.png": ["plate", 5000, 2],
        "none.png": ["plate", 0, 2], "half.png": ["plate", 5], "number.png": 7,
        "option.png": "item marc=3", "tint.png": "item 💎 tint=red,reed", "two.png": "item 🐎🐎", "good.png": "plate"})");
    files::write(folder / "images/b.json", "{");
    const Resources resources({folder.path()});
    LoggedErrors errors;
    const StandIns standIns(resources);
    EXPECT_TRUE(standIns.lists("good.png"));
    // Eight faulty rows and the unreadable b.json make nine errors, one for each fault.
    EXPECT_EQ(errors.take().size(), 9u);
    for (const char* name :
         {"look.png", "big.png", "none.png", "half.png", "number.png", "option.png", "tint.png", "two.png"})
        EXPECT_FALSE(standIns.lists(name)) << name;
}

TEST(StandIns, NamesFromOutsideAreDrawnToo) {
    const Resources resources({"assets"});
    const StandIns standIns(resources);
    // These names hold no text at all, only separators, bytes that are not UTF-8, or numbers too
    // long for a 32-bit integer. Each must still give a picture, and none wider than 1024.
    for (const char* name :
         {"", "_", "....", "10000_99999999999_-1.jpg", "BR_99.png", "red_M_front_.png", "8_8.png",
          "hero_bust_.png", "\xff\xfe_80_80.png", "x_9999999999999999999_20.png", "x_1024_1024.png"}) {
        const Image image = standIns.draw(name);
        EXPECT_TRUE(image && image.width <= 1024) << name;
    }
}

TEST(StandIns, CapitalsAndDigitsOfARowAreShown) {
    const TemporaryFolder folder;
    files::write(
        folder / "images/a.json",
        R"({"a.png": "badge red", "b.png": "badge red G", "c.png": "badge red F", "d.png": "badge red 7"})");
    const Resources resources({folder.path()});
    const StandIns standIns(resources);
    // A set keeps equal pixel buffers once, so a size of four proves that no two of the rows look
    // alike.
    std::set<decltype(Image::pixels)> different;
    for (const char* name : {"a.png", "b.png", "c.png", "d.png"})
        different.insert(standIns.draw(name).pixels);
    EXPECT_EQ(different.size(), 4u);
}

// The # in a pattern stands for a number, and mark=# writes that number on the picture. The number
// also picks from a list, beginning again at its end: 1 gives the bread, 2 the witch and 13 the
// bread again. With by=first the first number picks, so ZZG2_5 is blue for its 2 and marked with
// its 5. The vague ZZ*.png in a.json matches these names too but must not win.
TEST(StandIns, OneRowServesANumberedFamily) {
    const TemporaryFolder folder;
    files::write(folder / "images/a.json", R"({"ZZ*.png": "clear"})");
    files::write(folder / "images/b.json", R"({
        "ZZ#_*.png": "item 🍞,🧙‍♀️ mark=#", "ZZG#_#_*.png": "item 💎 tint=red,blue by=first mark=#",
        "bread1.png": "item 🍞 mark=1", "witch2.png": "item 🧙‍♀️ mark=2", "bread13.png": "item 🍞 mark=13",
        "blue5.png": "item 💎 tint=blue mark=5"})");
    const Resources resources({folder.path()});
    const StandIns standIns(resources);
    std::set<decltype(Image::pixels)> different;
    for (const auto& [member, alone] : {std::pair{"ZZ1_80_80.png", "bread1.png"},
                                        {"ZZ2_80_80.png", "witch2.png"},
                                        {"ZZ13_80_80.png", "bread13.png"},
                                        {"ZZG2_5_80_80.png", "blue5.png"}}) {
        // Each member has to equal, pixel for pixel, a picture whose row spells out the emoji,
        // tint and mark expected of it.
        EXPECT_TRUE(standIns.draw(member).pixels == standIns.draw(alone).pixels) << member;
        different.insert(standIns.draw(member).pixels);
    }
    EXPECT_EQ(different.size(), 4u);
}

TEST(StandIns, APicturesOwnRowWinsOverAVagueOneOfAnyFeature) {
    const TemporaryFolder folder;
    files::write(folder / "images/city.json",
                 R"({"B??.png": ["plate", 20, 20], "B#_*.png": ["plate", 20, 20]})");
    files::write(folder / "images/mill.json",
                 R"({"B40.png": ["plate", 30, 30], "B4_*.png": ["plate", 30, 30]})");
    const Resources resources({folder.path()});
    const StandIns standIns(resources);
    for (const char* name : {"B40.png", "B4_idle.png"}) EXPECT_EQ(standIns.draw(name).width, 30) << name;
}

TEST(StandIns, AnEmojiKeepsItsColoursUnlessDyed) {
    const TemporaryFolder folder;
    files::write(folder / "images/a.json", R"({"a.png": "sign 🟥", "b.png": "sign 🟥 tint=blue"})");
    const Resources resources({folder.path()});
    const StandIns standIns(resources);
    const Image red = standIns.draw("a.png"), blue = standIns.draw("b.png");
    // The point (40, 40) is the middle of the 80 by 80 picture; channel 0 is red, 2 is blue and 3
    // is how opaque it is. The factor of two leaves room for shading in the emoji.
    EXPECT_GT(red.at(40, 40)[0], 2 * red.at(40, 40)[2]);
    EXPECT_GT(blue.at(40, 40)[2], 2 * blue.at(40, 40)[0]);
    EXPECT_EQ(red.at(0, 0)[3], 0);
}
