/*
 * Checks a bus on which a listener may take a Done and so hold up the sender. The sender's
 * callback runs when the last Done has been called or dropped, provided the sender's scope still
 * lives. Listeners are found by the type of the event or by its name as text, and may be added or
 * removed while an event is being delivered.
 */
#include "core/messages/GlobalEvent.h"

#include "base/LoggedErrors.h"
#include "core/messages/PlotEvents.h"

#include <gmock/gmock.h>

#include <optional>
#include <stdexcept>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(GlobalEvent, TheSenderGoesOnWhenAllWhoAskedForTimeAreDone) {
    LoggedErrors errors;
    Scope owner;
    GlobalEvent bus;
    Done first, second;
    bool heard = false, over = false;
    bus.addTaskListener<BattleEnd>(owner, [&](const BattleEnd&, Done done) { first = std::move(done); });
    // This listener has a Done too, which ends with the exception, so a failure is logged but
    // holds up nobody.
    bus.addTaskListener<BattleEnd>(owner, [](const BattleEnd&, Done) { throw std::runtime_error("oh"); });
    bus.addTaskListener<BattleEnd>(owner, [&](const BattleEnd&, Done done) { second = std::move(done); });
    bus.addTaskListener<BattleEnd>(owner, [&](const BattleEnd& end) { heard = end.result == 1; });

    bus.dispatchTaskEvent(BattleEnd{.result = 1}, {owner, [&] { over = true; }});
    EXPECT_TRUE(heard);
    EXPECT_THAT(errors.take(), ElementsAre(HasSubstr("BattleEnd: oh")));
    first();
    // A second call of the same Done is logged and doesn't count for the one still kept in second.
    first();
    EXPECT_THAT(errors.take(), ElementsAre("回调函数计数异常"));
    EXPECT_FALSE(over);
    second = {};  // whoever forgets to be done holds up nobody
    EXPECT_TRUE(over);
}

TEST(GlobalEvent, WithoutListenersTheSenderGoesOnAtOnceUnlessItHasGone) {
    GlobalEvent bus;
    int completed = 0;
    Scope owner;
    bus.dispatchTaskEvent(EnterCity{}, {owner, [&] { ++completed; }});
    EXPECT_EQ(completed, 1);

    // An optional lets the sender's scope end while a listener still holds its Done. The late
    // kept() then completes nothing, and the count stays at 1.
    std::optional<Scope> sender(std::in_place);
    Done kept;
    bus.addTaskListener<EnterCity>(owner, [&](const EnterCity&, Done done) { kept = std::move(done); });
    bus.dispatchTaskEvent(EnterCity{}, {*sender, [&] { ++completed; }});
    sender.reset();
    kept();
    EXPECT_EQ(completed, 1);
}

TEST(GlobalEvent, ListenersComeAndGoDuringADelivery) {
    Scope owner;
    GlobalEvent bus;
    std::string calls;
    GlobalEvent::ListenerId removed = 0;
    bus.addTaskListener<PreChangeName>(owner, [&](const PreChangeName&) {
        calls += "a";
        // The listener b is removed before its turn and must not be called even in this delivery,
        // while c, added now, has to wait for the next.
        bus.removeTaskListener(removed);
        bus.addTaskListener<PreChangeName>(owner, [&](const PreChangeName&) { calls += "c"; });
    });
    removed = bus.addTaskListener<PreChangeName>(owner, [&](const PreChangeName&) { calls += "b"; });
    bus.addTaskListener<PreChangeName>(owner, [&](const PreChangeName&) {
        calls += "d";
        // Whoever returns this is called no more, so "d" appears in the first round only.
        return Listening::Ends;
    });
    EXPECT_EQ(removed, 2u);

    bus.dispatchTaskEvent(PreChangeName{});
    EXPECT_EQ(calls, "ad");
    bus.dispatchTaskEvent(PreChangeName{});
    // The second round removes an id that is already gone, which does no harm, and adds another c
    // that isn't heard yet.
    EXPECT_EQ(calls, "adac");
}

TEST(GlobalEvent, TablesNameEventsAndTheirFieldsByText) {
    LoggedErrors errors;
    Scope owner;
    GlobalEvent bus;
    std::string heard;
    // The text must match the name of the type to the letter. Otherwise the id is 0, which stands
    // for no listener, and an error is logged.
    EXPECT_NE(bus.addTaskListener(owner, "HarvestSoldires",
                                  [&](const PlotEvent& event, Done) { heard = event.field("id").text(); }),
              0u);
    bus.dispatchTaskEvent(HarvestSoldires{.id = "S3"});
    EXPECT_EQ(heard, "S3");

    EXPECT_EQ(bus.addTaskListener(owner, "HarvestSoldiers", [](const PlotEvent&, Done) {}), 0u);
    EXPECT_THAT(errors.take(), Contains(HasSubstr("HarvestSoldiers")));
}
