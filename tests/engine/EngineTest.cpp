/*
 * Checks the order of things within a frame and at a change of scene. Handlers append words to a
 * story, and the tests compare the whole story, so a step that moves, repeats or goes missing
 * shows up. A new scene counts as current at once, but enters only with the next frame.
 */
#include "engine/Teller.h"
#include "engine/TestEngine.h"
#include "engine/nodes/Touches.h"

#include <gtest/gtest.h>

#include <string>

namespace {

TEST(Engine, GoesThroughAFrameInOrder) {
    std::string story;
    // Gives a callback and writes nothing yet, hence the second pair of brackets inside the
    // handlers.
    const auto say = [&](std::string word) { return [&story, word] { story += word + " "; }; };
    struct Scene : Node {
        explicit Scene(std::function<void()> drawn) : drawn(std::move(drawn)) {}
        void draw(Canvas&) override { drawn(); }
        std::function<void()> drawn;
    };
    struct Temporary : Node {
        explicit Temporary(std::function<void()> ended) : ended(std::move(ended)) {}
        ~Temporary() override { ended(); }
        std::function<void()> ended;
    };

    TestEngine test;
    Scope owner;
    test.scene().onEvent([&](NodeEvent event) {
        if (event == NodeEvent::Exit) say("exit")();
    });
    auto next = std::make_unique<Scene>(say("draw"));
    // Taken before next is moved into the engine; the node itself stays where it is.
    Node& scene = *next;
    // The scene needs a size for the tap at {5, 5} to fall inside it.
    scene.setSize(test.engine.screen());
    scene.onEvent([&](NodeEvent event) {
        if (event == NodeEvent::Enter) say("enter")();
    });
    scene.onTouch([&](const Touch&) {
        say("touch")();
        return TouchAnswer::Look;
    });
    scene.every(0, say("timer"));
    Node& temporary = scene.make<Temporary>(say("end"));
    test.phone.listen(owner, "news", [&](const std::string&) { say("phone")(); });

    test.engine.show(std::move(next));
    EXPECT_EQ(test.engine.scene(), &scene);
    test.engine.after(owner, 0, say("delay"));
    test.engine.after(owner, 0, [&] { temporary.remove(); });
    test.engine.touches().tap({5, 5});
    test.phone.raise("news");
    test.frame();
    // The order comes from the frame, not from the calls above: news of the phone, touches,
    // delays, drawing. The removed node has ended before anything is drawn.
    EXPECT_EQ(story, "exit enter phone touch delay end draw ");
    test.frame();
    // A timer set before the scene entered first fires in the second frame, ahead of the drawing.
    EXPECT_EQ(story.substr(story.find("draw")), "draw timer draw ");
}

TEST(Engine, TheOldSceneIsGoneBeforeTheNewOneEnters) {
    std::string story;
    TestEngine test;
    test.engine.show(std::make_unique<Teller>("a", story));
    test.engine.show(std::make_unique<Teller>("b", story));
    test.frame();
    // Scene a was replaced before a frame came, so it never entered and is only cleaned up.
    EXPECT_EQ(told(story), "a clean up, b enter, b settle, b draw");
    test.engine.show(std::make_unique<Teller>("c", story));
    test.frame();
    EXPECT_EQ(told(story), "b begin exit, b exit, b clean up, c enter, c settle, c draw");
}

TEST(Engine, NoneFollowsASceneThatIsEnded) {
    TestEngine test;
    test.scene().onEvent([&](NodeEvent event) {
        // Asks for a new scene in the middle of the ending, which must not bring one back.
        if (event == NodeEvent::Cleanup) test.engine.show(std::make_unique<Node>());
    });
    test.engine.endScene();
    EXPECT_EQ(test.engine.scene(), nullptr);
}

}  // namespace
