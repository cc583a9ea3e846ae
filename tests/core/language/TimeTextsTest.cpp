/*
 * Checks the texts made from durations and moments, and the way back from a date to seconds. The
 * fixture makes an Edition with time zone 8 and a LangManager first, as moments depend on a zone
 * and words such as "ago" on a language.
 */
#include "core/language/TimeTexts.h"

#include "base/LoggedErrors.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "engine/TestEngine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

struct TimeTexts : testing::Test {
    TimeTexts() {
        services.make<Edition>(Edition{.timeZone = 8});
        services.make<LangManager>();
    }
    TestEngine engine;
    Services services;
};

}  // namespace

TEST_F(TimeTexts, FormsOfDurationsAndMoments) {
    const double evening = changeTimeToSec("2017-01-05 20:04:09");
    // Hours run on past 24 and the fraction is cut, not rounded.
    EXPECT_EQ(getTimeString(27 * 3600 + 5 * 60 + 9.9), "27:05:09");
    EXPECT_EQ(getTimeString(-1), "00:00:00");
    EXPECT_EQ(getTimeString(179, TimeForm::Minutes), "02:59");
    EXPECT_EQ(getTimeString(evening, TimeForm::Date), "2017-01-05");
    EXPECT_EQ(getTimeString(evening, TimeForm::Moment, "/"), "2017/01/05 20:04:09");
    EXPECT_EQ(changeTimeToSec(getTimeString(evening, TimeForm::Date) + " " +
                              getTimeString(evening, TimeForm::TimeOfDay)),
              evening);
}

TEST_F(TimeTexts, LongWaitsAndThePast) {
    EXPECT_EQ(getShortTimeString(2 * 86400 + 3), "2d 00:00:03");
    EXPECT_EQ(getShortTimeString(-5), "00:00:00");
    EXPECT_EQ(checkTimeDifferDay(1.5 * 86400, 0), 1);
    // A moment that lies behind gives 0 days, not -1.
    EXPECT_EQ(checkTimeDifferDay(0, 86400), 0);
    EXPECT_EQ(changeTimeFormat(12), "12s ago");
    EXPECT_EQ(changeTimeFormat(7300), "2h ago");
    EXPECT_EQ(changeTimeFormat(90000), "1d ago");

    // 1.5 ms round up to 2.
    EXPECT_EQ(formatMillTime(0.0015), 2u);
    // This is 4294967295 ms, the largest unsigned 32-bit number, and it gives 0.
    EXPECT_EQ(formatMillTime(4294967.295), 0u);

    LoggedErrors errors;
    EXPECT_EQ(changeTimeToSec("soon"), 0);
    EXPECT_THAT(errors.take(), testing::ElementsAre("no date: soon"));
}
