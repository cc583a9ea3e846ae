/*
 * Types into text fields through the window's events and checks the text, the signals and who is
 * typing. Each type() and press() posts one event and runs a frame, in which it is handled. Only
 * one field types at a time, and it hears keys from beginTyping() or a tap until Return, a touch
 * elsewhere or another field ends it. The signals of all fields of a test go into one story.
 */
#include "engine/widgets/TextField.h"

#include "engine/Finger.h"

#include <gtest/gtest.h>

#include <utility>

namespace {

class TextFieldTest : public testing::Test {
protected:
    /// A field of 150 x 30 around (200, 100) that writes down its events.
    TextField& add(TextFieldOptions options = {}) {
        TextField& field = test.scene().make<TextField>(std::move(options));
        field.setPosition({200, 100});
        const auto note = [this](const char* event) { return [this, event] { story += event; }; };
        field.began.connect(field.scope(), note("began "));
        field.changed.connect(field.scope(), note("changed "));
        field.returned.connect(field.scope(), note("returned "));
        field.ended.connect(field.scope(), note("ended "));
        return field;
    }
    void type(const std::string& text) {
        test.window().post(TextEvent{text});
        test.frame();
    }
    void press(const std::string& key) {
        test.window().post(KeyEvent{key});
        test.frame();
    }
    std::string told() { return std::exchange(story, {}); }

    TestEngine test;
    std::string story;
};

TEST_F(TextFieldTest, TakesWhatIsTypedBetweenATapAndReturn) {
    TextField& field = add();
    type("lost");
    { Finger tap(test, {200, 100}); }
    type("Zo");
    type("ë");
    press("Backspace");
    press("Return");
    type("lost");
    // Backspace takes the whole ë, though it has two bytes in UTF-8. What was typed before the tap
    // and after Return is lost.
    EXPECT_EQ(field.text(), "Zo");
    EXPECT_EQ(told(), "began changed changed changed returned ended ");
}

TEST_F(TextFieldTest, ATouchElsewhereOrAnotherFieldEndsIt) {
    TextField& field = add();
    TextField& other = add({.size = {0, 0}});
    other.setPosition({});
    field.beginTyping();
    { Finger same(test, {200, 100}); }
    EXPECT_TRUE(field.isTyping());
    { Finger elsewhere(test, {600, 100}); }
    EXPECT_FALSE(field.isTyping());
    // The tap on the field that was already typing has neither ended nor begun it again.
    EXPECT_EQ(told(), "began ended ");

    field.beginTyping();
    other.beginTyping();
    type("x");
    // The first field ends before the second begins, and the letter reaches only the second.
    EXPECT_EQ(told(), "began ended began changed ");
    EXPECT_EQ(other.text(), "x");

    // The field goes while it is typing, and the next letter must find no one.
    other.remove();
    type("x");
    EXPECT_TRUE(test.scene().children().size() == 1) << "nothing of the typing is left in the scene";
}

/// However long a frame is.
TEST_F(TextFieldTest, HearsWhatWasTypedBeforeATapElsewhere) {
    TextField& field = add();
    field.beginTyping();
    test.window().post(TextEvent{"a"});
    test.window().post(FingerEvent{0, TouchPhase::Began, {0.9f, 0.5f}});
    test.window().post(FingerEvent{0, TouchPhase::Ended, {0.9f, 0.5f}});
    // All three events wait for this one frame. They have to take effect in their order, or the
    // touch would end the typing before the letter is heard.
    test.frame();
    test.frame();
    EXPECT_EQ(field.text(), "a");
    EXPECT_FALSE(field.isTyping());
}

TEST_F(TextFieldTest, KeepsToWhatItAllows) {
    struct Case {
        TextFieldOptions options;
        const char* typed;
        const char* text;
    };
    // The limit counts letters, not bytes: the three that are left take six bytes in UTF-8. Signs
    // that aren't allowed are dropped one by one, and the rest of the text is kept.
    const Case cases[] = {
        {{.limit = 3}, "äöüß", "äöü"},
        {{.typing = Typing::Numbers}, "-1a2.5€", "-12.5"},
        {{}, "a\nb", "ab"},
        {{.severalLines = true}, "a\nb", "a\nb"},
    };
    for (const auto& [options, typed, text] : cases) {
        TextField& field = add(options);
        field.beginTyping();
        type(typed);
        EXPECT_EQ(field.text(), text);
        press("Return");
        // Return is a line break in a field of several lines and ends the typing in the others.
        EXPECT_EQ(field.isTyping(), options.severalLines);
        // Text set by code goes through the same rules as typed text.
        field.setText(typed);
        EXPECT_EQ(field.text(), text);
    }
}

/// The caret finds its place by the size of the letters.
TEST_F(TextFieldTest, KeepsTheSizeOfItsLettersWhenAWordIsWiderThanALine) {
    TextField& field = add({.size = {400, 100}, .severalLines = true});
    field.beginTyping();
    const auto& parts = field.children().front()->children();
    // This relies on the field's build: its first child holds the text as the first part and the
    // caret as the last. Both are kept by reference and have to stay the same nodes while the text
    // grows.
    const Node &text = *parts.front(), &caret = *parts.back();
    type("H");
    const float oneLine = text.size().height;
    type(std::string(30, 'H'));
    // The 31 letters have no space to break at, so the word itself is broken. Smaller letters
    // would make this less than twice the height.
    EXPECT_EQ(text.size().height, 2 * oneLine);
    EXPECT_EQ(caret.box().y, text.box().y) << "on the second line";
}

}  // namespace
