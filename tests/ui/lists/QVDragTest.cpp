/*
 * Drags named objects between boxes with a simulated finger and checks two things: where the
 * objects end up and which events were told on the way. add() fills the boxes from a string such
 * as "a.b", and held() gives the same notation back, so a test reads as before and after. The
 * listener writes each event into story, which told() hands out and empties. Its answer, the flag
 * allowed, decides whether the drag goes on. The last test puts a scrolling list under the boxes
 * to show which of the two gets a touch.
 */
#include "ui/lists/QVDragForFormation.h"

#include "engine/Finger.h"
#include "engine/widgets/ScrollView.h"

#include <gtest/gtest.h>

namespace {

/// Boxes of 80 x 80 in a row, 100 apart, some of them holding something.
class DragTest : public testing::Test {
protected:
    template <class Area>
    Area& add(DragOptions options, const char* held, int group = -1) {
        Area& area = test.scene().add(std::make_unique<Area>(options), 100);
        area.registStateChange([this](const DragEvent& event) {
            // Indexed by the value of the event's name, so the order must match EVENT_DRAG; the
            // blank entry keeps its place but adds nothing to the story.
            static constexpr const char* names[] = {"up? ", "up ", "leaves ", "", "down", "in ", "tap "};
            story += names[int(event.name)];
            // "down? " means that a box lies under the finger, "down " that there is none.
            if (event.name == EVENT_DRAG::eDragDownBefore) story += event.tagItem ? "? " : " ";
            if (event.longpress) story += "held ";
            return allowed;
        });
        // A dot makes an empty box; another character becomes the name of the object in it, by
        // which held() and child() find it.
        for (int i = 0; held[i]; ++i) {
            Node& box = test.scene().make<Node>();
            box.setSize({80, 80});
            box.align(anchor::centre, middle(i));
            std::unique_ptr<Node> obj;
            if (held[i] != '.') {
                obj = std::make_unique<Node>();
                obj->setSize({60, 60});
                obj->setName(std::string(1, held[i]));
            }
            items.push_back(&area.addDragItem(box, std::move(obj), group));
        }
        return area;
    }
    static Vec2 middle(int box) { return {100 + 100.0f * float(box), 200}; }
    // The temporary Finger is gone at the end of the statement, which lifts it and so drops the
    // object.
    void drag(int from, int to) { Finger(test, middle(from)).move(middle(to) - middle(from), 3); }

    /// What the boxes hold, and that it stands in them.
    std::string held() const {
        std::string all;
        for (std::size_t i = 0; i < items.size(); ++i) {
            const Node* obj = items[i]->getDragObj();
            all += obj ? obj->name() : ".";
            // Checked on each call: an object that belongs to a box but stands elsewhere fails
            // too. Half-finished drags are no exception.
            EXPECT_TRUE(!obj || length(obj->box().centre() - middle(int(i))) < 0.01f);
        }
        return all;
    }
    // Emptying the story lets each check see just the events since the one before.
    std::string told() { return std::exchange(story, {}); }

    TestEngine test;
    std::vector<QVDragItem*> items;
    std::string story;
    bool allowed = true;
};

TEST_F(DragTest, FillsEmptyBoxesAndExchangesFullOnes) {
    auto& area = add<QVDrag>({}, "a.b");
    drag(0, 1);
    EXPECT_EQ(held(), ".ab");
    EXPECT_EQ(told(), "up? up leaves down? in ");
    drag(1, 2);
    EXPECT_EQ(held(), ".ab") << "full, and nothing is exchanged";
    area.setExchangeModel(true);
    drag(1, 2);
    EXPECT_EQ(held(), ".ba");
    // Drops the events of the two drags above, so that the next story holds one drag only.
    told();
    // Box 9 doesn't exist; the point is (1000, 200), and the object returns to where it came from.
    drag(1, 9);
    EXPECT_EQ(held(), ".ba");
    EXPECT_EQ(told(), "up? up leaves down ");

    // The refusal comes at the first question, so neither the lift nor the drop is told.
    allowed = false;
    drag(1, 0);
    EXPECT_EQ(held(), ".ba");
    EXPECT_EQ(told(), "up? ");
}

TEST_F(DragTest, TellsATapFromADrag) {
    add<QVDrag>({.touchOffsetDis = 15}, "a.");
    // 10 is less than the 15 of touchOffsetDis, so the object never leaves its box.
    Finger(test, middle(0)).move({10, 0});
    EXPECT_EQ(told(), "up? up tap down ");
    EXPECT_EQ(held(), "a.");
}

TEST_F(DragTest, WhatIsDraggedComesBackWhenTheTouchOrTheBoxEnds) {
    auto& area = add<QVDrag>({}, "a.");
    {
        Finger finger(test, middle(0));
        finger.move({100, 0}, 2);
        // Cancelled while the finger is still down and the object is halfway; the finger's own end
        // comes after the check.
        test.engine.touches().cancelAll();
        test.frame();
        EXPECT_EQ(held(), "a.");
    }
    {
        Finger finger(test, middle(0));
        finger.move({100, 0}, 2);
        area.removeDragItem(*items[0]);
        // The box is gone, so the object is looked up by name in the scene, at the place it was
        // taken from.
        EXPECT_EQ(test.scene().child("a")->box().centre(), middle(0));
    }
}

TEST_F(DragTest, ABoxCanBeASource) {
    add<QVDrag>({.bISOModel = true}, "a.");
    // Called when the object is taken away: "c" stands in the box during the drag and is gone
    // again after the drop.
    items[0]->setDragObjFun([] {
        auto another = std::make_unique<Node>();
        another->setName("c");
        return another;
    });
    {
        Finger finger(test, middle(0));
        finger.move({100, 0}, 2);
        EXPECT_EQ(held(), "c.");
    }
    EXPECT_EQ(held(), ".a");
    EXPECT_EQ(items[1]->getDragObj()->opacity(), 255);
}

TEST_F(DragTest, HeroesLeaveTheirListUpwardsOrAfterARest) {
    auto& list = test.scene().make<ScrollView>(
        ScrollViewOptions{.size = {1000, 400}, .direction = ScrollDirection::Horizontal});
    list.content().setSize({3000, 400});
    auto& area = add<QVDragForFormation>({.touchOffsetDis = 15}, "ab", QVDragForFormation::LIST_HERO);
    std::string swallowed;
    // Switches the list off while the area swallows the touch, so that one movement can't both
    // scroll the list and drag a hero.
    area.swallowsTouch.connect(area.scope(), [&](bool on) {
        list.setTouchable(!on);
        swallowed += on ? "+" : "-";
    });

    // Mostly sideways: the list takes the touch and the area tells nothing.
    Finger(test, middle(0)).move({-120, 5}, 4);
    EXPECT_EQ(told(), "");
    EXPECT_LT(list.offset().x, -50);
    // Lets the list come to rest, since its offset is compared exactly below.
    test.pass(2);

    const float before = list.offset().x;
    Finger(test, middle(0)).move({10, 100}, 4);
    EXPECT_EQ(told(), "up? up leaves down ");
    // After the rest a sideways way drags as well. It ends over the full second box, so there is
    // "down? " but no "in ".
    Finger(test, middle(0)).rest(0.4).move({100, 0}, 4);
    EXPECT_EQ(told(), "up? up held leaves down? ");
    EXPECT_EQ(list.offset().x, before);

    { Finger finger(test, middle(0)); }
    EXPECT_EQ(told(), "tap ");
    EXPECT_EQ(swallowed.back(), '-');
    EXPECT_EQ(held(), "ab");
}

}  // namespace
