/*
 * Registers one Tune under a name, then looks up known and unknown names and listens to the log
 * for complaints.
 */
#include "base/Registry.h"

#include "base/LoggedErrors.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

struct Tune {
    std::string file;
};
// Constructing an Entry is what registers it. As a static object it is ready before the tests run.
const Registry<Tune>::Entry city("city", {"city.mp3"});

}  // namespace

TEST(Registry, FindsByNameAndTellsOfUnknownNames) {
    LoggedErrors errors;
    EXPECT_EQ(Registry<Tune>::find("city")->file, "city.mp3");
    // A fallback is taken without an error, unlike the plain find below.
    EXPECT_EQ(Registry<Tune>::findOr("desert", "city")->file, "city.mp3");
    EXPECT_THAT(errors.take(), ElementsAre());
    EXPECT_EQ(Registry<Tune>::find("desert"), nullptr);
    EXPECT_THAT(errors.take(), ElementsAre("nothing is called \"desert\""));
    EXPECT_THROW(Registry<Tune>::Entry("city", {}), std::logic_error);
}
