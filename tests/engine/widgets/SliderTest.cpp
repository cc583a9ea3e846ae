/*
 * Checks sliders and check boxes by touch and by code. In each, `changed` reports what a finger
 * did, while a value set by code stays silent. The slider's track is 200 points wide for values
 * from 0 to 10, so 20 points of way are worth 1.
 */
#include "engine/widgets/Slider.h"

#include "engine/Finger.h"
#include "engine/text/Label.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ScrollView.h"

#include <gtest/gtest.h>

#include <vector>

namespace {

const SliderOptions volume{
    .image = "track_200_20", .fillImage = "fill_200_20", .thumbImage = "thumb_30_30", .most = 10};

TEST(Slider, FollowsTheFinger) {
    TestEngine test;
    Slider& slider = test.scene().make<Slider>(volume);
    slider.setPosition({300, 100});
    std::vector<float> values;
    slider.changed.connect(slider.scope(), [&](float value) { values.push_back(value); });
    {
        Finger finger(test, {210, 100});
        EXPECT_TRUE(values.empty()) << "the thumb doesn't jump when it is gripped beside its middle";
        // Gripped 10 points beside its middle, the thumb keeps that distance: 310 - 10 = 300 is
        // the middle of the track, 5. Moving upwards changes nothing, and far to the right the
        // value stops at 10.
        finger.move({100, 0}).move({0, 300}).move({300, 0});
    }
    { Finger jump(test, {250, 100}); }
    // The last touch, beside the thumb, makes it jump: 50 of 200 points are 2.5.
    EXPECT_EQ(values, (std::vector<float>{5, 10, 2.5}));
    slider.setValue(-3);
    EXPECT_EQ(slider.value(), 0);
    EXPECT_EQ(values.size(), 3u);
}

TEST(Slider, KeepsItsFingerFromTheListAround) {
    TestEngine test;
    ScrollView& view = test.scene().make<ScrollView>(ScrollViewOptions{{400, 200}});
    view.content().setSize({400, 1000});
    Slider& slider = view.content().make<Slider>(volume);
    slider.setPosition({200, 100});
    Finger(test, {100, 100}).move({50, 60});
    EXPECT_EQ(slider.value(), 2.5f);
    // The 60 points upwards would have been enough to drag the list, but the slider holds the
    // touch.
    EXPECT_EQ(view.offset(), Vec2{});
}

TEST(CheckBox, EachTapTurnsItOnOrOff) {
    TestEngine test;
    CheckBox& box = test.scene().make<CheckBox>(CheckBoxOptions{"off_40_40", "on_60_60"});
    box.setPosition({100, 100});
    std::string story;
    box.changed.connect(box.scope(), [&](bool checked) { story += checked ? "on " : "off "; });
    { Finger tap(test, {100, 100}); }
    EXPECT_TRUE(box.isChecked());
    // The box takes the size of the picture it shows.
    EXPECT_EQ(box.size(), (Size{60, 60}));
    { Finger tap(test, {100, 100}); }
    box.setChecked(true);
    EXPECT_EQ(story, "on off ");
}

TEST(CheckBox, TakesTheTapsOnItsWordsWhileTheyAreSeen) {
    TestEngine test;
    CheckBox& box = test.scene().make<CheckBox>(
        CheckBoxOptions{.image = "off_40_40", .checkedImage = "on_40_40", .words = "words"});
    box.setPosition({100, 100});
    // The label is made and named after the box, so the box can't have looked for it when it was
    // created.
    Label& words = test.scene().make<Label>(LabelOptions{.text = Finished{"Don't ask again"}});
    words.setName("words");
    words.setPosition({200, 100});
    { Finger between(test, {160, 100}); }
    EXPECT_FALSE(box.isChecked());
    { Finger tap(test, {210, 100}); }
    EXPECT_TRUE(box.isChecked());
    words.setVisible(false);
    { Finger tap(test, {210, 100}); }
    // Had the hidden words taken the tap, the box would be off again.
    EXPECT_TRUE(box.isChecked());
}

}  // namespace
