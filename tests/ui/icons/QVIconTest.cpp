/*
 * Moves a group of four icons to one end, past it and back, reading its visible items as a string.
 */
#include "ui/icons/QVIcon.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

TEST(QVIconGroup, ShowsSomeOfItsItemsAndMovesOnToTheEnds) {
    TestEngine test;
    auto& group = test.scene().make<QVIconGroup>();
    std::vector<Node*> items;
    for (int i = 0; i < 4; ++i) {
        // The raw pointer is taken before ownership moves to the group, and lives as long as the
        // group keeps the icon.
        auto icon = std::make_unique<QVIcon>("Button01.png");
        items.push_back(icon.get());
        group.addItem(std::move(icon));
    }
    const auto seen = [&] {
        std::string seen;
        for (const Node* item : items) seen += item->isVisible() ? 'x' : '-';
        return seen;
    };
    EXPECT_EQ(seen(), "xxx-");
    group.moveLeftOrUp();
    EXPECT_EQ(seen(), "-xxx");
    group.moveLeftOrUp();
    EXPECT_EQ(seen(), "-xxx");
    group.moveRightOrDown();
    group.moveRightOrDown();
    EXPECT_EQ(seen(), "xxx-");
}
