/*
 * Checks a group of buttons that works as radio buttons or as check boxes. Taps and direct calls
 * change the selection, and the group tells of a change through selectChanged. The fixture writes
 * each change down as a short text, so a test can compare both the order and the number of events.
 */
#include "ui/widgets/QVCheckBoxGroup.h"

#include "base/Text.h"
#include "engine/TestEngine.h"
#include "engine/nodes/Touches.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class QVCheckBoxGroupTest : public testing::Test {
protected:
    QVCheckBoxGroup& add(CHECK_BOX_GROUP_TYPE type, int buttons) {
        const ButtonOptions button{.images = {"button_groupbtn_normal.png", "button_groupbtn_pressed.png"}};
        auto& group = test.scene().add(
            createCheckBoxGroup({.isRadio = type, .groupBtns = std::vector(buttons, button)}));
        group.selectChanged.connect(scope, [this](const QVCheckBoxGroup::Change& change) {
            // Reads like "3 after 2 on": the button changed, the one before it, and its new state.
            // 0 stands for none before.
            told.push_back(
                text::of(change.selected, " after ", change.last, change.isSelected ? " on" : " off"));
        });
        return group;
    }
    void tap(const QVCheckBoxGroup& group, int index) {
        // Buttons are counted from 1.
        const QVButton& button = group.getButtonAt(index);
        test.engine.touches().tap(button.toScreen(button.size().at(anchor::centre)));
        test.pass(0.1);
    }

    TestEngine test;
    Scope scope;
    std::vector<std::string> told;
};

TEST_F(QVCheckBoxGroupTest, OneRadioButtonIsSelectedAtATime) {
    auto& group = add(CHECK_BOX_GROUP_TYPE::eRadioBox, 3);
    tap(group, 2);
    tap(group, 3);
    // A tap on the selected radio button neither clears it nor tells anything.
    tap(group, 3);
    EXPECT_THAT(group.getSelectedInfo(), ElementsAre(3));
    EXPECT_THAT(told, ElementsAre("2 after 0 on", "3 after 2 on"));

    // The selected button moves from place 3 to 2, so a tap there changes nothing.
    group.removeAt(1);
    tap(group, 2);
    EXPECT_EQ(told.size(), 2) << "still the selected one, at its new place";
}

TEST_F(QVCheckBoxGroupTest, CheckBoxesGoOnAndOffByThemselves) {
    auto& group = add(CHECK_BOX_GROUP_TYPE::eCheckBox, 2);
    tap(group, 1);
    tap(group, 1);
    EXPECT_THAT(told, ElementsAre("1 after 0 on", "1 after 1 off"));

    group.disableEventThrow();
    group.setCheckedAt(2);
    // Setting is not toggling: a second call leaves the box on.
    group.setCheckedAt(2);
    EXPECT_THAT(group.getSelectedInfo(), ElementsAre(2));
    group.removeCheckedAt(2);
    // There are two buttons, so a third place selects nothing.
    group.setSelectAt(3);
    EXPECT_TRUE(group.getSelectedInfo().empty());
    // What was done since the events were turned off has told nothing.
    EXPECT_EQ(told.size(), 2);
}

}  // namespace
