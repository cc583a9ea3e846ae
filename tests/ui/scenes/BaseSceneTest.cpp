/*
 * Drives a scene through its views: which ones cover others, which are kept for later, how pop-ups
 * queue, what the guide lets through, and how window shape and back key are handled. Views are
 * opened by the type of their arguments, which the ViewRow globals tie to a view class, so each
 * kind has an argument struct of its own. TestScene logs changes of its background and seen()
 * writes the layer as text, which lets a test compare a whole stack with one string.
 */
#include "ui/scenes/BaseScene.h"

#include "core/TestCore.h"
#include "core/messages/PlotEvents.h"
#include "engine/nodes/Touches.h"
#include "game/TestGame.h"
#include "game/guide/GuideMessages.h"
#include "game/task/TaskMessages.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <string>
#include <utility>

namespace {

struct TestView {
    BaseView::Type type = BaseView::UNKOWN_TYPE_VIEW;
    std::string name;
};

class TypedView : public BaseView {
public:
    explicit TypedView(const TestView& arguments) : arguments_(arguments) {
        // The type comes from the arguments, so a single class can stand for views of different
        // sizes in one stack.
        registerViewType(arguments.type);
    }
    void init() override { setName(arguments_.name); }

private:
    // A copy, because init reads the name after the constructor has returned.
    TestView arguments_;
};
const ViewRow<TypedView> row{"app.View.test.TypedView", TestView{}};

// One of each kind, so the views of a cache need several.
struct SmallOne {};
struct MidOne {};
struct MidTwo {};
struct LargeOne {};
struct FullOne {};
struct EmptyOne {};
// Leaves as soon as it enters, to show that a queue of pop-ups goes on past a view that is gone at
// once.
class Empty : public BaseView {
    void onEnter() override { remove(); }
};
const ViewRow<Empty> empty{"app.View.test.EmptyOne", EmptyOne{}};
// Arguments isn't used inside. It only makes each instance a class of its own, so that MidOne and
// MidTwo share a type and are still told apart.
template <class Arguments, BaseView::Type type>
class Cached : public BaseView {
public:
    Cached() { registerViewType(type); }
};
const ViewRow<Cached<SmallOne, BaseView::SMALL_VIEW>> small{"app.View.test.SmallOne", SmallOne{}};
const ViewRow<Cached<MidOne, BaseView::MID_VIEW>> mid1{"app.View.test.MidOne", MidOne{}};
const ViewRow<Cached<MidTwo, BaseView::MID_VIEW>> mid2{"app.View.test.MidTwo", MidTwo{}};
const ViewRow<Cached<LargeOne, BaseView::LARGE_VIEW>> large{"app.View.test.LargeOne", LargeOne{}};
const ViewRow<Cached<FullOne, BaseView::FULL_VIEW>> full{"app.View.test.FullOne", FullOne{}};

class TestScene : public BaseScene {
public:
    TestScene() : BaseScene(SceneId::CityScene) {}
    // Each call adds a word and a space, so the expected strings show the order of the calls and
    // that none came twice.
    void setBackgroundVisible(bool visible) override { background += visible ? "shown " : "hidden "; }
    std::string background;
};

/// The views of a scene's layer from the bottom up, hidden ones in brackets.
std::string seen(BaseScene& scene) {
    std::string seen;
    for (const auto& view : scene.getUILayer().children())
        seen += view->isVisible() ? view->name() : "(" + view->name() + ")";
    return seen;
}

}  // namespace

TEST(BaseScene, AViewCoversThoseOfItsTypeAndSmallerOnes) {
    TestCore core;
    auto& scene = core.enter<TestScene>();
    BaseView* middle = scene.openView(MidOne{});
    BaseView* covering = scene.openView(MidTwo{});
    EXPECT_FALSE(middle->isVisible());
    // A smaller view leaves the larger one below it visible.
    scene.openView(SmallOne{});
    EXPECT_TRUE(covering->isVisible());

    scene.openView(FullOne{});
    EXPECT_FALSE(covering->isVisible());
    EXPECT_FALSE(scene.getView<SmallOne>()->isVisible());
    EXPECT_EQ(scene.background, "hidden ");

    scene.removeView<FullOne>();
    EXPECT_TRUE(covering->isVisible());
    EXPECT_TRUE(scene.getView<SmallOne>()->isVisible());
    // Closing the full view brings back only what it had covered itself. MidOne stays hidden
    // because MidTwo, of the same type, still lies over it.
    EXPECT_FALSE(middle->isVisible());
    EXPECT_EQ(scene.background, "hidden shown ");

    covering->remove();  // many dialogs end themselves
    // The view was removed directly and not through the scene, which still has to uncover the view
    // below and forget the one that left.
    EXPECT_TRUE(middle->isVisible());
    EXPECT_FALSE(scene.getView<MidTwo>());
}

TEST(BaseScene, ViewsOfTheCacheComeBackAsTheyWere) {
    TestCore core;
    auto& scene = core.enter<TestScene>();
    BaseView* view = scene.openView(MidOne{});
    // With false the view is hidden and kept, though it leaves the view stack. The pointer stays
    // valid, which the comparisons below rely on.
    scene.removeView<MidOne>(false);
    EXPECT_FALSE(view->isVisible());
    EXPECT_TRUE(scene.getViewStack().empty());

    scene.openView(LargeOne{});
    // Drops the open view but spares the hidden one that is being kept.
    scene.closeAllOpenViewEx();
    EXPECT_FALSE(scene.getView<LargeOne>());
    EXPECT_TRUE(scene.getView<MidOne>());

    // Opening it again brings back the kept object, and opening it while it is on top gives the
    // same one once more.
    EXPECT_EQ(scene.openView(MidOne{}), view);
    EXPECT_EQ(scene.openView(MidOne{}), view);
    EXPECT_TRUE(view->isVisible());
    EXPECT_EQ(scene.getViewStack().size(), 2u);

    scene.openView(LargeOne{});
    BaseView* onTop = scene.openView(MidOne{});
    EXPECT_NE(onTop, view) << "it lay under another, where nobody would have seen it";
    EXPECT_EQ(scene.getUILayer().children().back().get(), onTop);

    // Neither the covered MidOne nor the new one on top may be found after this.
    scene.closeAllOpenView();
    EXPECT_FALSE(scene.getView<MidOne>());
    EXPECT_FALSE(scene.getView<LargeOne>());
}

TEST(BaseScene, TheTypedStackShowsWhatNoLargerViewCovers) {
    // The digits in types are values of BaseView::Type, opened from left to right. The next two
    // strings are in the form that seen() gives, before and after the top view is closed.
    struct Case {
        std::string types;  ///< from the bottom up
        std::string open;
        std::string afterClosing;
        std::string background;
    };
    // In "534" the 4 hides the 3 but not the larger 5, and closing it shows the 3 again while the
    // background stays hidden. In "5115" the upper 5 hides all below it. Closing it brings back
    // only the upper 1 and the background, and the lower 5 stays hidden.
    const Case cases[] = {
        {"534", "5(3)4", "53", "hidden "},
        {"4533", "(4)5(3)3", "(4)53", "hidden "},
        {"55", "(5)5", "5", "hidden "},
        {"5115", "(5)(1)(1)5", "(5)(1)1", "hidden shown "},
    };
    for (const Case& test : cases) {
        TestCore core;
        auto& scene = core.enter<TestScene>();
        BaseView* top = nullptr;
        // Each digit becomes both the type and the one-letter name of its view, so seen() prints
        // the same digits. After the loop top points to the last view opened, which is the one to
        // close.
        for (const char type : test.types)
            top = scene.openViewEx(TestView{static_cast<BaseView::Type>(type - '0'), {type}});
        EXPECT_EQ(seen(scene), test.open);
        top->closeView();
        EXPECT_EQ(seen(scene), test.afterClosing);
        EXPECT_EQ(scene.background, test.background) << test.types;
    }
}

TEST(BaseScene, PopUpsComeOneAfterAnotherAndNotIntoTheNextScene) {
    TestCore core;
    auto& scene = core.enter<TestScene>();
    scene.openViewSeq(TestView{.name = "first"});
    scene.openViewSeq(EmptyOne{});
    scene.openViewSeq(TestView{.name = "second"});
    scene.openViewSeq(SmallOne{});
    EXPECT_EQ(seen(scene), "first");
    scene.removeView<TestView>();
    // One frame must be enough to get past EmptyOne, which removes itself on entering, and on to
    // the second view.
    core.frame();
    EXPECT_EQ(seen(scene), "second");

    // SmallOne is still waiting at this point and must go with its scene instead of showing up in
    // the new one.
    auto& next = core.enter<TestScene>();
    core.pass(0.2);
    EXPECT_EQ(seen(next), "");
}

TEST(BaseScene, PopUpsAreDroppedWhileTheGuideRuns) {
    TestCore core;
    auto& scene = core.enter<TestScene>();
    Scope taskManager;
    bool over = false;
    gQuestions->answer<IsGuideTaskOver>(taskManager, [&](const IsGuideTaskOver&) { return over; });
    scene.openViewSeq(SmallOne{});
    // The pop-up asked for during the guide was dropped, not put off, so the end of the guide
    // doesn't bring it back.
    over = true;
    core.frame();
    EXPECT_FALSE(scene.getView<SmallOne>());
}

TEST(BaseScene, WhatWaitsForTheNextSceneOfAKindRunsOnce) {
    TestCore core;
    core.enter<TestScene>();
    std::string calls;
    // The city that is open now doesn't count, and neither does the battle after it. The callback
    // runs in the next city and is then used up.
    gNextScene->openViewInNextScene(SceneId::CityScene, [&] {
        // This asks for the current scene, so the new one must already be in place when the
        // callback runs. The check for SmallOne in the entered scene depends on it.
        gSceneMgr->getScene().openView(SmallOne{});
        calls += "city ";
    });
    core.enter(SceneId::BattleScene);
    EXPECT_EQ(calls, "");
    EXPECT_TRUE(core.enter<TestScene>().getView<SmallOne>());
    core.enter<TestScene>();
    EXPECT_EQ(calls, "city ");
}

TEST(BaseScene, TheGuideLeavesOneRectangleOpen) {
    TestCore core;
    Scope guide;
    gQuestions->answer<IsGuideTaskFinish>(guide, [](const auto&) { return false; });
    // An unfinished guide task alone sets no rectangle while nobody answers LeadsThePlayer.
    EXPECT_TRUE(core.enter<TestScene>().getLastGuideRect().isEmpty());

    // The answer has to be there before the next scene is entered. That scene then blocks taps
    // everywhere until a rectangle is set.
    gQuestions->answer<LeadsThePlayer>(guide, [](const auto&) { return true; });
    auto& scene = core.enter<TestScene>();
    int taps = 0;
    auto& ground = scene.getUILayer().make<Node>();
    ground.setSize({1136, 640});
    ground.onTap([&] { ++taps; });
    const auto tapAt = [&](Vec2 point) {
        core.engine.touches().tap(point);
        core.pass(0.1);
        // Returns the count and resets it, so each tap is judged by itself.
        return std::exchange(taps, 0);
    };
    EXPECT_EQ(tapAt({100, 100}), 0);
    // The first value is the centre. A size of 50 by 40 around (100, 100) leaves x from 75 to 125
    // and y from 80 to 120 open, and the taps below lie just inside and just outside these edges.
    scene.setGuideRect({100, 100}, {50, 40});
    EXPECT_EQ(tapAt({76, 81}), 1);
    EXPECT_EQ(tapAt({124, 119}), 1);
    EXPECT_EQ(tapAt({74, 100}), 0);
    EXPECT_EQ(tapAt({100, 121}), 0);
    scene.closeGuideMask();
    EXPECT_EQ(tapAt({500, 500}), 1);
}

TEST(BaseScene, KeepsItsScreenWholeInAWindowOfAnotherShape) {
    struct Measured : BaseScene {
        Measured() : BaseScene(SceneId::CityScene) {}
        // Initialised straight after the BaseScene part, so it shows the screen size that a scene
        // already finds while it is being built.
        const Size screen = engine().screen();
    };
    TestCore core;
    Node& button = core.enter(SceneId::CityScene).make<Node>();
    button.setPosition({1096, 600});
    button.setSize({40, 500});  // reaches beyond the upper edge
    int taps = 0;
    button.onTap([&] { ++taps; });
    const auto resizeTo = [&](int width, int height) {
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
        core.frame();
    };
    const auto tapsAt = [&](int x, int y) {
        // Goes through SDL's event queue, so the point is in window pixels with y counted from the
        // top and has to be converted to the screen of the scene.
        for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{};
            event.type = type;
            event.button.button = SDL_BUTTON_LEFT, event.button.x = x, event.button.y = y;
            SDL_PushEvent(&event);
        }
        core.frame();
        return std::exchange(taps, 0);
    };
    resizeTo(640, 640);
    // The open scene keeps the size it started with. 1136 by 640 fitted to a width of 640 is 640 *
    // 640 / 1136, or about 361 pixels high.
    EXPECT_EQ(engine().screen(), (Size{1136, 640}));
    EXPECT_EQ(core.window().read().height, 361);
    // The picture is centred, which leaves about 139 black pixels above it. Pixel 630 is about
    // 1118 on the screen, within the button's 1096 to 1136. At 135 the point would lie above the
    // screen, where the tall button still reaches, so the black itself has to refuse the tap.
    EXPECT_EQ(tapsAt(630, 145), 1) << "in the upper right corner of the picture";
    EXPECT_EQ(tapsAt(630, 135), 0) << "on the black above it";

    // Only a new scene picks a screen for the new window shape. 1024 by 768 at a width of 640 is
    // 480 high.
    EXPECT_EQ(core.enter<Measured>().screen, (Size{1024, 768}));
    EXPECT_EQ(core.window().read().height, 480);
    resizeTo(1136, 640);
}

TEST(BaseScene, TheBackKeyAsksOnceBeforeTheGameEnds) {
    TestGame game;
    game.phone.kind = "android";
    gSceneMgr->replaceScene(std::make_unique<BaseScene>(SceneId::CityScene));
    game.key("AC Back");
    game.pass(1s);
    EXPECT_FALSE(game.has("btnOk")) << "the press belonged to the scene before";

    // Two presses must open a single question, since one tap on cancel has to be enough to clear
    // it.
    game.key("AC Back");
    game.key("AC Back");
    game.pass(1s);
    game.tap("btnCancel");
    EXPECT_FALSE(game.has("btnOk"));
    EXPECT_FALSE(game.phone.left);
    game.key("AC Back");
    game.pass(1s);
    game.tap("btnOk");
    EXPECT_TRUE(game.phone.left);
}
