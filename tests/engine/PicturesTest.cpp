/*
 * Checks that get replaces a missing picture, by a named one if given, while find comes back
 * empty.
 */
#include "engine/Pictures.h"

#include "engine/Resources.h"
#include "engine/TestEngine.h"

#include <gtest/gtest.h>

namespace {

class PicturesTest : public testing::Test {
protected:
    // Stands first so that the window exists before the pictures are made; they in turn need the
    // resources.
    Window& window = TestEngine::window();
    Resources resources{{PROJECT_FOLDER "/assets"}};
    Pictures pictures{resources};
};

}  // namespace

TEST_F(PicturesTest, AMissingPictureIsReplaced) {
    EXPECT_EQ(pictures.get("button_green_160_50_normal").size, (Size{160, 50}));
    EXPECT_FALSE(pictures.find("nobody drew this.png"));
    EXPECT_TRUE(pictures.get("nobody drew this.png"));
    EXPECT_EQ(pictures.get("nobody drew this.png", "button_green_160_50_normal").size, (Size{160, 50}));
}
