/*
 * Checks how rich text breaks its lines and which link a touch on it reports.
 */
#include "ui/widgets/QVRichText.h"

#include "engine/Finger.h"
#include "engine/TestEngine.h"

#include <gtest/gtest.h>

TEST(QVRichText, FillsItsLinesToTheLastLetter) {
    TestEngine test;
    const Size letter = Label::measure({.text = Finished{"m"}});
    // Two lines come out only if the newline starts none of its own and words may break at any
    // letter: 18 letters and a space do not fill two lines of ten.
    const auto text = createRichText({.text = "mmmmmm\nmmmmmm mmmmmm", .width = letter.width * 10});
    EXPECT_EQ(text->size().height, 2 * letter.height);
}

TEST(QVRichText, TellsWhichLinkWasTapped) {
    TestEngine test;
    auto& text = test.scene().add(createRichText({.text = "Join <a link=guild_12>Wolves</a>"}));
    std::string tapped;
    // Adding to the string would reveal a second report; the tap on "Join" must make none.
    text.linkClicked.connect(text.scope(), [&](const std::string& link) { tapped += link; });
    test.frame();
    { const Finger finger(test, {text.size().width - 10, 10}); }
    { const Finger finger(test, {10, 10}); }
    EXPECT_EQ(tapped, "guild_12");
}
