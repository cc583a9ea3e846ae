/*
 * Reads all tables in assets/config and fails on any logged warning, not just on errors.
 */
#include "core/tables/ConfigTable.h"

#include "base/LoggedErrors.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

TEST(ConfigTable, EveryTableOfTheGameIsRight) {
    Tables tables({"assets/config"});
    LoggedErrors errors(log::Level::Warning);
    tables.readAll();
    EXPECT_THAT(errors.take(), testing::IsEmpty());
}
