/*
 * Checks the lifetime of services with two talkers that note their beginning and end in a shared
 * log.
 */
#include "core/Services.h"

#include <gtest/gtest.h>

#include <string>

namespace {

struct Log {
    std::string text;
};
constexpr Service<Log> gLog;

struct Talker {
    explicit Talker(std::string name) : name(std::move(name)) {}
    // Nobody calls this in the test: make does, right after construction.
    void init() { gLog->text += name + " begins, "; }
    ~Talker() { gLog->text += name + " ends, "; }
    std::string name;
};
struct Other : Talker {
    using Talker::Talker;
};
constexpr Service<Other> gOther;

}  // namespace

TEST(Services, EndInReverseOrderAndAreGoneThen) {
    Services game;
    // Belongs to the outer Services because the talkers still write to it while the session ends.
    game.make<Log>();
    {
        Services session;
        session.make<Talker>("lord");
        session.make<Other>("city");
        EXPECT_EQ(gOther->name, "city");
    }
    EXPECT_EQ(gLog->text, "lord begins, city begins, city ends, lord ends, ");
    EXPECT_FALSE(gOther);
    EXPECT_THROW(gOther->init(), std::logic_error);
}
