/*
 * Checks that a message reaches the remaining listeners of its type when one of them throws or
 * clears the bus, and that a message without listeners does no harm.
 */
#include "core/messages/MessageBus.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {
struct LORD_LEVEL_UP {
    int level = 0;
};
struct UNHEARD {};
}  // namespace

TEST(MessageBus, OneFailingListenerDoesNotKeepTheMessageFromTheOthers) {
    Scope owner;
    MessageBus bus;
    int level = 0;
    bus.listen<LORD_LEVEL_UP>(owner, [](const LORD_LEVEL_UP&) { throw std::runtime_error("no such lord"); });
    bus.listen<LORD_LEVEL_UP>(owner, [&](const LORD_LEVEL_UP& up) { level = up.level; });

    bus.send(LORD_LEVEL_UP{.level = 11});
    bus.send(UNHEARD{});
    EXPECT_EQ(level, 11);
}

TEST(MessageBus, AListenerMayClearIt) {
    Scope owner;
    MessageBus bus;
    int heard = 0;
    // Clearing spares the delivery under way: the other listener hears the first message but not
    // the second.
    bus.listen<LORD_LEVEL_UP>(owner, [&](const LORD_LEVEL_UP&) { bus.clear(); });
    bus.listen<LORD_LEVEL_UP>(owner, [&](const LORD_LEVEL_UP&) { ++heard; });

    bus.send(LORD_LEVEL_UP{});
    bus.send(LORD_LEVEL_UP{});
    EXPECT_EQ(heard, 1);
}
