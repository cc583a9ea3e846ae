#include "engine/nodes/Animations.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "engine/Resources.h"
#include "engine/TestEngine.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"

#include <gtest/gtest.h>

#include <set>

namespace {

/// Frames as wide as their number.
std::shared_ptr<const Animation> counting(int frames) {
    auto animation = std::make_shared<Animation>();
    for (int i = 1; i <= frames; ++i) animation->frames.push_back({.size = {float(i), 1}});
    animation->interval = 0.1f;
    return animation;
}

}  // namespace

TEST(Animations, TakeTheLoadedFramesElseAFewStandIns) {
    const TemporaryFolder folder;
    files::write(folder / "images/table.json", R"({"figure_*.png": ["figure", 20, 20]})");
    files::write(folder / "fire.png", writePng(Image(30, 10)));
    files::write(folder / "fire.plist", R"({"frames": {"fire_001.png": {"frame": {"w": 1, "h": 1}},
                                                       "fire_003.png": {"frame": {"w": 3, "h": 1}}}})");
    TestEngine::window();
    Resources resources({folder.path()});
    Pictures pictures(resources);
    pictures.loadSheet("fire");
    Animations animations(pictures);

    // With three digits the names run from fire_001 to fire_003. The sheet lacks 002, so two
    // frames remain, the second 3 wide, and they last 2/24 of a second in all.
    const auto fire = animations.make("fire", 3, {.digits = 3});
    ASSERT_EQ(fire->frames.size(), 2u);
    EXPECT_EQ(fire->frames[1].size.width, 3);
    EXPECT_FLOAT_EQ(fire->seconds(), 2.0f / 24);

    std::set<const Texture*> textures;
    const auto figure = animations.make("figure", 16);
    for (const Picture& frame : figure->frames) textures.insert(frame.texture.get());
    EXPECT_EQ(figure->frames.size(), 16u);
    EXPECT_EQ(textures.size(), 4u);
    EXPECT_TRUE(animations.make("nobody", 3)->frames.empty());

    animations.keep("fire", fire);
    EXPECT_EQ(animations.find("fire"), fire);
    animations.drop("fire");
    EXPECT_EQ(animations.find("fire"), nullptr);
}

TEST(Animations, ASpritePlaysThemInStepWithTime) {
    TestEngine test;
    auto& once = test.scene().make<Sprite>(Picture());
    auto& endless = test.scene().make<Sprite>(Picture());
    auto& empty = test.scene().make<Sprite>(Picture());
    once.run(act::play(counting(3)));
    endless.run(act::forever(act::play(counting(3))), 7);
    // No frames means no waiting: the sequence reaches hide() within the first frame.
    empty.run(act::sequence({act::play(counting(0)), act::hide()}));
    test.frame();
    EXPECT_EQ(once.size().width, 1);
    EXPECT_FALSE(empty.isVisible());
    // Each step is one interval. With the first frame the widths run 1, 2, 3, 3, 3 when played
    // once and 1, 2, 3, 1, 2 when repeated.
    for (const auto& [seconds, first, second] :
         {std::tuple{0.1, 2, 2}, {0.1, 3, 3}, {0.1, 3, 1}, {0.1, 3, 2}}) {
        test.pass(seconds);
        EXPECT_EQ(once.size().width, first);
        EXPECT_EQ(endless.size().width, second);
    }
    // The 7 given to run() picks the action to stop; the sprite keeps the frame it had reached.
    endless.stop(7);
    test.pass(0.2);
    EXPECT_EQ(endless.size().width, 2);
}
