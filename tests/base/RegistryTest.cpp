#include "base/Registry.h"

#include "base/LoggedErrors.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

struct Order {
    int level = 1;
};

struct Dialog {
    virtual ~Dialog() = default;
    int level = 0;
};
using Dialogs = Family<Dialog, Order>;

struct VipDialog : Dialog {
    explicit VipDialog(const Order& order) { level = order.level; }
};

const Dialogs::Member<VipDialog> vip("VipDialog", {.level = 3});

struct Tune {
    std::string file;
};
const Registry<Tune>::Entry city("city", {"city.mp3"});

}  // namespace

TEST(Registry, FindsByNameAndTellsOfUnknownNames) {
    LoggedErrors errors;
    EXPECT_EQ(Registry<Tune>::find("city")->file, "city.mp3");
    EXPECT_EQ(Registry<Tune>::findOr("desert", "city")->file, "city.mp3");
    EXPECT_THAT(errors.take(), ElementsAre());
    EXPECT_EQ(Registry<Tune>::find("desert"), nullptr);
    EXPECT_THAT(errors.take(), ElementsAre("nothing is called \"desert\""));
    EXPECT_THROW(Registry<Tune>::Entry("city", {}), std::logic_error);
}

TEST(Registry, MakesTheClassesOfAFamily) {
    EXPECT_EQ(Dialogs::make("VipDialog", {.level = 8})->level, 8);
    for (const auto& [name, kind] : Dialogs::all()) EXPECT_EQ(kind.make(kind.sample)->level, 3) << name;
}
