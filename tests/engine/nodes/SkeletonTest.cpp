/*
 * Loads a jointed figure from three files of one name, a JSON description, an atlas and an image,
 * and plays its movements. The fixture writes the files into a folder of its own that is put in
 * front of the engine's other roots. One test follows an arm's rotation over time, the other feeds
 * broken descriptions and expects no figure and a line in the log.
 */
#include "engine/nodes/Skeleton.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "engine/Resources.h"
#include "engine/TestEngine.h"
#include "engine/drawing/ImageFile.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// The hand's tracks are malformed, a key without values and a word in place of a list, and still
// the figure must load and play.
constexpr const char* good = R"({
    "parts": [{"name": "arm", "image": "arm", "at": [50, 50]}, {"name": "hand", "parent": "arm", "at": [30, 0]}],
    "animations": {"wave": {"seconds": 2, "parts": {"arm": {"turn": [[0, 0], [1, 90], [2, 0]]},
                                                    "hand": {"move": [[0]], "scale": "none"}}}}})";
constexpr const char* atlas = R"({"frames": {"arm": {"frame": {"x": 0, "y": 0, "w": 20, "h": 10}}}})";

class SkeletonTest : public testing::Test {
protected:
    SkeletonTest() { test.engine.resources().addRootInFront(folder.path()); }
    std::unique_ptr<Skeleton> load(const std::string& json) {
        files::write(folder.path() + "/sample.json", json);
        files::write(folder.path() + "/sample.atlas", atlas);
        files::write(folder.path() + "/sample.png", writePng(Image(20, 10)));
        test.engine.resources().rebuild();
        return Skeleton::load("sample");
    }

    // Stands before the engine, so that the folder is destroyed only after the engine is gone.
    TemporaryFolder folder;
    TestEngine test;
};

TEST_F(SkeletonTest, MovesItsPartsForEver) {
    Skeleton& figure = test.scene().add(load(good));
    const Node& arm = *figure.children().front();
    figure.run(act::moveBy(1, {30, 0}));
    figure.play("wave");
    test.pass(1);
    EXPECT_EQ(figure.position(), (Vec2{30, 0})) << "a figure moves its parts while it walks";
    EXPECT_NEAR(arm.rotation(), 90, 1);
    // 2.5 seconds have now passed of a movement of 2, so it is 0.5 into the second round: half way
    // to 90.
    test.pass(1.5);
    EXPECT_NEAR(arm.rotation(), 45, 3);
    // An unknown name stops the movement where it is; half a second more would have brought the
    // arm to 90.
    figure.play("unknown");
    test.pass(0.5);
    EXPECT_NEAR(arm.rotation(), 45, 3);
}

TEST_F(SkeletonTest, BrokenFilesMakeNoneAndAreNamedInTheLog) {
    EXPECT_EQ(Skeleton::load("nobody"), nullptr);
    // Grows to 301 parts, which must be refused just like the two mebibytes of blanks at the end
    // of the list.
    std::string many = R"({"parts": [{"name": "a"})";
    for (int i = 0; i < 300; ++i) many += R"(, {"name": "b"})";
    const std::string broken[] = {
        "", "{", "[]", R"({"parts": 3})", R"({"animations": {}})", many + "]}", std::string(2 << 20, ' ')};
    LoggedErrors errors;
    for (const std::string& json : broken) {
        EXPECT_EQ(load(json), nullptr) << json.substr(0, 30);
        EXPECT_THAT(errors.take(), testing::Contains(testing::HasSubstr("sample.json")))
            << json.substr(0, 30);
    }
}

}  // namespace
