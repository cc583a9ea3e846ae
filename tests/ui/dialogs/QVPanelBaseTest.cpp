/*
 * Checks how a panel opens, closes and shares touches with the scene behind it. The fixture lets
 * the scene claim whatever touch reaches it and counts these, next to the presses, closings and
 * EnterView events. Comparing the counters shows who got a tap: the button, the panel, its mask or
 * the scene.
 */
#include "ui/dialogs/QVPanelBase.h"

#include "core/TestCore.h"
#include "core/messages/PlotEvents.h"
#include "engine/Finger.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

/// 400 x 300 in the middle of the screen, with a button in its middle.
class Dialog : public QVPanelBase {
public:
    // The fixed size replaces the one in the options, since the tap positions of the tests rely on
    // it.
    explicit Dialog(DialogOptions options = {}) : QVPanelBase(options) { options_.size = Size{400, 300}; }

    int presses = 0;

private:
    void createBase() override {
        auto& button = add(createButton({.images = "button_green_160_50_normal"}));
        button.setPosition(size().at(anchor::centre));
        button.onClicked([this] { ++presses; });
    }
};

class QVPanelBaseTest : public testing::Test {
protected:
    QVPanelBaseTest() : scene(core.enter(SceneId::CityScene)) {
        scene.onTouch([this](const Touch& touch) {
            if (touch.phase == TouchPhase::Began) ++passedThrough;
            return TouchAnswer::Claim;
        });
        // The scene accepts touches anywhere, so a tap that isn't counted was held back by
        // something above it.
        scene.setHitTest([](Vec2) { return true; });
        gEvent->addTaskListener<EnterView>(scope, [this](const EnterView&) { ++entered; });
    }
    Dialog& show(DialogOptions options = {}) {
        Dialog& dialog = showDialog(std::make_unique<Dialog>(options));
        dialog.closed.connect(scope, [this] { ++closed; });
        return dialog;
    }
    void tap(Vec2 point) { const Finger finger(core, point); }

    // The dialog reaches from x 368 to 768 and from y 170 to 470. So "beside", at x 388, is within
    // the dialog but off its button, and "outside" is off both.
    static constexpr Vec2 onButton{568, 320}, beside{568 - 180, 320}, outside{50, 50};

    TestCore core;
    Scope scope;
    BaseScene& scene;
    int entered = 0, closed = 0, passedThrough = 0;
};

TEST_F(QVPanelBaseTest, TakesNoTouchWhileItOpens) {
    Dialog& dialog = show();
    core.pass(0.1);
    EXPECT_TRUE(dialog.getBolOnScaleShow());
    tap(onButton);
    tap(outside);
    // Neither the button nor the closing may react during the opening, and EnterView isn't sent
    // yet.
    EXPECT_EQ(dialog.presses + closed + entered, 0);

    core.pass(0.5);
    EXPECT_EQ(entered, 1) << "when the opening is over";
    EXPECT_EQ(dialog.scale(), (Vec2{1, 1}));
    tap(onButton);
    EXPECT_EQ(dialog.presses, 1);
    tap(beside);
    EXPECT_EQ(closed, 0);
    tap(outside);
    EXPECT_EQ(closed, 1);
    // The mask held back the taps outside, during the opening as well as at the closing.
    EXPECT_EQ(passedThrough, 0);
}

// An opening blocks touches for the whole screen, even without a mask. Removing or hiding the
// dialog halfway has to lift that.
TEST_F(QVPanelBaseTest, AnOpeningThatIsCutShortGivesTheScreenBack) {
    Dialog& removed = show();
    core.pass(0.1);
    removed.remove();
    tap(outside);
    EXPECT_EQ(passedThrough, 1);

    Dialog& hidden = show({.addMask = false});
    core.pass(0.1);
    hidden.setVisible(false);
    tap(outside);
    EXPECT_EQ(passedThrough, 2);
    // Longer than an opening takes: the interrupted one must not go on, show the dialog again or
    // send EnterView.
    core.pass(1);
    EXPECT_FALSE(hidden.isVisible());
    EXPECT_EQ(entered, 0);

    hidden.setVisible(true);
    hidden.showEffect();
    core.pass(0.6);
    EXPECT_EQ(entered, 1);
}

// Without needScale there is no opening, so EnterView is sent at once. Without a mask a tap
// outside goes to the scene and doesn't close the dialog, which still keeps taps on itself.
TEST_F(QVPanelBaseTest, CanLeaveTheScreenBehindAsItIs) {
    Dialog& dialog = show({.addMask = false, .needScale = false});
    EXPECT_EQ(entered, 1);
    EXPECT_FALSE(dialog.getBolOnScaleShow());
    tap(outside);
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(passedThrough, 1);
    tap(beside);
    EXPECT_EQ(passedThrough, 1);
}

TEST_F(QVPanelBaseTest, ComesBackAsItWas) {
    Dialog& dialog = show({.needScale = false});
    Node& faint = dialog.make<Node>();
    // A value other than full opacity shows that the earlier one is restored, not simply the
    // maximum.
    faint.setOpacity(100);
    const Vec2 place = dialog.position();
    // The effect fades the children too and calls the function at its end.
    dialog.removeEffect([&] { dialog.setVisible(false); });
    core.pass(0.3);
    EXPECT_EQ(faint.opacity(), 0);
    EXPECT_FALSE(dialog.isVisible());

    dialog.setVisible(true);
    dialog.showEffect();
    EXPECT_EQ(faint.opacity(), 100);
    EXPECT_EQ(dialog.position(), place);
}

}  // namespace
