/*
 * Turns the ring of three lords by taps and drags, and reads from their positions who stands
 * where. The fixture answers the request for a choice with the view, logs a new player in and
 * keeps the order found at the start. The names left, front and right mean that first order
 * throughout a test, however far the ring has turned since. A turn takes time, so the tests let
 * the game run before they read the order again.
 */
#include "game/login/views/older/HeroSelectView.h"

#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/general/ClientDataMgr.h"
#include "game/guide/GuideMessages.h"
#include "game/login/Login.h"
#include "game/login/NewPlayer.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

// A small request of the test's own, needed only to carry the client data that wait for the next
// request.
struct SetFirstTask {
    static constexpr auto action = "TaskAction.setTask";
    Data fields() const { return Data::map({{"task_id", "MQ_2"}}); }
    struct Answer {};
};

struct HeroSelectViewTest : testing::Test {
    using Order = std::array<std::string, 3>;

    HeroSelectViewTest() {
        // Must come before the login: the group "a2" has no story and asks for the choice of lord
        // straight away.
        gQuestions->obey<SelectHero>(
            scope, [](const auto&) { gSceneMgr->addView(std::make_unique<HeroSelectView>()); });
        loginNewPlayer(game, "a2");
        const Order first = order();
        left = first[0], front = first[1], right = first[2];
    }
    /// Left, in front and right; empty where nobody stands exactly in the slot.
    Order order() {
        Order lords;
        const Vec2 slots[] = {{-200, 0}, {0, -50}, {200, 0}};
        for (const char* lord : {"lord1001", "lord2001", "lord3001"})
            for (std::size_t slot = 0; slot < 3; ++slot) {
                // A lord counts as standing in a slot only within 0.1 of it, so one caught in
                // mid-turn leaves his place empty.
                const Vec2 off = game.part(lord).position() - slots[slot];
                if (std::hypot(off.x, off.y) < 0.1f) lords[slot] = lord;
            }
        return lords;
    }
    // The cast to a reference throws if the part is no such button, so a wrong name can't pass for
    // a disabled one.
    bool canChoose() { return dynamic_cast<QVButton&>(game.part("btnChoose")).isEnabled(); }
    /// From the front lord there and back again, a move a frame.
    void dragAndReturn(int moves) {
        const Vec2 start = game.box(front).centre();
        const int finger = engine().touches().press(start);
        // One move more than asked for brings the finger back. With 80 moves the offsets run from
        // 11 to 90, and the 81st is 0 again.
        for (int move = 1; move <= moves + 1; ++move) {
            engine().touches().move(finger, move > moves ? start : start + Vec2{10.0f + float(move), 0});
            game.pass(1.0s / 30);
        }
        engine().touches().release(finger);
        game.pass(0.1s);
    }

    TestGame game;
    Scope scope;
    std::string left, front, right;
};

}  // namespace

TEST_F(HeroSelectViewTest, ATapBringsASideLordToTheFrontAndTheRingRestsUntilHeHasStruck) {
    // The order at the start isn't fixed, but "lord2001" is never in front. The tests therefore
    // use the remembered names and not numbers.
    ASSERT_TRUE(front == "lord1001" || front == "lord3001");
    game.tap(front);
    EXPECT_TRUE(canChoose());

    game.tap(right);
    EXPECT_FALSE(canChoose());
    game.pass(0.5s);
    // The lord from the right is in front now, the former front lord has gone to the left and the
    // left one to the right.
    EXPECT_EQ(order(), (Order{front, right, left}));
    EXPECT_TRUE(canChoose());
    EXPECT_FLOAT_EQ(game.part(front).scale().x, 0.64f);

    // He stands on the left now, but the lord in front is still striking, so this tap is ignored.
    // The same tap a second later turns the ring back.
    game.tap(front);
    game.pass(1s);
    EXPECT_EQ(order(), (Order{front, right, left}));
    game.tap(front);
    game.pass(1s);
    EXPECT_EQ(order(), (Order{left, front, right}));
}

TEST_F(HeroSelectViewTest, ADragTurnsByOneSlotAndAShortOneNotAtAll) {
    // 9 is too short to turn the ring, while 60 turns it by one slot.
    game.drag(front, {9, 0});
    game.pass(1s);
    EXPECT_EQ(order(), (Order{left, front, right}));
    game.drag(front, {60, 0});
    game.pass(1.5s);
    EXPECT_EQ(order(), (Order{right, left, front}));
    game.drag(left, {-60, 0});
    game.pass(1.5s);
    EXPECT_EQ(order(), (Order{left, front, right}));
}

TEST_F(HeroSelectViewTest, DragsThatEndWhereTheyBeganLeaveTheLordsThereButNeverPastASlot) {
    dragAndReturn(80);
    dragAndReturn(80);
    game.pass(1s);
    // No lord stands exactly in a slot now, so all three places are empty. The next drag must
    // still end exactly one slot from the start.
    EXPECT_EQ(order(), Order{});
    game.drag(front, {60, 0});
    game.pass(0.4s);
    EXPECT_EQ(order(), (Order{right, left, front}));
}

TEST_F(HeroSelectViewTest, ASecondFingerStartsNoSecondTurn) {
    for (int finger = 0; finger < 2; ++finger) engine().touches().press(game.box(left).centre());
    game.pass(0.1s);
    // Releases by number, which relies on the touches counting fingers from 0 with no other finger
    // down.
    for (int finger = 0; finger < 2; ++finger) engine().touches().release(finger);
    game.pass(2s);
    // One turn has brought the left lord to the front. A second one would have given front, right,
    // left.
    EXPECT_EQ(order(), (Order{right, left, front}));
}

TEST_F(HeroSelectViewTest, TheGameBeginsWithTheLordInFront) {
    int forgotten = 0;
    gQuestions->obey<ForgetGuideSteps>(scope, [&](const auto&) { ++forgotten; });
    game.tap(left);
    game.pass(1s);
    game.tap("btnChoose");
    game.pass(10s);
    // The server gets the bare number, such as "1001", so the prefix is put back for the
    // comparison.
    EXPECT_EQ("lord" + game.server.received("IndexAction.run").at(0)["lord"].text(), left);
    EXPECT_EQ(forgotten, 1);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
}

TEST_F(HeroSelectViewTest, TheTutorialsRecordOutlastsTheChoiceOfLord) {
    gClientData->setDataAtNextRequest("guide_id", "recordId_1");
    // Sends the waiting record off before the lord is chosen. initData() then loads the player's
    // data, and the record must still be in them.
    gNetwork->request(scope, SetFirstTask{});
    game.pass(0.1s);
    gLogin->initData("1001");
    game.pass(1s);
    EXPECT_EQ(gUser->getModuleData("clientData")["task"], "recordId_1");
}
