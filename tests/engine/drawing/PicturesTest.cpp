#include "engine/drawing/Pictures.h"

#include "base/Clock.h"
#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "engine/Pixels.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace {

std::string pngOf(int width, int height, Color color) {
    Image image(width, height);
    // Takes r, g, b and a as four bytes in a row, in the order of the image's pixels.
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) std::copy_n(&color.r, 4, &image.pixels[i]);
    return writePng(image);
}

class PicturesTest : public testing::Test {
protected:
    PicturesTest() {
        write("images/table.json", R"({"listed_*.png": ["plate red", 30, 20]})");
        write("images/plain.png", pngOf(6, 4, red));
        write("images/ui/sheet.png", pngOf(32, 32, green));
        // The frame plain.png is 5 by 5 where the file of that name is 6 by 4. out.png would end
        // at 30 + 9 = 39, beyond the sheet's 32 columns.
        write("images/ui/sheet.plist",
              R"({"frames": {"frame.png": {"frame": {"x": 0, "y": 0, "w": 9, "h": 8}},
                                                      "plain.png": {"frame": {"x": 0, "y": 0, "w": 5, "h": 5}},
                                                      "out.png": {"frame": {"x": 30, "y": 0, "w": 9, "h": 8}}}})");
        write("images/broken.png", pngOf(6, 4, red).substr(0, 60));
        // The folder was still empty when `resources` was built.
        resources.rebuild();
        pictures = std::make_unique<Pictures>(resources);
    }

    void write(const std::string& name, const std::string& content) { files::write(folder / name, content); }
    /// As the frame loop does it, once the threads are ready.
    void deliver() {
        pictures->finishDecoding();
        pictures->deliver(clock);
    }
    std::vector<std::string> loaded() const {
        std::vector<std::string> names;
        for (const auto& entry : pictures->describe()) names.push_back(entry.name);
        return names;
    }

    // The order matters: the folder exists before `resources` is given its path, and `pictures` is
    // destroyed before the resources it was made with.
    TemporaryFolder folder;
    Window& window = TestEngine::window();
    Resources resources{{folder.path()}};
    std::unique_ptr<Pictures> pictures;
    ManualClock clock;
    Scope scope;
};

}  // namespace

TEST_F(PicturesTest, FilesThenListedStandInsThenTheFallback) {
    EXPECT_EQ(pixel(pictures->get("plain.png").texture->read(), 0, 0), red);
    EXPECT_EQ(pictures->get("any/folder/plain").texture, pictures->get("plain.png").texture);
    EXPECT_EQ(pictures->get("listed_1.png", "plain.png").size, (Size{30, 20}));
    EXPECT_EQ(pictures->get("unknown.png", "plain.png").size, (Size{6, 4}));
    EXPECT_EQ(pictures->get("unknown_40_50.png", "unknown too.png").size, (Size{40, 50}));
    EXPECT_FALSE(pictures->has("unknown_40_50.png") || pictures->find("unknown_40_50.png"));
    EXPECT_EQ(pictures->get("broken.png").size, (Size{80, 80}));
}

TEST_F(PicturesTest, FramesOfALoadedSheetComeFirst) {
    EXPECT_FALSE(pictures->has("#frame.png"));
    EXPECT_FALSE(pictures->loadSheet("plain.png"));
    ASSERT_TRUE(pictures->loadSheet("ui/sheet.plist"));
    EXPECT_EQ(pictures->find("#frame.png").size, (Size{9, 8}));
    EXPECT_EQ(pictures->find("plain").size, (Size{5, 5}));
    EXPECT_FALSE(pictures->has("#out.png") || pictures->has("#sheet.png"));

    pictures->freeSheet("sheet");
    EXPECT_FALSE(pictures->has("frame.png"));
    EXPECT_EQ(pictures->find("plain").size, (Size{6, 4}));
}

TEST_F(PicturesTest, LoadingBesideTheFrameLoopCountsEveryName) {
    std::vector<int> steps;
    const auto note = [&](int done, int all) { steps.push_back(done * 100 + all); };
    pictures->get("plain.png");
    pictures->load(scope, {"plain.png", "sheet", "sheet.plist", "nowhere.png", "broken.png"}, note);
    EXPECT_EQ(steps, (std::vector{105, 205}));  // the one that is there and the one that will never be
    deliver();
    // Both spellings of the sheet and the broken file count as done, or a loading bar would stop
    // short of 5.
    EXPECT_EQ(steps, (std::vector{105, 205, 305, 405, 505}));
    EXPECT_TRUE(pictures->has("#frame.png"));

    steps.clear();
    pictures->load(scope, {"sheet"}, note);
    // An empty list still calls back once, with 0 of 0, so whoever waits for the end gets it.
    pictures->load(scope, {}, note);
    EXPECT_EQ(steps, (std::vector{101, 0}));
}

TEST_F(PicturesTest, WhoAskedMayBeGoneOrMayNotWait) {
    auto owner = std::make_unique<Scope>();
    int calls = 0;
    const auto count = [&](int, int) { ++calls; };
    // The owner is gone before delivery, so its callback is left out, yet the sheet itself is
    // kept. The one call counted below comes from listed_1.png.
    pictures->load(*owner, {"sheet"}, count);
    owner.reset();
    pictures->load(scope, {"listed_1.png"}, count);
    // Wanted before its delivery, the picture has to be there at once. What arrives later must not
    // replace it, or holders would have two textures for one name.
    const Picture early = pictures->get("listed_1.png");
    deliver();
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(pictures->has("#frame.png"));
    EXPECT_EQ(pictures->get("listed_1.png").texture, early.texture);

    pictures->load(scope, {"listed_2.png"}, [](int, int) { throw std::runtime_error("no such part"); });
    pictures->load(scope, {"listed_2.png"}, count);
    deliver();
    EXPECT_EQ(calls, 2) << "whoever fails keeps nobody else waiting";

    pictures->load(scope, {"listed_3.png"}, count);
    pictures.reset();
    EXPECT_EQ(calls, 2);
}

TEST_F(PicturesTest, ADownloadedFileBecomesAPicture) {
    std::vector<Size> sizes;
    const auto note = [&](const Picture& picture) { sizes.push_back(picture.size); };
    pictures->decode(scope, pngOf(7, 3, blue), note);
    deliver();
    pictures->decode(scope, "404 not found", note);
    deliver();
    EXPECT_EQ(sizes, (std::vector<Size>{{7, 3}, {0, 0}}));
}

TEST_F(PicturesTest, AFrameTakesInAsManyAsFitIntoItsTime) {
    int arrived = 0;
    pictures->load(scope, {"plain.png", "sheet", "broken.png", "listed_1.png"}, [&](int done, int) {
        arrived = done;
        // The first delivery stops after two pictures, at 0.003 + 0.003 s, so its limit lies
        // somewhere from 3 to 6 ms. The third picture costs 0.1 s and ends the next delivery by
        // itself: one is taken in even if it overruns the time, so loading goes on.
        clock.pass(done < 3 ? 0.003 : 0.1);
    });
    for (const int expected : {2, 3, 4}) {
        deliver();
        EXPECT_EQ(arrived, expected);
    }
}

TEST_F(PicturesTest, FreesWhatNobodyHolds) {
    Picture held = pictures->get("plain.png");
    pictures->get("listed_1.png");
    pictures->loadSheet("sheet");
    pictures->get("listed_2.png");
    // Nobody holds this one, but it is marked to stay, while listed_1.png and the sheet go.
    pictures->keep("listed_2.png");
    pictures->freeUnused();
    EXPECT_EQ(loaded(), (std::vector<std::string>{"listed_2.png", "plain.png"}));
    EXPECT_FALSE(pictures->has("#frame.png"));

    held = {};
    pictures->freeUnused();
    EXPECT_EQ(loaded(), std::vector<std::string>{"listed_2.png"});
    EXPECT_EQ(pictures->get("plain.png").size, (Size{6, 4}));
}
