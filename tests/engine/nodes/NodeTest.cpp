/*
 * Checks the tree of nodes: what a node hears as it joins, leaves and ends, the order of drawing,
 * the conversion of points, sizes, inherited looks and search by name. Where order matters, named
 * nodes write what they hear into a shared string, which told() hands over and empties, so an
 * expectation covers only what came after the last call.
 */
#include "engine/nodes/Node.h"

#include "engine/Teller.h"
#include "engine/TestEngine.h"
#include "engine/drawing/DrawList.h"
#include "engine/nodes/ColorLayer.h"

#include <gtest/gtest.h>

namespace {

TEST(Node, HearsItsLifeInOrderBeforeItsChildren) {
    std::string story;
    TestEngine test;
    auto parent = std::make_unique<Teller>("a", story);
    parent->make<Teller>("b", story);

    Node& added = test.scene().add(std::move(parent));
    EXPECT_EQ(told(story), "a enter, b enter, a settle, b settle");
    // The returned pointer now owns the node, which is why no clean up is heard yet.
    const auto away = added.detach();
    EXPECT_EQ(told(story), "a begin exit, b begin exit, a exit, b exit");
    away->child("b")->remove();
    EXPECT_EQ(told(story), "b clean up");
}

TEST(Node, CleansUpAsItselfHoweverItEnds) {
    std::string story;
    TestEngine test;
    std::make_unique<Teller>("dropped", story);
    EXPECT_EQ(told(story), "dropped clean up");

    test.scene().make<Teller>("a", story);
    test.engine.show(std::make_unique<Node>());
    // Drops what was heard so far. The exit calls below then come from the frame alone: show() by
    // itself does not end the old scene.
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
        // Gives up the node from inside its own callback. The object has to outlast this, as the
        // next line and the check after remove() still use it, though weak references already find
        // it gone.
        node.detach().reset();
        node.setName("still there");
    });
    node.remove();
    EXPECT_FALSE(weak);
    EXPECT_EQ(node.name(), "still there");
}

TEST(Node, RefusesWhatCannotBeAdded) {
    TestEngine test;
    Node& outer = test.scene().make<Node>();
    Node& inner = outer.make<Node>();
    EXPECT_ANY_THROW(inner.add(outer.detach())) << "a node inside itself";
    Node& gone = test.scene().make<Node>();
    gone.remove();
    EXPECT_ANY_THROW(test.scene().add(gone.detach()));
}

TEST(Node, DrawsByOrderThenAsAdded) {
    std::string story;
    TestEngine test;
    Node& parent = test.scene().make<Teller>("parent", story);
    for (const auto& [name, order] : {std::pair("a", 1), {"b", 0}, {"c", 0}, {"under", -1}, {"d", 1}})
        parent.add(std::make_unique<Teller>(name, story), order);
    Node& b = *parent.child("b");

    const auto drawn = [&] {
        told(story);
        test.frame();
        return told(story);
    };
    // Orders below 0 come before the parent itself, the rest after it. b and c share 0 and keep
    // the sequence in which they were added; a, though added first, waits with its 1.
    EXPECT_EQ(drawn(), "under draw, parent draw, b draw, c draw, a draw, d draw");
    b.setOrder(2);
    EXPECT_EQ(drawn(), "under draw, parent draw, c draw, a draw, d draw, b draw");
    // Back at 0, b stands before c again: being added first counts, not the time of the change.
    b.setOrder(0);
    parent.child("a")->setVisible(false);
    EXPECT_EQ(drawn(), "under draw, parent draw, b draw, c draw, d draw");
}

TEST(Node, PointsConvertThroughAnyChain) {
    TestEngine test;
    Node& parent = test.scene().make<Node>();
    parent.setPosition({100, 100});
    parent.setScale({-2, 1});
    Node& node = parent.make<Node>();
    node.setSize({20, 10});
    node.align(anchor::centre, {30, 0});
    node.setRotation(90);

    // A quarter turn clockwise brings the left bottom corner to the left top.
    const Vec2 corner = node.toScreen(Vec2{0, 0});
    // Seen from the centre the corner lies at -10, -5 and turns to -5, 10. Added to the centre at
    // 30, 0 and scaled by the parent, that gives 100 - 2 x 25 = 50 and 110.
    EXPECT_NEAR(corner.x, 100 - 2 * (30 - 5), 1e-4);
    EXPECT_NEAR(corner.y, 100 + 10, 1e-4);
    const Vec2 back = node.fromScreen(corner);
    EXPECT_NEAR(back.x, 0, 1e-4);
    EXPECT_NEAR(back.y, 0, 1e-4);
    EXPECT_EQ(node.screenPosition(), (Vec2{40, 100}));
    EXPECT_EQ(Node().screenPosition(), (Vec2{0, 0}));
}

TEST(Node, KeepsThreeSizesApart) {
    Node node;
    node.setSize({10, 20});
    node.setScale({-2, 1});
    node.make<Node>().setSize({5, 30});
    Node& hidden = node.make<Node>();
    hidden.setSize({500, 500});
    hidden.setVisible(false);
    EXPECT_EQ(node.size(), (Size{10, 20}));
    // The negative scale mirrors the box to the left of the origin, while layoutSize() stays
    // positive. The visible child raises the height to 30; the hidden one of 500 is left out.
    EXPECT_EQ(node.box(), (Rect{-20, 0, 20, 20}));
    EXPECT_EQ(node.boxWithChildren(), (Rect{-20, 0, 20, 30}));
    EXPECT_EQ(node.layoutSize(), (Size{20, 20}));
    node.setLayoutSize({1, 2});
    EXPECT_EQ(node.layoutSize(), (Size{1, 2}));
}

TEST(Node, HandsItsLookOnOnlyWhenAsked) {
    Node root;
    Node& between = root.make<Node>();
    between.make<ColorLayer>(Color{}, Size{10, 10});
    root.setOpacity(51);
    root.setTint({255, 0, 0});
    const auto look = [&] {
        DrawList list;
        list.begin({.screen = {100, 100}, .width = 100, .height = 100});
        root.drawTree(list, {}, {});
        return list.vertices().front().color;
    };
    EXPECT_EQ(look(), (Color{255, 255, 255, 255}));
    // Only root is told to cascade, yet the layer two levels down takes its look. An opacity of
    // 51/255 is 0.2, which turns the red of 255 into 51.
    root.setCascade(true, true);
    EXPECT_EQ(look(), (Color{51, 0, 0, 51})) << "premultiplied";
}

TEST(Node, IsFoundByTheLastName) {
    Node parent;
    // Its order of 5 draws it after the other one, but the search still prefers the node added
    // later.
    parent.add(std::make_unique<Node>(), 5).setName("a");
    Node& last = parent.make<Node>();
    last.setName("a");
    last.setTag(7);
    EXPECT_EQ(parent.child("a"), &last);
    EXPECT_EQ(parent.childByTag(7), &last);
    EXPECT_EQ(parent.child("b"), nullptr);
}

}  // namespace
