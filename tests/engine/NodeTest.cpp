/*
 * Checks the life of nodes and the order in which they are drawn. Tellers write what they hear
 * into a shared story, and told takes the story and empties it, so each expectation covers only
 * what happened since the last. Nodes are added, detached, dropped, replaced with their scene and
 * removed from within their own callback.
 */
#include "engine/Node.h"

#include "engine/Canvas.h"
#include "engine/TestEngine.h"

#include <gtest/gtest.h>

namespace {

/// Writes what it hears and when it is drawn: "a enter, b enter".
class Teller : public Node {
public:
    Teller(std::string name, std::string& story) : story_(story) { setName(std::move(name)); }

protected:
    void onNodeEvent(NodeEvent event) override {
        // Indexed by the value of the event, so the words must keep the order of NodeEvent.
        constexpr const char* words[] = {"enter", "settle", "begin exit", "exit", "clean up"};
        tell(words[int(event)]);
    }
    void draw(Canvas&) override { tell("draw"); }

private:
    void tell(const std::string& what) { story_ += (story_.empty() ? "" : ", ") + name() + " " + what; }

    std::string& story_;
};

std::string told(std::string& story) { return std::exchange(story, {}); }

TEST(Node, HearsItsLifeInOrderBeforeItsChildren) {
    TestEngine test;
    std::string story;
    auto parent = std::make_unique<Teller>("a", story);
    parent->make<Teller>("b", story);

    Node& added = test.scene().add(std::move(parent));
    // The whole tree enters before any of it settles, and nothing was heard while it was being
    // built.
    EXPECT_EQ(told(story), "a enter, b enter, a settle, b settle");
    const auto away = added.detach();
    EXPECT_EQ(told(story), "a begin exit, b begin exit, a exit, b exit");
    // Its exit was already told with the parent's, so only the clean up is left.
    away->child("b")->remove();
    EXPECT_EQ(told(story), "b clean up");
}

TEST(Node, CleansUpAsItselfHoweverItEnds) {
    TestEngine test;
    std::string story;
    // The pointer dies at the end of this line. The clean up must still reach Teller's override,
    // which a virtual call from the destructor of Node no longer would.
    std::make_unique<Teller>("dropped", story);
    EXPECT_EQ(told(story), "dropped clean up");

    test.scene().make<Teller>("a", story);
    test.engine.show(std::make_unique<Node>());
    // Drops the story of a's start. The exit isn't lost, as the new scene waits for the next
    // frame.
    told(story);
    test.frame();
    EXPECT_EQ(told(story), "a begin exit, a exit, a clean up");
}

TEST(Node, MayEndInItsOwnCallback) {
    TestEngine test;
    Node& node = test.scene().make<Node>();
    const Weak<Node> weak(node);
    node.onEvent([&](NodeEvent event) {
        if (event != NodeEvent::Exit) return;
        // Gives up the node while remove is still at work on it. The object must last through the
        // callback, although the Weak is empty afterwards.
        node.detach().reset();
        node.setName("still there");
    });
    node.remove();
    EXPECT_FALSE(weak);
    EXPECT_EQ(node.name(), "still there");
}

TEST(Node, DrawsByOrderThenAsAdded) {
    TestEngine test;
    std::string story;
    Node& parent = test.scene().make<Teller>("parent", story);
    // A negative order draws before the parent itself; equal orders draw as they were added.
    for (const auto& [name, order] : {std::pair("a", 1), {"b", 0}, {"c", 0}, {"under", -1}, {"d", 1}})
        parent.add(std::make_unique<Teller>(name, story), order);
    Node& b = *parent.child("b");

    const auto drawn = [&] {
        told(story);
        test.frame();
        return told(story);
    };
    EXPECT_EQ(drawn(), "under draw, parent draw, b draw, c draw, a draw, d draw");
    b.setOrder(2);
    EXPECT_EQ(drawn(), "under draw, parent draw, c draw, a draw, d draw, b draw");
    // Back at 0, b draws before c again: its place among equals comes from when it was added, not
    // from the last setOrder.
    b.setOrder(0);
    parent.child("a")->setVisible(false);
    EXPECT_EQ(drawn(), "under draw, parent draw, b draw, c draw, d draw");
}

}  // namespace
