/*
 * Fires events at small state machines. Each entry of a machine's table gives an event, the states
 * it may start from, the state it leads to and, if wanted, an action to run. An event that the
 * table doesn't allow in the current state returns false and changes nothing.
 */
#include "base/StateMachine.h"

#include <gtest/gtest.h>

#include <memory>

namespace {

enum class State { Standing, Selected };
enum class Event { Establish, Select, Unselect };
using Selection = StateMachine<State, Event>;

}  // namespace

TEST(StateMachine, ChangesOnlyAsItsTableAllows) {
    int selected = 0;
    // Establish has an empty list of starting states and so works before there is any state;
    // Select needs Standing, which is why the second one is refused.
    Selection machine({{Event::Establish, {}, State::Standing},
                       {Event::Select, {State::Standing}, State::Selected, [&] { ++selected; }},
                       {Event::Unselect, {State::Selected}, State::Standing}});
    EXPECT_FALSE(machine.can(Event::Select)) << "no state yet";
    EXPECT_TRUE(machine.fire(Event::Establish));
    EXPECT_TRUE(machine.fire(Event::Select));
    EXPECT_FALSE(machine.fire(Event::Select));
    EXPECT_TRUE(machine.is(State::Selected));
    EXPECT_EQ(selected, 1);
}

TEST(StateMachine, MayEndInWhatFollowsAnEvent) {
    std::unique_ptr<Selection> machine;
    // The action destroys the machine that is running it, so fire must not touch its members once
    // the action has been called.
    machine = std::make_unique<Selection>(
        std::vector<Selection::Change>{{Event::Select, {}, State::Selected, [&] { machine.reset(); }}});
    EXPECT_TRUE(machine->fire(Event::Select));
}
