/*
 * Reads sheet descriptions from JSON text, with the size of the sheet's picture given beside it.
 * Good frames come out with their part of the sheet and their place in the untrimmed picture, bad
 * ones as faults.
 */
#include "engine/drawing/Sheet.h"

#include <gtest/gtest.h>

TEST(Sheet, TrimmedAndTurnedFramesKeepTheirPlace) {
    const Sheet sheet = readSheet(R"({"frames": {
        "whole.png": {"frame": {"x": 2, "y": 4, "w": 30, "h": 20}},
        "turned.png": {"frame": {"x": 40, "y": 0, "w": 30, "h": 20}, "rotated": true,
                       "spriteSourceSize": {"x": 5, "y": 6, "w": 30, "h": 20},
                       "sourceSize": {"w": 50, "h": 60}}}})",
                                  64, 64);
    ASSERT_EQ(sheet.faults, std::vector<std::string>{});
    ASSERT_EQ(sheet.frames.size(), 2u);
    EXPECT_EQ(sheet.frames[0].picture.part, (Rect{2, 4, 30, 20}));
    EXPECT_EQ(sheet.frames[0].picture.shown(), (Rect{0, 0, 30, 20}));
    const Picture& turned = sheet.frames[1].picture;
    // The frame lies turned in the sheet, so its 30 by 20 takes up 20 by 30 there.
    EXPECT_EQ(turned.part, (Rect{40, 0, 20, 30}));
    EXPECT_EQ(turned.size, (Size{50, 60}));
    // The trim's y counts from the top, shown() from the bottom: 60 - 6 - 20 = 34.
    EXPECT_EQ(turned.shown(), (Rect{5, 34, 30, 20}));
}

TEST(Sheet, FramesOutsideThePictureAreLeftOut) {
    // A bad frame costs one fault and not its neighbour. 50 + 20 and 60 + 20 run past the
    // picture's 64, and a source size of 5 can't hold a frame of 9.
    for (const char* bad :
         {R"({"frame": {"x": 50, "y": 0, "w": 20, "h": 20}})",
          R"({"frame": {"x": -1, "y": 0, "w": 20, "h": 20}})",
          R"({"frame": {"x": 0, "y": 0, "w": 0, "h": 20}})",
          R"({"frame": {"x": 0, "y": 60, "w": 4, "h": 20}, "rotated": false})",
          R"({"frame": {"x": 0, "y": 0, "w": 9, "h": 9}, "sourceSize": {"w": 5, "h": 5}})",
          R"({"frame": "2,2,20,20"})", R"({"frame": {"x": 1e300, "y": 0, "w": 9, "h": 9}})", "7"}) {
        const std::string json = std::string(R"({"frames": {"bad.png": )") + bad +
                                 R"(, "good.png": {"frame": {"w": 4, "h": 4}}}})";
        const Sheet sheet = readSheet(json, 64, 64);
        ASSERT_EQ(sheet.frames.size(), 1u) << bad;
        EXPECT_EQ(sheet.frames[0].name, "good.png");
        EXPECT_EQ(sheet.faults.size(), 1u) << bad;
    }
    EXPECT_FALSE(readSheet("{", 64, 64).faults.empty());
    EXPECT_FALSE(readSheet("{}", 64, 64).faults.empty());
}
