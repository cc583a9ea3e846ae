/*
 * Checks when a tab bar announces a selection and how wide it makes its tabs. The typed test runs
 * once for each of the two bar types, on a fixture that builds three-tab bars in a test scene and
 * records what they signal in one shared list. Tabs count from 1.
 */
#include "ui/widgets/QVTabBar.h"

#include "engine/TestEngine.h"
#include "engine/nodes/Touches.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

template <class Bar>
class QVTabBarTest : public testing::Test {
protected:
    Bar& add(TabBarOptions options = {}) {
        // Replaces whatever data and size the caller passed, so only the other options, such as
        // index, get through.
        options.data = {{Finished{"one"}}, {Finished{"two"}}, {Finished{"three"}}};
        options.size = {400, 45};
        Bar& bar = test.scene().add(createTabBar<Bar>(std::move(options)));
        bar.tabClicked.connect(scope, [this](int tab) { told.push_back(tab); });
        return bar;
    }
    void tap(const QVTabBar& bar, int tab) {
        const Node& node = bar.getBtnByIndex(tab);
        test.engine.touches().tap(node.toScreen(node.size().at(anchor::centre)));
        test.pass(0.1);
    }

    TestEngine test;
    Scope scope;
    std::vector<int> told;
};
using Bars = testing::Types<QVTabBar, QVTabBarEx>;
TYPED_TEST_SUITE(QVTabBarTest, Bars);

TYPED_TEST(QVTabBarTest, TellsTapsAndTheFirstSelectionFromCode) {
    auto& bar = this->add();
    bar.setSelectIndex(2);
    bar.setSelectIndex(3);
    // Tab 3 is already selected, so tapping it adds nothing to the list.
    this->tap(bar, 3);
    this->tap(bar, 1);
    EXPECT_THAT(this->told, ElementsAre(2, 1));

    bar.setTouchEnabled(false);
    this->tap(bar, 2);
    EXPECT_EQ(bar.getSelectIndex(), 1);
    bar.reInitParams();
    // The 0 is neither told nor taken as the first selection, so the 1 after it is told.
    bar.setSelectIndex(0);
    bar.setSelectIndex(1);
    EXPECT_THAT(this->told, ElementsAre(2, 1, 1));

    auto& begun = this->add({.index = 2});
    begun.setSelectIndex(1);
    EXPECT_EQ(this->told.size(), 3) << "the selection at the start was the one that counts";
}

TEST(QVTabBarEx, TabsAreAsWideAsTheLongestText) {
    TestEngine test;
    const QVTabBarEx small({.data = {{Finished{"a"}}, {Finished{"b"}}}, .size = {300, 45}});
    EXPECT_EQ(small.getBtnByIndex(1).size(), (Size{128, 44}));
    const QVTabBarEx wide({.data = {{Finished{"a"}}, {Finished{std::string(30, 'm')}}}, .size = {300, 45}});
    // The 30 letters outgrow even the bar's 300, and the one-letter tab has to grow with them.
    EXPECT_GT(wide.getBtnByIndex(1).size().width, 300);
    EXPECT_EQ(wide.getBtnByIndex(1).size(), wide.getBtnByIndex(2).size());
}

}  // namespace
