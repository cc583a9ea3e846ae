/*
 * Sets rich text from markup or from ready runs and checks its size, the place of nodes set into
 * it and the tapping of links. Plain labels with the same words serve as the measure. The taps go
 * through the engine's touches and are followed by a frame.
 */
#include "engine/text/RichText.h"

#include "engine/TestEngine.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Label.h"

#include <gtest/gtest.h>

namespace {

class RichTexts : public testing::Test {
protected:
    RichText& add(RichTextOptions options) { return test.scene().make<RichText>(std::move(options)); }

    TestEngine test;
};

}  // namespace

TEST_F(RichTexts, KnowTheirSizeAtOnce) {
    RichText& text = add({});
    text.setMarkup("<font color='red'>Gate</font> and wall<br/>two");
    const Size plain = Label::measure({.text = Finished{"Gate and wall\ntwo"}});
    EXPECT_NEAR(text.size().width, plain.width, 1);
    EXPECT_EQ(text.size().height, plain.height);

    text.setWidth(60);
    EXPECT_LE(text.size().width, 60);
    EXPECT_GT(text.size().height, plain.height);
    text.setMarkup("<div align='center'>a</div>");
    // Centred text takes up the whole width it was given, unlike the text before, which may be
    // narrower.
    EXPECT_EQ(text.size().width, 60);
    text.setMarkup("");
    EXPECT_EQ(text.size(), Size{});
}

TEST_F(RichTexts, NodesStandWhereTheTextNamesThem) {
    Node* icon = nullptr;
    // Called with the name from the markup; the text takes over the node it returns. The raw
    // pointer only watches it, so once the markup changes the test asks for the child by name
    // instead.
    RichText& text = add({.nodeFor = [&](const std::string& name) {
        auto node = std::make_unique<Node>();
        node->setName(name);
        node->setSize({30, 40});
        node->setAnchor({0.5f, 0.5f});
        icon = node.get();
        return node;
    }});
    text.setMarkup("Gate <node name='icon'/> wall");
    ASSERT_NE(icon, nullptr);
    EXPECT_EQ(icon->name(), "icon");
    EXPECT_NEAR(icon->box().x, Label::measure({.text = Finished{"Gate "}}).width, 1);
    // The node is higher than the letters and so sets the height of the line.
    EXPECT_EQ(text.size().height, 40);
    EXPECT_NEAR(icon->box().y, 0, 0.6f);

    text.setWidth(50);
    // Gate and the 30 points of the node do not fit into 50 together, so the node moves to the
    // start of a line.
    EXPECT_NEAR(icon->box().x, 0, 0.1f);
    text.setMarkup("none");
    EXPECT_EQ(text.child("icon"), nullptr);
}

TEST_F(RichTexts, PlayersTextIsShownAsItIsAndItsLinksCanBeTapped) {
    std::string tapped;
    RichText& text = add({.onLink = [&](const std::string& link) { tapped += link + ' '; }});
    // Runs are not read as markup: the <br/> is shown as it stands, which is why the height stays
    // that of one line.
    text.setRuns({{.text = "<br/>: "}, {.text = "the old castle", .link = "12:7"}});
    const float line = Label::measure({.text = Finished{"a"}}).height;
    EXPECT_EQ(text.size().height, line);

    const auto tap = [&](Vec2 point) {
        test.engine.touches().tap(point);
        test.frame();
    };
    tap({10, 10});
    EXPECT_EQ(tapped, "");
    tap({text.size().width - 10, 10});
    EXPECT_EQ(tapped, "12:7 ");

    // On two lines it is still one link.
    text.setWidth(text.size().width - 10);
    ASSERT_EQ(text.size().height, 2 * line);
    // The y axis points upwards, so the first tap meets the second line and the next one the first
    // line. With the tap from before, the link is reported three times.
    tap({10, 10});
    tap({text.size().width - 10, line + 10});
    EXPECT_EQ(tapped, "12:7 12:7 12:7 ");
}
