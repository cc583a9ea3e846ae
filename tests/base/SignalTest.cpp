/*
 * Connects lambdas to signals and records what they hear while connections, scopes and the signal
 * itself come and go. Each connection belongs to a Scope and ends with it, or earlier by
 * disconnect with the Id that connect returned. Most of this happens inside a running delivery or
 * inside disconnect, where the signal has to bear being called again.
 */
#include "base/Signal.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>

TEST(Signal, CallsByPriorityThenInOrderOfConnecting) {
    Scope owner;
    Signal<std::string&> signal;
    signal.connect(owner, [](std::string& heard) { heard += "a"; });
    signal.connect(owner, [](std::string& heard) { heard += "b"; });
    signal.connect(
        owner, [](std::string& heard) { heard += "first "; }, 5);

    std::string heard;
    signal(heard);
    EXPECT_EQ(heard, "first ab");
}

TEST(Signal, ChangesDuringADeliveryCountFromTheNextOne) {
    Scope owner;
    Signal<> signal;
    int late = 0;
    Signal<>::Id second = 0;
    signal.connect(owner, [&] {
        signal.disconnect(second);
        signal.connect(owner, [&] { late += 100; });
    });
    second = signal.connect(owner, [&] { late += 1; });

    signal();
    // The first listener has just disconnected the second, which is still called in this delivery.
    // The next one calls the +100 listener added here, giving 101, while the one added during that
    // delivery would wait for a third.
    EXPECT_EQ(late, 1);
    signal();
    EXPECT_EQ(late, 101);
}

TEST(Signal, AnEndedScopeFallsSilentAtOnce) {
    Scope owner;
    auto other = std::make_unique<Scope>();
    auto signal = std::make_unique<Signal<>>();
    int heard = 0;
    signal->connect(owner, [&] {
        other.reset();
        signal.reset();  // a listener may end the sender too
    });
    signal->connect(*other, [&] { ++heard; });

    (*signal)();
    // The end of a scope counts even within the running delivery, unlike a disconnect.
    EXPECT_EQ(heard, 0);
}

TEST(Signal, AListenerMayHoldWhoUsesTheSignalWhenItEnds) {
    Scope owner;
    Signal<> signal;
    int heard = 0;
    const auto other = signal.connect(owner, [&] { ++heard; });
    // A shared_ptr runs its deleter even for a null pointer, so the end of the last copy calls
    // disconnect.
    std::shared_ptr<void> held(nullptr, [&](void*) { signal.disconnect(other); });
    const auto holder = signal.connect(owner, [held] {});
    // The connected lambda now holds the last copy, so disconnecting holder destroys it and enters
    // disconnect a second time, for other.
    held.reset();
    EXPECT_TRUE(signal.disconnect(holder));
    signal();
    EXPECT_EQ(heard, 0);
}
