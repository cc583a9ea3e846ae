/*
 * Sends notifications to a small test screen and to plain listeners, and checks what arrives in
 * which scene. TestCity registers the screens on entering and clears the centre on leaving. From
 * then on a mediator builds, redraws and empties its screen as the notifications come, while
 * queued ones wait until they are asked for.
 */
#include "ui/screens/NotificationCenter.h"

#include "core/TestCore.h"
#include "engine/nodes/Touches.h"
#include "game/task/TaskMessages.h"
#include "ui/screens/Mediator.h"
#include "ui/screens/NotificationNames.h"

#include <gtest/gtest.h>

namespace {

struct SHOW_TESTVIEW {
    int ship = 0;
};
struct REMOVE_TESTVIEW {};
struct UPDATE_TESTVIEW {};
struct FOCUS_TEST {
    int x = 0;
};

class TestShipView : public UiScreen<SHOW_TESTVIEW> {
public:
    int ship = 0;
    int redrawn = 0;
    void refershUI() override { ++redrawn; }

protected:
    // Takes the options when the screen is built, and adds one child so that a test can see
    // whether it is built or empty.
    void build() override {
        ship = options().ship;
        make<Node>().setName("page");
    }
};
const ScreenRow<Mediator<TestShipView, REMOVE_TESTVIEW, UPDATE_TESTVIEW>> row{ScreenTable::City, 900};

class TestCity : public BaseScene {
public:
    TestCity() : BaseScene(SceneId::CityScene) {}
    void onEnter() override {
        // The screens are registered before the base class enters and cleared after it has left,
        // so they are there during both calls.
        gNotificationCenter->registerViewMediator(ScreenTable::City, getUILayer());
        BaseScene::onEnter();
    }
    void onExit() override {
        BaseScene::onExit();
        gNotificationCenter->cleanAllData();
    }
};

const NotificationName<FOCUS_TEST> focusTest;

}  // namespace

// Tells how FOCUS_TEST is read from Data. It stands outside the unnamed namespace because a
// specialisation belongs to the namespace of its template.
template <>
Fields<FOCUS_TEST> fieldsOf() {
    return {{"x", &FOCUS_TEST::x, required}};
}

TEST(NotificationCenter, ShowsHidesAndRedrawsAScreen) {
    TestCore core;
    core.enter<TestCity>();
    // The view exists as soon as its city has been entered, but has no children until it is shown.
    auto& view = *gNotificationCenter->getUiViewByName<TestShipView>();
    EXPECT_TRUE(view.children().empty());

    // An update before the screen is shown is ignored, and so is a second request to show it. That
    // leaves ship at 3 and a single redraw.
    _GSN(UPDATE_TESTVIEW{});
    _GSN(SHOW_TESTVIEW{.ship = 3});
    _GSN(SHOW_TESTVIEW{.ship = 4});
    _GSN(UPDATE_TESTVIEW{});
    EXPECT_EQ(view.ship, 3);
    EXPECT_EQ(view.redrawn, 1);

    _GSN(REMOVE_TESTVIEW{});
    EXPECT_FALSE(view.isShowUI());
    EXPECT_TRUE(view.children().empty());
}

TEST(NotificationCenter, ATapBesideADialogClosesItOnceTheGuideIsFinished) {
    TestCore core;
    core.enter<TestCity>();
    auto& view = *gNotificationCenter->getUiViewByName<TestShipView>();
    Scope taskManager;
    bool finished = false;
    gQuestions->answer<IsGuideTaskFinish>(taskManager, [&](const auto&) { return finished; });

    _GSN(SHOW_TESTVIEW{});
    // The corner lies outside the dialog. The same tap is made twice and only the answer about the
    // guide changes between them.
    core.engine.touches().tap({5, 5});
    core.pass(0.1);
    EXPECT_TRUE(view.isShowUI());
    finished = true;
    core.engine.touches().tap({5, 5});
    core.pass(0.1);
    EXPECT_FALSE(view.isShowUI());
}

TEST(NotificationCenter, OnlyCityAndWorldHear) {
    TestCore core;
    Scope owner;
    core.enter(SceneId::BattleScene);
    int heard = 0;
    gNotificationCenter->addEventListener<FOCUS_TEST>(owner,
                                                      [&](const FOCUS_TEST& focus) { heard = focus.x; });
    // In a battle a notification sent directly is lost, while queued ones are kept for later.
    gNotificationCenter->sendNotification(FOCUS_TEST{1});
    gNotificationCenter->addNotificationToQueue(FOCUS_TEST{2});
    gNotificationCenter->addNotificationToQueue(FOCUS_TEST{3});
    EXPECT_EQ(heard, 0);

    core.enter(SceneId::WorldScene);
    // One call sends only the oldest waiting notification. Had both gone out, heard would be 3.
    gNotificationCenter->sendQueuedNotification<FOCUS_TEST>();
    EXPECT_EQ(heard, 2);
    gNotificationCenter->sendQueuedNotification<FOCUS_TEST>();
    core.enter<TestCity>();
    core.enter(SceneId::WorldScene);  // the listeners of the city went with it
    EXPECT_FALSE(gNotificationCenter->getUiViewByName<TestShipView>());
}

TEST(NotificationCenter, TablesSendByName) {
    TestCore core;
    Scope owner;
    core.enter(SceneId::WorldScene);
    int heard = 0;
    gNotificationCenter->addEventListener<FOCUS_TEST>(owner,
                                                      [&](const FOCUS_TEST& focus) { heard = focus.x; });
    const NotificationKind& focus = *NotificationNames::find(typeName<FOCUS_TEST>());
    focus.send(Data::map({{"x", 7}}));
    EXPECT_EQ(heard, 7);
    // The field x is required, so empty data sends nothing and heard keeps its 7.
    focus.send({});
    EXPECT_EQ(heard, 7);
    focus.addToQueue(Data::map({{"x", 8}}));
    gNotificationCenter->sendQueuedNotification<FOCUS_TEST>();
    EXPECT_EQ(heard, 8);
}
