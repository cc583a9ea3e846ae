/*
 * Checks that importClass makes the widget registered for the type of its options, and gives null
 * for a type without a row.
 */
#include "ui/screens/Widgets.h"

#include <gtest/gtest.h>

namespace {

struct SampleSign {
    int level = 0;
};
struct UnknownSign {};

class Sign : public Node {
public:
    explicit Sign(const SampleSign& options) { setTag(options.level); }
};
const WidgetRow<Sign, SampleSign> row;

}  // namespace

TEST(Widgets, OfOtherFeaturesAreMadeFromTheirOptions) {
    EXPECT_EQ(importClass(SampleSign{.level = 3})->tag(), 3);
    EXPECT_EQ(importClass(UnknownSign{}), nullptr);
}
