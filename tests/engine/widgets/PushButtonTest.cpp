/*
 * Follows a button through touches, changes of state and its own removal. The fixture connects one
 * writer to the three signals, and a test reads the story with told(), which also empties it, so
 * each check sees only what came since the last one. A press and a release also tell whether the
 * finger was on the plate. Most tests touch the plate's middle at (200, 100); it reaches from 120
 * to 280 across and from 75 to 125 upwards.
 */
#include "engine/widgets/PushButton.h"

#include "engine/Finger.h"
#include "engine/nodes/Sprite.h"

#include <gtest/gtest.h>

#include <utility>

namespace {

using State = PushButton::State;

class PushButtonTest : public testing::Test {
protected:
    /// A plate of 160 x 50 around (200, 100) that writes down its events.
    PushButton& add(PushButtonOptions options = {}) {
        if (options.image.empty()) options.image = "button_green_160_50_normal";
        PushButton& button = test.scene().make<PushButton>(std::move(options));
        button.setPosition({200, 100});
        // The returned handler keeps the bare pointer to the event's name, so only string literals
        // may be passed here.
        const auto note = [this](const char* event) {
            return [this, event](const PushButton::Press& press) {
                story += event + std::string(press.inside ? " " : " outside ");
            };
        };
        button.pressed.connect(button.scope(), note("pressed"));
        button.released.connect(button.scope(), note("released"));
        button.clicked.connect(button.scope(), note("clicked"));
        return button;
    }
    std::string told() { return std::exchange(story, {}); }

    TestEngine test;
    std::string story;
};

TEST_F(PushButtonTest, TellsWhatTheFingerDoes) {
    add();
    { Finger beside(test, {300, 100}); }
    EXPECT_EQ(told(), "");
    {
        Finger finger(test, {200, 100});
        EXPECT_EQ(told(), "pressed ");
        finger.move({100, 0});
        EXPECT_EQ(told(), "released outside ");
        // Back at 210 the finger is on the plate again, and the same touch presses it a second
        // time.
        finger.move({-90, 0});
        EXPECT_EQ(told(), "pressed ");
    }
    EXPECT_EQ(told(), "released clicked ");
    { Finger(test, {200, 100}).move({100, 0}); }
    EXPECT_EQ(told(), "pressed released outside ");
}

TEST_F(PushButtonTest, AStateWithoutItsOwnShowsTheNormalOnes) {
    PushButton& button = add({.pressedImage = "button_blue_100_30_pressed", .text = Finished{"OK"}});
    button.setLabel(State::Disabled, {.text = Finished{"later"}});
    // Gives the first visible caption, so it tells what is seen only if the states don't show
    // theirs together. A state without a caption of its own has no label here.
    const auto shown = [&] {
        for (const State state : {State::Normal, State::Pressed, State::Disabled})
            if (const Label* label = button.label(state); label && label->isVisible()) return label->text();
        return std::string();
    };
    EXPECT_EQ(shown(), "OK");
    {
        Finger finger(test, {200, 100});
        EXPECT_EQ(shown(), "OK");
        EXPECT_EQ(button.size(), (Size{100, 30}));
        // The normal caption moves to the middle of the smaller pressed plate, 100 x 30.
        EXPECT_EQ(button.label()->position(), (Vec2{50, 15}));
    }
    EXPECT_EQ(button.size(), (Size{160, 50}));
    button.setEnabled(false);
    EXPECT_EQ(shown(), "later");
    EXPECT_EQ(button.size(), (Size{160, 50}));
    button.setText(Finished{"both"});
    // One call replaces the caption of the disabled state, too, not only the normal one.
    EXPECT_EQ(shown(), "both");
    EXPECT_EQ(button.label()->text(), "both");
}

TEST_F(PushButtonTest, ACaptionShrinksToItsPlate) {
    const Finished longText{"Gebäude beschleunigen"};
    PushButton& button = add({.text = Finished{"OK"}});
    EXPECT_EQ(button.label()->scale().x, 1);
    button.setText(longText);
    // A strip as wide as the caption, taken to the screen, shows its width after scaling. It must
    // fit between the plate's edges at 120 and 280.
    const Rect caption = button.label()->toScreen().box({0, 0, button.label()->size().width, 1});
    EXPECT_GT(caption.x, 120);
    EXPECT_LT(caption.right(), 280);

    PushButton& icon = add({.text = longText, .textOffset = {0, -40}});
    EXPECT_EQ(icon.label()->scale().x, 1) << "beneath the picture there is room";
    { Finger tap(test, {200, 60}); }
    // The tap at y = 60 lies below the plate, which ends at 75, so it is the caption that takes
    // it.
    EXPECT_EQ(told(), "pressed released clicked ");
}

TEST_F(PushButtonTest, IsNotPressedWhileDisabled) {
    PushButton& button = add({.enabled = false});
    { Finger finger(test, {200, 100}); }
    EXPECT_EQ(told(), "");
    button.setTouchable(true);  // it keeps the touch from what lies beneath
    {
        Finger finger(test, {200, 100});
        button.setEnabled(true);
    }
    EXPECT_EQ(told(), "") << "what began while it rested stays without effect";
    {
        Finger finger(test, {200, 100});
        button.setEnabled(false);
    }
    EXPECT_EQ(told(), "pressed ") << "no click from a button that was switched off under the finger";
    button.setEnabled(true);
    // The press was broken off without a release, and the button must not come back looking
    // pressed.
    EXPECT_EQ(button.state(), State::Normal);
}

TEST_F(PushButtonTest, MayRemoveItselfOrLeaveWhileItIsPressed) {
    PushButton& button = add();
    // Declared outside the block, so that the button outlives the finger that still presses it.
    // The reference stays valid, as the same node returns to the scene.
    std::unique_ptr<Node> kept;
    {
        Finger finger(test, {200, 100});
        kept = button.detach();
    }
    test.scene().add(std::move(kept));
    EXPECT_EQ(button.state(), State::Normal);
    EXPECT_EQ(told(), "pressed ");

    // The button leaves the scene in the middle of telling its click. Afterwards only the scene is
    // asked, no longer the button.
    button.onClicked([&] { button.remove(); });
    { Finger finger(test, {200, 100}); }
    EXPECT_EQ(told(), "pressed released clicked ");
    EXPECT_TRUE(test.scene().children().empty());
}

}  // namespace
