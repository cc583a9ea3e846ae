/*
 * Follows a change of scene through its loading screen: old pictures go, new ones come, and the
 * callback that opens the next scene runs last. Frames are stepped by hand, and the widgets to
 * check are found by searching the scene's nodes.
 */
#include "core/TestCore.h"
#include "core/player/PlayerMessages.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "ui/scenes/TransitionView.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

template <class Kind>
Kind* findKind(Node& node) {
    // Searches depth first, each child before its own children. The node passed in isn't tested
    // itself, and null means that nothing of this kind lies below it.
    for (const auto& child : node.children()) {
        if (auto* found = dynamic_cast<Kind*>(child.get())) return found;
        if (auto* found = findKind<Kind>(*child)) return found;
    }
    return nullptr;
}

bool isLoaded(const std::string& picture) {
    const auto all = engine().pictures().describe();
    return std::any_of(all.begin(), all.end(), [&](const auto& entry) { return entry.name == picture; });
}

}  // namespace

TEST(TransitionScene, FreesTheOldSceneAndLoadsTheNewOne) {
    TestCore core;
    core.enter(SceneId::LoginScene).make<Sprite>("button_green_160_50_normal.png");
    core.frame();

    float share = 0;
    // A name that can't be found must not hold up the others: the bar still has to reach 1 before
    // the callback runs.
    gSceneMgr->enterNextScene({"PW2_80_80.png", "thereIsNoSuchSheet", "prompt_bg.png"}, [&] {
        share = findKind<Bar>(gSceneMgr->getScene())->share();
        gSceneMgr->replaceScene(std::make_unique<BaseScene>(SceneId::CityScene));
    });
    // The callback ends the loop by replacing the scene. The limit makes a stuck loading fail
    // instead of hang, and finishDecoding keeps the number of frames independent of how fast
    // pictures decode.
    for (int frames = 0; gSceneMgr->getScene().getSceneId() != SceneId::CityScene; ++frames) {
        ASSERT_LT(frames, 30);
        core.frame();
        core.engine.pictures().finishDecoding();
    }
    EXPECT_EQ(share, 1);
    EXPECT_TRUE(isLoaded("PW2_80_80.png"));
    EXPECT_FALSE(isLoaded("button_green_160_50_normal.png"));
}

TEST(TransitionScene, HandsOnWhatTheBattleHasChanged) {
    TestCore core;
    const Scope network;
    int orders = 0;
    gQuestions->obey<ApplyHeldTasks>(network, [&](const auto&) { ++orders; });

    gSceneMgr->enterNextScene({}, [] {});
    EXPECT_EQ(orders, 0);
    // The order comes with the first frame, not from within enterNextScene.
    core.frame();
    EXPECT_EQ(orders, 1);
}

TEST(TransitionView, TipsChange) {
    TestCore core;
    auto& view = core.scene().make<TransitionView>(TransitionView::Land);
    std::string last;
    for (int i = 0; i < 40; ++i) {
        core.pass(5);
        const std::string tip = findKind<Label>(view)->text();
        EXPECT_NE(tip, last);
        // A text holding the key would mean that the lookup had found no tip.
        EXPECT_EQ(tip.find("loding_tips"), tip.npos) << "there is no such tip";
        last = tip;
    }
}
