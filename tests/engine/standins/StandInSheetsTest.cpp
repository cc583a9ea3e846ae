/*
 * Checks the pictures drawn where art has not been delivered: how sheets asked for together are
 * packed onto common pages, when such pages are let go, and whether the drawings behind the tables
 * in assets are complete and distinct. The fixture writes small tables and a little delivered art
 * into a folder; load() starts the work and deliver() completes it. The tests on avatars and
 * battles read the assets folder, relative to the directory they run in, and do without the
 * fixture.
 */
#include "engine/standins/StandInSheets.h"

#include "base/Clock.h"
#include "base/Files.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"
#include "engine/Pixels.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Pictures.h"
#include "engine/standins/StandIns.h"

#include <gtest/gtest.h>

#include <set>

namespace {

class StandInSheetsTest : public testing::Test {
protected:
    StandInSheetsTest() {
        files::write(folder / "images/looks.json", R"({"MS#_*.png": ["figure field", 100, 100],
            "BS#_*.png": ["figure", 20, 20], "red.png": ["box red", 8, 6], "map_??.png": ["box green", 16, 16]})");
        // The @ stands for the name of the sheet, and a pair gives a pattern with its count: map
        // holds map_01 and map_02.
        files::write(folder / "images/sheets.json", R"({"frameTables": ["frames.json"], "sheets": {
            "MS#": ["@_run_*"], "ui": ["red.png", "unlisted.png"], "map": [["@_##.png", 2]],
            "BS#": [["@_run_#.png", 2]]}})");
        files::write(folder / "frames.json", R"({"MS1_run_back": {"num": 16}, "MS1_other": {"num": 2},
            "MS2_run_back": {"num": 2}, "MS3_run_back": {"num": 2}})");
        // Delivered art: one loose picture, and a sheet MS3 with only one of the two frames in the
        // table.
        files::write(folder / "map_02.png", writePng(Image(5, 5)));
        files::write(folder / "MS3.png", writePng(Image(9, 9)));
        files::write(folder / "MS3.plist",
                     R"({"frames": {"MS3_run_back_1.png": {"frame": {"w": 3, "h": 3}}}})");
        // The resources were built before this body wrote the files and have to look again.
        resources.rebuild();
    }

    void load(std::vector<std::string> names) {
        pictures.load(scope, std::move(names), [this](int done, int all) {
            steps.push_back(done);
            if (done == all) wasReadyAtLastStep = pictures.has("#MS1_run_back_1.png");
        });
    }
    void deliver() {
        pictures.finishDecoding();
        pictures.deliver(clock);
    }
    const Texture* pageOf(const char* frame) { return pictures.find(frame).texture.get(); }

    // Fields are built from top to bottom and destroyed in reverse: resources needs the folder,
    // and pictures needs resources.
    TemporaryFolder folder;
    Window& window = TestEngine::window();
    Resources resources{{folder.path()}};
    Pictures pictures{resources};
    ManualClock clock;
    Scope scope;
    std::vector<int> steps;
    bool wasReadyAtLastStep = false;
};

}  // namespace

TEST_F(StandInSheetsTest, ThoseAskedForTogetherShareAPageAndDeliveredArtComesFirst) {
    ASSERT_TRUE(pictures.loadSheet("MS2"));
    // Eight names make eight steps, though MS1 is named twice, once with a folder and once with an
    // ending, and MS4 has no row in the table.
    load({"soldiers/MS1", "MS1.plist", "MS2", "MS3", "MS4", "ui", "map", "BS1"});
    EXPECT_FALSE(pictures.has("#MS1_run_back_1.png"));
    deliver();
    EXPECT_EQ(steps, (std::vector{1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_TRUE(wasReadyAtLastStep);

    // MS2 was loaded alone before and now shares the common page. The delivered map_02 is on it as
    // well, in its own size.
    for (const char* frame :
         {"#MS1_run_back_16", "#MS2_run_back_1", "#red", "#map_01", "#map_02", "#BS1_run_2"})
        EXPECT_EQ(pageOf(frame), pageOf("#MS1_run_back_1")) << frame;
    for (const char* frame : {"#MS1_run_back_17", "#MS1_other_1", "#unlisted", "#MS3_run_back_2"})
        EXPECT_FALSE(pictures.has(frame)) << frame;
    EXPECT_EQ(pictures.find("#MS3_run_back_1").size, (Size{3, 3}));
    EXPECT_EQ(pictures.find("#map_02").size, (Size{5, 5}));
}

TEST_F(StandInSheetsTest, ATrimmedFrameShowsWhatThePictureAloneWould) {
    load({"MS1", "MS2", "ui"});
    deliver();
    const Picture frame = pictures.find("#MS1_run_back_1");
    EXPECT_EQ(frame.size, (Size{100, 100}));
    // Less than a third of the full square is stored, as the empty border is cut off.
    EXPECT_LT(frame.part.width * frame.part.height, 100 * 100 / 3);

    const Image alone = StandIns(resources).draw("MS1_run_back_1.png"), page = frame.texture->read();
    int different = 0;
    for (int y = 0; y < alone.height; ++y)
        for (int x = 0; x < alone.width; ++x) {
            // Image rows run down and points run up, so row 0 is looked up at 99.5. The halves aim
            // at the middle of a texel.
            const Vec2 point{float(x) + 0.5f, 99.5f - float(y)}, texel = frame.texelAt(point);
            const int opacity = frame.shown().contains(point) ? page.at(int(texel.x), int(texel.y))[3] : 0;
            different += opacity != alone.at(x, y)[3];
        }
    EXPECT_LT(different, 5);  // rounding at the outline
}

TEST_F(StandInSheetsTest, PagesStayWhileAnyOfTheirSheetsIsWanted) {
    load({"MS1", "ui"});
    load({"MS1"});
    deliver();
    EXPECT_EQ(steps.size(), 3u);
    EXPECT_EQ(pictures.describe().size(), 1u);

    // A picture in use keeps the whole page, also the frames of MS1 beside it, even when its own
    // sheet has been freed.
    Picture held = pictures.find("#red");
    pictures.freeSheet("ui");
    pictures.freeUnused();
    EXPECT_TRUE(pictures.has("#MS1_run_back_1"));
    held = {};
    pictures.freeUnused();
    EXPECT_FALSE(pictures.has("#MS1_run_back_1"));
    EXPECT_TRUE(pictures.describe().empty());
}

TEST(Atlas, WhatDoesNotFitGoesOntoFurtherPages) {
    TestEngine::window();
    std::vector<LoosePicture> pictures;
    for (int number = 1; number <= 9; ++number) {
        Image image(20, 10 + 2 * number);
        // Fills the opacity with the number too, so a single texel tells whose it is. With a rim
        // of one texel the nine take up 22 x 198 = 4356 texels, more than the 64 x 64 = 4096 of a
        // page.
        std::fill(image.pixels.begin(), image.pixels.end(), number);
        pictures.push_back(
            {{std::to_string(number)}, std::make_shared<Cutting>(image), {20, float(10 + 2 * number)}});
    }
    const Atlas atlas = packAtlas(pictures, 64);
    EXPECT_GT(atlas.pages.size(), 1u);
    ASSERT_EQ(atlas.frames.size(), 9u);
    for (const auto& [name, page, picture] : atlas.frames) {
        const Rect& part = picture.part;
        ASSERT_LT(part.top(), atlas.pages[page].height);
        const Image texels = atlas.pages[page].makeTexture()->read();
        // With the rim that a scaled picture reaches into.
        for (const float x : {part.x - 1, part.right()})
            for (const float y : {part.y - 1, part.top()})
                EXPECT_EQ(std::to_string(texels.at(int(x), int(y))[3]), name);
    }
}

TEST(AvatarStandIns, EachSheetIsOneSmallPageWithAllItsFrames) {
    constexpr int largest = 2 << 20;  // bytes
    const Resources resources({"assets"});
    const StandIns standIns(resources);
    const std::pair<const char*, std::size_t> sheets[] = {
        {"Actor_3012", 3 * (16 + 32 + 32 + 24)}, {"Weapon_2102", 3 * (16 + 32 + 32 + 24) + 2 * 16},
        {"Wing_1205", 3 * (16 + 32 + 32 + 24)},  {"Mounts_8", 2 * 3 * (32 + 24)},
        {"Mounts_512", 2 * 3 * (32 + 24)},       {"NPC_model_10002", 24 + 59}};
    for (const auto& [sheet, frames] : sheets) {
        std::vector<LoosePicture> poses;
        for (const auto& animation : standIns.contentOf(sheet))
            for (LoosePicture& pose : standIns.drawPoses(animation)) poses.push_back(std::move(pose));
        const Atlas atlas = packAtlas(std::move(poses), longestImageSide);
        ASSERT_EQ(atlas.pages.size(), 1u) << sheet;
        EXPECT_LE(atlas.pages[0].width * atlas.pages[0].height * 4, largest) << sheet;
        EXPECT_EQ(atlas.frames.size(), frames) << sheet;
    }
}

TEST(BattleStandIns, EveryAnimationOfAModelHasItsLookAndItsSheet) {
    const Resources resources({"assets"});
    const StandIns standIns(resources);
    // The buff sheet is set from the start, since the loop below derives sheets only from the ids
    // of models.
    std::set<std::string> sheets{"buff"}, frames;
    std::vector<std::string> wanted;
    for (const std::string table : {"Hero", "Soldier", "Effect", "Buff"}) {
        const Data rows = readJson(resources.read(table + "AnimationConfig.json").value()).data;
        for (const auto& [id, row] : rows.entries()) {
            // Asked for each row, before the ids whose sheet is not checked are skipped.
            EXPECT_TRUE(standIns.lists(id + "_1.png")) << id;
            const bool isOfModel = id.starts_with('M') || table == "Soldier";
            if (!isOfModel || id.find("_skill2_back") != id.npos || id.find("_skill2_front") != id.npos)
                continue;
            // Cuts behind the model's name: an id like blue_MS1_run_back gives blue_MS1, as the
            // search for the underscore starts at the M. Effects are looked for in a sheet of
            // their own.
            sheets.insert(id.substr(0, id.find('_', id.find('M'))) + (table == "Effect" ? "_effect" : ""));
            wanted.push_back(id + "_1.png");
        }
    }
    for (const std::string& sheet : sheets)
        for (const auto& animation : standIns.contentOf(sheet)) frames.insert(animation[0]);
    for (const std::string& frame : wanted) EXPECT_TRUE(frames.contains(frame)) << frame;
}

TEST(BattleStandIns, NoTwoModelsBuffsOrPosesLookAlike) {
    const Resources resources({"assets"});
    const StandIns standIns(resources);
    std::vector<std::string> names;
    for (const auto& [family, count] :
         {std::pair{"MH", 31}, {"MCH", 13}, {"blue_MS", 25}, {"red_MS", 25}, {"MC", 25}})
        for (int number = 1; number <= count; ++number)
            names.push_back(family + std::to_string(number) + "_stand_front_1.png");
    for (const std::string action : {"run", "attack", "hurt", "float", "dead"})
        for (const char* rest : {"_front_2.png", "_front_3.png", "_back_2.png"})
            names.push_back("blue_MS1_" + action + rest);
    for (const auto& buff : standIns.contentOf("buff")) names.push_back(buff[0]);

    // Holds whole pixel arrays, so insert() reports a duplicate only when two drawings agree in
    // each byte.
    std::set<decltype(Image::pixels)> seen;
    for (const std::string& name : names) EXPECT_TRUE(seen.insert(standIns.draw(name).pixels).second) << name;
}

TEST(BattleStandIns, AHeroWearsTheColourOfThePortrait) {
    const Resources resources({"assets"});
    const StandIns standIns(resources);
    for (const auto& [frame, channel] :
         {std::pair{"MH9_stand_back_1.png", 0}, {"MH3_stand_back_1.png", 1}, {"MH1_stand_back_1.png", 2}}) {
        const Image image = standIns.draw(frame);
        // One spot on the robe, counted from the top left. The position of the largest among its
        // first three bytes is compared: 0 for red, 1 for green, 2 for blue. The opacity is left
        // out, as it would win.
        const std::uint8_t* robe = image.at(70, 78);
        EXPECT_EQ(std::max_element(robe, robe + 3) - robe, channel) << frame;
    }
}
