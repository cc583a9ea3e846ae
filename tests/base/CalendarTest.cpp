/*
 * Checks that Calendar turns date texts into seconds since 1970 and back, in a zone given as
 * seconds east of Greenwich, and refuses a text that is not exactly a date.
 */
#include "base/Calendar.h"

#include <gtest/gtest.h>

TEST(Calendar, DatesConvertBothWaysInTheirTimeZone) {
    const Calendar greenwich;
    const Calendar east(8 * 3600);
    EXPECT_EQ(greenwich.seconds("2017-01-05 00:00:00"), 1483574400);
    EXPECT_EQ(east.seconds("2017-01-05 00:00:00"), 1483574400 - 8 * 3600);
    // The added 0.9 must not change the text, so parts of a second are rounded down, even before
    // 1970, where cutting them off would give the next second.
    for (const char* text : {"1969-12-31 23:59:59", "2016-02-29 12:30:01", "2038-01-19 03:14:08"})
        for (const auto& calendar : {greenwich, east})
            EXPECT_EQ(calendar.text(static_cast<double>(*calendar.seconds(text)) + 0.9), text);
    EXPECT_EQ(east.at(0), (Calendar::Moment{1970, 1, 1, 8, 0, 0}));
}

TEST(Calendar, RefusesWhatIsNoDate) {
    for (const char* text :
         {"", "2017-01-05", "2017-02-29 00:00:00", "2017-13-01 00:00:00", "2017-01-05 24:00:00",
          "2017-01-05 00:00:00 ", "2017/01/05 00:00:00", "2017-01--5 00:00:00"})
        EXPECT_EQ(Calendar().seconds(text), std::nullopt) << text;
}
