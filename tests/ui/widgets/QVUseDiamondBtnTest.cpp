/*
 * Checks a button that asks before it spends diamonds, and the tick that lets later taps skip the
 * question. The fixture enters a city scene with a player who owns 600, and each confirmed use
 * raises a counter. Taps are given as offsets from the middle of the screen.
 */
#include "ui/widgets/QVUseDiamondBtn.h"

#include "core/TestCore.h"
#include "core/player/User.h"
#include "engine/Finger.h"

#include <gtest/gtest.h>

namespace {

class QVUseDiamondBtnTest : public testing::Test {
protected:
    QVUseDiamondBtnTest() : scene(core.enter(SceneId::CityScene)) {
        const Data score = Data::map({{"D", 600}});
        gUser->updateModuleData("actorInfo", Data::map({{"user_info", Data::map({{"score", score}})}}));
        button = &scene.make<QVUseDiamondBtn>(
            UseDiamondOptions{.num = 100, .promt_key = "finish", .ensureCallback = [this] { ++done; }});
        button->setPosition({200, 500});
    }
    /// From the middle of the screen, where the question stands.
    void tap(Vec2 from) {
        { const Finger finger(core, Vec2{568, 320} + from); }
        // The finger's life ends with the block above, before this time passes.
        core.pass(0.6);
    }
    // tap() adds the middle back, so (200, 500) goes in as (-368, 180) and comes out as (200,
    // 500).
    void tapButton() { tap(button->position() - Vec2{568, 320}); }
    bool isAsked() { return !scene.getUILayer().children().empty(); }

    static constexpr Vec2 tick{-107, -50}, yes{0, -110}, no{95, -110}, outside{500, 0};

    // Must stay declared before scene, whose initialiser calls core.enter().
    TestCore core;
    BaseScene& scene;
    QVUseDiamondBtn* button;
    int done = 0;
};

TEST_F(QVUseDiamondBtnTest, ATickCountsWithAYesOnly) {
    tapButton();
    tap(tick);
    // Leaving the question this way drops the tick, so the next tap on the button asks again.
    tap(outside);
    EXPECT_EQ(done, 0);
    tapButton();
    ASSERT_TRUE(isAsked());
    tap(tick);
    tap(yes);
    EXPECT_EQ(done, 1);
    tapButton();
    EXPECT_FALSE(isAsked());
    EXPECT_EQ(done, 2);
}

TEST_F(QVUseDiamondBtnTest, NothingHappensWithoutDiamonds) {
    // One more than the 600 owned, so the yes below can't pay.
    button->setNum(601);
    tapButton();
    tap(tick);
    tap(yes);
    EXPECT_EQ(done, 0);
    tap(no);
    ASSERT_TRUE(isAsked()) << "behind the offer to buy some";
    tap(outside);
    button->setNum(100);
    tapButton();
    EXPECT_TRUE(isAsked()) << "nothing was paid, so the tick doesn't count";
}

}  // namespace
