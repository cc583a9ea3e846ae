/*
 * Draws small pictures and a button through shaders and reads the colour back from the finished
 * frame. Faults in a shader's code are looked for among the logged errors after something was
 * drawn with it.
 */
#include "engine/drawing/Shader.h"

#include "base/LoggedErrors.h"
#include "engine/Pixels.h"
#include "engine/Resources.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/PushButton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>

namespace {

Color seenThrough(std::shared_ptr<const Shader> shader, Color color, Color tint = white) {
    Drawing drawing;
    Sprite& sprite = drawing.scene().make<Sprite>(pictureOf(1, {color}));
    // One pixel scaled to 20 covers 40 to 60 on both axes, so the point read at 50 is well inside.
    sprite.setPosition({50, 50});
    sprite.setScale(20);
    sprite.setTint(tint);
    sprite.setShader(std::move(shader));
    return drawing.at(50, 50);
}

TEST(Shader, GreyAndHueKeepTintAndOpacity) {
    // Red weighs 0.299 in the grey: 255 * 0.299 = 76. At alpha 128 over black about half of that
    // is left, 38, and a blue tint keeps the grey in the blue channel alone.
    EXPECT_EQ(seenThrough(Shader::grey(), red), (Color{76, 76, 76}));
    EXPECT_EQ(seenThrough(Shader::grey(), Color{255, 0, 0, 128}), (Color{38, 38, 38}));
    EXPECT_EQ(seenThrough(Shader::grey(), red, blue), (Color{0, 0, 76}));
    EXPECT_EQ(seenThrough(Shader::hue(120), red), green);
    EXPECT_EQ(seenThrough(Shader::hue(77), white), white);
}

TEST(Shader, MakesAButtonGreyInEveryState) {
    Drawing drawing;
    PushButton& button =
        drawing.scene().make<PushButton>(PushButtonOptions{.image = "button_green_160_50_normal"});
    button.setPosition({100, 100});
    const auto isGrey = [&] {
        drawing.drawAgain();
        const Color color = drawing.at(100, 110);
        return color.r == color.g && color.g == color.b;
    };
    EXPECT_FALSE(isGrey());
    button.setShader(Shader::grey());
    EXPECT_TRUE(isGrey());
    button.setEnabled(false);
    EXPECT_TRUE(isGrey());
    button.setShader(nullptr);
    button.setEnabled(true);
    EXPECT_FALSE(isGrey());
}

TEST(Shader, EveryFileOfOursWorks) {
    Drawing drawing;
    LoggedErrors errors;
    const auto files = drawing.engine.resources().list("shaders/");
    // With no files the loop below would pass and test nothing.
    ASSERT_FALSE(files.empty());
    for (const std::string& file : files) {
        drawing.scene().make<Sprite>(pictureOf(1, {red})).setShader(Shader::fromFile(file));
        drawing.frame();
        EXPECT_TRUE(errors.take().empty()) << file;
    }
}

TEST(Shader, FaultyCodeShowsThePlainPictureAndIsLoggedOnce) {
    LoggedErrors errors;
    static int run = 0;  // the window, which outlasts the test, remembers what it has refused
    // 5 is no vec4, so the code can't compile. The number at its end makes it new when the test is
    // repeated in one process, where a shader already refused would log nothing.
    const std::string code = "vec4 look(vec2 at) { return 5; } // " + std::to_string(++run);
    const auto faulty = std::make_shared<Shader>("odd.fsh", code);
    EXPECT_EQ(seenThrough(faulty, red), red);
    // The second drawing must still show red and add no second error.
    EXPECT_EQ(seenThrough(faulty, red), red);
    EXPECT_THAT(errors.take(), testing::ElementsAre(testing::HasSubstr("odd.fsh")));
}

}  // namespace
